#include "state/guild.h"

#include "foundation/game_colors.h"
#include "state/settings/feature_config.h"

namespace morva {

uint32 shownGuildColor(uint32 told) {
  return featureConfig().isUseGuildRename == 1 ? 0xFF000000 | told : COLOR_WHITE;
}

}  // namespace morva
