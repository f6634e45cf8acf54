// What guilds are asked to do.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

/// To a member.
void tellGuildQuests(Person& who);

constexpr int32 kFightingQuest = 1, kFishingQuest = 2, kPlayingQuest = 19;
/// A member has done one more of what the quest asks for. The last one brings a prize.
void countForGuild(Person& who, int32 quest);

}  // namespace morva::sample
