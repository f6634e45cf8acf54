// The player's HP in the header, and over it what a barrier still bears.
#include "characters/player.h"
#include "engine/ui/label.h"
#include "engine/ui/picture.h"
#include "ui/output.h"

namespace morva {
namespace {

class HeaderHpGauge : public Component {
  MEMBERS(HeaderHpGauge, Component, _hp, _ratio, _barrier, _barrierColor, _skinColor, _kickColor)

 protected:
  void onStep() override {
    const auto player = Player::Instance();
    if (!player) return;
    const auto& status = player->status;
    const int32 hp = std::min(status.bHP, status.maxHP);
    _hp(hp);
    _ratio(hp > 0 ? float(hp) / float(status.maxHP) : 0);
    _barrier(barrierOf(*player));
    _barrierColor(player->m_Stornskin > 0 ? _skinColor : _kickColor);
  }

 private:
  /// Of the one that strikes hit first.
  static float barrierOf(const Player& player) {
    if (player.m_Stornskin > 0) return float(player.m_Stornskin) / float(player.m_MaxStornskin);
    const int32 max = 2 * player.status.maxHP;
    return player.m_nowShintoumekkyaku > 0 ? float(player.m_nowShintoumekkyaku) / float(max) : 0;
  }

  Output<int32> _hp;
  Output<float> _ratio, _barrier;
  Output<Color> _barrierColor;
  Color _skinColor, _kickColor;  // by the skill that made it
};

}  // namespace
}  // namespace morva
