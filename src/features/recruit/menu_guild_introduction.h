// Where guilds and players look for each other.
#pragma once
#include "features/recruit/lists.h"
#include "ui/paged_menu.h"

namespace morva {

/// Its pages share what it holds.
class MenuGuildIntroduction : public PagedMenu {
 public:
  Task<bool> InitializeAsync() override;
  void back();
  void showOverview();
  void show(const char* title, const char* page) { _title(title), openPage(page); }
  /// One of them changes, as the server has taken it. False when it refuses. The log names the
  /// deed.
  Task<bool> change(RecruitProfile profile, const char* deed);
  void search(const RecruitList& list) { show(list.title, list.search); }
  /// Nothing opens when a search finds nobody.
  void read(const RecruitList& list) { readAsync(&list); }

  RecruitProfile player, guild;
  const RecruitProfile& own() const { return _isMember ? guild : player; }
  /// As the player wants it, though the server may not have answered yet.
  const RecruitProfile& wanted(bool isGuild) const {
    const auto& asked = _asked[isGuild];
    return asked ? *asked : isGuild ? guild : player;
  }
  /// The player has come into a guild or left it since the menu was opened. It is about to close.
  bool hasMembershipChanged() const;
  bool editsGuild = false;
  RecruitWish wish;
  const RecruitList* list = nullptr;
  RecruitFinds finds;  // those in it

  MEMBERS(MenuGuildIntroduction, PagedMenu, _title, back)

 private:
  Task<> readAsync(const RecruitList* wanted);
  Task<> tellMembershipChange();

  UIEvent<std::string> _title;
  bool _isMember = false;  // when the menu was opened
  bool _isTold = false;
  std::optional<RecruitProfile> _asked[2];  // the server, to keep the player's and the guild's
};

}  // namespace morva
