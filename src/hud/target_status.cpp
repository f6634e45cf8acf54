// Whom the player has chosen or fights: how they are, what they suffer, whom a monster hates, and
// what the selected shortcut would do to them.
#include "battle/monster_manager.h"
#include "battle/targeting.h"
#include "bridge/chara_id.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/object/existing.h"
#include "engine/ui/opacity_group.h"
#include "features/target/menu_vicinage_player_target.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "hud/ailments.h"
#include "hud/hate_gauge.h"
#include "skills/rules/book.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"

namespace morva {
namespace {

// Monsters and neighbours come with health in these steps rather than points: 255 fills the bar
// and 51 fills a fifth of it.
constexpr float kFull = 255;

struct Shown {
  int32 uuid = 0;
  // Borrowed from whoever is described, so a `Shown` is to be used at once and not kept from one
  // step to the next.
  std::string_view name;
  int32 level = 0;
  float hp = 0;  // from 0 to 1
  int32 condition = 0;
  bool isPlayer = false;  // another one
};

Shown describe(const Monster& monster) {
  return {monster.uuid, monster.m_name, monster.level, float(monster.hp) / kFull,
          conditionOf(monster)};
}
Shown describe(const Vicinage& who) {
  // A summoned monster is listed among the neighbours as well, but gets no player's id in the
  // display.
  return {who.uuid,        who.m_name,
          who.m_Lv,        float(who.m_HpPer) / kFull,
          who.m_Condition, !who.IsSummonedMonster()};
}
Shown describe(const Player& player) {
  // The player's own health comes in points. The maximum is taken as at least 1, so that a status
  // still at zero doesn't divide by zero. `isPlayer` stays false, so one's own id isn't shown.
  const auto& status = player.status;
  return {customer().loginAvatarUuid, player.m_name, status.bLevel,
          float(status.bHP) / float(std::max(status.maxHP, 1)),
          SkillManager::GetAbnormalCondition()};
}

/// Who attacks has a name, too, though the player has chosen nobody.
std::optional<Shown> attacker() {
  // Both the gauge and the monster on it may be absent.
  const auto gauge = existing<HateGauge>();
  const auto monster = gauge ? gauge->shown() : nullptr;
  return monster ? std::optional(describe(*monster)) : std::nullopt;
}

/// The monster that the player fights goes before whomever else the ring is around, but for people.
std::optional<Shown> chosen() {
  const auto player = Player::Instance();
  if (!player) return {};
  const auto& aim = target();
  // The ring around oneself doesn't count as a choice here, so a monster being fought takes its
  // place.
  const bool isSomebody = aim.isShown && aim.id != customer().loginAvatarUuid;
  if (isSomebody && aim.type == Target::VICINAGE) {
    // Returns in either case: a chosen neighbour who has gone leaves the display empty instead of
    // letting a monster step in.
    const auto who = neighbourOf(aim.id);
    return who ? std::optional(describe(*who)) : std::nullopt;
  }
  // From here on the first match wins: the monster being fought, the attacker if there is no ring,
  // then the ring's monster, oneself, or a familiar. With the ring on a familiar during a fight,
  // the fought monster is shown.
  if (const auto fought = monsterOf(player->battle.target)) return describe(*fought);
  if (!aim.isShown) return attacker();
  if (const auto monster = chosenMonster()) return describe(*monster);
  if (aim.id == customer().loginAvatarUuid) return describe(*player);
  const auto familiar = aim.type == Target::FAMILIAR ? neighbourOf(aim.id) : nullptr;
  return familiar ? std::optional(describe(*familiar)) : std::nullopt;
}

/// What the selected shortcut is called, if it is done to somebody.
std::string useOfShortcut() {
  constexpr int32 kBlow = 1;
  // The first call gets the source and the second its present value, which is empty while nothing
  // is selected.
  const auto shortcut = selectedShortcut()();
  if (!shortcut) return "";
  // Other functions of TYPE_ATTACK end up with no name, as they aren't skills either.
  if (shortcut->Type == TYPE_ATTACK && shortcut->Id == kBlow) return getRString("attack"_text);
  if (!shortcut->isSkill()) return "";
  const auto skill = SkillManager::getDBSkill(shortcut->Id);
  return skill ? std::string(skill->m_skillName()) : "";
}

// Works out whom to show anew in each late step, so it needs no word when a target changes or
// vanishes. Plain values are passed on each time, while texts that have to be built wait until
// what they depend on differs from the last step.
class TargetLingStatusDisplay : public Component {
 public:
  void OnSelect() {
    // Goes by the ring and not by whom the display shows: while an attacker is shown without a
    // neighbour as target, a press does nothing.
    if (target().type == Target::VICINAGE) openPlayerMenu(target().id);
  }

  MEMBERS(TargetLingStatusDisplay, Component, _group, _level, _name, _color, _hp, _id, _use,
          _ailments, OnSelect)

 protected:
  void onLateStep() override {
    const auto whom = chosen();
    _group->show(bool(whom));
    // The outputs keep their last values while the group is hidden.
    if (!whom) return;
    _name(whom->name);
    _color(Color::argb(GetConditionAbnormalColorType(whom->condition)));
    _hp(whom->hp);
    if (_shownLevel.isNew(whom->level))
      _level(whom->level > 0 ? fmt::format("Lv.{}", whom->level) : "");
    // The id text depends on both values, so both are compared.
    if (_shownId.isNew(whom->uuid, whom->isPlayer))
      _id(whom->isPlayer ? getRString("chara_id_format", ConvertCharaID::getID(whom->uuid)) : "");
    const auto shortcut = selectedShortcut()();
    // An empty slot stands for no selection, so that dropping the shortcut counts as a change and
    // clears the name.
    if (_shownUse.isNew(shortcut.value_or(ShortCutSaveDataUnit()))) _use(useOfShortcut());
    listAilments(whom->condition, _icons);
    _ailments->show(whom->uuid, _icons);
  }

 private:
  Ref<OpacityGroup> _group;
  Output<std::string> _level, _name, _id, _use;
  Output<Color> _color;
  Output<float> _hp;
  Ref<AbnormalIconList> _ailments;

  // A member so that its memory is used again from step to step.
  std::vector<int32> _icons;
  Seen<int32> _shownLevel;
  Seen<int32, bool> _shownId;
  Seen<ShortCutSaveDataUnit> _shownUse;
};

}  // namespace
}  // namespace morva
