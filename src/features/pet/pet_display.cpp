// How the pets are: the one at the player's side, and when those who have fallen will be up again.
#include "features/pet/pet_manager.h"
#include "features/pet/pet_monster.h"
#include "ui/output.h"

namespace morva {
namespace {

// 0 and less give an empty bar without dividing, so a whole of 0 does no harm there.
float partOf(int32 value, int32 whole) { return value > 0 ? float(value) / float(whole) : 0; }

class PetGauges : public Component {
 public:
  /// Who is down has HP below 0, and rises at 0.
  void show(const PetMonster& pet) {
    const bool isDead = pet.isDead();
    const int32 maxHp = pet.getMaxHp();
    _name(pet.m_name);
    // The bar of a fallen pet fills as it recovers: -30 HP of 100 gives 70 / 100.
    _hp(partOf(isDead ? pet.getHp() + maxHp : pet.getHp(), maxHp));
    _hpColor(isDead ? _fallenColor : _standingColor);
    _mp(isDead ? 0 : partOf(pet.getMp(), pet.getMaxMp()));
    _attack(isDead ? 0 : partOf(pet.attackDelay.left, pet.attackDelay.whole));
    _magic(isDead ? 0 : partOf(pet.magicDelay.left, pet.magicDelay.whole));
  }

  MEMBERS(PetGauges, Component, _name, _hp, _hpColor, _mp, _attack, _magic, _standingColor,
          _fallenColor)

 private:
  Output<std::string> _name;
  Output<float> _hp, _mp, _attack, _magic;
  Output<Color> _hpColor;
  Color _standingColor, _fallenColor;
};

// Gauges for the fallen appear only while another pet, or one of them, is at the player's side.
class AccompanyPetDisplay : public Component {
  MEMBERS(AccompanyPetDisplay, Component, _out, _fallen)

 protected:
  void onCreate() override {
    // The rows are made once and then reused, so a step only shows or hides them. Fallen pets
    // beyond the 17th get no row.
    constexpr size_t kMost = 17;
    while (_rows.size() < kMost) _rows.push_back(&instantiate(_fallen, _fallen->object().parent()));
  }

  void onStep() override {
    const auto manager = PetManager::Instance();
    // Without a manager or a player nobody counts as being out, and everything below is hidden.
    const auto out = manager && Player::Instance() ? manager->accompanying() : nullptr;
    _out->object().setActive(bool(out));
    size_t used = 0;
    if (out) {
      _out->show(*out);
      // The pet at the player's side is left out, as it has its own gauge even when it is down.
      for (const auto& pet : manager->pets())
        if (pet != out && pet->isDead() && used < _rows.size()) {
          _rows[used]->object().setActive(true);
          _rows[used++]->show(*pet);
        }
    }
    // Rows still visible from the last step go, as fewer may be down now.
    for (; used < _rows.size(); ++used) _rows[used]->object().setActive(false);
  }

 private:
  Ref<PetGauges> _out, _fallen;  // the second is copied
  std::vector<Ref<PetGauges>> _rows;
};

}  // namespace
}  // namespace morva
