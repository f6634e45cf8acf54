// The texts of assets/text/, as the build compiles them in.
#pragma once

namespace morva {

struct StringRow {
  const char* key;       // null behind the last row
  const char* texts[3];  // Japanese, English, Thai
};
extern const StringRow kStringRows[];

}  // namespace morva
