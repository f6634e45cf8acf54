/*
 * Shows the plant of a planter on the island, as models beside the planter and as words on its
 * name plate. Every late step, GrowingPlant looks the planter up again and turns its plant into a
 * PlantLook, so changes in the farm's state show without a message to this component.
 */
#include "island/farm/growing_plant.h"

#include "foundation/localized_text.h"
#include "island/things/island_object.h"
#include "state/customer.h"

namespace morva {

Ref<ObjectD4D> addToPlanter(SceneObject& planter, const std::string& name) {
  auto& model = ModelFactory::Instantiate<ObjectD4D>(&planter);
  model.object().setLayer(planter.layer());
  model.initialize();
  model.loadZip("land/pack_33.zip", "pack_33/" + name + ".d4d", &planter);
  model.playAnim();
  return model;
}

Planter* planterOf(const IslandObject& thing) {
  const bool isOne = thing.getObjType() == IslandObject::PLANTER;
  return isOne ? customer().part<Farm>().find(thing.mother()) : nullptr;
}

void describePlanter(const Planter* planter, NamePlate::Parameters& look) {
  constexpr uint32 kRed = 0xFFFF0000;
  // The stage is the index, so the order has to follow the numbers of Plant's stages. The last
  // entry shares its words with the third, and a stage outside the table reads as empty.
  constexpr const char* kStages[] = {"cultivation_state_before_germination"_text,
                                     "cultivation_state_germinating"_text,
                                     "cultivation_state_maturing"_text,
                                     "cultivation_state_begin_wither"_text,
                                     "cultivation_state_dead"_text,
                                     "cultivation_state_maturing"_text};
  const auto stage = planter && planter->plant ? planter->plant->stage : Plant::NONE;
  const bool grows = stage >= 0 && size_t(stage) < std::size(kStages);
  look.second = findRString(grows ? kStages[stage] : "cultivation_state_empty"_text);
  if (stage == Plant::DEAD) look.secondColor = kRed;
}

void GrowingPlant::onLateStep() {
  const auto thing = sibling<IslandObject>();
  const auto* planter = planterOf(*thing);
  const PlantLook look = planter && planter->plant ? lookOf(*planter->plant) : PlantLook{};
  // Models are loaded only when the look changes, not at every step. Both old ones are disposed of
  // first, even if only the fruit differs.
  if (look != _look) {
    _look = look;
    for (auto* model : {&_plant, &_fruit})
      if (*model) (*model)->Dispose();
    const auto load = [this](const char* what, int32 number) -> Ref<ObjectD4D> {
      // Plant 102 becomes "plant_102"; 0 loads nothing and leaves the reference null.
      return number ? addToPlanter(object(), fmt::format("{}_{}", what, number)) : nullptr;
    };
    _plant = load("plant", look.plant), _fruit = load("fruit", look.fruit);
  }
  // Checked apart from the look, because the planter can be hidden or shown while its plant stays
  // the same, and new models have to take over its present state.
  for (auto& model : {_plant, _fruit})
    if (model && model->GetVisible() != thing->GetVisibility())
      model->SetVisible(thing->GetVisibility());
}

}  // namespace morva
