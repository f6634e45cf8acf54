// The way onto the islands.
#pragma once
#include <optional>

#include "bridge/connect_target.h"
#include "engine/object/scene_object.h"
#include "net/passage.h"

namespace morva::NativeConnection {

enum IslandMode : int32 { LOGIN_MODE_EDIT = 1, LOGIN_MODE_INVIT = 2 };

/// Enters an island of the server that the client is linked to. Once the server lets the player in,
/// however late and whoever still waits for it, the Island scene begins there.
Task<Passage> islandLogin(IslandLogin island, CancelToken token, double patience = 5);
/// The player's own, to build there or open to visitors.
Task<Passage> ownIslandLogin(IslandMode mode, CancelToken token = {});

/// An open island closes when its owner leaves it or comes to build there, and its visitors have to
/// go: then the owner is asked first.
Task<bool> mayCloseIsland(Ref<SceneObject> owner);

/// Goes to another place of whoever's island the player is on.
Task<Passage> moveToIsland(int32 number, CancelToken token);

/// Says why the player is still here, if so: over the owner, or, without one, in a window that
/// stays.
void tellWhyNot(Passage way, Ref<SceneObject> owner);

/// Leaves the islands' server for the field, by way of the Reconnect scene.
void goToField();
/// Leaves this server for the islands', where the player chooses how to go on.
void goToIslands();
/// The same for a player who has chosen already, and goes on to that island at once.
void goToIslandOf(IslandLogin goal);
std::optional<IslandLogin> takeIslandGoal();

}  // namespace morva::NativeConnection
