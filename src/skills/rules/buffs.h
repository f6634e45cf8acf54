// The player's buffs and ailments, as the server reported them and as time wears them down.
#pragma once
#include <vector>

#include "skills/rules/book.h"

namespace morva::SkillManager {

/// `replaces` is whether the server said that it takes an older one's place.
void addBuff(std::shared_ptr<Buff> buff, bool replaces);
/// That of this category ends, and the player reads so. A negative category only writes what the
/// server removed as a whole.
void deleteBuff(int32 category);
/// Sorts what changed: those that end first come first.
void sortBuffList();
/// Once a frame in the field.
void UpdateBuffTime(int32 milliseconds);

const Buffs& getBuffList();
const Buffs& getAbnormal();
const Buffs& getNotDrawBuffList();
/// Whether the player knows today's fortune.
bool CheckFortune();

// Ailments, by Buff's ABNORMAL_ categories. While a script runs, most of them don't count, unless
// `isIgnoreScript`.
bool isAbnormalExist(int32 category, bool isIgnoreScript = false);
bool isPlayerHavingAnyAbnormal();
/// As PacketUuidPosition::ConditionFlag.
int32 GetAbnormalCondition();

/// How many times overheated magic has piled up, and how often it may.
int32 GetCadarerecioPercentage();
int32 GetCadaruecrecioLimit();
int32 GetSwordTempestval();

}  // namespace morva::SkillManager
