// A feature keeps its state in a record of its own, with a player or with the world:
//
//     struct MailBox : Record { std::vector<Mail> mails; };
//     call.player().record<MailBox>().mails
#pragma once
#include <json/json.h>

#include <any>
#include <map>
#include <typeindex>

class Clock;

struct Record {
    virtual ~Record() = default;
    /// Adds what a player's snapshot says of the feature.
    virtual void tell(Json::Value& /*snapshot*/, const Clock&) const {}
};

/// They are copied with their owner.
class Records {
public:
    /// The one record of its type, made on first use.
    template <std::derived_from<Record> T>
    T& record() {
        const auto [found, isNew] = records_.try_emplace(typeid(T));
        if (isNew)
            found->second = {
                T(), [](const std::any& record) -> const Record& { return *std::any_cast<T>(&record); }};
        return *std::any_cast<T>(&found->second.record);
    }

protected:
    void tellRecords(Json::Value& snapshot, const Clock& clock) const {
        for (const auto& [type, held] : records_) held.asBase(held.record).tell(snapshot, clock);
    }

private:
    struct Held {
        std::any record;
        const Record& (*asBase)(const std::any&);
    };
    std::map<std::type_index, Held> records_;
};
