// Missions and quests. In an area that a party has to itself nobody gets on with them.
#include "features/zuridodur/zuridodur.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/platform/attribution.h"
#include "foundation/text.h"
#include "presentation/script/script_log.h"
#include "script/engine/interpreter.h"
#include "script/engine/messages.h"
#include "script/quest/missions.h"
#include "script/quest/quest_manager.h"
#include "script/ui/scroll_dialog.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

QuestManager& quests() { return *QuestManager::Instance(); }
// Asked by each command that has to stand still in such an area. endQuestAnyhow, checkFreePlace
// and changeQuest don't ask it and work everywhere.
bool isHeldBack() { return AreaManager::Instance()->isPartyOnlyArea(); }

int32 countClearedMissions() { return isHeldBack() ? 0 : quests().getMissionClearNum(); }
const auto cleared = command<countClearedMissions>(129);

int32 checkQuest(int32 type, int32 number) {
  // Held back, the answer is 0, which a script can't tell from a check that failed.
  return !isHeldBack() && quests().checkQuestNum(type, number);
}
const auto questChecks = command<checkQuest>(131, masked);

int32 startQuest(Run& run, int32 type, int32 number) {
  // Leaves before the server command is looked for, so that neither the history nor the quests
  // change.
  if (isHeldBack()) return 0;
  run.script.history.findServerCommand();
  return quests().startQuest(type, number);
}
const auto questStarts = command<startQuest>(132, masked);

/// Some missions are milestones.
void tellMilestone(int32 mission) {
  constexpr int32 kMilestones[] = {3,  4,  7,   8,   21,  38,  41,  49,  59, 64,
                                   74, 92, 100, 118, 129, 138, 145, 156, 166};
  // Mission 21 sends "mrv_mission_clear_21"; a mission that isn't in the list sends nothing.
  if (std::ranges::find(kMilestones, mission) != std::end(kMilestones))
    AttributionManager::SendEvent(fmt::format("mrv_mission_clear_{}", mission),
                                  {{"mission", "clear"}});
}

// What both ending commands share. It doesn't ask whether the area holds quests back, so a caller
// that cares must do so first. Quests of other types are done after the first step; only missions
// can be milestones or open something.
void end(int32 type, int32 number) {
  constexpr int32 kOpensGrowth = 101;
  quests().endQuest(type, number);
  if (type != QuestManager::TYPE_MISSION) return;
  tellMilestone(number);
  if (number == kOpensGrowth) NativeConnection::InitializeZuridodur();
}

void endQuest(Run& run, int32 type, int32 number) {
  if (isHeldBack()) return;
  end(type, number);
  run.script.history.findServerCommand();
}
const auto questEnds = command<endQuest>(133, masked);

/// Everywhere, with a value for a variable if it names one.
void endQuestAnyhow(Run& run, int32 type, int32 number, int32, int32 isForServer, int32 variable,
                    int32 value) {
  end(type, number);
  // A variable of 0 or less names none, and the value is dropped.
  if (variable > 0) run.variables().setParam(variable, value);
  if (isForServer > 0) run.script.history.findServerCommand();
}
const auto questEndsAnyhow = command<endQuestAnyhow>(232, Negative{2000});

int32 setFlag(Run& run, int32 type, int32 number, int32 flag, int32 value) {
  if (isHeldBack()) return 0;
  run.script.history.findServerCommand();
  return quests().setQuestFlag(type, number, flag, value);
}
const auto setsFlag = command<setFlag>(134, masked);

int32 getFlag(int32 type, int32 number, int32 flag) {
  // So 0 may mean a flag of 0 as well as an area that holds quests back.
  return isHeldBack() ? 0 : quests().getQuestFlag(type, number, flag);
}
const auto getsFlag = command<getFlag>(135, masked);

/// Goes on there when the quest can't be taken.
void checkFreePlace(Run& run, int32 number, int32 target) {
  // Looks only at quests, not at missions. If this one isn't running and there is room, the script
  // simply goes on with its next command and the result stays as it was.
  const bool isRunning = quests().checkQuestNum(QuestManager::TYPE_QUEST, number);
  if (!isRunning && !quests().isFull()) return;
  // 0 says that the quest is running already, 1 that there is no room. A running quest gives 0
  // even when the list is full too.
  run.variables().setResult(isRunning ? 0 : 1);
  run.jump(target);
}
const auto checksPlace = command<checkFreePlace>(167);

