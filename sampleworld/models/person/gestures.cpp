/*
 * Strings poses together into timed actions and writes them as two motion files. The poses all go
 * back to kUpright, with some bones turned anew, and play, once and sway set them on frames.
 * Standing gestures begin and end upright, so they can follow one another; sitting down, staying
 * and standing up meet in kSeated, and the fishing actions meet in fishing(0). The actions get no
 * names here, only their place in the list, so a new one in the middle shifts those after it.
 */
#include "sampleworld/models/person/gestures.h"

#include "sampleworld/models/acting.h"
#include "sampleworld/models/person/skeleton.h"

namespace morva::sample {
namespace {

const Pose kUpright{
    {{LeftArm, {4, 0, -15}},
     {LeftForeArm, {-14, 0, -4}},
     {RightArm, {4, 0, 15}},
     {RightForeArm, {-14, 0, 4}}},
};
// On the ground, legs ahead, leaning on the hands
const Pose kSeated = kUpright.with(
    {
        {Spine, {-8, 0, 0}},
        {Head, {8, 0, 0}},
        {LeftArm, {34, 0, -24}},
        {LeftForeArm, {-8, 0, 0}},
        {RightArm, {34, 0, 24}},
        {RightForeArm, {-8, 0, 0}},
        {LeftUpLeg, {-92, 10, 0}},
        {LeftLeg, {24, 0, 0}},
        {RightUpLeg, {-92, -10, 0}},
        {RightLeg, {24, 0, 0}},
    },
    {0, -.86f, 0});

FigureMotion::Action play(int frames, const std::vector<Moment>& moments) {
  return act(frames, Hips, moments);
}
// Reaches the pose after a third of the time and holds it for another third: with 30 frames it
// stands from 10 to 20.
FigureMotion::Action once(int frames, const Pose& pose) {
  return play(frames,
              {{0, kUpright}, {frames / 3, pose}, {frames * 2 / 3, pose}, {frames, kUpright}});
}
/// To and fro between two poses, so many times.
FigureMotion::Action sway(int frames, int times, const Pose& one, const Pose& other) {
  std::vector<Moment> moments{{0, kUpright}};
  // Each pose comes up as often as times says, and the way back takes one step more. 30 frames and
  // 2 times give 5 steps: one at 6 and 18, other at 12 and 24, upright at 30. Multiplying before
  // dividing keeps the steps even when they do not divide the frames.
  const int steps = 2 * times + 1;
  for (int i = 1; i < steps; ++i) moments.push_back({frames * i / steps, i % 2 ? one : other});
  moments.push_back({frames, kUpright});
  return play(frames, moments);
}

// The forearm takes the whole lean, the arm half and the head a quarter: 24 gives 24, 152 and 6
// degrees.
Pose waving(float lean) {
  return kUpright.with({{RightArm, {-20, 0, 140 + lean / 2}},
                        {RightForeArm, {0, 0, lean}},
                        {Head, {0, 0, lean / 4}}});
}
// Meant for 1 or -1. The sign mirrors the turns of hips and spine, moves the body along x and
// picks the leg that lifts: the left one for 1, the right one for -1.
Pose dancing(float side) {
  return kUpright.with({{Hips, {0, 24 * side, 5 * side}},
                        {Spine, {0, -10 * side, -6 * side}},
                        {LeftArm, {-60, 0, side > 0 ? -100.f : -30.f}},
                        {RightArm, {-60, 0, side > 0 ? 30.f : 100.f}},
                        {LeftUpLeg, {side > 0 ? -40.f : 0.f, 0, 4}},
                        {LeftLeg, {side > 0 ? 50.f : 0.f, 0, 0}},
                        {RightUpLeg, {side > 0 ? 0.f : -40.f, 0, -4}},
                        {RightLeg, {side > 0 ? 0.f : 50.f, 0, 0}}},
                       {.05f * side, -.02f, 0});
}
// The spine points up and the legs down, so the signs are opposite: legs go ahead with negative x,
// as in kSeated, while the spine bows with positive x.
Pose bent(float spine, float head) {
  return kUpright.with({{Spine, {spine, 0, 0}}, {Head, {head, 0, 0}}});
}
Pose clapping(float apart) {
  return kUpright.with({{LeftArm, {-60, apart, -10}},
                        {LeftForeArm, {-60, 0, 30}},
                        {RightArm, {-60, -apart, 10}},
                        {RightForeArm, {-60, 0, -30}}});
}
// Pulling tips the spine back and raises both arms by the same degrees, so a pull of 40 brings the
// arms to -90.
Pose fishing(float pull) {
  return kUpright.with({{Spine, {-pull, 0, 0}},
                        {LeftArm, {-50 - pull, 20, -6}},
                        {LeftForeArm, {-50, 0, 20}},
                        {RightArm, {-50 - pull, -10, 6}},
                        {RightForeArm, {-50, 0, -10}}});
}

const Pose kStretched = kUpright.with(
    {{Spine, {-8, 0, 0}}, {Head, {-14, 0, 0}}, {LeftArm, {0, 0, -165}}, {RightArm, {0, 0, 165}}},
    {0, .02f, 0});
// Bent legs alone would lift the feet off the ground; the move of -.25 brings the body down to
// them.
const Pose kCrouched = kUpright.with({{LeftUpLeg, {-60, 0, 0}},
                                      {LeftLeg, {90, 0, 0}},
                                      {RightUpLeg, {-60, 0, 0}},
                                      {RightLeg, {90, 0, 0}}},
                                     {0, -.25f, 0});
const Pose kLeaping =
    kUpright.with({{LeftArm, {0, 0, -150}}, {RightArm, {0, 0, 150}}}, {0, .5f, 0});

FigureMotion::Action sitDown() { return play(30, {{0, kUpright}, {30, kSeated}}); }
// Begins and ends in the same pose, so it can repeat without a jump.
FigureMotion::Action stay() {
  const Pose breathing = kSeated.with({{Spine, {-10, 0, 0}}, {Head, {10, 0, 0}}});
  return play(30, {{0, kSeated}, {15, breathing}, {30, kSeated}});
}
FigureMotion::Action standUp() { return play(30, {{0, kSeated}, {30, kUpright}}); }
FigureMotion::Action jump(int frames) {
  return play(frames, {{0, kUpright},
                       {frames / 4, kCrouched},
                       {frames / 2, kLeaping},
                       {frames * 3 / 4, kCrouched},
                       {frames, kUpright}});
}
FigureMotion::Action turn(int frames) {
  return sway(frames, 2, kUpright.with({{Head, {0, 36, 0}}}), kUpright.with({{Head, {0, -36, 0}}}));
}

}  // namespace

Bytes makeGestures() {
  FigureMotion motion{.bones = kPersonBones};
  motion.actions = {sitDown(),
                    stay(),
                    standUp(),
                    sway(30, 2, waving(-20), waving(24)),
                    sway(60, 2, dancing(1), dancing(-1)),
                    once(30, bent(48, 10)),
                    sway(60, 5, clapping(4), clapping(26)),
                    sway(60, 4, bent(-8, -14), bent(6, -4)),
                    sway(60, 3, bent(24, 26), bent(18, 30)),
                    jump(60),
                    sway(45, 2, bent(0, 24), bent(0, -4)),
                    turn(30),
                    sway(60, 4, dancing(-1), dancing(1)),
                    once(75, kStretched)};
  // The three sitting actions come twice more, at places 14 to 19, which leaves 20 and 21 for the
  // last two.
  for (int gender = 0; gender < 2; ++gender)
    for (auto&& action : {sitDown(), stay(), standUp()}) motion.actions.push_back(action);
  motion.actions.push_back(turn(60));
  motion.actions.push_back(once(60, kStretched));
  return writeMtra(motion, kPersonUnits);
}

Bytes makeRareGestures() {
  FigureMotion motion{.bones = kPersonBones};
  motion.actions = {jump(40), sway(40, 1, dancing(1), dancing(-1))};
  while (motion.actions.size() < 22) motion.actions.push_back(once(30, kStretched));
  // The filling above ends at place 21, so the fishing starts at 22. This first action ends in
  // fishing(0) and not upright, because the next two begin there.
  motion.actions.push_back(play(30, {{0, kUpright}, {15, fishing(40)}, {30, fishing(0)}}));
  motion.actions.push_back(play(60, {{0, fishing(0)}, {30, fishing(3)}, {60, fishing(0)}}));
  motion.actions.push_back(play(30, {{0, fishing(0)}, {15, fishing(30)}, {30, fishing(0)}}));
  return writeMtra(motion, kPersonUnits);
}

}  // namespace morva::sample
