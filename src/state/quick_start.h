// The quick start: from the title straight into the world, with the character of the last time.
#pragma once
#include "foundation/setting.h"

namespace morva {

struct QuickStartDto {
  /// Whom the character selection lets in at once; it takes the wish back.
  int32 QuickStartCharacterAvatarUuid = Setting::NO_LOGIN_AVATAR;
};
QuickStartDto& quickStart();

}  // namespace morva
