/*
 * Checks how render types and queue numbers turn into each other, partly while compiling, and
 * which types take part in the fog.
 */
#include "gfx/display_rules.h"

#include <gtest/gtest.h>

namespace morva {
namespace {

// A queue is the start of its type plus an offset: 5000 + 7 here. Exchanging the type keeps the 7.
static_assert(GetRenderQueue(RenderType::PLAYER, 7) == 5007);
static_assert(GetRenderTypeFromRenderQueue(5007) == RenderType::PLAYER);
static_assert(GetRenderTypeFromRenderQueue(2500) == RenderType::FIELD_A);
static_assert(ExchangeRenderType(5007, RenderType::MONSTER) == 11007);
static_assert(GetAfterImageRenderQueueOffset(2) == 480);

TEST(DisplayRules, hideAllInTheFogOfTheBlinded) {
  EXPECT_TRUE(GetApplyFogState(RenderType::MONSTER));
  EXPECT_FALSE(GetApplyFogState(RenderType::PLAYER_AFTERIMAGE));
  d4dConfig().forceApplyFog = true;
  EXPECT_TRUE(GetApplyFogState(RenderType::PLAYER_AFTERIMAGE));
  EXPECT_FALSE(GetApplyFogState(RenderType::TARGET_RING));
}

}  // namespace
}  // namespace morva
