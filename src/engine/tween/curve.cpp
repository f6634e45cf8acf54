/*
 * Turns a part of the way, 0 to 1, into an eased one. Each family has one base function in kIn,
 * from which out() and inOut() derive the other two forms; their ends and middle fit only if a
 * base gives 0 at 0 and 1 at 1.
 */
#include "engine/tween/curve.h"

#include <cmath>

#include "engine/math/vector.h"

namespace morva {
namespace {

float sine(float t) { return 1 - std::cos(t * kPi / 2); }
float quad(float t) { return t * t; }
float cubic(float t) { return t * t * t; }
float quart(float t) { return t * t * t * t; }
float back(float t) {
  constexpr float kBeyond = 1.70158f;  // by a tenth of the way
  // Below 0 until t is about 0.63: at 0.5 it gives about -0.088.
  return t * t * ((kBeyond + 1) * t - kBeyond);
}

using In = float (*)(float);
float out(In in, float t) { return 1 - in(1 - t); }
// With quad, 0.25 gives 0.125 and 0.75 gives 0.875.
float inOut(In in, float t) { return t < 0.5f ? in(t * 2) / 2 : 1 - in(2 - t * 2) / 2; }

constexpr In kIn[] = {sine, quad, cubic, quart, back};  // in the order of Curve

}  // namespace

float eased(Curve curve, float part) {
  if (curve == Curve::Linear) return part;
  // After Linear, curves must come in threes: 8 makes place 7, so kIn[2] with remainder 1, out().
  int place = int(curve) - 1;
  In in = kIn[place / 3];
  return place % 3 == 0 ? in(part) : place % 3 == 1 ? out(in, part) : inOut(in, part);
}

std::vector<std::pair<std::string_view, Curve>> enumNames(Curve) {
  using enum Curve;
  return {
      {"linear", Linear},         {"inSine", InSine},   {"outSine", OutSine},
      {"inOutSine", InOutSine},   {"inQuad", InQuad},   {"outQuad", OutQuad},
      {"inOutQuad", InOutQuad},   {"inCubic", InCubic}, {"outCubic", OutCubic},
      {"inOutCubic", InOutCubic}, {"inQuart", InQuart}, {"outQuart", OutQuart},
      {"inOutQuart", InOutQuart}, {"inBack", InBack},   {"outBack", OutBack},
      {"inOutBack", InOutBack},
  };
}

}  // namespace morva
