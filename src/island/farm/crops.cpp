/*
 * Turns the state of a plant into model numbers and applies a harvest to its planter. Both lookOf
 * and reap go through cropOf, which reads the table or, for kinds that aren't in it, makes up a
 * tree.
 */
#include "island/farm/crops.h"

#include <algorithm>

namespace morva {
namespace {

constexpr int32 kBud = 101, kGrassWithered = 103;
constexpr int32 kTree = 201, kTreeWithered = 202, kPetEgg = 311;
constexpr int16 kEggTree = 154;  // which any seed may become

struct Crop {
  int16 kind;
  // The withered model does double duty: reap() takes a crop for a lasting tree only if it is
  // kTreeWithered. Kinds 107 to 109 grow on kTree but wither otherwise, so a harvest clears them.
  int32 mature, fruit = 0, withered = kGrassWithered, bud = kBud;
};

constexpr Crop kCrops[] = {
    {1, 102},                          // herb
    {2, 104},                          // flower
    {3, 106, 0, 107, 105},             // mushrooms
    {101, 301},                        // potato
    {102, 302},                        // carrot
    {103, 303},                        // green onion
    {104, kTree, 701, kTreeWithered},  // tomato
    {105, 305},                        // watermelon
    {106, kTree, 306, kTreeWithered},  // pumpkin
    {107, kTree, 307},                 // adzuki
    {108, kTree, 308, 310},            // edamame
    {109, kTree, 309},                 // eggplant
    {151, 401},                        // wheat
    {152, kTree, 601, kTreeWithered},  // corn
    {153, 402},                        // rice
    {kEggTree, kTree, kPetEgg, kTreeWithered},
};

/// From the orange to the cherry, each with fruit of its own.
constexpr int16 kFirstFruit = 51, kLastFruit = 61;
// Added to the kind to get the fruit's model: 51 gives 501 and 61 gives 511.
constexpr int32 kFruits = 450;

Crop cropOf(int16 kind) {
  const auto found = std::ranges::find(kCrops, kind, &Crop::kind);
  if (found != std::end(kCrops)) return *found;
  const bool bears = kind >= kFirstFruit && kind <= kLastFruit;
  return {kind, kTree, bears ? kind + kFruits : 0, kTreeWithered};
}

}  // namespace

PlantLook lookOf(const Plant& plant) {
  const Crop crop = cropOf(plant.crop);
  switch (plant.stage) {
    case Plant::BUD:
      return {crop.bud};
    case Plant::MATURE:
      return {crop.mature, plant.isRipe() ? crop.fruit : 0};
    case Plant::WITHERED:
    case Plant::DEAD:
      return {crop.withered};
    case Plant::EGG:
      return {kTree, kPetEgg};
    default:
      return {};
  }
}

// True for the egg stage, and also for a ripe mature kEggTree, as both show the same fruit.
bool isPetEgg(const Plant& plant) { return lookOf(plant).fruit == kPetEgg; }

void reap(Planter& planter) {
  auto& plant = planter.plant;
  // Has to come before the test below, which would otherwise judge by the seed's own crop. As
  // kEggTree the plant passes as a tree and stays.
  if (plant && plant->stage == Plant::EGG) plant->stage = Plant::MATURE, plant->crop = kEggTree;
  if (!plant || cropOf(plant->crop).withered != kTreeWithered) return planter.clear();
  plant->flags &= ~Plant::RIPE;
}

}  // namespace morva
