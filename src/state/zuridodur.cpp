#include "state/zuridodur.h"

#include <algorithm>
#include <numeric>

#include "engine/base/clock.h"
#include "state/customer.h"
#include "state/exp_table.h"
#include "state/script_state.h"
#include "state/status.h"

namespace morva {

// ---- Arucristas

int32 lineValue(const ArucristaStatusPacket& page, int32 line) {
  using enum ArucristaStatusPacket::Position;
  constexpr std::pair<int32, int32> kEnds[kBoardLines] = {
      {POS_UP, POS_LEFT},      {POS_UP, POS_CENTER}, {POS_UP, POS_RIGHT},    {POS_LEFT, POS_CENTER},
      {POS_CENTER, POS_RIGHT}, {POS_LEFT, POS_DOWN}, {POS_CENTER, POS_DOWN}, {POS_RIGHT, POS_DOWN}};
  const auto value = [&](int32 place) {
    const int8 color = page.arucrista[size_t(place)].color;
    return color >= CRYSTAL_RED && color <= CRYSTAL_BLUE ? 1 << (color - 1) : 0;
  };
  const auto [one, other] = kEnds[line];
  return value(one) && value(other) ? value(one) | value(other) : 0;
}

Zuridodur::Page Zuridodur::page(int32 number) const {
  return number >= 0 && size_t(number) < pages.size() ? pages[size_t(number)] : Page{};
}

int32 Zuridodur::pageNumber() const {
  return customer().part<ScriptState>().flag(FlagListPacket::FLAG_ARUCRISTAPAGE);
}

void Zuridodur::turnTo(int32 number) {
  customer().part<ScriptState>().setFlag(FlagListPacket::FLAG_ARUCRISTAPAGE, int16(number));
}

int32 Zuridodur::lastPage() const {
  constexpr int32 kUses[] = {500, 2000, 4000, 6000, 8000, 9999};  // that open one more
  const int32 uses = ignite ? ignite->usemax : 0;
  return int32(std::ranges::count_if(kUses, [=](int32 needed) { return uses >= needed; }));
}

void Zuridodur::set(int32 place, ArucristaUnitPacket crystal) {
  const int32 number = pageNumber();
  if (number < 0 || number > lastPage()) return;
  if (pages.size() <= size_t(number)) pages.resize(size_t(number) + 1);
  pages[size_t(number)].arucrista.at(size_t(place)) = crystal;
}

// ---- Released statuses

int32 Zuridodur::mostReleased() { return customer().part<PlayerStatus>().status.bLevel / 2; }

int32 Zuridodur::released(int32 status) const {
  if (status < 0 || size_t(status) >= release.level.size()) return 0;
  return std::min<int32>(release.level[size_t(status)], mostReleased());
}

int32 Zuridodur::totalReleased() const {
  int32 total = 0;
  for (int32 status = ReleaseStatus::M_STR; status < ReleaseStatus::M_MAX; ++status)
    total += released(status);
  return total;
}

int32 Zuridodur::releasePoints() const {
  constexpr int32 kLevels = 3;  // to a point
  int32 points = 0;
  for (int32 status = ReleaseStatus::M_STR; status < ReleaseStatus::M_MAX; ++status)
    points += (released(status) - 1) / kLevels;
  return points;
}

void Zuridodur::gain(const ReleaseExpChangePacketRes& gained) {
  if (gained.mode < ReleaseStatus::M_STR || gained.mode >= ReleaseStatus::M_MAX) return;
  auto& level = release.level[size_t(gained.mode)];
  auto& exp = release.exp[size_t(gained.mode)];
  const int16 before = level;
  exp += gained.addexp;
  for (int32 next; (next = getNextExp(level)) > 0 && exp >= next; ++level) exp -= next;
  gains.push_back({gained.mode, gained.addexp, level == before ? int16(0) : level});
}

// ---- Extra points

int32 Zuridodur::totalExtra() const { return std::accumulate(extra.begin(), extra.end(), 0); }

/// Seconds that are stored already stay, however fast new ones come.
void Zuridodur::setExtra(const std::vector<ExtraStatusUnit>& units) {
  const int32 stored = igniteSeconds();
  for (const auto& [index, value] : units)
    if (index > 0 && size_t(index) < extra.size()) extra[size_t(index)] = value;
  if (!ignite || stored == igniteSeconds()) return;
  ignite->remaintime = stored * recoveryTime();
  _igniteSince = clock().realTime();
}

// ---- Ignition

Zuridodur::IgniteTime Zuridodur::igniteTime() const {
  constexpr int32 kStep = 2000, kSteps = 5, kMore = 300, kFirst = 60;
  const int32 uses = ignite ? std::max(ignite->usemax, 0) : 0;
  const int32 step = std::min(uses / kStep, kSteps - 1), limit = kMore * (step + 1);
  const int32 start = step ? kMore * step : kFirst;
  return {std::min((uses - kStep * step) / 2 + start, limit), limit};
}

int32 Zuridodur::recoveryTime() const {
  constexpr int32 kSlowest = 180;
  return std::max(kSlowest - extra[ExtraStatus::IG_CHARGE], 1);
}

int64 Zuridodur::charge() const {
  const auto since = int64(clock().realTime() - _igniteSince);
  return std::min(ignite->remaintime + since, int64(igniteTime().most) * recoveryTime());
}

int32 Zuridodur::igniteSeconds() const {
  return ignite ? int32(std::max<int64>(charge(), 0) / recoveryTime()) : 0;
}

void Zuridodur::setIgnite(const IgniteStatusPacket& status) {
  ignite = status;
  _igniteSince = clock().realTime();
}

}  // namespace morva
