#include "skills/presentation/pop_up.h"

#include "foundation/localized_text.h"
#include "skills/stage.h"

namespace morva {

void showPopUp(PopUp which, Vector3 at, int32 delay) {
  const bool isUp = which == PopUp::RageUp;
  stage().number({.at = at,
                  .word = getRString(isUp ? "skill_rage_up_pop_up" : "skill_rage_down_pop_up"),
                  .color = isUp ? 0xFFFF0066 : 0xFF00FFFF,
                  .delay = delay});
}

}  // namespace morva
