/*
 * Finds texts by key in two property lists, which are read on the first call and again on request.
 * A key found in neither is reported and handed back as its own text, unless the caller allows it
 * to be missing.
 */
#include "data/TextLookup.h"

#include <deque>
#include <set>
#include <string>

#include "base/ChessFile.h"
#include "engine/services/Missing.h"
#include "engine/services/PropertyList.h"

namespace {

struct Dictionaries {
    engine::PropertyValue agreement, texts;
};

Dictionaries read() {
    const auto list = [](const char* name) { return engine::readPropertyList(getRespath(name, 0, 1)); };
    return {list("agreement.xml"), list("strings.xml")};
}

const char* missingText(const std::string& key) {
    static std::set<std::string> reported;
    // A set never moves its elements, so the returned pointer stays good, and `fresh` limits the
    // report to once per key.
    const auto [place, fresh] = reported.insert(key);
    if (fresh) engine::reportMissing("text for key", key);
    return place->c_str();
}

}  // namespace

const char* LL(const char* key, bool reload, bool allowMissing) {
    static std::deque<Dictionaries> versions;  // all stay: somebody may still hold an old text
    if (versions.empty() || reload) versions.push_back(read());
    if (reload) return nullptr;
    // The key is first used here, after the reload has returned.
    const std::string name = key;
    const Dictionaries& current = versions.back();
    // The agreement list is searched first and wins when both hold a key.
    for (const engine::PropertyValue* list : {&current.agreement, &current.texts})
        if (const auto found = list->entries.find(name); found != list->entries.end())
            return found->second.text.c_str();
    return allowMissing ? nullptr : missingText(name);
}
