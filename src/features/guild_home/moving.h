// The way to the guild's home, and moving it.
#pragma once
#include "engine/object/scene_object.h"
#include "engine/task/task.h"
#include "net/packets/guild_home.h"

namespace morva {

/// From a town one gets there, and from there one leaves.
bool mayGoToGuildHome();
/// True once the player is on the way.
Task<bool> goToGuildHome(Ref<SceneObject> owner, CancelToken token);
/// The same from anywhere in the field, for who has to go there. Nobody leaves by it.
Task<bool> enterGuildHome(Ref<SceneObject> owner, CancelToken token);
/// Where it is and what one hears there. False when the server refuses: the player reads why; else
/// `done`, if it has words.
Task<bool> changeGuildHome(GuildHomeDataPacket home, std::string done, Ref<SceneObject> owner,
                           CancelToken token);
/// The player chooses an area and a world for it.
Task<> moveGuildHome(Ref<SceneObject> owner, CancelToken token);

}  // namespace morva
