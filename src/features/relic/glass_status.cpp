/*
 * Compares the player's present status with the one that the crystal in hand would bring. The
 * bonus scripts of crystal and panels become a list of values, statusWith turns these into a trial
 * status, and show lists name, present value, change and new value side by side. Nothing here
 * changes the board or the player's status.
 */
#include "features/relic/glass_status.h"

#include "battle/own_status.h"
#include "features/status/status_values.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "skills/rules/bonus.h"
#include "skills/rules/bonus_text.h"
#include "state/customer.h"
#include "state/relic.h"
#include "state/status.h"

namespace morva {
namespace {

/// Of the panels under a crystal that have its colour.
BonusText::Values panelBonus(const GlassBoard& board, const GlassBoard::Crystal& crystal) {
  BonusText bonus;
  bonus.read(get(glassTables().bonuses, crystal.color), board.matches(crystal));
  return bonus.values();
}

/// What the crystal in hand changes: its own bonus, unless that counts already, and what the panels
/// under it add or no longer add.
BonusText::Values bonusInHand(const GlassBoard& board) {
  const auto& [crystal, from, at] = *board.hand();
  BonusText bonus;
  if (!from) bonus.read(glassTables().crystal(crystal.crystId).script, 1);
  auto sum = bonus.values();
  const auto now = panelBonus(board, crystal);
  const auto before = from ? panelBonus(board, *from) : BonusText::Values{};
  // For a lifted crystal the panels at its old place are taken off again, so at that very place
  // the sum is zero.
  for (size_t i = 0; i < sum.size(); ++i) sum[i] += now[i] - before[i];
  return sum;
}

AvatarStatus statusWith(const BonusText::Values& more) {
  using enum Bonus;
  // The values after the six strengths are matched to these by position. The assertion below
  // compares only the number of names, so a change of order in `kNames` has to be made here too.
  constexpr Bonus kTotals[] = {bBasicInt,    bBasicVit, bAtk,    bMatk, bAtkRate, bMatkRate,
                               bAspdAddRate, bCastrate, bSubDmg, bDef,  bMdef};
  constexpr size_t kStrengths = 6;
  static_assert(kStrengths + std::size(kTotals) == std::size(BonusText::kNames));
  std::array<int32, kStrengths> strengths;
  std::copy_n(more.begin(), kStrengths, strengths.begin());
  auto totals = serverBStatus();
  for (size_t i = 0; i < std::size(kTotals); ++i)
    totals[size_t(kTotals[i])] += more[kStrengths + i];
  return trialStatus(strengths, totals);
}

std::string changeText(int32 change) {
  const auto color = change == 0 ? COLOR_WHITE : change < 0 ? COLOR_RED : COLOR_AQUABLUE;
  // The sign always shows: 5 becomes "+5" and 0 becomes "+0".
  return AddTextColorTag(fmt::format("{:+}", change), color);
}

}  // namespace

void GlassStatus::show(const GlassBoard& board) {
  constexpr int kHpAndMp = 2;  // come first, and don't show here
  // Both are copied into the columns below, which therefore don't depend on the locals of this
  // call.
  const auto now = customer().part<PlayerStatus>().status, then = statusWith(bonusInHand(board));
  _name(crystalName(kindOf(board.hand()->crystal)));
  _values->show(kStatusValues | std::views::drop(kHpAndMp),
                {column(&StatusValue::name), column([=](auto& value) { return value.of(now); }),
                 column([=](auto& value) { return changeText(value.of(then) - value.of(now)); }),
                 column([=](auto& value) { return value.of(then); })});
}

}  // namespace morva
