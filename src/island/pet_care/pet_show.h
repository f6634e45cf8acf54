// What the player sees of a pet while they are busy with it: on a stage of its own, as large as the
// screen, until the show is over.
#pragma once
#include "features/pet/pet_base.h"
#include "island/pet_care/island_pet_manager.h"
#include "island/pet_care/pet_stage.h"
#include "presentation/screen/screen_fade.h"

namespace morva {

/// It stands there, and moves when it is told to.
class StagedPet : public PetBase {
 public:
  /// `aside` of the middle, and turned away from the player by so many degrees.
  void enter(const PetBaseStatusPacket& pet, float aside = 0, float turned = 0);
  /// It may have grown.
  void change(const PetBaseStatusPacket& pet) { about = pet, resize(); }
  Task<> walk(float units, bool fades = false);
  void turnAround() { m_rotation.y += 180; }

  MEMBERS(StagedPet, PetBase)

 protected:
  void onStep() override { passFrame(); }
};

class PetEgg : public Objectmbac {
 public:
  /// Rocks, and is gone in the end.
  Task<> hatch();

  MEMBERS(PetEgg, Objectmbac)

 protected:
  void onCreate() override;
  void onStep() override;

 private:
  bool _hatches = false;
};

class PetShow {
 public:
  PetShow();
  ~PetShow();

  template <class Actor>
  Ref<Actor> add() {
    return &ModelFactory::Instantiate<Actor>(_tree.get());
  }
  Ref<StagedPet> add(const PetBaseStatusPacket& pet, float aside = 0, float turned = 0);

  /// Until the camera has come near.
  static Task<> settle();
  enum Effect : int32 { LEARNED = 90, EATEN = 5001 };
  /// Until the effect has flashed up where the pet stands.
  static Task<> flash(Effect effect, Vector3 at = PetStage::kPlace);
  // What changes while all is white is seen when that ends, at the latest with the show
  static Task<> whiten();
  static Task<> lighten();

 private:
  IslandPetManager::Busy _busy;
  PetStage _stage;
  Ref<SceneObject> _tree;
  Ref<ScreenFade> _white = &scriptFade();
};

}  // namespace morva
