#include "hud/hate_gauge.h"

#include "battle/monster_manager.h"
#include "characters/player.h"
#include "engine/base/clock.h"
#include "engine/object/existing.h"
#include "engine/ui/opacity_group.h"
#include "foundation/numbers.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/party.h"
#include "world/area/area_manager.h"
#include "world/target.h"

namespace morva {
namespace {

constexpr int32 kAnalysis = 7276;  // who knows this skill sees on whom the gauge stands

}  // namespace

void HateGauge::onCreate() {
  Singleton::onCreate();
  if (auto area = existing<AreaManager>())
    area->OnChangedAreaAction.add(_listening, [this] { follow(nullptr); });
}

void HateGauge::onStep() {
  const auto monster = choose();
  // Empty and without a name above it, it would tell nothing
  const bool isShown = monster && (monster->hate > 0 || target().isShown);
  _group->show(isShown);
  _shown = isShown ? monster : nullptr;
  if (!monster) return;
  if (_followed != monster->uuid) follow(monster);
  if (!monster->isAlive) _followed = 0;
  const auto area = existing<AreaManager>();
  if (customer().part<Party>().members.empty() && area && area->isNormalField())
    monster->otherHate = 0;
  ease(monster->hate);
  _bar(float(_hate) / 255);
  _color(colorFor(*monster));
}

Ref<Monster> HateGauge::choose() const {
  const auto monsters = existing<MonsterManager>();
  if (!Player::Instance() || !monsters) return nullptr;
  const auto aimedAt = chosenMonster(), followed = monsters->findMonsterByUUID(_followed);
  if (SkillManager::getSkillLvByID(kAnalysis) > 0) return aimedAt ? aimedAt : followed;
  if (target().id == -1) return monsters->getHatesMeMost();
  return aimedAt ? aimedAt : followed;
}

void HateGauge::follow(Ref<Monster> monster) {
  _followed = monster ? monster->uuid : -1;
  _hate = monster ? monster->hate : 0;
  _bar(float(_hate) / 255);
}

/// Four times what is left in a second, and one at least in a frame.
void HateGauge::ease(int32 hate) {
  constexpr float kSpeed = 4;
  const int32 left = std::abs(hate - _hate);
  if (left == 0) return;
  const int32 step = toWhole<int32>(float(left) * clock().frameSeconds() * kSpeed);
  _hate += (hate > _hate ? 1 : -1) * std::clamp(step, 1, left);
}

/// By how much the player leads, or trails behind somebody else.
Color HateGauge::colorFor(const Monster& monster) const {
  constexpr int32 kMuch = 40, kSome = 24;
  const int32 lead = _hate - monster.otherHate;
  const bool leads = lead > 0 || (lead == 0 && monster.isTarget(customer().loginAvatarUuid));
  const int32 far = std::abs(lead);
  const size_t step = far >= kMuch ? 2 : far >= kSome ? 1 : 0;
  return (leads ? _leadColors : _trailColors).at(step);
}

}  // namespace morva
