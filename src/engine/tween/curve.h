// How a movement speeds up and slows down.
#pragma once
#include <string_view>
#include <utility>
#include <vector>

namespace morva {

enum class Curve {
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuart,
  OutQuart,
  InOutQuart,
  InBack,
  OutBack,
  InOutBack,  // goes a little too far
};

/// Where a movement stands after `part` of its time, both from 0 to 1.
float eased(Curve curve, float part);

/// As templates write them: inSine.
std::vector<std::pair<std::string_view, Curve>> enumNames(Curve);

}  // namespace morva
