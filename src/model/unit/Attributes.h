// The named numbers of a unit. Keys are texts outside and slots inside.
#pragma once
#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

/// The spelling is that of scripts, tables and peers.
inline constexpr std::array<std::string_view, 33> kAttributeNames = {
    "BASE_POWER",
    "BASE_DEFENCE",
    "BASE_INTELLEGENCE",
    "BASE_EXPLOSION",
    "BASE_FORTUNE",
    "BASE_SPEED",
    "BASE_HP",
    "BASE_MP",
    "GOODS_ADD_POWER",
    "GOODS_ADD_DEFENCE",
    "GOODS_ADD_INTELLEGENCE",
    "GOODS_ADD_EXPLOSION",
    "GOODS_ADD_FORTUNE",
    "GOODS_ADD_SPEED",
    "GOODS_ADD_HP",
    "GOODS_ADD_MP",
    "CUR_POWER",
    "CUR_DEFENCE",
    "CUR_INTELLEGENCE",
    "CUR_EXPLOSION",
    "CUR_FORTUNE",
    "CUR_SPEED",
    "CUR_HP",
    "CUR_MP",
    "ACTOR_LEVEL",
    "ACTOR_OLDLEVEL",
    "ACTOR_JOBID",
    "ACTOR_ENCHANT",
    "ACTOR_CUR_ENERGY",
    "ACTION_FINISHED",
    "ACTOR_ONLY_MOVE",
    "ACTOR_IRESTSPEED",
    "ACTOR_TWICE_ACTOIN",
};

/// A key of the store. A literal is looked up by the compiler, which refuses a misspelt one;
/// a text known only at run time goes through the string_view constructor.
class AttributeKey {
public:
    consteval AttributeKey(const char* name) : name_(name), slot_(find(name)) {
        if (slot_ < 0) throw "no such attribute";
    }
    constexpr explicit AttributeKey(std::string_view name) : name_(name), slot_(find(name)) {}

    constexpr std::string_view name() const { return name_; }
    /// The place in the store, −1 for a key outside the known ones.
    constexpr int slot() const { return slot_; }
    constexpr bool operator==(const AttributeKey& o) const {
        return slot_ == o.slot_ && (slot_ >= 0 || name_ == o.name_);
    }

private:
    static constexpr int find(std::string_view name) {
        for (size_t i = 0; i < kAttributeNames.size(); ++i)
            if (kAttributeNames[i] == name) return static_cast<int>(i);
        return -1;
    }

    std::string_view name_;
    int slot_;
};

class AttributeStore {
public:
    /// 0 for a key that was never written.
    int get(AttributeKey key) const {
        return key.slot() >= 0 ? slots_[static_cast<size_t>(key.slot())] : getOther(key.name());
    }
    /// Ignores keys outside the known ones.
    void set(AttributeKey key, int value) {
        if (key.slot() >= 0) slots_[static_cast<size_t>(key.slot())] = value;
    }
    /// Takes any key; the sum wraps.
    void add(AttributeKey key, int value);

private:
    int getOther(std::string_view name) const;

    std::array<int32_t, kAttributeNames.size()> slots_{};
    std::map<std::string, int32_t, std::less<>> others_;
};
