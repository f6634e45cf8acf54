/*
 * Loads the player's own profile, and the guild's if there is one, and then shows an overview or
 * one of the lists of guilds or players. readAsync fills list and finds, on which the list page
 * works through the menu; change sends an edited profile and keeps the local copy in step. All of
 * it rests on the membership found at the start: once the player joins or leaves a guild, the menu
 * says so and closes.
 */
#include "features/recruit/menu_guild_introduction.h"

#include "features/guild/answers.h"
#include "foundation/localized_text.h"
#include "net/requests/recruit.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/news.h"
#include "state/status.h"
#include "ui/awaited.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/until_answered.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"

namespace morva {
namespace {

constexpr const char *kOverview = "UI_Recruit_Overview", *kFound = "UI_Recruit_List";

bool isMember() { return !customer().part<Guild>().members.empty(); }

const auto inMenus = menuRows(
    {{54, COMMUNITY_LIST, "guild_scout"_text, "UI_Menu_GuildIntroduction", MenuRow::GAME}});

}  // namespace

Task<bool> MenuGuildIntroduction::InitializeAsync() {
  // Noted before the first wait, so that a change during the requests shows in the later
  // comparison.
  _isMember = isMember();
  const auto mine =
      co_await awaited(RequestPlayerProfile(customer().loginAvatarUuid, whileAlive()));
  if (!mine) co_return false;
  player = {.isOwn = true,
            .uuid = mine->avataruuid,
            .name = customer().part<MorvaAvatar>().figure->name,
            .time = mine->activeTimeCode,
            .policy = mine->playPolicyCode,
            .level = mine->playerLevel,
            .comment = mine->freeMessage,
            .isPublished = mine->isGuildRecruitWait != 0,
            .job = mine->jobs,
            .isWoman = mine->gender != 0};
  if (_isMember) {
    const auto& group = customer().part<Guild>();
    const auto ours = co_await awaited(RequestGuildProfile(group.about.guilduuid, whileAlive()));
    if (!ours) co_return false;
    guild = {.isGuild = true,
             .isOwn = true,
             .uuid = group.about.guilduuid,
             .name = group.about.guildname,
             .time = ours->activeTimeCode,
             .policy = ours->playPolicyCode,
             .level = group.state.state.level,
             .comment = ours->freeMessage,
             .isPublished = ours->isPublish != 0,
             .nameColor = uint32(group.nameColor)};
  }
  const auto follow = [this] {
    // _isTold is set just when the membership differs, as && stops before it otherwise; further
    // news then doesn't start a second message.
    if (hasMembershipChanged() && !std::exchange(_isTold, true)) tellMembershipChange();
  };
  onChange(CHANGE_FLAG::GUILD).add(_listening, follow);
  follow();  // it may have changed while the server was asked
  showOverview();
  co_return co_await PagedMenu::InitializeAsync();
}

void MenuGuildIntroduction::showOverview() { show("guild_introduction"_text, kOverview); }

void MenuGuildIntroduction::back() { page() == kOverview ? Destory() : showOverview(); }

Task<bool> MenuGuildIntroduction::change(RecruitProfile profile, const char* deed) {
  const auto time = int8(profile.time), policy = int8(profile.policy);
  const int8 isPublished = profile.isPublished;
  // Held while the server decides, at 0 for the player and 1 for the guild. A failed change clears
  // it again.
  _asked[profile.isGuild] = profile;
  const auto isDone = co_await agreed(
      profile.isGuild
          ? ChangeGuildProfile({time, policy, profile.comment, isPublished}, whileAlive())
          : ChangePlayerProfile({time, policy, profile.comment, isPublished}, whileAlive()),
      object(), getRString("deed_done"_text, getRString(deed)));
  if (isDone)
    (profile.isGuild ? guild : player) = std::move(profile);
  else
    _asked[profile.isGuild].reset();
  // Tells whether the answer came in time, which isn't the same as whether the change was made.
  co_return isDone.isInTime();
}

Task<> MenuGuildIntroduction::readAsync(const RecruitList* wanted) {
  constexpr size_t kMost = 1000;
  UntilAnswered block;
  auto read = co_await wanted->read(wish, whileAlive());
  if (read) read = co_await colored(std::move(*read), whileAlive());
  // Comes before the messages below, which the player has to be able to answer.
  block.release();
  if (!read) co_return co_await tell("timeouted_signal"_text, object(), wanted->title);
  // A search with no hit leaves the present page open; a list without a search page is shown even
  // when it is empty.
  if (wanted->search && read->profiles.empty())
    co_return co_await tell("search_guild_append_no_hit", object(), wanted->title);
  // This message isn't waited for, so the list is shown without the player answering it first.
  if (read->profiles.size() >= kMost)
    tell(getRString("search_guild_append_upperlimit", kMost), object(), wanted->title);
  // Both are set before show, because the list page reads them as it starts.
  list = wanted, finds = std::move(*read);
  show(list->title, kFound);
}

bool MenuGuildIntroduction::hasMembershipChanged() const { return isMember() != _isMember; }

Task<> MenuGuildIntroduction::tellMembershipChange() {
  // Waits until no other window is open, so that the message doesn't come up in the middle of
  // another question.
  co_await until([] { return UIHierarchyManager::Instance()->GetWindowHierarchyCount() == 0; }, 1e9,
                 whileAlive());
  co_await ask<WindowConfirm>({.TitleText = "profile_update",
                               .MessageText = "dialog_text_guild_change",
                               .ButtonText = "yes"},
                              object());
  Destory();
}

}  // namespace morva
