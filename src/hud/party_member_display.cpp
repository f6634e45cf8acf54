// The other members of the player's party. A tap aims at one, the next uses the selected skill
// there.
#include "battle/touch.h"
#include "characters/vicinage_manager.h"
#include "engine/base/clock.h"
#include "foundation/game_colors.h"
#include "hud/ailments.h"
#include "state/customer.h"
#include "state/party.h"

namespace morva {
namespace {

/// One of them. Who isn't near has empty bars.
class PartyMemberDisplayElement : public Component {
 public:
  void Set(const AvatarDataPacket& member) {
    constexpr float kFull = 255;
    _uuid = member.playeruuid;
    const auto near = neighbourOf(_uuid);
    const int32 condition = near ? near->m_Condition : 0;
    _name(member.name);
    _nameColor(Color::argb(near || Party::isNear(_uuid) ? GetConditionAbnormalColorType(condition)
                                                        : uint32(COLOR_HALFCLEAR)));
    _hp(near ? float(near->m_HpPer) / kFull : 0);
    _mp(near ? float(near->m_MpPer) / kFull : 0);
    showAilment(condition);
  }

  void OnSelectMemberDisplayElement() { touchVicinage(_uuid); }

  MEMBERS(PartyMemberDisplayElement, Component, _name, _nameColor, _hp, _mp, _ailment,
          OnSelectMemberDisplayElement)

 private:
  /// One after another, a second each.
  void showAilment(int32 condition) {
    listAilments(condition, _ailments);
    _time = _ailments.empty() ? 0 : _time + clock().frameSeconds();
    _ailment->object().setActive(!_ailments.empty());
    if (!_ailments.empty()) _ailment->Set(_uuid, _ailments[size_t(_time) % _ailments.size()]);
  }

  int32 _uuid = 0;
  Output<std::string> _name;
  Output<Color> _nameColor;
  Output<float> _hp, _mp;
  Ref<AbnormalIcon> _ailment;
  std::vector<int32> _ailments;
  float _time = 0;  // seconds that they have been shown
};

class PartyMemberDisplay : public Component {
  MEMBERS(PartyMemberDisplay, Component, _rows)

 protected:
  void onStep() override {
    const auto& party = customer().part<Party>();
    size_t shown = 0;
    for (const auto& member : party.members) {
      if (member.playeruuid == customer().loginAvatarUuid || shown == _rows.size()) continue;
      _rows[shown++]->Set(member);
    }
    showFirst(_rows, shown, _shown);
  }

 private:
  std::vector<Ref<PartyMemberDisplayElement>> _rows;
  Seen<size_t> _shown;
};

}  // namespace
}  // namespace morva
