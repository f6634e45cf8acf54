/*
 * Takes in what other players ask for, puts the oldest invitation before the player and sends the
 * answer. getPartyInviteFromNative() either answers new ones at once or keeps them in the queue,
 * from which openInvitation() takes one when the player is free. The window's callback ends in
 * finish(), which removes the invitation, and askPlayer() closes the window as soon as it no
 * longer waits. Times of asking are kept for each player, so that whoever asks too often can be
 * blocked.
 */
#include "features/invitation/invitation.h"

#include <deque>

#include "battle/monster_manager.h"
#include "bridge/chara_id.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/base/clock.h"
#include "engine/object/existing.h"
#include "features/account_ban/ban_notice.h"
#include "features/friend_block/block.h"
#include "features/mail/window_report_user.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "hud/menu_list_display.h"
#include "net/requests/mail.h"
#include "net/requests/party_invitation.h"
#include "presentation/script/script_log.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/friend_block.h"
#include "state/group.h"
#include "state/guild.h"
#include "state/party.h"
#include "state/settings/feature_config.h"
#include "ui/awaited.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/undisturbed.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_invite_select.h"
#include "world/area/warp.h"

namespace morva {
namespace {

using enum WindowInviteSelect::eInviteSelectResult;

void openTrade() { MenuCreater::CreateMenuAsync("UI_Menu_ItemTrade"); }

/// How the player is asked, and what they read after a refusal.
constexpr struct Kind {
  InviteData::eInvite type;
  const char *title, *what, *question;
  const char* refused;           // none: nothing is said
  bool comesFromAfar = false;    // the player needn't see who asks
  bool canWait = true;           // it may be answered later
  void (*accepted)() = nullptr;  // what follows
} kKinds[] = {
    {InviteData::INVITE_PARTY, "invitation_party"_text, "invite_party"_text, "invite_in_party"_text,
     "invite_no_party"_text},
    {InviteData::INVITE_FRIEND, "targetmenu_friend"_text, "invite_friend"_text,
     "invite_regist_friend"_text, "invite_no_friend"_text},
    {InviteData::INVITE_GUILD, "invitation_guild"_text, "invite_guild"_text, "",
     "invite_no_party"_text, /*comesFromAfar=*/true},
    {InviteData::INVITE_GROUPCHAT, "invitation_room"_text, "invited_groupchat"_text, "",
     "invite_no_groupchat"_text, /*comesFromAfar=*/true, /*canWait=*/false},
    {InviteData::INVITE_TRADE, "trade"_text, "invite_trade"_text, "invite_trade_start"_text,
     nullptr, /*comesFromAfar=*/false, /*canWait=*/false, openTrade},
};

// Null for a type that the table lacks, such as INVITE_BAN, so callers look before they use it.
const Kind* kindOf(const InviteData& invitation) {
  const auto kind = std::ranges::find(kKinds, invitation.type, &Kind::type);
  return kind == std::end(kKinds) ? nullptr : kind;
}

/// For a player who has no time to answer.
void answerForPlayer(const InviteData& invitation) {
  // Later is the answer only while the player's setting for invitation mails is on.
  answerInvitation(invitation, featureConfig().isUseInvitationMail == 1 ? InviteAnswer::Later
                                                                        : InviteAnswer::Refuse);
}

// ---- Who asks again and again

/// When each of them has asked, in seconds.
PerLogin<std::map<int32, std::deque<double>>> askedAt;

// Each call counts as one more time of asking, so it must be called once for each invitation.
// Asking at 0, 20 and 50 seconds makes a pest with the third; at 0, 20 and 61 the first has
// expired and two remain. With a full block list nobody is a pest, but the time is still noted.
bool isPest(int32 uuid) {
  constexpr double kWindow = 60;
  constexpr size_t kTooOften = 3;
  const double now = clock().frameTime();
  auto& times = (*askedAt)[uuid];
  while (!times.empty() && now - times.front() > kWindow) times.pop_front();
  times.push_back(now);
  return times.size() >= kTooOften && !customer().part<BlockList>().isFull();
}

Task<> blockInviter(int32 uuid, std::string name) {
  if (customer().part<BlockList>().has(uuid)) {
    textLog().say(MSG_ERROR, "blacklist_fail");
    co_return;
  }
  // The report follows only when the block has gone through.
  if (!co_await blockPlayer(uuid, name, featureConfig().isUseBlackListFull == 1)) co_return;
  sendReport(uuid, ReportReason::Nuisance, getRString("report_cat_nuisance"),
             "申請機能を使った嫌がらせ行為", {})
      .tells(tellReport, getRString("report_user"_text, ConvertCharaID::getName(name, uuid)));
}

// ---- The window

/// Else its sender has thought better of it.
bool stillWaits(const InviteData& invitation) {
  // Only the oldest is compared, by type and sender; an empty queue means that it no longer waits.
  const auto* oldest = invitationQueue().getInviteData();
  return oldest && oldest->type == invitation.type &&
         oldest->invitePlayerUUID == invitation.invitePlayerUUID;
}

/// There is no room for another friend.
bool isTooMuch(const InviteData& invitation) {
  return invitation.type == InviteData::INVITE_FRIEND && customer().part<Friends>().isFull();
}

/// However it is answered, the invitation has had its answer.
void finish(const InviteData& invitation, const std::string& name, int32 answer) {
  // denyInvite() isn't told which invitation is meant, so this must first make sure that the
  // oldest is the one the window was about. A second or belated answer ends here.
  if (!stillWaits(invitation)) return;
  invitationQueue().denyInvite();
  const Kind& kind = *kindOf(invitation);
  if (answer == Approval) {
    (*askedAt).erase(invitation.invitePlayerUUID);  // who is welcome is no pest
    // The friend list may have filled up while the window was open; then a yes is sent as a
    // refusal. There may be no request to wait for.
    if (auto joining = answerInvitation(
            invitation, isTooMuch(invitation) ? InviteAnswer::Refuse : InviteAnswer::Accept))
      awaited(std::move(*joining));
    if (kind.accepted) kind.accepted();
    // Several friends can be accepted one after another, so only this player's friend requests are
    // cleared. The other kinds pass 0 in place of a player.
    const bool isOneOfMany = invitation.type == InviteData::INVITE_FRIEND;
    return invitationQueue().clearInviteDataByType(invitation.type,
                                                   isOneOfMany ? invitation.invitePlayerUUID : 0);
  }
  if (answer == Suspension) return void(answerInvitation(invitation, InviteAnswer::Later));
  // Harassment comes through here as well: it is refused like any other, and then the block
  // follows.
  answerInvitation(invitation, InviteAnswer::Refuse);
  if (kind.refused) textLog().say(MSG_ERROR, kind.refused);
  if (answer == Harassment) blockInviter(invitation.invitePlayerUUID, name);
}

/// Who asks, if that is known, and for which guild or room.
std::vector<WindowInviteSelect::Line> questionLines(const InviteData& invitation, const Kind& kind,
                                                    const std::string& known) {
  const std::string name =
      known.empty() ? "" : ConvertCharaID::getNameAlwaysCharaID(known, invitation.invitePlayerUUID);
  std::vector<WindowInviteSelect::Line> lines;
  // A room's text holds names and line breaks in one piece, so it is split and none of the lines
  // below are added.
  if (invitation.type == InviteData::INVITE_GROUPCHAT) {
    for (const auto& line : splitAt(getRString(kind.what, name, invitation.inviteGroupName), "\n"))
      lines.push_back({line});
    return lines;
  }
  if (!name.empty()) lines.push_back({getRString("invite_to_me", name)});
  if (!invitation.inviteGroupName.empty())
    lines.push_back({invitation.inviteGroupName, shownGuildColor(invitation.inviteGuildNameColor)});
  // An empty key adds no line; a guild's invitation has no question of its own.
  for (const char* key : {kind.what, kind.question})
    if (*key) lines.push_back({getRString(key)});
  return lines;
}

// Takes copies, because it goes on after openInvitation() has returned and the queue has changed.
Task<> askPlayer(InviteData invitation, Kind kind) {
  const int32 uuid = invitation.invitePlayerUUID;
  const auto who = neighbourOf(uuid);
  // The name of a neighbour in sight comes before the one noted when the invitation arrived.
  const std::string known = who ? who->m_name : invitation.invitePlayerName;
  Player::Instance()->setMoveForcedStop();
  // isPest() stands before the test for a neighbour, so the asking is counted even when the sender
  // is out of sight.
  const auto window = co_await CreateWindowAsync<WindowInviteSelect>(
      {.WindowTitle = kind.title,
       .Lines = questionLines(invitation, kind, known),
       .SuspensionFlag = kind.canWait,
       .HarassmentFlag = isPest(uuid) && who,  // only neighbours can be blocked
       .CallBack = [=](int32 answer) { finish(invitation, known, answer); }});
  // Ends when the window is gone, or when the invitation was answered or withdrawn while it was
  // open; in the latter case the window has to be closed here.
  co_await until([&] { return !window || !stillWaits(invitation); });
  if (window) window->Destory();
}

/// All that is left to choose is whether to hear of this one again.
void turnDownFriend(const InviteData& invitation, Kind kind) {
  const int32 uuid = invitation.invitePlayerUUID;
  const auto who = neighbourOf(uuid);
  const std::string name = who ? who->m_name : invitation.invitePlayerName;
  // Changes the copy only; the table keeps its own question.
  kind.question = "targetmenu_frined_max"_text;
  // Already answered before any window opens, so the callback below doesn't go through finish()
  // and sees only to the block.
  answerInvitation(invitation, InviteAnswer::Refuse);
  invitationQueue().denyInvite();
  // Who hasn't asked too often gets no window, just a note.
  if (!isPest(uuid)) return leaveNote(kind.question);
  CreateWindow<WindowInviteSelect>({.WindowTitle = kind.title,
                                    .Lines = questionLines(invitation, kind, name),
                                    .ApprovalButtonText = "",
                                    .RejectionButtonText = "ok",
                                    .HarassmentFlag = true,
                                    .CallBack = [=](int32 answer) {
                                      if (answer == Harassment) blockInviter(uuid, name);
                                    }});
}

/// Nobody is in two rooms.
bool isTaken(const Kind& kind) {
  return kind.type == InviteData::INVITE_GROUPCHAT && customer().part<ChatRoom>().isIn();
}

bool isOccupied() {
  return Undisturbed::isWanted() || InCombatPlayer() || isHeldByScript() || isWarpExe() ||
         customer().part<ItemBag>().isAnyWaiting();
}

}  // namespace

void getPartyInviteFromNative() {
  // In a fight each new invitation is answered at once, unless the player is undisturbed; then, as
  // outside a fight, they are kept.
  if (InCombatPlayer() && !Undisturbed::isWanted())
    for (const auto& invitation : invitationQueue().takeNew()) answerForPlayer(invitation);
  else
    invitationQueue().keepNew([](int32 uuid) {
      // The name is looked up on arrival, as the sender may be gone when the player is asked. It
      // stays empty if they are no neighbour now.
      const auto who = neighbourOf(uuid);
      return who ? who->m_name : "";
    });
}

void openInvitation() {
  const auto* oldest = invitationQueue().getInviteData();
  // Nothing is lost by returning: the invitation stays in the queue and the next frame looks
  // again.
  if (!oldest || oldest->isNew || isOccupied()) return;
  // A copy, since denyInvite() below changes the queue that the pointer leads into.
  const InviteData invitation = *oldest;
  const auto* kind = kindOf(invitation);
  const bool isNotice = invitation.type == InviteData::INVITE_BAN;
  // A trade needs its sender nearby. A party or friend request also does with a name noted
  // earlier, and guilds and rooms can ask from anywhere, though a room not while the player is in
  // one.
  const bool isThere = kind && !isTaken(*kind) &&
                       (kind->comesFromAfar || neighbourOf(invitation.invitePlayerUUID) ||
                        (kind->canWait && !invitation.invitePlayerName.empty()));
  if (!isNotice && !isThere) {
    answerForPlayer(invitation);
    return invitationQueue().denyInvite();
  }
  if (const auto list = existing<MenuListDisplay>()) list->SetMenuListActive(false);
  UIHierarchyManager::Instance()->AllSubHierarchy();
  // Has to come before the lines that follow: a ban notice has no kind, and they dereference it.
  if (isNotice) return ShowBanDialog();
  if (isTooMuch(invitation)) return turnDownFriend(invitation, *kind);
  askPlayer(invitation, *kind);
}

}  // namespace morva
