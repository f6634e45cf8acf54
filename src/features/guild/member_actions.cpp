// What a player can do to members of the guild, and to whom they want in it.
#include "features/guild/answers.h"
#include "features/guild/rights.h"
#include "features/guild/window_guild_authority_setting.h"
#include "features/target/actions.h"
#include "foundation/localized_text.h"
#include "state/customer.h"
#include "state/friend_block.h"
#include "state/guild.h"
#include "ui/awaited.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"

namespace morva {
namespace {

using enum MemberPacket::GuildAuthority;

// The rank must be strictly lower, so equals can't act on each other, nor players on themselves.
// Somebody who isn't in the guild is not below the player either.
bool isBelowPlayer(const TargetPlayer& whom) {
  const auto* member = customer().part<Guild>().find(whom.uuid);
  return member && member->authority < GroupManager::ownGuildRank();
}

/// While the player thought.
Task<bool> hasGuildChanged(const char* refusal, Ref<SceneObject> menu) {
  // The callers ask for the refusal again once the player has answered, since ranks may have
  // changed by then. Any refusal gets the same message here; its own text is not shown.
  if (refusal)
    co_await ask<WindowConfirm>(
        {.TitleText = "guild", .MessageText = "fade_fine", .ButtonText = "close"}, menu);
  co_return refusal;
}

// The right to invite is tested before the block list, so a player without it gets kNotOffered
// even for somebody they have blocked.
const char* guildInviteRefusal(const TargetPlayer& whom) {
  if (!GroupManager::mayInGuild(FG_ADVANCE, ResGuildExtendAuthorityPacket::GUILD_INVITATION))
    return kNotOffered;
  return customer().part<BlockList>().has(whom.uuid) ? "blacklist_character"_text : nullptr;
}
// Takes both: a rank that may edit the guild, and one above the member's. A submaster can't kick
// another submaster.
const char* guildKickRefusal(const TargetPlayer& whom) {
  return GroupManager::CheckHasAuthorityToEdit() && isBelowPlayer(whom) ? nullptr : kNotOffered;
}
const char* guildHeirRefusal(const TargetPlayer& whom) {
  return GroupManager::ownGuildRank() == FG_MASTER && isBelowPlayer(whom) ? nullptr : kNotOffered;
}
const char* guildRankRefusal(const TargetPlayer& whom) {
  return isBelowPlayer(whom) ? nullptr : kNotOffered;
}

// Nothing here waits on GuildInvite, so true means that the invitation was started, not that it
// was accepted. Unlike the actions below, a refusal ends in false.
Task<bool> inviteToGuild(TargetPlayer whom, Ref<SceneObject>, CancelToken) {
  if (isOutdated(guildInviteRefusal(whom))) co_return false;
  GuildInvite(whom.uuid);
  co_return true;
}

Task<bool> kickFromGuild(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token) {
  if (co_await hasGuildChanged(guildKickRefusal(whom), menu)) co_return true;
  co_return co_await agreed(GuildKick(whom.uuid, token), menu);
}

Task<bool> makeGuildMaster(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token) {
  if (co_await hasGuildChanged(guildHeirRefusal(whom), menu)) co_return true;
  co_return co_await agreed(GuildAssignment(whom.uuid, token), menu);
}

// The window comes first and the refusal is read after it, so that the test covers the time the
// player spent choosing.
Task<bool> changeGuildRank(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token) {
  const auto wish = co_await ask<WindowGuildAuthoritySetting>({.Member = whom.uuid}, menu);
  if (co_await hasGuildChanged(guildRankRefusal(whom), menu)) co_return true;
  // find() can't be null here: guildRankRefusal() has just let the member pass, which takes an
  // entry in the guild.
  const bool isNew = customer().part<Guild>().find(whom.uuid)->authority != wish.rank;
  if (isNew)
    co_return co_await agreed(GuildChangeAuthority(whom.uuid, wish.rank, wish.withheld, token),
                              menu);
  // With the rank unchanged, just the withheld rights are sent, and this returns without waiting
  // for an answer.
  ChangeExtendAuthority(customer().part<Guild>().about.guilduuid, whom.uuid, wish.withheld);
  co_return true;
}

// Each row ties an action to its label, the refusal that decides whether it is offered, the
// question's texts and the task that does it. The row for the rank has no question, as
// changeGuildRank opens a window of its own.
const auto inGuild = playerActions({
    {eEditType::GuildKick,
     "kick_name"_text,
     guildKickRefusal,
     {"invite_group_kick_dialog"_text},
     kickFromGuild,
     PI_GuildKick},
    {eEditType::GuildAssignment,
     "send_guild_m_authority"_text,
     guildHeirRefusal,
     {"is_this_guild_m"_text, "you_are_submaster"_text},
     makeGuildMaster,
     PI_GuildAssignment},
    {eEditType::GuildChangeAuthority,
     "authority_setting"_text,
     guildRankRefusal,
     {},
     changeGuildRank},
    {eEditType::GuildInvitation,
     "targetmenu_guild"_text,
     guildInviteRefusal,
     {"invite_group_guild_dialog"_text},
     inviteToGuild},
});

}  // namespace
}  // namespace morva
