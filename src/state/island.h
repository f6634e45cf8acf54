// How far the island's requests have come, and what they brought.
#pragma once
#include <memory>

#include "engine/base/types.h"

namespace morva {

struct ChangeWildPetPacket;
struct OtherIslandStatusPacketList;

struct IslandState {
  bool wasEntered = false;                         // an island, since the game was started
  enum ISLAND_STATE { OK = 0, WAIT = 1, NO = 2 };  // other values tell how a request failed

  int32 request = OK;    // login, lists, moves, houses, pets
  int32 loginError = 0;  // the login's result
  int32 settings = OK;
  int32 points = OK;
  int32 islandPoints = 0;  // that the player has
  int32 chargeItems = OK;
  int32 items = NO;
  int32 house = OK;
  int32 petHouse = OK;
  int32 pet = OK;  // 1 residence, 2 training: set by the answers, reset by their reader
  int32 putAwayHouse = OK;
  int32 save = OK;       // of placed objects
  int32 saveResult = 0;  // the bits of all answers to saves
  bool caresForPets = false, cultivates = false;

  std::shared_ptr<OtherIslandStatusPacketList> others;
  std::shared_ptr<ChangeWildPetPacket> wildPet;

  void atLogin() {}
};

}  // namespace morva
