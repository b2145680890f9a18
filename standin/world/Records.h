// A feature keeps its state in a record of its own, with a player or with the world:
//
//     struct MailBox : Record { std::vector<Mail> mails; };
//     call.player().record<MailBox>().mails
#pragma once
#include <json/json.h>

#include <map>
#include <memory>
#include <typeindex>

class Clock;

struct Record {
    virtual ~Record() = default;
    /// Adds what a player's snapshot says of the feature.
    virtual void tell(Json::Value& /*snapshot*/, const Clock&) const {}
};

class Records {
public:
    /// The one record of its type, made on first use.
    template <std::derived_from<Record> T>
    T& record() {
        std::unique_ptr<Record>& found = records_[typeid(T)];
        if (!found) found = std::make_unique<T>();
        return static_cast<T&>(*found);
    }

protected:
    void tellRecords(Json::Value& snapshot, const Clock& clock) const {
        for (const auto& [type, record] : records_) record->tell(snapshot, clock);
    }

private:
    std::map<std::type_index, std::unique_ptr<Record>> records_;
};
