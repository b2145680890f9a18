/*
 * Fills a new world with the known accounts, the cast and the clans, and gives each account added
 * later the next free mark code.
 */
#include "standin/world/World.h"

#include <stdexcept>
#include <utility>

#include "standin/world/Clans.h"

World::World(Tables first, Clock start) : tables(std::move(first)), clock(start) {
    addKnownAccounts(*this);
    addCast(*this);
    settleClans(*this);
    // Players keep their codes when a later version knows more accounts.
    nextMarkCode_ = 20001;
}

Account& World::addAccount() {
    const int markCode = nextMarkCode_++;
    Account& account = accounts.emplace(markCode, Account(markCode, tables)).first->second;
    account.player.firstDay = clock.day();
    return account;
}

Account& World::accountNamed(const std::string& userName) {
    // Goes through the accounts by rising mark code, so a shared name finds the lowest.
    for (auto& [markCode, account] : accounts)
        if (account.userName == userName) return account;
    throw std::runtime_error("there is no account " + userName);
}
