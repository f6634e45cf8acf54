// Aims at the player's familiars, one button each, once the player has unfolded them.
#include "battle/targeting.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/ui/opacity_group.h"
#include "foundation/localized_text.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "ui/output.h"
#include "ui/widgets/button_expansion.h"

namespace morva {
namespace {

/// The second tap is for the selected skill, if it strengthens familiars; without a skill it lets
/// go.
void useOnChosen() {
  // Without a usable skill the aim is only hidden; its type and id stay. A skill of another kind
  // does nothing, and the aim remains.
  const auto selected = selectedShortcut()();
  if (!selected || !selected->isSkill() || selected->Id == 0) {
    target().isShown = false;
    return;
  }
  const auto skill = SkillManager::getDBSkill(selected->Id);
  if (skill && skill->m_Type1 == Skill::TYPE1_FAMILIAR_SUPPORT)
    Player::Instance()->setM_useSkill(selected->Id, selected->Value);
}

class SummoneUnitTargetDisplay : public Component {
 public:
  // The index counts from 0. The familiar is looked up again at the tap, since it may have gone
  // since the last step. A hidden aim, or one of another type with the same id, counts as not
  // aimed, so this tap aims first.
  void OnSelectButtonUnit(int32 index) {
    const auto familiar = find(index);
    if (!familiar) return;
    const auto& aim = target();
    if (aim.isShown && aim.type == Target::FAMILIAR && aim.id == familiar->uuid)
      useOnChosen();
    else
      setTarget(Target::FAMILIAR, familiar->uuid);
  }

  // Only turns the flag; the next onStep shows or hides the buttons.
  void OnSelectButtonSwitchingUnitsDispFlag() { _isOpen = !_isOpen; }

  MEMBERS(SummoneUnitTargetDisplay, Component, _switch, _buttons, OnSelectButtonUnit,
          OnSelectButtonSwitchingUnitsDispFlag)

 protected:
  void onStart() override {
    _switch->SetText(getRString("unit_menu"_text));
    for (size_t i = 0; i < _buttons.size(); ++i)
      _buttons[i]->SetText(getRString("unit_format"_text, i + 1));
  }

  void onStep() override {
    const auto player = Player::Instance();
    const bool isWanted = options().UnitTargetMenuDispFlag == Options::SETTING_ON;
    _switch->object().setActive(player && isWanted);
    const int32 most = player && isWanted && _isOpen ? player->getSummonedMax() : 0;
    // Neither a negative maximum nor one above the number of buttons does harm: 5 familiars with 4
    // buttons show 4.
    const size_t count = std::min(size_t(std::max(most, 0)), _buttons.size());
    showFirst(_buttons, count, _shown);
    // A place without a familiar keeps its button, which just can't be pressed.
    for (size_t i = 0; i < count; ++i) _buttons[i]->SetInteractable(bool(find(int32(i))));
  }

 private:
  static Ref<Vicinage> find(int32 index) {
    const auto people = VicinageManager::Instance();
    return people ? people->GetSelectedUUIDSummonedMonster(customer().loginAvatarUuid, index)
                  : nullptr;
  }

  Ref<ButtonExpansion> _switch;  // unfolds the others
  std::vector<Ref<ButtonExpansion>> _buttons;
  Seen<size_t> _shown;
  bool _isOpen = false;
};

}  // namespace
}  // namespace morva
