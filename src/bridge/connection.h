// The link to the game server, as the scenes see it.
#pragma once
#include <string>

#include "engine/base/types.h"

namespace morva::NativeConnection {

/// The line broke. False while it is being made, and when the server refused the player.
bool IsNetworkError();

enum ISLAND_SCENE : int32 {
  ISLAND_SCENE_GAME,     // the player is in the field
  ISLAND_SCENE_EDIT,     // on the own island
  ISLAND_SCENE_INVIT,    // on somebody else's
  ISLAND_SCENE_MYINVIT,  // on the own one, which is open to others
};
ISLAND_SCENE& islandScene();

/// Whether the scene that follows goes on with this one's link. Ends with the question.
bool takeLinkAlong();
void keepLinkForNextScene();

/// What the Reconnect scene finds when it begins.
struct Reconnection {
  bool isAllowed = true;              // until the operators forbid it
  std::string comment = "Reconnect";  // for the player to read
  bool isIslandToGame = false;        // leads from an island back to the field
  bool isAfterLoss = false;           // of the link: there may have been a maintenance
};
Reconnection& reconnection();

}  // namespace morva::NativeConnection
