// The pets on the island, as the player meets them. Their figures follow what the server says of
// them.
#pragma once
#include <map>

#include "engine/object/singleton.h"
#include "engine/task/task.h"
#include "island/pet_care/island_pet.h"

namespace morva {

class IslandPetManager : public Singleton<IslandPetManager> {
 public:
  /// Once a frame, once the player has moved.
  void update();
  /// All begin anew, each where it likes to be.
  void relocate();
  /// Whom something was placed on is on top of it or, when buried, elsewhere.
  void rescue();
  /// Opens the menu of the one beside the player. False when there is none.
  bool touch();

  /// While one of these stands, the player is busy with a pet: news about the others wait.
  class Busy {
   public:
    Busy();
    ~Busy();
    Busy(const Busy&) = delete;
    Busy& operator=(const Busy&) = delete;

   private:
    Ref<IslandPetManager> _manager;
  };
  bool isBusy() const { return _busy > 0; }
  /// They do nothing at all: a fish wouldn't wait for a question.
  bool isPlayerFree() const;

  MEMBERS(IslandPetManager, Singleton<IslandPetManager>)

 protected:
  void onCreate() override;

 private:
  void matchFigures();
  void find();
  void tellNews();
  /// Those whose names the player says may come.
  void CamonPet(const std::string& said);

  std::map<int32, Ref<IslandPet>> _figures;  // by uuid
  std::optional<int32> _near;
  int32 _busy = 0;
};

}  // namespace morva
