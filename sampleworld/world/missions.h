// What characters have been asked to do, and the marks that scripts, and the world itself, leave on
// them.
#pragma once
#include "sampleworld/world/person.h"

namespace morva::sample {

int16& flagOf(Person& who, int16 flag);
/// And tells its player.
void setFlag(Person& who, int16 flag, int16 value);

// ---- Missions are of type 0, of which one follows the other, and quests of type 1

/// Somebody new comes ashore.
void beginStory(Person& who);
/// And hasn't heard out the guide yet.
bool isComingAshore(Person& who);
bool hasQuest(Person& who, int32 type, int32 number);
/// Three go on at once.
bool hasRoomForQuest(Person& who);
/// A mission takes the last one's place. 0, or -2 for what is going on already, and -1 without
/// room.
int32 startQuest(Person& who, int32 type, int32 number);
void endQuest(Person& who, int32 type, int32 number);
/// The first flag of what wants defeats is 1 once there were enough.
int16 questFlag(Person& who, int32 type, int32 number, int32 flag);
void setQuestFlag(Person& who, int32 type, int32 number, int32 flag, int32 value);
/// What has become of them.
void tellQuests(Person& who);
/// At once, where a defeat has just fulfilled one.
void tellFulfilment(Person& who);
/// By the monster's name, in both languages.
void countDefeat(Person& who, std::string_view monster);

}  // namespace morva::sample
