// A pet at home: by day it trains or strolls about, at night it sleeps. Its places are those of the
// house's floor.
#pragma once
#include <memory>

#include "features/pet/pet_base.h"
#include "island/pet_care/house_floor.h"
#include "island/pet_care/pet_stage.h"

namespace morva {

class HousePet : public PetBase {
 public:
  /// Where the floor begins: behind whoever looks at the stage.
  static constexpr Vector3 kHouse = PetStage::kPlace + Vector3{-150, 0, 300};

  void moveIn(const PetBaseStatusPacket& pet, std::shared_ptr<const PetHouseFloor> floor,
              Vector2 at);
  /// It may have grown.
  void change(const PetBaseStatusPacket& pet) { about = pet, resize(); }
  /// Once a frame. One that is in training goes to the house's tools.
  void live(bool isInTraining);
  /// The index of the tool that it works with.
  std::optional<size_t> tool() const;

  /// The player has it go there, and it stays until it may live on. Where no way leads it doesn't
  /// go. Ends when it is gone, too.
  Task<> walk(Vector2 to, CancelToken token);
  void liveOn() { _deed = STROLL, _untilChoice = 0; }

  MEMBERS(HousePet, PetBase)

 private:
  enum Deed : uint8 { STROLL, GO_TO_TOOL, TRAIN, GO_TO_BED, SLEEP, OBEY };
  void go(Vector2 to, Deed deed);
  bool hasArrived();
  void sleep();
  void train();
  void stroll();
  void snore();

  std::shared_ptr<const PetHouseFloor> _floor;
  Vector2 _at;
  std::vector<Vector2> _way;
  Deed _deed = STROLL;
  size_t _tool = 0;
  float _untilChoice = 0;  // seconds, of what to train
  struct {
    std::optional<float> yaw;  // none stands still
    float left = 0;            // seconds
  } _stroll;
  float _untilBreath = 0;
};

}  // namespace morva
