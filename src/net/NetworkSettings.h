// Where this deployment of the game finds its update service ("network.json").
#pragma once
#include <string>

struct NetworkSettings {
    std::string updateCheck;   // whole address
    std::string patchFiles;    // address in front of a patch's file name
    std::string certificates;  // PEM file to trust besides the system's; none when empty

    /// What the file lacks stays empty.
    static NetworkSettings load();
};
