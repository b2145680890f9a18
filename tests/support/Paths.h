#pragma once
#include <string>

/// The checkout, and the sample game that was built for the tests; no "/" at the end.
const std::string& sourceDirectory();
const std::string& sampleDirectory();
