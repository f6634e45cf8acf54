/*
 * Builds three small companions and writes each as one figure file. Every builder sets up a
 * Creature for its bones and shape, defines its motions as key poses, and passes them to
 * MascotFile, which appends them three at a time. For a figure that sits on somebody, the same
 * motions are added again with a Seat, which changes only the root bone. The Creature's own motion
 * lists stay empty, as its file() is not used here.
 */
#include "sampleworld/models/monsters/mascots.h"

#include "sampleworld/models/monsters/creature.h"

namespace morva::sample {
namespace {

using Moments = std::vector<Moment>;

/// Where a motion is played: sitting on somebody, the whole figure is turned upright again.
struct Seat {
  Vector3 turn;   // that the game gives who sits there
  Vector3 place;  // seen from there
  float yaw = 0;
};

// Gives the one root key that cancels the turn of the carrier: `back` undoes seat.turn, then yaw
// is applied in the upright frame. The place is turned by `back` as well, because the move is made
// within the turned frame.
FigureMotion::Key seatedKey(const Seat& seat) {
  const Quaternion back = Quaternion::euler(seat.turn).inverse();
  const Quaternion turn = back * Quaternion::euler({0, seat.yaw, 0});
  const Vector3 move = back * seat.place;
  // Mirrors along x, which negates x of a move but y and z of a quaternion. Both have to change
  // together, or turns and moves would no longer agree.
  return {.turn = {turn.x, -turn.y, -turn.z, turn.w}, .move = {-move.x, move.y, move.z}};
}

/// A second way to wait, its walk, and its first way to wait: each once for the ground, for a
/// shoulder, for a head and for the air, as far as it goes there.
class MascotFile {
 public:
  // Keeps a reference, so the creature must live until bytes() is done. The bones are counted
  // here, once.
  MascotFile(const Creature& creature) : _creature(creature) {
    _motion.bones = int(creature.shape.model().bones.size());
  }
  MascotFile& add(const Moments& wait2, const Moments& walk, const Moments& wait,
                  const std::optional<Seat>& seat = {}) {
    // The place in the file tells the motions apart, so this order and the order of the add()
    // calls matter. Each call appends exactly three actions: the bird's four calls make 12, the
    // cat's two make 6.
    for (const auto* moments : {&wait2, &walk, &wait}) {
      auto action = act(moments->back().frame, Creature::Body, *moments);
      // A single key holds the root still for the whole action. The poses are played on Body,
      // below it, and so go on unchanged within the seat.
      if (seat) action.bones[Creature::Root] = {seatedKey(*seat)};
      _motion.actions.push_back(std::move(action));
    }
    return *this;
  }
  Bytes bytes() const { return writeFigureFile(_creature.shape, _motion); }

