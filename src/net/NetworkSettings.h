// Where this deployment of the game finds its update service and its web pages ("network.json").
#pragma once
#include <map>
#include <string>

struct NetworkSettings {
    std::string updateCheck;                   // whole address
    std::string patchFiles;                    // address in front of a patch's file name
    std::string certificates;                  // PEM file to trust besides the system's; none when empty
    std::map<std::string, std::string> pages;  // name → address
    std::string cancelToken;                   // that the page for cancelling an account wants

    /// What the file lacks stays empty.
    static NetworkSettings load();
};

/// Shows one of the pages in the browser of the device.
void openWebPage(const std::string& name);

/// Makes a text fit to be a value in the query of an address.
std::string percentEncoded(const std::string& text);
