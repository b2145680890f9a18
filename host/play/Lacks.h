// What the game asked for and its data doesn't have.
#pragma once
#include <map>
#include <string>
#include <vector>

namespace host {

/// Listens for as long as it lives.
class Lacks {
public:
    Lacks();
    ~Lacks();
    Lacks(const Lacks&) = delete;
    Lacks& operator=(const Lacks&) = delete;

    /// Where the script is, for the report.
    std::string place = "at the start";

    /// From now on the names that fit don't count.
    void allow(std::string pattern) { allowed_.push_back(std::move(pattern)); }
    void add(const std::string& what) { firstPlaces_.emplace(what, place); }
    /// A line for each; empty when nothing lacked.
    std::string report() const;

private:
    std::vector<std::string> allowed_;
    std::map<std::string, std::string> firstPlaces_;
};

}  // namespace host
