// Tells the server what stands where, once it has changed.
//
// Each layout belongs to the island or the house that it was made on. What a cut link held back is
// kept until the player is on that island again.
#pragma once
#include "engine/task/task.h"

namespace morva::IslandLayout {

/// The player has come to an island, or into a house: what changes from now on changes there.
void begin();
/// Something was placed, moved or packed where the player is.
void changed();
/// Something has, and the server may not have it yet.
bool isOpen();
/// Sends it if it has changed, one layout after another. False when the server stays silent, may
/// have taken the player elsewhere, or refuses it: then they come back to what it has.
Task<bool> save(CancelToken token = {});
/// The same before the player goes elsewhere: they read why they wait.
Task<bool> saveAloud(CancelToken token);
/// Another island lies in that place of the owner's, or none: what isn't stored yet is outdated.
void forget(int32 place);
/// Who builds comes back to what the server has. Whoever leaves finds that by themselves.
Task<> standAsStored();

/// The island is left. What is open goes out with the last words. It is kept when the link is dead,
/// serves another island already, or has left the last layout without an answer.
void leave();
/// The server has let the player onto an island again: it hears what was kept, which stands from
/// now on.
Task<> sendKept();

}  // namespace morva::IslandLayout
