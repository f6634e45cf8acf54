// Where the deeds of skills and battles show. A test puts one of its own in its place.
#pragma once
#include <string_view>

#include "engine/base/types.h"

namespace morva {

class Stage {
 public:
  enum LineType : int32 {
    PARTY = 4,
    LOG = 6,
    INFO = 7,
    ERROR = 8,
    BLOG = 10,
    ITEM = 11,
    BATTLE = 15
  };

  virtual ~Stage() = default;
  /// A line of the message log, after so many milliseconds.
  virtual void line(int32 type, std::string_view text, int32 delay = 0);
};
Stage& stage();

}  // namespace morva
