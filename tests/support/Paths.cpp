/*
 * Turns the build's two path macros into strings that are made once.
 */
#include "support/Paths.h"

const std::string& sourceDirectory() {
    static const std::string path = SOURCE_DIR;
    return path;
}

const std::string& sampleDirectory() {
    static const std::string path = SAMPLE_DIR;
    return path;
}
