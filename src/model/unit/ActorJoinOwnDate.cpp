/*
 * Turns a hero's JSON record into a fresh joining record; gender, grade, items, skills, eaten
 * goods and practice aren't read here and keep their defaults for the caller to fill.
 */
#include "model/unit/ActorJoinOwnDate.h"

#include "base/JsonRead.h"

ActorJoinOwnDate ActorJoinOwnDate::of(const Json::Value& hero) {
    ActorJoinOwnDate record;
    takeMember(record.ActorId, hero, "heroID");
    takeMember(record.Lv, hero, "lv");
    takeMember(record.Exp, hero, "EXP");
    takeMember(record.Fashion1, hero, "fashion1");
    takeMember(record.Fashion2, hero, "fashion2");
    takeMember(record.JobID, hero, "jobID");
    takeMember(record.Quality, hero, "quality");
    record.SoulBox = flagMember(hero, "isSoulBox");
    takeMember(record.EnchantLv, hero, "enchant");
    return record;
}
