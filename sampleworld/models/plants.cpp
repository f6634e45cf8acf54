/*
 * Builds plant models by calls on a Builder and returns them as archive entries. plants() walks a
 * table that pairs a file name with a function, hands the function to built() and files the result
 * under pack_33. The functions share kEarth and kTreetop, so stalks, trunk and drops meet the
 * planter's earth and the oranges fit the crown of the tree.
 */
#include "sampleworld/models/plants.h"

#include "sampleworld/models/scenery.h"

namespace morva::sample {
namespace {

constexpr float kEarth = .42f;  // how high it lies

void planter(Builder& builder) {
  builder.use(Stuff::Planks, .9f, {.86f, .62f, .44f, 1});
  // `side` is the lower edge of a board .08 thick, hence the lopsided pair: -.46 to -.38 and .38
  // to .46 leave the frame even around the middle.
  for (float side : {-.46f, .38f}) {
    builder.box({-.46f, .06f, side}, {.46f, .5f, side + .08f});
    builder.box({side, .06f, -.38f}, {side + .08f, .5f, .38f});
  }
  builder.use(Stuff::Rock, .6f, {.52f, .38f, .28f, 1});
  builder.box({-.38f, .1f, -.38f}, {.38f, kEarth, .38f});
}

/// Some leaves on short stalks.
template <uint32 color, int height>
void herb(Builder& builder) {
  for (int i = 0; i < 5; ++i) {
    // The first stalk stands in the middle, the others .2 out and 2.4 radians apart. With height 2
    // the middle one ends at .62, the rest at .56.
    const float angle = float(i) * 2.4f, out = i ? .2f : 0;
    const float top = kEarth + float(height) * (i ? .07f : .1f);
    const Vector3 at{std::sin(angle) * out, top, std::cos(angle) * out};
    builder.use(Stuff::Bark, .8f, {.62f, .8f, .45f, 1});
    builder.box({at.x - .02f, kEarth, at.z - .02f}, {at.x + .02f, top, at.z + .02f});
    builder.use(Stuff::Leaves, .6f, rgb(color));
    builder.blob(at, {.13f, .09f, .13f}, .3f, i);
  }
}

constexpr Vector3 kTreetop{0, 1.75f, 0}, kTreetopSize{.72f, .62f, .72f};

template <bool isAlive>
void tree(Builder& builder) {
  builder.use(Stuff::Bark, .8f);
  builder.lathe(6, {kEarth, .1f, 1.5f, .06f});
  builder.use(Stuff::Leaves, .5f, isAlive ? Color{.86f, 1, .72f, 1} : Color{.72f, .52f, .3f, 1});
  builder.blob(kTreetop, isAlive ? kTreetopSize : kTreetopSize * .6f, .24f, 4);
}

void oranges(Builder& builder) {
  builder.use(Stuff::Plaster, .4f, rgb(0xFF9A2E));
  for (int i = 0; i < 9; ++i) {
    const float angle = float(i) * 2.4f, up = -.5f + float(i) * .11f;
    // Keeps the point on a unit sphere, which kTreetopSize then stretches to the crown: at up =
    // -.5 this is about .87.
    const float out = std::sqrt(1 - up * up);
    const Vector3 at =
        kTreetop + Vector3{std::sin(angle) * out * kTreetopSize.x, up * kTreetopSize.y,
                           std::cos(angle) * out * kTreetopSize.z};
    builder.blob(at, {.12f, .12f, .12f}, 0, i);
  }
}

/// Drops that fall from above, again and again.
void water(Builder& builder) {
  builder.use(Stuff::Water, .4f, {.75f, .92f, 1, 1});
  for (int i = 0; i < 24; ++i) {
    const float angle = float(i) * 2.4f, out = .18f + .09f * float(i % 5),
                seconds = .4f + .04f * float(i % 4);
    const Vector3 at{std::sin(angle) * out, 0, std::cos(angle) * out};
    // The falls last from .4 to .52 seconds, depending on i % 4, so the drops do not land
    // together.
    builder.moving({{0, at + Vector3{0, 2.6f, 0}, {}}, {seconds, at + Vector3{0, kEarth, 0}, {}}},
                   [&] { builder.blob({}, {.03f, .1f, .03f}, 0, i); });
  }
}

}  // namespace

Entries plants() {
  constexpr std::pair<const char*, void (*)(Builder&)> kModels[] = {
      {"obj_1", planter},
      {"plant_101", herb<0xD8FFB0, 2>},
      {"plant_102", herb<0xB8F090, 6>},
      {"plant_103", herb<0xB08850, 4>},
      {"plant_201", tree<true>},
      {"plant_202", tree<false>},
      {"fruit_501", oranges},
      {"plant_water", water},
  };
  Entries entries;
  for (const auto& [name, build] : kModels)
    entries[fmt::format("pack_33/{}.d4d", name)] = built(build);
  return entries;
}

}  // namespace morva::sample
