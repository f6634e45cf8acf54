// How strong the character is, and would be with the points that the player has chosen.
#include "battle/own_status.h"
#include "characters/player.h"
#include "features/status/point_spending.h"
#include "features/status/status_values.h"
#include "features/zuridodur/zuridodur.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/requests/status.h"
#include "skills/rules/bonus.h"
#include "state/exp_table.h"
#include "state/faith.h"
#include "state/status.h"
#include "state/zuridodur.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

/// In the order of ReleaseStatus::Mode.
constexpr struct Strength {
  const char *name, *info;
  int16 AvatarStatus::* value;
} kStrengths[] = {
    {"character_status_str"_text, "zuridodur_status_info_str"_text, &AvatarStatus::bStr},
    {"character_status_int"_text, "zuridodur_status_info_int"_text, &AvatarStatus::bInt},
    {"character_status_vit"_text, "zuridodur_status_info_vit"_text, &AvatarStatus::bVit},
    {"character_status_agi"_text, "zuridodur_status_info_agi"_text, &AvatarStatus::bAgi},
    {"character_status_dex"_text, "zuridodur_status_info_dex"_text, &AvatarStatus::bDex},
    {"character_status_crt"_text, "zuridodur_status_info_crt"_text, &AvatarStatus::bLuk},
};

// A value that stays or falls is shown plain; 27 rising to 30 reads "(+3) 30".
std::string change(int32 now, int32 before) {
  if (now <= before) return std::to_string(now);
  return AddTextColorTag(fmt::format("(+{})", now - before), COLOR_YELLOW) + " " +
         AddTextColorTag(std::to_string(now), COLOR_STATUS_UP);
}

float share(int32 part, int32 whole) { return whole > 0 ? float(part) / float(whole) : 0; }

// refresh rebuilds the rows from the player's state and then calls show; a change of the picks
// alone calls only show, which reads the rows as they are.
class StatusPointsView : public SpendingView {
 public:
  Task<> confirm() {
    if (!co_await isSure(PI_StatusAllocation, "status_up_confirm_message",
                         "status_up_confirm_title"))
      co_return;
    const auto total = [this](size_t strength) {
      const auto& row = _spending.rows()[strength];
      // The whole level is sent, not the rise: level 10, asked 12 and 3 chosen give 15.
      return int16(row.then() + row.chosen);
    };
    // The request takes its values in another order than kStrengths: agi comes second and int
    // fourth, so indexes 1 and 3 change places.
    co_await settle(
        awaited(RequestStatusAllocation(
                    {total(0), total(3), total(2), total(1), total(4), total(5)}, whileAlive()),
                object(), "status"_text));
  }

  MEMBERS(StatusPointsView, SpendingView, _values, _strengths, _money, _level, _experience, _left,
          _hp, _mp, _isChosen, confirm)

 protected:
  void onCreate() override {
    // serverBStatus() goes into the trial values, so a change of the server's bonus has to redraw
    // them as well.
    follow({CHANGE_FLAG::STATUS, CHANGE_FLAG::SERVER_BONUS_STATUS}, [this] { refresh(); });
  }

 private:
  static const AvatarStatus& now() { return customer().part<PlayerStatus>().status; }

  void refresh() override {
    const auto player = Player::Instance();
    const int32 faith =
        player && player->IsUseFaith() ? customer().part<Faith>().countedLevel() : 0;
    const bool isReleased = NativeConnection::checkZuridodur();
    const auto& growth = customer().part<Zuridodur>();
    // Also the length of one bar. A faith level of 5 and 10 released levels raise the top to 271,
    // but not this.
    constexpr int32 kLimit = 256;
    std::vector<PointSpending::Row> rows;
    // rows.size() is read before the row is added, so released is asked for 1 at str and 6 at crt.
    // `chosen` and `asked` stay 0 here; update carries them over.
    for (const auto& [name, info, value] : kStrengths)
      rows.push_back({name, info, now().*value, kLimit,
                      faith + (isReleased ? growth.released(int32(rows.size()) + 1) : 0)});
    _spending.update(std::move(rows), freeStatusPoints(now()));
    show();
  }

  void show() {
    std::array<int32, std::size(kStrengths)> more{};
    for (size_t i = 0; i < more.size(); ++i) {
      const auto& row = _spending.rows()[i];
      // Levels under way count in the trial status like the picks: 10 asked up to 12 with 3 chosen
      // is 5 more.
      more[i] = row.then() - row.level + row.chosen;
    }
    const auto then = trialStatus(more, serverBStatus());
    _values->show(kStatusValues,
                  {column(&StatusValue::name), column([&, then, before = now()](auto& value) {
                     // The two statuses are copied into the column, which then holds no reference
                     // to locals of show.
                     return change(value.of(then), value.of(before));
                   })});
    _money(getRString("rezuv_currency_display_format"_text, now().bMoney));
    const int32 next = getNextExp(now().bLevel);
    _level(getRString("character_status_lv"_text) + std::to_string(now().bLevel));
    _experience(next > 0 ? fmt::format("EXP {} / {}", now().bExperience, next) : "");
    _hp(share(now().bHP, now().maxHP));
    _mp(share(now().bMP, now().maxMP));
    _left(_spending.left());
    // Points already asked for don't count here, so there is nothing to confirm right after
    // handOver.
    _isChosen(_spending.total() > 0);
    _spending.show(*_strengths, [this](int32 row, int32 points) {
      // choose may grant less than was asked, so the page is drawn from the rows and not from
      // `points`.
      _spending.choose(size_t(row), points);
      show();
    });
  }

  Ref<ListScroll> _values, _strengths;
  UIEvent<std::string> _money, _level, _experience;
  UIEvent<int32> _left;
  UIEvent<float> _hp, _mp;
  UIEvent<bool> _isChosen;
};

}  // namespace
}  // namespace morva
