/*
 * Changes one member's rank, and which optional rights are withheld from them. Opening the window
 * asks the server for the member's rights and stores rank and withheld bits twice, in _old and
 * _new. Rank buttons and clicks on the rights list change only _new, and show() draws from it.
 * determine() compares the two, asks for confirmation and hands _new to the caller's callback;
 * nothing is sent from here.
 */
#include "features/guild/window_guild_authority_setting.h"

#include "bridge/chara_id.h"
#include "features/guild/answers.h"
#include "features/guild/rights.h"
#include "foundation/localized_text.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/settings/feature_config.h"
#include "ui/awaited.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

using enum ResGuildExtendAuthorityPacket::EXTEND_AUTHORITY;

// A right's bit is used twice: against the rank's optional mask to decide whether the row appears,
// and against the withheld bits when it is clicked.
constexpr struct Right {
  int32 bit;
  const char* name;
} kRights[] = {
    {SET_PORTAL, "guild_authority_1"_text},
    {STORAGE, "guild_authority_2"_text},
    {GUILD_INVITATION, "guild_authority_3"_text},
    {CHANGE_AUTHORITY_SUBMASTER, "guild_authority_4"_text},
    {RECRUITMENT, "guild_authority_5"_text},
    {SCOUT, "guild_authority_6"_text},
};

// Indexed by rank - 1, so the order must follow ranks 1 to 3.
constexpr const char* kQuestions[] = {"is_this_people"_text, "is_this_goodmember"_text,
                                      "is_this_submaster"_text};

}  // namespace

Task<bool> WindowGuildAuthoritySetting::InitializeAsync() {
  const auto rights = co_await awaited(RequestGuildRights(_data.Member, whileAlive()));
  // Looked up after the wait, so the pointer isn't held while the guild's data may change.
  const auto* member = customer().part<Guild>().find(_data.Member);
  if (!rights || !member) co_return false;
  // Both start equal, which is how determine() recognizes that nothing was changed.
  _old = _new = {member->authority, rights->flag & MAX};
  _name(ConvertCharaID::getName(member->name, member->avataruuid));
  _rank(GroupManager::guildRank(member->authority).name);
  // Position gives the rank, beginning with 1. With an own rank of 3 the first two buttons can be
  // pressed: nobody grants their own rank or a higher one.
  for (int32 rank = 1; auto& button : _ranks)
    button->SetInteractable(rank++ < GroupManager::ownGuildRank());
  show();
  co_return co_await UIHierarchyWindow::InitializeAsync();
}

void WindowGuildAuthoritySetting::chooseRank(int32 rank) {
  // The withheld bits survive a new rank unless the feature is on; then the rank's own defaults
  // replace them.
  _new = {int8(rank), _new.withheld};
  if (featureConfig().isUseGuildAuthority != 0)
    _new.withheld = GroupManager::guildRank(rank).denied;
  show();
}

void WindowGuildAuthoritySetting::show() {
  for (int32 rank = 1; auto& button : _ranks)
    if (auto mark = button->object().below("mark")) mark->setActive(rank++ == _new.rank);
  const auto& rank = GroupManager::guildRank(_new.rank);
  // With the feature off the filter lets nothing through, and the list stays empty.
  _rights->show(kRights | std::views::filter([&](const Right& right) {
                  return featureConfig().isUseGuildAuthority != 0 && right.bit & rank.optional;
                }),
                {column(&Right::name), column([this](const Right& right) {
                   return GroupManager::hasGuildRight(right.bit, _new.rank, _new.withheld);
                 })},
                [this, never = rank.never](const Right& right) {
                  // XOR flips the clicked right, and the OR puts back what this rank never gets.
                  // Withheld 0101, bit 0001 and never 1000 give 0100, then 1100.
                  _new.withheld = (_new.withheld ^ right.bit) | never;
                });
}

Task<> WindowGuildAuthoritySetting::determine() {
  if (_new == _old) co_return Destory();
  const auto* member = customer().part<Guild>().find(_data.Member);
  // The member may have left since the window opened. The range check also keeps the index into
  // kQuestions valid.
  if (!member || _new.rank < 1 || _new.rank > 3) co_return;
  const std::string name = ConvertCharaID::getName(member->name, member->avataruuid);
  if (!co_await agrees(asTyped(name + "\n" + getRString(kQuestions[_new.rank - 1])), object(),
                       "authority_setting"))
    co_return;
  _data.CallBack(_new);
  Destory();
}

}  // namespace morva
