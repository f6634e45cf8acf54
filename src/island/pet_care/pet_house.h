// The inside of a pet's house, from when the player goes in until they leave. Some menu is always
// open there: behind all others it is the house's own.
#pragma once
#include <memory>

#include "engine/object/singleton.h"
#include "engine/task/task.h"
#include "island/pet_care/food_spot.h"
#include "island/pet_care/house_pet.h"
#include "island/pet_care/island_pet_manager.h"
#include "island/pet_care/pet_stage.h"
#include "island/things/types.h"
#include "net/deed.h"
#include "net/packets/pet.h"

namespace morva {

class PetHouse : public Singleton<PetHouse> {
 public:
  /// By its type. False, too, where nobody has pet houses.
  static bool isOne(int32 thing);
  /// Who lives there. Null when nobody does.
  static IslandPetStatusPacket* tenantOf(const IslandObject& house);
  // A packed house leaves its pet homeless, until a house is built for it
  static void evict(const IslandObject& house);
  /// Asks which of them moves into that thing, if any.
  static Task<int32> chooseTenant(int32 item, Ref<SceneObject> owner);
  static void settle(IslandObject& house, int32 pet);

  /// Takes the player in, if they want to.
  static Task<> visit(Ref<IslandObject> house);
  Task<> leave();

  IslandPetStatusPacket* tenant() const;
  bool hasTools() const;

  // Who lives there goes, if the server agrees
  /// 0 leaves the house empty.
  Task<> moveIn(int32 pet);
  Task<> moveInStored(int32 pet);
  Task<> store();

  /// For the player to move about. It is gone as soon as the pet eats, or lives on.
  Ref<FoodSpot> layFoodSpot();
  /// The pet walks to where the player has laid it.
  Task<> comeToFood();
  /// It is seen from near until it lives on.
  Task<> eat();
  void liveOn();

  MEMBERS(PetHouse, Singleton<PetHouse>)

 protected:
  void onStep() override;
  void onDestroy() override { _stage.reset(), _busy.reset(); }

 private:
  static Task<bool> enter(Ref<IslandObject> house);
  static Task<bool> end(Ref<PetHouse> house);
  /// Throws a DataError when it can't be shown.
  void open(Ref<IslandObject> house);
  void look();
  void removeFoodSpot();
  void moveTools();
  void matchFigure();
  void show(Vector2 at);
  Task<> seeOff();
  Task<> letIn();
  Task<> change(std::function<Deed<bool>()> ask);

  Ref<IslandObject> _house;
  std::unique_ptr<IslandPetManager::Busy> _busy;
  std::unique_ptr<PetStage> _stage;
  std::shared_ptr<const PetHouseFloor> _floor;
  Ref<Objectmbac> _inside;
  Ref<HousePet> _pet;
  Ref<FoodSpot> _food;
  bool _isChanging = false;  // who lives there
  bool _isPetWatched = false;
  float _nearness = 0;  // of the camera: 0 sees the whole house, 1 the pet
};

}  // namespace morva
