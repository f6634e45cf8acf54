/*
 * Puts touch shapes and meshes into a scene and sends rays along z, to check which object
 * firstHit() returns and how far away it is. Reach, layers and a clearing each narrow down what
 * may be hit.
 */
#include "engine/draw/ray.h"

#include <gtest/gtest.h>

#include "engine/draw/material.h"
#include "engine/draw/mesh_renderer.h"

namespace morva {
namespace {

TEST(Ray, entersShapesThatFollowTheirObject) {
  auto& object = SceneObject::create("Monster");
  object.setPosition({0, 0, 10});
  object.setLocalScale({-2, 3, 2});
  // Scaled by (-2, 3, 2), the sphere grows by the largest factor to radius 1.5: at y 1.4 the ray
  // enters sqrt(2.25 - 1.96) = 0.538 before the centre. The box reaches 1 along x and z, the
  // capsule 3 along y. The mirrored x axis must not turn a shape inside out.
  struct {
    const ClassInfo& shape;
    Vector3 inside, outside;  // where a ray along z starts
    float distance;
  } cases[] = {
      {TouchSphere::classInfo(), {0, 1.4f, 0}, {0, 1.6f, 0}, 10 - 0.538f},
      {TouchBox::classInfo(), {0.9f, 1.4f, 0}, {1.1f, 0, 0}, 9},
      {TouchCapsule::classInfo(), {0, 1.9f, 0}, {0, 3.1f, 0}, 9},
  };
  for (auto& [shape, inside, outside, distance] : cases) {
    Ref<Component> component = object.add(shape);
    auto hit = firstHit({inside, {0, 0, 1}}, 50);
    ASSERT_TRUE(hit) << shape.name;
    EXPECT_EQ(hit->object, Ref<SceneObject>(object));
    EXPECT_NEAR(hit->distance, distance, 0.01) << shape.name;
    EXPECT_FALSE(firstHit({outside, {0, 0, 1}}, 50)) << shape.name;
    EXPECT_FALSE(firstHit({inside, {0, 0, -1}}, 50)) << shape.name << " lies behind";
    EXPECT_FALSE(firstHit({inside, {0, 0, 1}}, 5)) << shape.name << " is too far";
    // Gone at once, so that the next shape is alone on the object.
    destroyNow(component);
  }
}

TEST(Ray, passesACapsuleThatIsAsWideAsHigh) {
  auto& shape = SceneObject::create("Giant").add<TouchCapsule>();
  // Less high than its width of 8, it acts as a sphere of radius 4: y 3 hits, y 5 misses.
  shape.radius = 4, shape.height = 3;
  EXPECT_TRUE(firstHit({{0, 3, -20}, {0, 0, 1}}, 50));
  EXPECT_FALSE(firstHit({{0, 5, -20}, {0, 0, 1}}, 50));
}

TEST(Ray, hitsTheNearestOfTheLayersAskedFor) {
  for (int layer : {3, 7, 10}) {
    auto& object = SceneObject::create(std::to_string(layer));
    object.setLayer(layer);
    object.setPosition({0, 0, float(layer)});
    object.add<TouchSphere>();
  }
  EXPECT_EQ(firstHit(
                {
                    {},
                    {0, 0, 1},
                },
                50, 1 << 7 | 1 << 10)
                ->object->name(),
            "7");
}

TEST(Ray, leavesToWhoIsBehindWhatAViewSeesThrough) {
  const auto wall = std::make_shared<Mesh>(
      MeshData{.positions = {{-3, -3, 0}, {0, 3, 0}, {3, -3, 0}}, .triangles = {{0, 1, 2}}});
  // The two near objects are doubled, so their spheres sit at y 6. A ray at (2, -2) meets no
  // sphere at all, only the walls.
  for (float away : {20, 5, 4}) {
    auto& object = SceneObject::create(std::to_string(int(away)));
    object.setPosition({0, 0, away});
    object.setLocalScale(away < 10 ? Vector3{2, 2, 2} : Vector3{1, 1, 1});
    object.add<TouchSphere>().center = {0, 3, 0};
    auto& shown = object.add<MeshRenderer>();
    shown.mesh = wall, shown.materials = {std::make_shared<Material>()};
  }
  const Clearing clearing{.place = {0, 0, 10}, .radius = 1.6f};
  const auto hitAt = [&](float x, float y, const Clearing& seen) {
    return firstHit({{x, y, 0}, {0, 0, 1}}, 50, ~0u, seen)->object->name();
  };
  EXPECT_EQ(hitAt(2, -2, {}), "4");
  EXPECT_EQ(hitAt(2, -2, clearing), "20");
  EXPECT_EQ(hitAt(0, 3.1f, clearing), "20") << "the finger slipped off its tip";
  // At y 0 the far wall reaches only 1.5 to each side, so the ray misses it.
  EXPECT_EQ(hitAt(2.5f, 0, clearing), "4") << "nobody is behind both";
  EXPECT_EQ(hitAt(0, 0, {.place = {0, 0, 5.5f}, .radius = 1.6f}), "5") << "it is hardly thin";
}

}  // namespace
}  // namespace morva
