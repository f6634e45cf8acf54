// What grows in a planter, as its thing on the island shows it.
#pragma once
#include "island/farm/crops.h"
#include "island/things/types.h"
#include "presentation/overlay/name_plate.h"
#include "world/object_d4d.h"

namespace morva {

/// Something of the plants' archive, which stands where the planter does, and turns with it.
Ref<ObjectD4D> addToPlanter(SceneObject& planter, const std::string& name);

/// None when it isn't a planter, or the server hasn't told of it.
Planter* planterOf(const IslandObject& thing);

/// Adds to a planter's plate how it is. None is one that the server hasn't told of.
void describePlanter(const Planter* planter, NamePlate::Parameters& look);

class GrowingPlant : public Component {
 public:
  MEMBERS(GrowingPlant, Component)

 protected:
  void onLateStep() override;

 private:
  PlantLook _look;
  Ref<ObjectD4D> _plant, _fruit;
};

}  // namespace morva
