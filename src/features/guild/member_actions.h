// What a player can do to members of the guild, and to whom they want in it: the guild's rows in
// the table of features/target/actions.
#pragma once
#include "engine/object/scene_object.h"
#include "engine/task/task.h"

namespace morva {

struct TargetPlayer;

// Why it can't be done, as refusalOf() says it
const char* guildInviteRefusal(const TargetPlayer& whom);
const char* guildKickRefusal(const TargetPlayer& whom);
const char* guildHeirRefusal(const TargetPlayer& whom);
const char* guildRankRefusal(const TargetPlayer& whom);

// True once it is done, or once the player has read that meanwhile it can't be
Task<bool> inviteToGuild(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token);
Task<bool> kickFromGuild(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token);
Task<bool> makeGuildMaster(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token);
Task<bool> changeGuildRank(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token);

}  // namespace morva