 private:
  const Creature& _creature;
  FigureMotion _motion;
};

Bytes bird() {
  enum { Body = Creature::Body, Head, LeftWing, RightWing };
  constexpr Color kBlue = rgb(0x5FB4E8), kWhite = rgb(0xFFF8EC), kBeak = rgb(0xF4A63A);
  const std::vector<FigureModel::Bone> bones{
      {Body, {0, .12f, .04f}}, {Body, {.12f, .04f, 0}}, {Body, {-.12f, .04f, 0}}};
  Creature creature(.13f, bones);
  auto body = ball({0, .15f, 0}, {.135f, .14f, .16f}, Body, 12);
  creature.shape.addPainted(body, {1, 1, 253, 80}, [&](const Spot& spot) {
    const bool isBelly = spot.at.z > .03f && spot.at.y < .2f;
    return lit(isBelly ? kWhite : kBlue, spot, {.78f, .74f, .84f});
  });
  auto head = ball({0, .32f, .05f}, {.115f, .11f, .11f}, Head, 12);
  head.frontShare = .7f;
  creature.shape.addPainted(head, {1, 86, 253, 90}, [&](const Spot& spot) {
    // Only z is taken relative to the head, for the front test in eyeAt and blush. Heights such as
    // .335 stay in the figure's coordinates, where the head's middle is at .32.
    const Vector3 at = spot.at - Vector3{0, 0, .05f};
    if (auto eye = eyeAt(at, {.05f, .335f}, .018f, rgb(0x23262E))) return *eye;
    if (at.z > .04f && length(Vector2{at.x, (at.y - .305f) * 1.4f}) < .022f) return kBeak;
    return lit(blush(kBlue, at, {.075f, .295f}, .022f), spot, {.84f, .8f, .88f});
  });
  const Rect skin{1, 180, 253, 40}, beak{1, 224, 100, 28};
  // The rings follow one another along z here, so the axis is turned from upright to forward;
  // `front` then has to point elsewhere, up.
  Loft bill{.sides = 6, .axis = {0, 0, 1}, .front = {0, 1, 0}};
  for (auto [z, size] : {Vector2{.14f, .03f}, {.17f, .022f}, {.205f, .003f}})
    bill.rings.push_back({{0, .305f, z}, size, size * .7f, size * .7f, Head});
  creature.shape.addPainted(bill, beak, plain(kBeak));
  for (float side : {-1.f, 1.f}) {
    const auto wing = ball({side * .145f, .16f, -.02f}, {.03f, .08f, .13f},
                           side > 0 ? LeftWing : RightWing, 8, 5);
    creature.shape.add(wing, skin);
    // Both wings show the same part of the texture, so it is painted once, from the left wing. The
    // tail below is added to this rectangle too and takes its colors from the wing.
    if (side > 0)
      creature.shape.paint(wing, skin, [&](const Spot& spot) {
        return lit(spot.at.y < .12f ? kWhite : kBlue * Color{.82f, .86f, .94f}, spot);
      });
  }
  const auto tail = ball({0, .17f, -.2f}, {.06f, .02f, .09f}, Body, 6, 4);
  creature.shape.add(tail, skin);

  // Opposite signs move both wings up or down together. In `fly` the body is highest, at .05,
  // while the wings are down, so the stroke seems to lift it.
  const auto flap = [](float wings, float up) {
    return Pose{{{LeftWing, {0, 0, wings}}, {RightWing, {0, 0, -wings}}}, {0, up, 0}};
  };
  const Moments wait{
      {0, {}}, {8, {{{Head, {12, 25, 0}}}}}, {16, {{{Head, {0, -25, 8}}}}}, {24, {}}};
  const Moments preen{{0, {}},
                      {6, {{{Head, {40, 70, 0}}, {LeftWing, {0, 0, 30}}}}},
                      {12, {{{Head, {50, 60, 10}}, {LeftWing, {0, 0, 40}}}}},
                      {20, {}}};
  const Moments hop{{0, {}}, {3, flap(40, .1f)}, {6, {}}};
  const Moments fly{{0, flap(65, 0)}, {2, flap(-25, .05f)}, {4, flap(65, 0)}};
  const Moments glide{
      {0, flap(60, 0)}, {3, flap(-15, .04f)}, {6, flap(60, 0)}, {12, flap(20, -.02f)}};
  const Seat shoulder{{90, 0, 90}, {-.02f, .05f, 0}, 90}, head2{{90, 180, 0}, {0, .42f, .4f}};
  // Ground, shoulder, head and air, in this order. On a shoulder or a head the bird does not walk,
  // so `wait` fills the walk's place and keeps the count at three. In the air nothing carries it,
  // and no seat is given.
  return MascotFile(creature)
      .add(preen, hop, wait)
      .add(preen, wait, wait, shoulder)
      .add(preen, wait, wait, head2)
      .add(glide, fly, glide)
      .bytes();
}

Bytes cat() {
  enum { Body = Creature::Body, Head, Tail, Left, Right };
  constexpr Color kFur = rgb(0xE9A25C), kStripe = rgb(0xC97C3C), kWhite = rgb(0xFFF4E4);
  const std::vector<FigureModel::Bone> bones{{Body, {0, .12f, .14f}},
                                             {Body, {0, .06f, -.2f}},
                                             {Body, {.07f, -.12f, 0}},
                                             {Body, {-.07f, -.12f, 0}}};
  Creature creature(.2f, bones);
  const auto fur = [&](const Spot& spot) {
    // A stripe comes every 1/14, about .071 along z, and is .35/14 = .025 wide. abs makes the
    // pattern alike in front of z = 0 and behind it, so the two stripes that meet there look like
    // one of double width.
    const bool isStripe = spot.at.y > .2f && std::fmod(std::abs(spot.at.z) * 14, 1.f) < .35f;
    return lit(isStripe ? kStripe : kFur, spot, {.78f, .68f, .74f});
  };
  creature.shape.addPainted(ball({0, .21f, -.03f}, {.12f, .12f, .21f}, Body), {1, 1, 253, 80}, fur);
  auto head = ball({0, .36f, .17f}, {.14f, .125f, .12f}, Head, 12);
  head.frontShare = .7f;
  creature.shape.addPainted(head, {1, 86, 253, 90}, [&](const Spot& spot) {
    const Vector3 at = spot.at - Vector3{0, 0, .17f};
    // The first match wins: eye, nose, mouth and then the white muzzle, which would otherwise
    // cover the nose and mouth that lie within it.
    if (auto eye = eyeAt(at, {.055f, .37f}, .02f, rgb(0x3E7A4A))) return *eye;
    if (at.z > 0 && length(Vector2{at.x, at.y - .34f}) < .012f) return rgb(0xD46A6A);
    if (mouthAt(at, .315f, .02f)) return rgb(0x7A4038);
    return lit(at.z > 0 && at.y < .345f ? kWhite : kFur, spot, {.84f, .74f, .78f});
  });
  const Rect skin{1, 180, 253, 40};
  for (float side : {-1.f, 1.f}) {
    Loft ear{.sides = 5};
    for (auto [up, size] : {Vector2{.45f, .045f}, {.49f, .03f}, {.54f, .003f}})
      ear.rings.push_back({{side * .085f, up, .16f}, size, size * .5f, size * .5f, Head});
    creature.shape.add(ear, skin);
    // Four legs share two bones by diagonals: front left and back right go to Left, the other two
    // to Right. Turning these bones in opposite ways is enough for a trot.
    for (float z : {.1f, -.16f})
      creature.shape.add(ball({side * .075f, .06f, z}, {.04f, .075f, .045f},
                              (side > 0) == (z > 0) ? Left : Right, 6, 4),
                         skin);
  }
  Loft tail{.sides = 5, .axis = {0, 0, -1}, .front = {0, 1, 0}};
  for (auto [z, y, size] :
       {Vector3{-.2f, .26f, .03f}, {-.3f, .32f, .028f}, {-.36f, .44f, .026f}, {-.33f, .55f, .01f}})
    tail.rings.push_back({{0, y, z}, size, size, size, Tail});
  // Ears and legs were added to `skin` without paint of their own; this one plain coat colors them
  // along with the tail.
  creature.shape.addPainted(tail, skin, plain(kFur));

  const Moments wait{{0, {{{Tail, {0, 0, 14}}}}},
                     {10, {{{Tail, {0, 0, -14}}, {Head, {0, 12, 0}}}}},
                     {20, {{{Tail, {0, 0, 14}}}}}};
  const Moments yawn{{0, {}},
                     {6, {{{Head, {-30, 0, 0}}, {Body, {-8, 0, 0}}}}},
                     {12, {{{Head, {14, 0, 0}}}}},
                     {20, {}}};
  // The tail swings half as far as the legs: 28 gives 14, the angle at which `wait` begins.
  const auto step = [](float way) {
    return Pose{{{Left, {way, 0, 0}}, {Right, {-way, 0, 0}}, {Tail, {0, 0, way / 2}}}};
  };
  const Moments walk{{0, step(28)}, {3, step(-28)}, {6, step(28)}};
  const Seat shoulder{{90, 0, 90}, {-.02f, .05f, 0}, 90};
  return MascotFile(creature).add(yawn, walk, wait).add(yawn, wait, wait, shoulder).bytes();
}

Bytes whale() {
  enum { Body = Creature::Body, Tail, LeftFin, RightFin };
  constexpr Color kBack = rgb(0x4C7DB8), kBelly = rgb(0xEAF4FA);
  const std::vector<FigureModel::Bone> bones{
      {Body, {0, .05f, -.7f}}, {Body, {.5f, -.15f, .2f}}, {Body, {-.5f, -.15f, .2f}}};
  Creature creature(1.1f, bones);
  Loft hull{.sides = 14, .axis = {0, 0, -1}, .front = {0, 1, 0}};
  // Each entry holds z, size and height, from the nose back to the tail. Rings behind -.6 belong
  // to Tail, whose joint is at z = -.7, so the hull bends between the rings at -.5 and -.9.
  for (auto [z, size, y] : {Vector3{.95f, .02f, 1.05f},
                            {.85f, .32f, 1.06f},
                            {.5f, .52f, 1.1f},
                            {0, .54f, 1.1f},
                            {-.5f, .34f, 1.12f},
                            {-.9f, .14f, 1.2f},
                            {-1.1f, .07f, 1.26f}})
    hull.rings.push_back({{0, y, z}, size, size * .85f, size * .85f, z < -.6f ? Tail : Body});
  creature.shape.addPainted(hull, {1, 1, 253, 150}, [&](const Spot& spot) {
    // The eyes are on the sides, so they are measured in z and y, and abs(x) > .3 leaves out the
    // middle of the body. eyeAt would not do, as it expects a face that looks along z.
    const Vector2 eye{(spot.at.z - .55f), spot.at.y - 1.12f};
    if (std::abs(spot.at.x) > .3f && length(eye) < .05f)
      return length(eye - Vector2{.015f, .02f}) < .016f ? Color{1, 1, 1} : rgb(0x1D2430);
    const bool isBelly = spot.at.y < .98f;
    return lit(isBelly ? kBelly : kBack, spot, {.76f, .78f, .88f});
  });
  const Rect skin{1, 160, 253, 60};
  const auto fin = [&](Vector3 at, Vector3 size, int bone) {
    const auto loft = ball(at, size, bone, 8, 5);
    // Every fin repaints the same rectangle, which does no harm as the color is the same plain
    // one.
    creature.shape.addPainted(loft, skin, plain(kBack));
  };
  for (float side : {-1.f, 1.f}) {
    fin({side * .68f, .92f, .15f}, {.26f, .03f, .13f}, side > 0 ? LeftFin : RightFin);
    fin({side * .2f, 1.28f, -1.22f}, {.24f, .03f, .14f}, Tail);
  }
  // One angle drives the tail and both fins, with the fins mirrored, so they beat in time.
  const auto swim = [](float tail, float up) {
    return Pose{{{Tail, {tail, 0, 0}}, {LeftFin, {0, 0, tail}}, {RightFin, {0, 0, -tail}}},
                {0, up, 0}};
  };
  const Moments drift{{0, swim(8, 0)}, {15, swim(-8, .12f)}, {30, swim(8, 0)}};
  // Starts and ends on swim(8, 0), the pose in which `drift` also starts and ends, so either can
  // follow the other without a jump.
  const Moments dive{{0, swim(8, 0)},
                     {10, {{{Body, {-18, 0, 0}}, {Tail, {-24, 0, 0}}}, {0, .5f, 0}}},
                     {20, {{{Body, {16, 0, 0}}}, {0, .2f, 0}}},
                     {30, swim(8, 0)}};
  const Moments go{{0, swim(20, 0)}, {6, swim(-20, .1f)}, {12, swim(20, 0)}};
  return MascotFile(creature).add(dive, go, drift).bytes();
}

}  // namespace

Entries mascotFiles() {
  return {{"mascot_1.d4d", bird()}, {"mascot_2.d4d", cat()}, {"mascot_3.d4d", whale()}};
}

}  // namespace morva::sample
