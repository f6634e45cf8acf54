// A pet at large on the island: it strolls about, trains by itself, and comes when it is called.
#pragma once
#include "features/pet/pet_base.h"
#include "presentation/overlay/name_plate.h"
#include "world/ground/thing_blocks.h"

namespace morva {

class IslandPet : public PetBase {
 public:
  /// Somewhere on the island.
  void appear(const IslandPetStatusPacket& pet);
  /// Where its day begins: some swim.
  void place(const IslandPetStatusPacket& pet);
  /// Once a frame, as the server says that it is. Beside the player it stands still.
  void live(const IslandPetStatusPacket& pet, bool isBesidePlayer);
  void hide();

  /// It follows the player for two minutes, or until they are beside a pet.
  void call() { _deed = FOLLOW, _left = 120; }
  bool isCalled() const { return _deed == FOLLOW; }
  void stopFollowing();

  MEMBERS(IslandPet, PetBase)

 private:
  enum Deed : uint8 { REST, STROLL, STRIKE, TURN, DANCE, FOLLOW };
  struct Habit;
  static const Habit kHabits[];
  void choose(const Habit& habit);
  void stroll(int32 farthest);
  void act(const Habit& habit, float seconds);
  /// False once it is there, or something is in the way.
  bool walk(Vector2 to, float seconds);
  void follow(float seconds);
  bool hasStruck() const { return m_animeTime + m_animeSpeed > float(m_maxFrame); }
  void showPlate(const IslandPetStatusPacket& pet, bool isBesidePlayer);

  Deed _deed = REST;
  float _left = 3.3f;  // seconds of it
  Vector2 _goal;
  float _yaw = 0;  // that it turns to
  float _speed = 2;
  ThingBlocks::Walker _walker;
  std::unique_ptr<NamePlate> _plate;
};

}  // namespace morva