/// "#Q" and one of these, and then the quest's type and number, with commas between all.
using Fields = std::vector<std::string>;
// One word and what it does. The function gets type and number already parsed, so its own values
// begin at fields[2]; changeQuest sees to it that there are always five fields.
struct QuestText {
  std::string_view word;
  void (*change)(Script& script, int32 type, int32 number, const Fields& fields);
};
// The first word that fits is taken, so none may be the beginning of one that comes after it. A
// plain "K" in front would swallow "KS", "KU", "KA" and "KC".
constexpr QuestText kTexts[] = {
    {"T", [](Script&, int32 type, int32 number,
             const Fields& fields) { quests().setQuestTitle(type, number, fields[2]); }},
    {"M",
     [](Script& script, int32 type, int32 number, const Fields& fields) {
       const auto& text = fields[2];
       // Text that begins with "#" names a text among the script's variables, and what stands
       // there is used instead.
       quests().setQuestMes(type, number,
                            text.starts_with('#') ? script.variables.getMenuParamStr(text) : text);
     }},
    {"I",
     [](Script&, int32 type, int32 number, const Fields& fields) {
       quests().setQuestItem(type, number, safeParseInt(fields[2]), fields[3],
                             safeParseInt(fields[4]));
     }},
    {"KS",
     [](Script&, int32 type, int32 number, const Fields& fields) {
       quests().setQuestkillMonster(type, number, fields[2], safeParseInt(fields[3]), false);
     }},
    {"KU",
     [](Script&, int32 type, int32 number, const Fields& fields) {
       // Differs from "KS" only in this last flag.
       quests().setQuestkillMonster(type, number, fields[2], safeParseInt(fields[3]), true);
     }},
    {"KA",
     [](Script& script, int32 type, int32 number, const Fields& fields) {
       const int32 count = safeParseInt(fields[3]);
       NativeConnection::AddMissionKillMonster(fields[2], count);
       // The count goes to the native side as well, and what the quest answers becomes the
       // script's result.
       script.variables.setResult(quests().addQuestkillMonster(type, number, fields[2], count));
     }},
    {"KC",
     [](Script& script, int32 type, int32 number, const Fields& fields) {
       script.variables.setResult(int32(quests().checkQuestkillMonster(type, number, fields[2])));
     }},
};

}  // namespace

// "#QKS,1,205,Wolf,3" finds the word "KS" after the first two characters, skips 3 + 2 = 5
// characters and splits "1,205,Wolf,3", so type 1 and number 205 get "Wolf" and 3. The text must
// have at least the two characters in front, or substr throws. With an unknown word nothing
// changes, though the server command has been looked for.
void changeQuest(Script& script, const std::string& text) {
  script.history.findServerCommand();
  for (const auto& [word, change] : kTexts) {
    if (!std::string_view(text).substr(2).starts_with(word)) continue;
    // The minimum keeps substr within a text that ends right after its word.
    auto fields = splitAt(text.substr(std::min(text.size(), 3 + word.size())), ",");
    // Missing fields become empty strings, so that the functions may read up to fields[4]
    // unchecked. Whatever follows a fifth field is dropped, and a text with a comma in it is cut
    // there.
    fields.resize(5);
    return change(script, safeParseInt(fields[0]), safeParseInt(fields[1]), fields);
  }
}

// Says the notice with this number and answers which phase the script goes on in. Only 9 and 10
// wait to be read in the dialog; all others, and numbers that mean nothing here, go straight on.
PHASE_SC script_mes_def(const Script& script, int32 number) {
  struct Notice {
    int32 number;
    const char* text;
    bool isMission = false;  // else a quest
  };
  constexpr Notice kNotices[] = {
      {1, "genius_new_mission", true}, {2, "genius_update_mission", true},
      {3, "genius_end_mission", true}, {4, "genius_new_quest"},
      {5, "genius_update_quest"},      {6, "genius_end_quest"},
      {9, "genius_already_quest"},     {10, "genius_quest_max"},
  };
  const auto found = std::ranges::find(kNotices, number, &Notice::number);
  if (found != std::end(kNotices)) {
    // 9 and 10 stand in the dialog and not in the log, unless the area holds quests back: then
    // they too only log that it failed.
    const bool isToRead = number >= 9;
    if (isHeldBack())
      textLog().say(MSG_INFO, found->isMission ? "party_only_area_failed_use_mission"
                                               : "party_only_area_failed_use_quest");
    else if (!isToRead)
      textLog().say(MSG_INFO, found->text);
    auto& area = *AreaManager::Instance();
    // A new mission brings its markers at once, for the area the player is in.
    if (number == 1 && !isHeldBack()) area.markers.MissionMarkerLoad(area.getAreaID());
    if (isHeldBack() || !isToRead) return PHASE_SC_EXE;
    // Without a dialog or a page the line is left out, but the phase returned below is the same.
    if (auto list = findAny<ScrollDialog>(); list && pageOf(script)) {
      list->setViewMode();
      list->addLine(getRString(found->text));
    }
    return PHASE_SC_MES_DEF;
  }
  if (number == 7) {  // nobody says these, so that the log doesn't keep them
    const auto page = pageOf(script);
    // With no page to write on, the window isn't opened either.
    if (!page) return PHASE_SC_EXE;
    for (const char* key :
         {"genius_out_partyfield", "genius_out_party_member", "genius_cant_access"})
      page->SetLog(MSG_SYSTEM, getRString(key));
    openMessageWindow();
  } else if (number == 8) {
    textLog().say(MSG_ERROR, "genius_no_default_end");
  } else if (number == 11) {
    textLog().say(MSG_ERROR, "genius_fail_partyfield");
    textLog().say(MSG_ERROR, "genius_access_check");
  }
  return PHASE_SC_EXE;
}

}  // namespace morva
