/*
 * Works out the value of a key frame sequence at a given time. The time is first wrapped if the
 * sequence loops and held at the ends of the active range; then the two key frames around it are
 * found and blended in the sequence's own way. The two curved ways also look at the key frames
 * beyond that pair, which may lie outside the active range. Turns travel as four plain numbers and
 * become quaternions just for blending.
 */
#include "gfx/scenegraph/keyframes.h"

#include <algorithm>
#include <cmath>

#include "engine/base/numbers.h"

namespace morva::m3g {
namespace {

Vector4 operator+(Vector4 a, Vector4 b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }
Vector4 operator-(Vector4 a, Vector4 b) { return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w}; }
Vector4 operator*(Vector4 a, float s) { return {a.x * s, a.y * s, a.z * s, a.w * s}; }

Quaternion turn(Vector4 v) { return {v.x, v.y, v.z, v.w}; }
Vector4 numbers(Quaternion q) { return {q.x, q.y, q.z, q.w}; }

/// The turn's axis, as long as half its angle.
Vector3 logarithm(Quaternion q) {
  // Rounding can push w slightly past 1, where acos would give NaN; the clamp prevents it.
  float angle = std::acos(std::clamp(q.w, -1.f, 1.f)), sine = std::sin(angle);
  return sine == 0 ? Vector3{} : Vector3{q.x, q.y, q.z} * (angle / sine);
}

// Undoes logarithm: the vector's length becomes half the angle again, and a zero vector gives no
// turn.
Quaternion exponential(Vector3 v) {
  float angle = length(v);
  if (!(angle > 0)) return {};
  v = v * (std::sin(angle) / angle);
  return {v.x, v.y, v.z, std::cos(angle)};
}

// Gives 0 where two key frames share one time, instead of dividing by zero.
float share(float part, float whole) { return whole == 0 ? 0 : part / whole; }

}  // namespace

Vector4 KeyframeSequence::at(int32 time) const {
  if (loops) time = duration ? remainder(time, duration) : time;
  if (time <= keyframes[first].time) return keyframes[first].value;
  // A loop isn't blended from its last key frame back to its first: it holds the last value until
  // the round ends.
  if (time >= keyframes[last].time || last <= first) return keyframes[last].value;

  // The search stops short of `last`, which is the right answer when nothing earlier fits, since
  // its time is known to be later. With key frames at 0, 100 and 200, time 150 lies between the
  // second and third, with a part of 0.5.
  auto right = std::find_if(keyframes.begin() + int64(first) + 1, keyframes.begin() + int64(last),
                            [&](const Keyframe& frame) { return frame.time > time; });
  auto left = right - 1;
  float part = share(float(time) - float(left->time), float(right->time) - float(left->time));
  switch (interpolation) {
    case Interpolation::LINEAR:
      return left->value * (1 - part) + right->value * part;
    case Interpolation::STEP:
      return left->value;
    case Interpolation::SLERP:
      return numbers(slerp(turn(left->value), turn(right->value), part));
    case Interpolation::SPLINE:
      return spline(size_t(left - keyframes.begin()), part);
    case Interpolation::SQUAD:
      return squad(size_t(left - keyframes.begin()), part);
  }
  return {};
}

// Before key frame 0 the caller's index wraps to a huge number, so this one comparison covers both
// ends.
KeyframeSequence::Keyframe KeyframeSequence::neighbour(size_t index) const {
  return index < keyframes.size() ? keyframes[index] : Keyframe{};
}

Vector4 KeyframeSequence::spline(size_t left, float s) const {
  auto [t0, v0] = keyframes[left];
  auto [t1, v1] = keyframes[left + 1];
  auto [tp, vp] = neighbour(left - 1);
  auto [tn, vn] = neighbour(left + 2);
  float span = float(t1) - float(t0);
  // A one-shot curve levels out beside its first and last key frame, one key frame early: the
  // models are made for it.
  Vector4 in, out;
  // The slope is scaled to this span, as key frames may be unevenly spaced: with times 0, 100 and
  // 300 the share is 200 / 300.
  if (loops || left != first + 1) in = (v1 - vp) * share(span, float(t1) - float(tp));
  if (loops || left + 2 != last) out = (vn - v0) * share(span, float(tn) - float(t0));
  float s2 = s * s, s3 = s2 * s;
  // Hermite blend: at s = 0 every factor but v0's is 0, at s = 1 every factor but v1's, so the
  // curve meets its key frames.
  return out * (s3 - s2) + in * (s3 - 2 * s2 + s) + v0 * (2 * s3 - 3 * s2 + 1) +
         v1 * (3 * s2 - 2 * s3);
}

Vector4 KeyframeSequence::squad(size_t left, float s) const {
  auto [t0, v0] = keyframes[left];
  auto [t1, v1] = keyframes[left + 1];
  // At either end of the sequence the missing neighbour is replaced by the key frame itself. Its
  // logarithm is then 0 and the share 1, so the control turn below falls on q0 or q1.
  auto [ta, va] = left > 0 ? keyframes[left - 1] : keyframes[left];
  auto [tb, vb] = left + 2 < keyframes.size() ? keyframes[left + 2] : keyframes[left + 1];
  Quaternion q0 = turn(v0), q1 = turn(v1);
  float span = float(t1) - float(t0);
  Vector3 step = logarithm(q0.inverse() * q1);
  Vector3 in = (step + logarithm(turn(va).inverse() * q0)) * share(span, float(t1) - float(ta));
  Vector3 out = (step + logarithm(q1.inverse() * turn(vb))) * share(span, float(tb) - float(t0));
  Quaternion a = q0 * exponential((in - step) / 2), b = q1 * exponential((step - out) / 2);
  // The last factor is 0 at s = 0 and s = 1, so the curve passes through q0 and q1, and reaches
  // 0.5 halfway.
  return numbers(slerp(slerp(q0, q1, s), slerp(a, b, s), 2 * s * (1 - s)));
}

}  // namespace morva::m3g
