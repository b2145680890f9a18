// What the server remembers from one start to the next: everything that changed its world, to be done again.
#pragma once
#include <json/json.h>

#include <cstdint>
#include <stdexcept>
#include <string>
#include <vector>

#include "standin/world/World.h"

class Journal {
public:
    /// The names of what changes the world besides requests.
    static constexpr const char *kControl = "control", *kPayNotice = "payNotice";

    struct Entry {
        std::string name;  // of a request, or what else came in
        int markCode = 0;  // whose token it bore; 0 without one
        Json::Value fields = {};
        int64_t time = 0;
        unsigned seed = 0;
        bool isRefused = false;
        Rules rules = Rules::Newest;
    };
    /// It tells of something that this version of the server or its data doesn't know.
    struct Outdated : std::runtime_error {
        using runtime_error::runtime_error;
    };

    /// Begins the file if there is none. Throws std::runtime_error while another server has it open.
    explicit Journal(const std::string& path);
    ~Journal();
    Journal(const Journal&) = delete;
    Journal& operator=(const Journal&) = delete;
    /// Gives a file that is outdated another name, and tells which.
    static std::string putAside(const std::string& path);

    /// The world has to be built at this time to become the same again.
    int64_t beginning() const { return beginning_; }
    /// Adds the tables of today that have changed to the past, and gives those that the world began with.
    Tables::Texts noteTables(const Tables::Texts& today);
    const std::vector<Entry>& past() const { return past_; }
    /// The tables that an entry brings, by which the later ones were done. Versions that know none take it
    /// for a refused line of control, so that a player can go back to them and return.
    static Tables::Texts tablesOf(const Entry& entry);
    /// Writes what there was no room for. False while there still is none.
    bool catchUp();

    /// While it lives, the world stands at one moment and has the chance of this entry alone; then the entry
    /// is written, whatever came of it. So what brings the server down isn't done again at each start.
    class Writing {
    public:
        /// Without a journal it does nothing.
        Writing(Journal* journal, World& world, Entry entry);
        ~Writing();
        Writing(const Writing&) = delete;
        Writing& operator=(const Writing&) = delete;

    private:
        Journal* journal_;
        World& world_;
        Entry entry_;
        int exceptions_;  // under way before
    };

private:
    void write(const Entry& entry);

    int file_;
    std::string unwritten_;
    bool isFull_ = false;
    int64_t beginning_ = 0;
    std::vector<Entry> past_;
};
