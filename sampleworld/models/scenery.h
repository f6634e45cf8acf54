// Things that stand in a field. Each is about as large as in life, 1 unit being a step, and stands
// on the builder's place with its front towards z.
#pragma once
#include "sampleworld/models/builder.h"

namespace morva::sample {

void addTree(Builder& builder, int seed);
void addFir(Builder& builder, int seed);
/// Higher than the others, with resin on its bare bark.
void addOldFir(Builder& builder);
void addBush(Builder& builder, int seed);
void addRock(Builder& builder, int seed);
void addHouse(Builder& builder, int seed);
void addWindmill(Builder& builder);
void addFlag(Builder& builder, Color color);
void addFence(Builder& builder, float length);
void addLamp(Builder& builder);
void addWell(Builder& builder);
void addRuin(Builder& builder, int seed);
/// From the builder's place along x and z; its top has crumbled here and there.
void addOldWall(Builder& builder, Vector2 size, int seed);

/// Planks on posts, from the builder's place along x and z.
void addDeck(Builder& builder, Vector2 size);
/// From the builder's place along x, as high as `height` says from its beginning, 0, to its end, 1.
void addBridge(Builder& builder, int length, int width, const std::function<float(float)>& height);
void addBoat(Builder& builder, int seed);
void addLighthouse(Builder& builder);

// Around the builder's place, far away
void addSky(Builder& builder);
void addClouds(Builder& builder, int seed);
/// Lights that drift through the air.
void addMotes(Builder& builder, int seed);

}  // namespace morva::sample
