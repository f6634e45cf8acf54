// What scripts say and ask. Whatever they wait for is looked after with each step.
#pragma once
#include <string>

#include "engine/object/kept.h"
#include "script/engine/phases.h"

namespace morva {

class Script;
class ScriptLog;

/// A line of the person who speaks. "#" at its beginning makes it something else: "#L,6,text" a
/// line of the log, "#QT,1,5,title" a change of a quest.
void script_mes(Script& script, const std::string& text);
/// Several, with "/" between them, and variables between "%". "\" keeps the next character as it
/// is.
void script_mes_cat(Script& script, std::string_view text);
/// One of the game's own. Gives what the script has to wait for.
PHASE_SC script_mes_def(const Script& script, int32 number);

/// Where it speaks and waits for the player. None for one that comes in between: the page is that
/// of another one.
Ref<ScriptLog> pageOf(const Script& script);
void openMessageWindow();
/// And the list below it.
void closeMessageWindow();
/// And what was said.
void closeSpeech();

// Answers, once there is one
bool dravet_mes_next(Script& script);
/// -1 until the player has chosen.
int32 dravet_menu(Script& script);

/// The buttons of the window become keys.
void checkTouched(Script& script);
/// The player has touched the screen. Whether that was waited for.
bool isTouched(Script& script);
/// The player has touched the person who stands there. False when there is nobody to speak to.
bool isTouchedDown(Script& script);
/// The player doesn't want to look at the rest.
void script_checkExtraKey(Script& script);
bool refusesSkipKey(PHASE_SC phase);

/// "#Q" and what happens to which quest.
void changeQuest(Script& script, const std::string& text);

}  // namespace morva
