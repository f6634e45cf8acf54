// Rows of the list of menus that wait for the end of the tutorial.
#pragma once
#include "foundation/localized_text.h"
#include "script/quest/quest_manager.h"
#include "ui/menu_rows.h"

namespace morva {

inline constexpr MenuRow::Condition kBehindTutorial{[] { return !isTutorialMenuMode(); },
                                                    "button_error_tutorial_split"_text, true};

}  // namespace morva
