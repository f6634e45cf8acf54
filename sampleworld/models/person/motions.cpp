/*
 * Writes the motions of a figure for one Stance. stance gives the pose of rest, and stand, strike,
 * fall, call and lookAround bend it further and put the results on frames; walk has its own poses
 * and asks the stance only whether it is armed. Most actions come back to the pose they began
 * with, so they can repeat or give way to another, but fall ends on the ground and call with
 * raised hands. makeMotions sets the order of the actions, which is all that tells them apart
 * here.
 */
#include "sampleworld/models/acting.h"
#include "sampleworld/models/person/person.h"
#include "sampleworld/models/person/skeleton.h"

namespace morva::sample {
namespace {

// x bends forwards when negative, y turns, z leans. Arms hang down from z -14 (left) and 14 (right)
// on.

Pose mirrored(const Pose& pose) {
  // Swaps left and right: x turns stay, y and z turns change sign and go to the bone on the other
  // side. LeftArm {30, 0, -14} becomes RightArm {30, 0, 14}.
  Pose other;
  other.move = {-pose.move.x, pose.move.y, pose.move.z};
  for (auto& [bone, turn] : pose.turns)
    other.turns[otherSide(PersonBone(bone))] = {turn.x, -turn.y, -turn.z};
  return other;
}

FigureMotion::Action act(int frames, const std::vector<Moment>& moments) {
  return act(frames, Hips, moments);
}

const Pose kRelaxed{
    {{LeftArm, {4, 0, -15}},
     {LeftForeArm, {-14, 0, -4}},
     {RightArm, {4, 0, 15}},
     {RightForeArm, {-14, 0, 4}},
     {LeftUpLeg, {0, 8, 2}},
     {RightUpLeg, {0, -8, -2}}},
};

// The weight on one leg, the other knee loose
const Pose kAtEase = kRelaxed.with(
    {
        {Hips, {0, -7, 3}},
        {Spine, {3, 4, -4.5f}},
        {Head, {-3, 5, 2}},
        {LeftArm, {2, 0, -10}},
        {LeftForeArm, {-20, 0, -6}},
        {RightArm, {8, 0, 19}},
        {RightForeArm, {-26, 0, 2}},
        {LeftUpLeg, {-9, 16, 3}},
        {LeftLeg, {15, 0, 0}},
        {LeftFoot, {-6, 0, 0}},
        {RightUpLeg, {1, -2, -5}},
    },
    {-.018f, -.008f, 0});

Pose stance(Stance kind) {
  // The armed stances all share this footing and differ only in their arms.
  const Pose ready = kRelaxed.with(
      {
          {Hips, {4, -24, 0}},
          {Spine, {4, 8, 0}},
          {Head, {-6, 16, 0}},
          {LeftUpLeg, {-22, 20, 6}},
          {LeftLeg, {24, 0, 0}},
          {RightUpLeg, {8, 0, -8}},
          {RightLeg, {20, 0, 0}},
          {RightFoot, {-10, 0, 0}},
      },
      {0, -.05f, 0});
  switch (kind) {
    case Stance::Unarmed:
      return kAtEase;
    case Stance::Sword:
      return ready.with({
          {RightArm, {-20, 10, 4}},
          {RightForeArm, {-70, 0, 0}},
          {LeftArm, {-10, 0, -4}},
          {LeftForeArm, {-46, 0, 10}},
      });
    case Stance::Bow:
      return ready.with({
          {LeftArm, {-30, 0, -10}},
          {LeftForeArm, {-24, 0, 0}},
          {RightArm, {0, 0, 10}},
          {RightForeArm, {-60, 0, -10}},
      });
    case Stance::Staff:
      return ready.with({
          {RightArm, {-24, 0, 12}},
          {RightForeArm, {-50, 0, 0}},
          {LeftForeArm, {-36, 0, 0}},
      });
    case Stance::Claws:
    case Stance::Throwing:
      return ready.with({
          {LeftArm, {-28, 0, -8}},
          {LeftForeArm, {-80, 0, 0}},
          {RightArm, {-16, 0, 8}},
          {RightForeArm, {-80, 0, 0}},
      });
  }
  return kRelaxed;
}

FigureMotion::Action stand(const Pose& pose, int frames) {
  // The breath is added to the turns the pose already has, so the same few degrees work for any
  // stance.
  auto breathing = pose.with(
      {
          {Spine, pose.turn(Spine) + Vector3{-2, 0, 0}},
          {Head, pose.turn(Head) + Vector3{2, 0, 0}},
          {LeftArm, pose.turn(LeftArm) + Vector3{-2, 0, 3}},
          {RightArm, pose.turn(RightArm) + Vector3{-2, 0, -3}},
      },
      {0, -.006f, 0});
  return act(frames, {
                         {0, pose},
                         {frames / 2, breathing},
                         {frames, pose},
                     });
}

FigureMotion::Action walk(Stance kind) {
  bool armed = kind != Stance::Unarmed;
  // Hips and Spine share the lean as .4 and .6, and the head takes .7 of it back to keep looking
  // ahead: of 12 degrees, 3.6 remain.
  float lean = armed ? 12 : 5, stride = armed ? 1.25f : 1;
  // The left leg is ahead and the right arm swings with it. The body is at its lowest here, as the
  // legs are spread.
  Pose step{
      {{Hips, {lean * .4f, -6, 0}},
       {Spine, {lean * .6f, 12, 0}},
       {Head, {-lean * .7f, -6, 0}},
       {LeftUpLeg, {-34 * stride, 0, 0}},
       {LeftLeg, {10, 0, 0}},
       {LeftFoot, {-8, 0, 0}},
       {RightUpLeg, {26 * stride, 0, 0}},
       {RightLeg, {22 * stride, 0, 0}},
       {RightFoot, {14, 0, 0}},
       {LeftArm, {30 * stride, 0, -14}},
       {LeftForeArm, {-24 * stride, 0, 0}},
       {RightArm, {-30 * stride, 0, 14}},
       {RightForeArm, {-40 * stride, 0, 0}}},
      {0, -.035f, 0},
  };
  // The left leg carries the weight while the right knee, bent most, comes through. The body rises
  // above its height in step.
  Pose pass{
      {{Hips, {lean * .4f, 0, 0}},
       {Spine, {lean * .6f, 0, 0}},
       {Head, {-lean * .7f, 0, 0}},
       {LeftUpLeg, {2, 0, 0}},
       {LeftLeg, {6, 0, 0}},
       {RightUpLeg, {-16 * stride, 0, 0}},
       {RightLeg, {56 * stride, 0, 0}},
       {LeftArm, {0, 0, -15}},
       {LeftForeArm, {-26 * stride, 0, 0}},
       {RightArm, {0, 0, 15}},
       {RightForeArm, {-26 * stride, 0, 0}}},
      {0, .012f, 0},
  };
  // Only half the walk is posed; its mirror image makes the other half. The last moment equals the
  // first, so the cycle closes.
  return act(24, {
                     {0, step},
                     {6, pass},
                     {12, mirrored(step)},
                     {18, mirrored(pass)},
                     {24, step},
                 });
}

// Draws back, strikes through, and returns.
FigureMotion::Action strike(Stance kind, int frames, bool fromLeft) {
  Pose ready = stance(kind);
  // The bow has its own course and returns early, so fromLeft changes nothing for it.
  if (kind == Stance::Bow) {
    // The body stands sideways to the target: Hips and Spine turn by -50 together, and the head
    // turns 46 back, so it still looks nearly ahead.
    Pose aim = ready.with({
        {Hips, {0, -40, 0}},
        {Spine, {0, -10, 0}},
        {Head, {0, 46, 0}},
        {LeftArm, {-84, 44, -18}},
        {LeftForeArm, {-4, 0, 0}},
        {RightArm, {-60, 30, -50}},
        {RightForeArm, {-118, 0, 0}},
    });
    Pose loose = aim.with({
        {RightArm, {-40, 10, -60}},
        {RightForeArm, {-90, 0, 0}},
    });
    // Aiming and loosing take fixed times. With 30 frames the moments are 0, 8, 15, 18 and 30;
    // they rise in order only from 18 frames on.
    return act(frames, {
                           {0, ready},
                           {8, aim},
                           {frames / 2, aim},
                           {frames / 2 + 3, loose},
                           {frames, ready},
                       });
  }
  // The sign mirrors the swing of the body, but the right arm strikes from either side, so its
  // angles are chosen one by one below.
  float side = fromLeft ? -1.f : 1.f;
  Pose back = ready.with({
      {Hips, {-4, -34 * side, 0}},
      {Spine, {-8, -26 * side, 0}},
      {Head, {0, 40 * side, 0}},
      {RightArm, {fromLeft ? -80.f : -150.f, 0, fromLeft ? 40.f : -20.f}},
      {RightForeArm, {-60, 0, 0}},
  });
  Pose through = ready.with(
      {
          {Hips, {8, 24 * side, 0}},
          {Spine, {18, 30 * side, 0}},
          {Head, {-14, -30 * side, 0}},
          {RightArm, {-44, 0, fromLeft ? -40.f : 34.f}},
          {RightForeArm, {-8, 0, 0}},
          {LeftArm, {40, 0, -4}},
          {LeftUpLeg, {-42, 10, 4}},
          {LeftLeg, {40, 0, 0}},
          {RightUpLeg, {28, 0, -6}},
      },
      {0, -.05f, .12f});
  // The blow itself is the shortest part: with 30 frames it draws back until 10, is through at 15,
  // holds until 20 and then returns.
  return act(frames, {
                         {0, ready},
                         {frames / 3, back},
                         {frames / 2, through},
                         {frames * 2 / 3, through},
                         {frames, ready},
                     });
}

FigureMotion::Action fall(const Pose& pose, int frames) {
  Pose stagger = pose.with(
      {
          {Hips, {-20, 0, 0}},
          {Spine, {-14, 0, 0}},
          {LeftArm, {-50, 0, 20}},
          {RightArm, {-50, 0, -20}},
      },
      {0, -.1f, -.1f});
  // Built on kRelaxed and not on the given pose, so that figures of any stance end up lying alike.
  Pose down = kRelaxed.with(
      {
          {Hips, {-88, 0, 0}},
          {LeftArm, {0, 0, 30}},
          {RightArm, {0, 0, -30}},
          {LeftUpLeg, {-14, 0, 0}},
          {LeftLeg, {24, 0, 0}},
          {RightUpLeg, {0, 0, 0}},
          {LeftHand, {88, 0, 0}},
          {RightHand, {88, 0, 0}},
      },
      {0, -.95f, -.3f});
  // Stays down for the last third and does not return to the pose.
  return act(frames, {
                         {0, pose},
                         {frames / 3, stagger},
                         {frames * 2 / 3, down},
                         {frames, down},
                     });
}

// Both hands up, as one who calls for something; the last 30 frames repeat.
FigureMotion::Action call(const Pose& pose, int frames) {
  Pose raised = pose.with({
      {Spine, {-6, 0, 0}},
      {Head, {-10, 0, 0}},
      {LeftArm, {-70, 0, 20}},
      {LeftForeArm, {-50, 0, 0}},
      {RightArm, {-70, 0, -20}},
      {RightForeArm, {-50, 0, 0}},
  });
  Pose higher = raised.with(
      {
          {LeftArm, {-80, 0, 28}},
          {RightArm, {-80, 0, -28}},
      },
      {0, .01f, 0});
  // With 40 frames the hands are up at 10, higher at 25 and back at 40, so the repeated part
  // closes. The frames have to exceed 30, or raising the hands would get no time.
  return act(frames, {
                         {0, pose},
                         {frames - 30, raised},
                         {frames - 15, higher},
                         {frames, raised},
                     });
}

FigureMotion::Action lookAround(const Pose& pose, int frames) {
  Pose left = pose.with({
      {Spine, {0, 8, 0}},
      {Head, {0, 34, 0}},
  });
  // The mirror image swaps the whole body and not just the head. From kAtEase, the weight
  // therefore moves to the other leg between the two looks.
  return act(frames, {
                         {0, pose},
                         {frames / 4, left},
                         {frames * 3 / 4, mirrored(left)},
                         {frames, pose},
                     });
}

}  // namespace

Bytes makeMotions(Stance kind) {
  Pose pose = stance(kind);
  FigureMotion motion{.bones = kPersonBones};
  // Both lists keep stand, walk, fall and call at places 0, 1, 3 and 4. Place 2 is a look around
  // when unarmed and a strike otherwise.
  if (kind == Stance::Unarmed) {
    motion.actions = {stand(pose, 60), walk(kind),     lookAround(pose, 60),
                      fall(pose, 30),  call(pose, 40), strike(kind, 30, false)};
  } else {
    motion.actions = {
        stand(pose, 30), walk(kind),     strike(kind, kind == Stance::Claws ? 24 : 30, false),
        fall(pose, 30),  call(pose, 40), strike(kind, 30, true)};
    // Fills places 6 to 11, with the odd ones striking from the left, so an armed stance has
    // twelve actions and the unarmed one six.
    for (int i = 6; i < 12; ++i) motion.actions.push_back(strike(kind, 30, i % 2));
  }
  return writeMtra(motion, kPersonUnits);
}

}  // namespace morva::sample
