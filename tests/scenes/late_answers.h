// The deeds that a player can do by taps, to be played whatever becomes of their answers. Each area
// has its own table; the tests are in late_answers_test.cpp.
#pragma once
#include <string>
#include <vector>

#include "net/packets/packet_ids.h"
#include "tests/on_island.h"

namespace morva {

struct PlayedDeed {
  const char* name;
  PacketIdToClient id;
  const char* character;              // of Willow; on islands it is Mira, on her own
  const char* menu;                   // where it begins; null: `prepare` leads there
  std::vector<const char*> taps;      // the whole road to it; "=Momo" is typed
  const char* told = nullptr;         // what the log says once it is done, on time or late
  const char* toldLate = nullptr;     // the same for what shows by itself in time
  const char* toldRefused = nullptr;  // in time
  const char* toldAnyway = nullptr;   // of a refusal that changes something all the same
  bool isOnIsland = false;
  bool isAhead = false;         // the player sees it done before the server has heard of it
  bool isNeverRefused = false;  // its answer has no way to say no
  bool isOnce = false;          // what it was done with isn't offered a second time
  uint16 asked = 0;             // the question's id, where the answer has another
  /// Seconds from the last tap until it holds up the player; or until it is slow, if it never does.
  double delay = 0;
  /// What it changes beside the bag, the purse, the premium box and whatever else `known` tells.
  std::string (*shows)() = nullptr;
  void (*readAnew)() = nullptr;               // has the server tell that
  void (*retell)(OnIsland& game) = nullptr;   // the same, where nobody can ask for it
  void (*prepare)(OnIsland& game) = nullptr;  // before the menu opens, each time anew
  /// To where there is no `menu`, if `prepare` would undo the deed.
  void (*comeBack)(OnIsland& game) = nullptr;
};
void PrintTo(const PlayedDeed& deed, std::ostream* out);

/// A deed that no row plays, and why.
struct UnplayedDeed {
  PacketIdToClient id;
  const char* why;
};

struct PlayedDeeds {
  std::vector<PlayedDeed> played;
  std::vector<UnplayedDeed> unplayed;
};
PlayedDeeds deedsWithThings(), deedsOfCrafts(), deedsWithTheGlass(), deedsOfGrowth(),
    deedsBetweenPeople(), deedsInCompany(), deedsInGuilds(), deedsOnIslands(), deedsWithPets(),
    deedsWithFish(), deedsWithMoneyBoxes(), deedsOnFarm(), deedsAtStalls();

}  // namespace morva
