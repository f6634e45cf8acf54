// What an item turns its owner into, and how fast that is.
#pragma once
#include <array>
#include <memory>
#include <string>

#include "state/master/transform.h"

namespace morva {

struct TransformKind : TransformItemDB {
  int32 model = 0;                     // 0 is none
  std::array<std::string, 4> comment;  // its name, and what it is

  const std::string& name() const { return comment[0]; }
  std::string description() const { return comment[1] + '\n' + comment[2] + '\n' + comment[3]; }
};

/// Without a model where nobody knows such an item.
std::shared_ptr<const TransformKind> transformKind(int32 item);

}  // namespace morva
