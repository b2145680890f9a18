/*
 * Keeps the outcomes of tests as a stack whose level follows the blocks.
 */
#include "script/Script.h"

// Only level 0 starts as passed; a deeper one holds 0 until a test writes it.
std::array<uint8_t, 10000> Script::test_res{1};
int Script::test_index = 0;

int Script::HandleScript() {
    if (code == ScriptCode::BlockOpen && test_index + 1 < static_cast<int>(test_res.size())) ++test_index;
    if (code == ScriptCode::BlockClose && test_index > 0) --test_index;
    return kDone;
}

bool Script::get_test_result() {
    if (test_res[static_cast<size_t>(test_index)] != 0) return true;
    if (test_index > 0) --test_index;
    return false;
}

int Script::finishTest(bool outcome) {
    test_res[static_cast<size_t>(test_index)] = outcome;
    return get_test_result() ? kDone : kSkip;
}
