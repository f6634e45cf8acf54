// The panel that names whom the player has chosen, and what the selected skill would do to them.
#include "battle/monster_manager.h"
#include "battle/targeting.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/object/scene.h"
#include "engine/ui/label.h"
#include "engine/ui/picture.h"
#include "foundation/localized_text.h"
#include "skills/rules/book.h"
#include "ui/ui_resources_loader.h"
#include "world/people.h"

namespace morva {
namespace {

// Each late step asks what the shortcut does and then whom it would meet. If either is missing,
// the panel hides and its labels keep their last contents.
class TargetView : public Component {
 protected:
  void onLateStep() override {
    const auto what = use();
    const auto whom = what ? chosen() : std::nullopt;
    _panel->setActive(bool(whom));
    if (!whom) return;
    _skill->text = *what;
    _name->text = whom->name;
    _name->color = _level->color = whom->color;
    // The exchange stores the new level and returns the old one, so the text is formatted only on
    // a change. Level 7 is padded to three places, and 0 clears the label.
    if (std::exchange(_shownLevel, whom->level) != whom->level)
      _level->text = whom->level ? fmt::format("Lv {:3}", whom->level) : "";
    _hp->setAmount(whom->hp);
  }

 private:
  struct Shown {
    // This is only a view of the character's own name, so a Shown must be used within the step and
    // not kept.
    std::string_view name;
    float hp = 0;     // from 0 to 1
    int32 level = 0;  // of enemies
    Color color{1, 1, 1};
  };

  /// What the selected shortcut does; none when it is nothing that is done to anybody.
  static std::optional<std::string> use() {
    constexpr int32 kBlow = 1;
    const auto shortcut = selectedShortcut()();
    if (!target().isShown || !shortcut) return {};
    // A plain blow has its own text and needs no skill record.
    if (shortcut->id == kBlow) return getRString("attack"_text);
    const bool isItem =
        shortcut->type == Shortcut::ITEM_HEAL || shortcut->type == Shortcut::ITEM_USE;
    // An item's id is not looked up among the skills, so selecting an item hides the panel.
    const auto skill = isItem ? std::nullopt : SkillManager::getDBSkill(shortcut->id);
    return skill ? std::optional(std::string(skill->m_skillName())) : std::nullopt;
  }

  static std::optional<Shown> chosen() {
    // Monsters and neighbours carry their health as a share of 255, so 51 fills a fifth of the
    // bar. The player's own is divided by its maximum instead.
    constexpr float kFull = 255;
    if (const auto monster = chosenMonster())
      return Shown{monster->m_name, float(monster->hp) / kFull, monster->level,
                   monster->GetAbnormalColor()};
    const bool isSomebody = target().type == Target::VICINAGE ||
                            target().type == Target::FAMILIAR || target().type == Target::SELF;
    if (!isSomebody) return {};
    const auto player = Player::Instance();
    if (player && target().id == player->avatarUUID)
      return Shown{player->m_name,
                   float(player->status.bHP) / float(std::max(player->status.maxHP, 1))};
    const auto who = neighbourOf(target().id);
    // A neighbour who is gone gives none, which hides the panel.
    return who ? std::optional(Shown{who->m_name, float(who->m_HpPer) / kFull}) : std::nullopt;
  }

  Ref<SceneObject> _panel;
  Ref<Label> _skill, _name, _level;
  Ref<Picture> _hp;
  int32 _shownLevel = 0;
  MEMBERS(TargetView, Component, _panel, _skill, _name, _level, _hp)
};

/// Brings it into the field.
class TargetViewPlace : public Component {
  void onCreate() override { UIResourcesLoader::create("TargetView")->setParent(&object()); }
  MEMBERS(TargetViewPlace, Component)
};
const auto placedTargetView = inScenes<TargetViewPlace>("Game");

}  // namespace
}  // namespace morva
