// Short scripts, as the assembler writes them, and what they leave.
#include "bridge/options.h"
#include "characters/player.h"
#include "engine/ui/input_field.h"
#include "foundation/localized_text.h"
#include "gfx/archives/native_unzip.h"
#include "hud/menu_game_main.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "net/packets/chat.h"
#include "presentation/effects/env_effect_manager.h"
#include "presentation/script/script_effect_manager.h"
#include "presentation/script/script_log.h"
#include "sampleworld/models/archive.h"
#include "sampleworld/scripts/assembler.h"
#include "sampleworld/scripts/opcodes.h"
#include "script/engine/interpreter.h"
#include "script/engine/script_manager.h"
#include "script/engine/script_timer.h"
#include "script/ui/journeys.h"
#include "script/ui/scroll_dialog.h"
#include "skills/rules/bonus.h"
#include "skills/rules/bonus_programs.h"
#include "skills/rules/book.h"
#include "skills/rules/equipment_bonus.h"
#include "state/area_rules.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/group.h"
#include "state/script_marks.h"
#include "state/servers.h"
#include "state/settings/feature_config.h"
#include "tests/expect_error.h"
#include "tests/game_master.h"
#include "tests/in_game.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"
#include "world/camera/morva_camera.h"
#include "world/surroundings.h"

namespace morva {
namespace {

// Assembles short scripts from text, runs them in the client's own interpreter inside an entered
// game and checks what they leave: variables, a request to the server, the phase they wait in, or
// the field, the windows and the log. begin() loads and starts a script, then run() takes it in
// one call to its next wait or its end; where the real course matters, tests use setRunning() with
// step() or frames() instead. There is one script state and one player for a whole test, so
// variables, the bag and placed objects outlast begin(), and several tests build on that.
struct Commands : InGame {
  void SetUp() override {
    enter("Tobin");
    ScriptManager::Instance()->setPause(true);              // its own scripts would come in between
    findAny<MenuGameMain>()->ChangeDisplayShortcut(false);  // as while a script runs
  }
  static Script& script() { return ScriptManager::Instance()->script(); }
  static ScriptState& server() { return customer().part<ScriptState>(); }

  // Wraps the lines into script 200 with entry 0 before and an end after, so the shortest case is
  // a single command. The request mark is cleared last, since a case before may have left it set
  // and isSent() would take it for this one's.
  void begin(const std::string& lines, std::vector<int32> serverValues = {}) {
    script().field.readCode(sample::assemble(200, "entry 0\n" + lines + "\nend").at("sc_200.bin"));
    script().scriptStart(0, CALL_TOUCH, 260);
    script().history.setServerValue(std::move(serverValues));
    server().eventExe = ScriptState::EVENT_EXE_NONE;
  }
  /// Up to where it waits, or ends.
  static PHASE_SC run() {
    // Forces the phase, so a second run() goes on from a wait as if it had been answered. Tests
    // that check the answer itself call scriptMain() without it.
    script().phase = PHASE_SC_EXE;
    script().scriptMain();
    return script().phase;
  }
  static bool isSent() { return server().eventExe == ScriptState::EVENT_EXE_WAIT; }
};

// The rows run in order on the same player, and some need what earlier ones did: one row stores 77
// with "equipstatus" and the next reads it, and the quest rows start, fill and end quests one
// after the other. Add or move a row with that in mind.
TEST_F(Commands, leaveTheirResults) {
  constexpr int32 A = 2030, B = 2031, VAL0 = Variables::RETVAL, STR0 = Variables::RETSTR;
  const struct {
    // Arithmetic has its own edges. Division by zero leaves 7 as it is, while the remainder by
    // zero gives 0. A shift by 33 counts as one by 1, so -8 becomes -4. A text given to a number
    // counts as 0, but a number added to a text is appended: "a", 42 and 3 give "a423". An operand
    // of -2000 stands for what register 2000 holds: 30 percent of 250 is 75.
    const char* script;
    std::vector<std::pair<int32, std::string>> left;  // in variables
    // What the server has answered already. With {17}, "random 2030 5" leaves 17 % 5 = 2 at once;
    // without any value the same command asks the server and stops in PHASE_SC_NET_WAIT. For the
    // timer the time stands above the lowest bit, so 61230 << 1 | 1 gives 61230.
    std::vector<int32> serverValues = {};
    bool isSent = false;  // the server is to repeat it
    PHASE_SC wait = PHASE_SC_END;
  } cases[] = {
      {"set $2030 = 7 \n set $2030 + 5", {{A, "12"}}},
      {"set $2030 = 7 \n set $2030 / 0 \n set $2031 = 7 \n set $2031 % 0", {{A, "7"}, {B, "0"}}},
      {"set $2030 = -8 \n set $2030 >> 33", {{A, "-4"}}},
      {"set $2030 = 7 \n set $2030 = \"7\" \n set $2031 = 7 \n set $2031 * \"7\"",
       {{A, "0"}, {B, "0"}}},
      {"set $STR0 = \"a\" \n set $STR0 + 42 \n set $2030 = 3 \n set $STR0 + $2030",
       {{STR0, "a423"}}},
      {"set $2031 = -2000 \n set $2000 = 30 \n set_percent 2030 250 -2000", {{A, "75"}}, {}, true},
      {"set $2019 = 1", {}, {}, true},
      {"set $2020 = 1", {}, {}, false},
      {"set $2030 = 5 \n check $2030 <= 5 yes - \n end \n yes: \n set $2031 = 1", {{B, "1"}}},
      {"set $2030 = 5 \n set $2031 = 6 \n check $2030 >= $2031 - no \n end \n"
       "no: \n set $2031 = 1",
       {{B, "1"}}},
      {"set $2030 = 2 \n set $2031 = 0 \n switch $2030 other behind 1 one 2 two \n"
       "one: \n set $2031 = 1 \n break \n two: \n set $2031 = 2 \n break \n"
       "other: \n set $2031 = 3 \n behind: \n set $2031 * 10",
       {{B, "20"}}},
      {"set $2030 = 4 \n callfunc greet $2030 \"Noa\" \n set $2031 = $VAL0 \n end \n"
       "greet: \n getarg 1 \n getarg 0 \n return2 2000",
       {{B, "2000"}, {STR0, "Noa"}}},
      {"random 2030 5", {{A, "2"}}, {17}, false},
      {"random -2030 5", {{A, "2"}}, {17, 9}, false},
      {"random 2030 5", {}, {}, true, PHASE_SC_NET_WAIT},
      {"check_time 23 59", {{VAL0, "1"}}},
      {"checkadditem 1 3", {{VAL0, "0"}}},
      {"checkadditem 99999 3", {{VAL0, "1"}}},
      {"additem 1 3", {{VAL0, "0"}}, {}, true},
      {"additem 1 3 \n client_end", {}, {}, false},
      {"checkcomposition 0 1 2 0 0 0 0 0 0", {{VAL0, "2"}}, {}, true},  // of five herbs
      {"checkcomposition 0 0 0 1 2 0 0 0 0", {{VAL0, "0"}}, {}, true},
      {"getcomposition 3 1 5", {{VAL0, "3"}}, {}, true},
      {"getitemname 1", {{STR0, "やくそう"}, {VAL0, "0"}}},
      {"strcharinfo 0", {{STR0, "Tobin"}}},
      {"job 255", {{VAL0, "0"}}},
      {"checkjobtype 0", {{VAL0, "0"}}},
      {"checkjobtype 1", {{VAL0, "-1"}}},
      {"checkupgrade 0 100 5 -1", {{VAL0, "145"}}},
      {"checkupgrade 0 100 5 0", {{VAL0, "-2"}}},
      {"checkupgrade 5 100 5 -1", {{VAL0, "-1"}}},
      {"islandpoint 0 0", {{VAL0, "90"}}, {90}},
      {"islandpoint 0 30 \n readparam 299", {}, {}, false},
      {"questsetcheck 77 full \n set $2030 = 1 \n end \n full: \n set $2030 = 2", {{A, "1"}}},
      {"guildquest 2", {{VAL0, "3"}}, {500, 3}},
      {"script_timer 0 \n script_timer 5", {{VAL0, "61230"}}, {61230 << 1 | 1}},
      {"script_timer 1", {{VAL0, "-1"}}, {-1}},
      {"script_timer 1", {}, {}, true, PHASE_SC_NET_WAIT},
      {"set $2030 = 9 \n isyoku_warp 0 2030", {}, {}},  // nowhere
      {"readparam 299", {{VAL0, "0"}}},
      {"readparam 14", {{VAL0, "1"}}},  // a sword
      {"readparam 47", {{VAL0, "9"}}},
      {"set $2030 = 9 \n checkskilllist 7047 1 0", {{VAL0, "0"}}},
      {"checkskilllist 902 1 0", {{VAL0, "1"}}},  // the old number of skill 9016
      {"rand 5 6 \n set $2030 = $VAL0 \n rand 10 14 \n check $VAL0 <= 13 - no \n end \n"
       "no: \n set $2030 = 0",
       {{A, "5"}}},
      {"slotcontrol 0 0 20005 0 \n slotcontrol 0 0 0 4", {{VAL0, "5"}}, {}, true},
      {"slotcontrol 0 0 0 2", {{VAL0, "0"}}, {}, true},
      {"slotcontrol 0 0 19000 0 \n slotcontrol 0 0 0 2", {{VAL0, "1"}}, {}, true},
      {"eqrefine 5 0 0", {{VAL0, "-1"}}},
      {"mes_cat \"\" \n set $2030 = 8", {{A, "8"}}},

      // Quests: everybody has begun with the third
      {"getmissionclearnum", {{VAL0, "3"}}},
      {"checkquestnum 1 3", {{VAL0, "1"}}},
      {"startquest 1 3", {{VAL0, "-2"}}, {}, true},
      {"startquest 1 8 \n startquest 1 9 \n startquest 1 10", {{VAL0, "-1"}}, {}, true},
      {"questsetcheck 10 full \n end \n full: \n set $2030 = $VAL0", {{A, "1"}}},
      {"endquest 1 8 \n checkquestnum 1 8", {{VAL0, "0"}}, {}, true},
      {"setquestflag 0 4 2 300 \n getquestflag 0 4 2", {{VAL0, "300"}}, {}, true},
      {"mes \"#QKA,1,3,ころころ茸,2\"", {{VAL0, "2"}}, {}, true},
      {"mes \"#QKC,1,3,ころころ茸\"", {{VAL0, "0"}}, {}, true},
      {"mes \"#QKU,1,3,ころころ茸,1\" \n mes \"#QKC,1,3,ころころ茸\"", {{VAL0, "1"}}, {}, true},
      {"endquest 0 4 \n setquestflag 0 4 2 1", {{VAL0, "-1"}}, {}, true},
      {"getmissionclearnum", {{VAL0, "4"}}},

      {"mes \"Hello\" \n next", {}, {}, false, PHASE_SC_NEXT},
      {"event 0 2 5", {}, {}, false, PHASE_SC_BOSS},
      {"selectct 0", {}, {}, false, PHASE_SC_GETCT},

      // Of later years
      {"addval 3 3 10 20 \"x\"", {{VAL0, "20"}}, {}, true},
      {"addval 3 4 10 20 \"x\"", {{VAL0, "10"}}, {}, true},
      {"client_random 2030 1", {{A, "0"}}},
      {"set $2030 = 7 \n set_uval 3 2030 2030 \n get_uval 0 7 2031", {{B, "7"}}},
      {"checkrunntype 0 5", {{VAL0, "0"}}},
      {"runnchange 1 0 0", {{STR0, getRString("buff_hp")}}},
      {"set $STR0 = \"a\" \n runnchange 1000 0 0", {{STR0, "a"}}},  // scripts have no name for it
      {"endquest_ex 1 9 0 0 2030 5", {{A, "5"}}},
      {"positioncheck 0 5 5 0 0 5 5 - no \n set $2030 = 1 \n end \n no: \n set $2030 = 2",
       {{A, "1"}}},
      {"checkeequip - no 3 1 \"0\" \n set $2030 = 1 \n end \n no: \n set $2030 = 2", {{A, "2"}}},
      {"equipstatus 0 0 4 0", {{VAL0, "3"}}},
      {"equipstatus 3 0 4 0", {{VAL0, "-1"}}},
      {"equipstatus 0 1 10 77", {{VAL0, "-1"}}},
      {"equipstatus 0 0 10 0", {{VAL0, "77"}}},
      {"starchange 0 6 0", {{VAL0, "0"}}, {}, true},
      {"starchange 0 6 256", {{VAL0, "-1"}}, {}, true},
      {"positioncheck_ex 2 0 0 9999", {{VAL0, "1"}}},
      {"positioncheck_ex2 1 7 1", {{VAL0, "0"}}},  // what isn't there lies at (0, 0)
      {"setobject 500 1400 1 -17384 0 1 \n objectscale 1 1500 2000 2500 \n getscale 6 1 2030 2031 "
       "0",
       {{A, "1500"}, {B, "2000"}, {VAL0, "2500"}},
       {},
       true},
      {"check_server_event 9 yes - \n set $2030 = 1 \n end \n yes: \n set $2030 = 2",
       {{A, "2"}},
       {1},
       true},
      {"touch_wait 0 0 0 0", {}, {}, false, PHASE_SC_NEXT},
      {"show_dailyraid_info 0", {}, {}, false, PHASE_SC_DAILYRAID},
  };
  auto& bag = customer().part<ItemBag>();
  // Walks a copy, since add() changes the bag that is being read. The 3 is what the row
  // "equipstatus 0 0 4 0" expects to read.
  for (ItemPacket item : std::vector(bag.items())) item.defence = 3, bag.add(item);
  customer().part<ChatRoom>().about.groupuuid = 9;
  for (const auto& at : cases) {
    begin(at.script, at.serverValues);
    EXPECT_EQ(run(), at.wait) << at.script;
    EXPECT_EQ(isSent(), at.isSent) << at.script;
    for (const auto& [variable, value] : at.left)
      EXPECT_EQ(script().variables.textOf(variable), value) << at.script;
  }
}

TEST_F(Commands, endAfterAMillionWithoutAWait) {
  const ExpectError endless("runs on without an end");
  // A jump back to itself, without a wait: run() has to come back by itself, with the script ended
  // and the error reported, or the game would hang in one frame.
  begin("again: \n goto again");
  EXPECT_EQ(run(), PHASE_SC_END);

  // Pages that are skipped are no wait, but then the player gets to see one
  begin(
      "again: \n set $2030 = 0 \n count: \n set $2030 + 1 \n check $2030 < 10000 count - \n next \n"
      "goto again");
  // Now each page is passed over. A round costs some 20,000 commands, two for each count up to
  // 10,000, so a million is spent after about fifty pages. The script isn't ended then: it stays
  // in PHASE_SC_EXE, loses the skipping, and the next run() stops at a page.
  script().skip = SSF_TRUE;
  EXPECT_EQ(run(), PHASE_SC_EXE);
  EXPECT_EQ(script().skip, SSF_FALSE);
  EXPECT_EQ(run(), PHASE_SC_NEXT);
}

/// Buffs run scripts of their own at any time.
TEST_F(Commands, letThePlayerSkipOnAfterAnother) {
  begin("set $2030 = 7");
  script().skip = SSF_TRUE;
  script().executeScriptID(0);
  EXPECT_EQ(script().variables.getParam(2030), 7);
  EXPECT_EQ(script().skip, SSF_TRUE);
}

TEST_F(Commands, changeTheField) {
  const auto look = []() -> AreaLook& { return AreaManager::Instance()->look; };
  const auto weather = [] { return EnvEffectManager::Instance()->count(); };
  const auto player = Player::Instance();
  const auto marks = [] { return customer().part<ScriptMarks>(); };
  // The rows share one field. The effect that one row sets is still there for the two that delete:
  // the number 2 leaves it alone, and -1 clears it away.
  const struct {
    const char* script;
    // Some numbers are corrected on the way. A fog from 50 to 50 ends at 51, so far stays beyond
    // near. A panel's 125 is in tenths, 12.5. The shop mark 43 makes a list of 44, though 300 are
    // allowed, and person mark 2 of at most 2 is dropped, as they count from 0.
    std::function<bool()> isSo;
  } cases[] = {
      {"setfogcolor 0 10 20 30 50 50",
       [&] { return look().getFogNear() == 50 && look().getFogFar() == 51; }},
      {"change_backcolor 255 0 0", [&] { return look().getBackColor() == Color(1, 0, 0); }},
      {"change_map_draw_settings 0 0 0 0 0 0 7 90 1 200",
       [&] { return look().getFogNear() == 7 && look().getFogFar() == 90; }},
      {"set_env_effect 1 1 255 20 \n set_env_effect 2 -1 255 20", [&] { return weather() == 1; }},
      {"delete_env_effect 2", [&] { return weather() == 1; }},
      {"delete_env_effect -1", [&] { return weather() == 0; }},
      {"npcmark_max 2 \n npcmark 1 5 6 260 \n npcmark 2 1 1 1",
       [&] { return marks().people.value() == PlaceMarks{{}, {5, 6, 4}}; }},
      {"shop_mark_max 300 \n shop_mark 43 1 2 0",
       [&] { return marks().shops.value().size() == 44 && marks().shops.value()[43].y == 2; }},
      {"event_panel 0 0 10 10 2 2 125 0 0 0 8 \"#A\"",
       [] {
         return script().field.findPanel(11, 11) == 0 && script().field.panels[0].ring.x == 12.5f;
       }},
      {"event_panel 0 0 10 10 2 2 125 0 0 0 8 \"看板\"",
       [] { return script().field.panels[0].person().empty(); }},
      {"event_panel 0 0 20 20 2 2 125 0 0 0 8 \"#A\"",
       [] { return !script().field.bitCheck(11, 11) && script().field.bitCheck(21, 21); }},
      {"settingrunn 3 200 \n setrunnscript 1 305 7 0 \n setrunnscript 3 305 7 0",
       [] { return server().buffs.rules.size() == 3 && server().buffs.rules[1].raises == 5; }},
      {"playerposition 50 130 90 0",
       [&] { return player->m_position.x == 50 && player->m_rotation.y == 90; }},
      {"sc_set_position 0 13183", [&] { return player->m_position.x == 51; }},
      {"set $2030 = 50 \n update_client_only_data 0 2030",
       [&] { return player->status.bHP == 50; }},
      {"change_face 0 3", [&] { return player->status.faceType == 3; }},
      {"miniwindow 50 0 \"A gull!\"", [] { return frames(10), sees("A gull!"); }},
      {"nextscript 0 0 1", [] { return script().next.script == 1; }},
  };
  for (const auto& [lines, isSo] : cases) {
    begin(lines);
    EXPECT_EQ(run(), PHASE_SC_END) << lines;
    EXPECT_TRUE(isSo()) << lines;
  }
}

TEST_F(Commands, teachSkillsOfThePlayersCareerOneLevelAfterTheOther) {
  constexpr int32 kSkill = SKILL_BATTLEMASTARI, kHunter = 11;
  Player::Instance()->status.bJobs = kHunter;
  const struct {
    Servers::World world;
    // The rows build up one skill. Teacher 7 is not of the hunter's career and leaves 0; teacher 5
    // with 255 gives the next level, 1. Level 3 is then refused, as 2 has to come first; 2 is
    // taken, and 1 doesn't lower it. In the test world teacher 7 may give level 3 as well.
    int32 level, teacher, known;
  } cases[] = {
      {Servers::WORLD_1, 255, 7, 0}, {Servers::WORLD_1, 255, 5, 1}, {Servers::WORLD_1, 3, 5, 1},
      {Servers::WORLD_1, 2, 5, 2},   {Servers::WORLD_1, 1, 5, 2},   {Servers::WORLD_TEST, 3, 7, 3},
  };
  for (const auto& [world, level, teacher, known] : cases) {
    servers().worldNumber = world;
    begin(fmt::format("getskill {} {} {}", kSkill, level, teacher));
    run();
    EXPECT_EQ(SkillManager::getSkillLvByID(kSkill), known) << level << " of job " << teacher;
  }
}

TEST_F(Commands, reportWhatTheirMakersWantToKnow) {
  const ExpectError door(" sclog:400 7 the door");
  // Three conditions, one report. $VAL3 is 5, so the first holds; the second asks for a value
  // unlike 0x5, which is the same 5; the third compares a with b, which are not alike.
  begin(
      "set $VAL3 = 5 \n itemlog 0 7 \"val3_=_5/the door\" \n itemlog 0 7 \"val3_!=_0x5/no\" \n"
      "itemlog 0 7 \"a_=_b/no\"");
  run();
  EXPECT_EQ(door.count(), 1);
}

/// The same language says what things add to who wears them.
TEST_F(Commands, raiseWhatTheWearerIsGoodAt) {
  constexpr int32 kWizardsHat = 3102;
  BonusPrograms programs;
  clrBonus();
  script().runBonus(programs.ofItem(kWizardsHat), 1);
  script().runBonus(programs.ofStar(0), 1);
  EXPECT_EQ(bStatus()[size_t(Bonus::bMatkRate)], 5);
  EXPECT_EQ(bStatus()[size_t(Bonus::bInt)], 1);
  EXPECT_TRUE(programs.ofItem(1).empty());
}

TEST_F(Commands, letObjectsGrowAndShrink) {
  const struct {
    int32 flags;
    // Up by a tenth a step to the limit of 1.2. With 0 it stays there, with 2 it turns back at
    // both ends, and with 4 it comes down once and rests at 1.
    std::vector<int32> sizes;  // step by step, in tenths
  } cases[] = {{0, {11, 12, 12, 12}}, {2, {11, 12, 11, 10, 11}}, {4, {11, 12, 11, 10, 10, 10}}};
  for (const auto& [flags, sizes] : cases) {
    begin(
        fmt::format("setobject 500 1400 1 -17384 0 1 \n objectscale 1 1000 1000 1000 \n"
                    "scaleanimation_max 2 \n scaleanimation {} 0 1 2 100 0 0",
                    flags));
    run();
    for (const int32 size : sizes) {
      script().scales.pass(1);
      const auto* object = ScriptEffectManager::Instance()->findEffectBySetNo(1);
      ASSERT_TRUE(object);
      EXPECT_NEAR(object->getEffect().m_scale.x, float(size) / 10, .001f) << flags;
    }
  }
}

/// Who comes after one that grew looks like it, and has a number of its own.
TEST_F(Commands, letNobodyGrowInAnothersPlace) {
  begin(
      "setobject 500 1400 1 -17384 0 1 \n scaleanimation_max 2 \n"
      "scaleanimation 0 0 1 9 100 0 0");
  run();
  script().scales.pass(1);
  auto& effects = *ScriptEffectManager::Instance();
  // Takes away object 1 without the script having ended its growth. The animation mustn't pass to
  // the next object of the same model, which gets number 2.
  effects.clearEffect();
  begin("setobject 500 1400 2 -17384 0 1");
  run();
  const float size = effects.findEffectBySetNo(2)->getEffect().m_scale.x;
  script().scales.pass(1);
  EXPECT_EQ(effects.findEffectBySetNo(2)->getEffect().m_scale.x, size);
}

TEST_F(Commands, hangObjectsInTheAir) {
  const struct {
    const char* script;
    // 2000 means 2 units. Kind 3 hangs the object just that far above the ground, kind 0 half a
    // unit lower, and kind 1 half a unit higher but counted from height zero.
    float above;  // the ground
    bool isFromZero = false;
  } cases[] = {{"objectsety 1 2000 1 0", 2.5f, true},
               {"objectsety 1 2000 3 0", 2},
               {"objectsety 1 2000 0 0", 1.5f}};
  for (const auto& [lines, above, isFromZero] : cases) {
    begin(std::string("setobject 500 1400 1 -17384 0 1 \n ") + lines);
    run();
    const Vector3 at =
        ScriptEffectManager::Instance()->findEffectBySetNo(1)->getEffect().m_position;
    const float ground = isFromZero ? 0 : surroundings().groundHeight(at.x, at.z);
    EXPECT_NEAR(at.y, ground + above, .001f) << lines;
  }
}

/// Only the script's own code can be at an end.
TEST_F(Commands, passOverADamagedPicture) {
  const ExpectError damaged("neither a PNG nor a JPEG picture");
  sample::writeArchive(dataFolder().root() / "tutorial.zip", {{"3.dat", {1, 2, 3}}},
                       settings().text("ZIP_PASSWORD"));
  // After the writing: an archive that is already open would otherwise be read on in its old
  // state.
  NativeUnzip::forget("tutorial.zip");
  begin("set $2030 = 0 \n 2d_object 1 0 3 \n set $2030 = 7");
  run();
  EXPECT_EQ(script().variables.getParam(2030), 7);
}

/// A script that the server begins asks it for nothing.
TEST_F(Commands, takeTheServersLastValuesAgain) {
  // Given once, before both rounds. 3 % 5 = 3 has to come out of the second round too, though
  // nothing new has arrived from the server.
  server().serverValues = {3};
  for (int time : {1, 2}) {
    // Sets the variable back to 0, so the second round can't pass on the first one's result.
    begin("set $2030 = 0 \n random 2030 5");
    script().setRunning(true);
    for (int i = 0; i < 3; ++i) {
      server().eventExe = ScriptState::EVENT_EXE_SUCCESS;
      script().step();
    }
    EXPECT_EQ(script().variables.getParam(2030), 3) << time;
  }
}

TEST_F(Commands, leadTheCamera) {
  // Both outlast this script. The rows below name the object through -2030, which stands for the 1
  // that register 2030 holds.
  begin("setobject 500 1400 1 -17384 0 1 \n set $2030 = 1");
  run();
  const Vector3 post =
      ScriptEffectManager::Instance()->findEffectBySetNo(1)->getEffect().m_position;
  struct Pose {
    Vector3 eye, center;
  };
  const struct {
    const char* script;
    // "cameraex" takes tenths, so 100 50 200 is (10, 5, 20), while "camera_npc" takes whole units
    // for the eye and looks 3 above the object's position. An object that isn't there gives the
    // camera back instead of holding it.
    std::optional<Pose> end;  // none: the player has it again
  } cases[] = {
      {"camera_npc 2 5 10 20 30 -2030", {{{10, 20, 30}, post + Vector3{0, 3, 0}}}},
      {"camera_npc 3 5 10 20 30 1 40 50 60 1", {{{40, 50, 60}, post + Vector3{0, 3, 0}}}},
      {"camera_npc 3 5 10 20 30 1 40 50 60 9", {}},  // there is no such object
      {"camera_npc_ex 3 5 1 0 0 0 1 0 0 0 -2030 1 2 3 -2030 4 5 6",
       {{post + Vector3{1, 2, 3}, post + Vector3{4, 5, 6}}}},
      {"camera_npc_ex 1", {}},
      {"cameraex 2 5 100 50 200 10 20 30", {{{10, 5, 20}, {1, 2, 3}}}},
  };
  auto& camera = fieldCamera();
  for (const auto& [lines, end] : cases) {
    begin(lines);
    EXPECT_EQ(run(), PHASE_SC_END) << lines;
    ASSERT_EQ(camera.GetScriptCameraFlg(), bool(end)) << lines;
    EXPECT_EQ(script().cameraMove.time, end ? 5 : 0) << lines;
    if (!end) continue;
    camera.Skip();
    EXPECT_LT(length(camera.getScriptEye() - end->eye), .001f) << lines;
    EXPECT_LT(length(camera.getScriptCenter() - end->center), .001f) << lines;
  }
}

/// What the client reads of a command is what stands in the files: else it would take the rest for
/// other commands.
TEST_F(Commands, readAllThatBelongsToThem) {
  const std::set<std::string_view> elsewhere{"goto",    "break", "end",     "client_end", "return1",
                                             "return2", "warp",  "return3", "warpex"};
  // One valid operand text for each kind letter; a kind that isn't listed gets a 0. Jumps lead to
  // the label "next", so a command with the kinds a and T becomes its name followed by next "x".
  const std::map<char, std::string> operands{{'m', ""},          {'a', "next "},
                                             {'t', "\"x\" "},    {'T', "\"x\" "},
                                             {'M', "\"x\" "},    {'N', "\"x\" "},
                                             {'=', "2031 = 0 "}, {'?', "2031 == 0 - - "},
                                             {'k', "1 "},        {'w', "2031 next next 1 next "},
                                             {'c', "next 1 "},   {'(', ""},
                                             {')', ""}};
  for (const auto& opcode : sample::opcodes()) {
    if (elsewhere.contains(opcode.name)) continue;
    std::string line(opcode.name);
    line += ' ';
    for (char kind : opcode.operands) {
      const auto known = operands.find(kind);
      line += known == operands.end() ? "0 " : known->second;
    }
    // The label stands right behind the command, so jumping and going on both lead to the 7. The
    // two server values spare commands that ask from waiting.
    begin("set $2030 = 0 \n" + line + "\n next: \n set $2030 = 7", {1, 1});
    for (int i = 0; i < 3 && run() != PHASE_SC_END; ++i) script().window.close();
    EXPECT_EQ(script().variables.getParam(2030), 7) << line;
  }
}

TEST_F(Commands, fillThePlayersShortcuts) {
  auto& shortcuts = *ShortCutManager::Instance();
  // Read before the script, as the -1 in "set_shortcut_settings" is to leave this value alone. The
  // other two count from 0 there and from 1 here: 1 and 2 become 2 and 3.
  const int32 pairs = shortcuts.ExpansionShortCutLine();
  begin(
      "set_shortcut 0 6 2 1 \n set_shortcut 16 6 3 1 \n set_shortcut 19 3 9001 1 \n"
      "set_shortcut 36 6 4 1 \n set_shortcut_settings -1 1 2 \n"
      "set_auto_item 1 1 0 \n set_auto_item 1 99999 0 \n set_auto_item 3 60 80 \n save_shortcut");
  ASSERT_EQ(run(), PHASE_SC_END);
  // Slots are numbered through: 15 on the first page, then the five of the expansion, then 15 a
  // page. So 0 is on page 1, 16 is expansion slot 1, and 36 is slot 1 of page 3.
  EXPECT_EQ(shortcuts.GetShortCutUsuallyData(1, 0).Id, 2);
  EXPECT_EQ(shortcuts.GetShortCutExpansionData(1).Id, 3);
  EXPECT_EQ(shortcuts.GetShortCutUsuallyData(3, 1).Id, 4);
  EXPECT_EQ(std::tuple(shortcuts.ExpansionShortCutLine(), shortcuts.UsuallyShortCutLine(),
                       shortcuts.UsuallyShortCutPage()),
            std::tuple(pairs, 2, 3));
  EXPECT_EQ(shortcuts.GetShortCutAutoItemData().Id, 1) << "a herb is held, the other item isn't";
  EXPECT_EQ(options().AutoItemHPRightValue, 60);
  EXPECT_EQ(options().AutoItemHPLeftValue, 60) << "never above the upper one";
}

TEST_F(Commands, giveGameMastersWhatARecipeWants) {
  becomeGameMaster();
  server().masterMaterials = 2;
  world.willow.takeHeard();
  // After the first number the operands come in pairs of item and amount. Two of the four pairs
  // name an item, 1 and 2; the 500 belongs to item 0, which is none. So two lines are said.
  begin("checkcomposition 0 1 3 0 500 2 1 0 0");
  run();
  EXPECT_TRUE(
      until([&] { return std::ranges::count(world.willow.takeHeard(), PI_ChatSay) == 2; }, 5));
}

TEST_F(Commands, tellTheServerEveryRegisterThatThereIs) {
  const auto told = [&](int32 number) {
    world.willow.takeHeard();
    begin(fmt::format("update_server_val {}", number));
    run();
    frames(5);
    return std::ranges::count(world.willow.takeHeard(), PI_ScriptUpdateServerVal) == 1;
  };
  EXPECT_TRUE(told(60));
  EXPECT_FALSE(told(61));
  server().hasSharedRegisters = true;  // then there are more of them
  EXPECT_TRUE(told(61));
}

TEST_F(Commands, tellHowFarTheGuildHasCome) {
  world.obey("guildjoin Ada");
  world.obey("guildquest 1 3");
  EXPECT_TRUE(until([] { return isLogged("3/5"); }, 5));
  // isLogged() looks from this line on, so older lines can't pass for the new one.
  const size_t before = textLog().GetLogList().size();
  world.obey("guildquest 19 60");  // to play for an hour: it is over
  EXPECT_TRUE(until([&] { return isLogged("60/60", before); }, 5));
  const size_t told = textLog().GetLogList().size();
  world.obey("guildquest 19 60");
  frames(30);
  EXPECT_FALSE(isLogged("60/60", told)) << "once is enough";
}

TEST_F(Commands, hideChoices) {
  begin("menuex 2 \"One\" one \"Two\" two \"Three\" three \n one: \n two: \n three:");
  ASSERT_EQ(run(), PHASE_SC_MENU);
  // Each bit of the first number hides one choice: 2 is binary 10, the second. A hidden choice
  // gets no target either, so two of the three are left.
  EXPECT_EQ(script().messages.menuTargets.size(), 2u);
  frames(2);
  EXPECT_TRUE(sees("One") && sees("Three"));
  EXPECT_FALSE(sees("Two"));
}

TEST_F(Commands, leaveAWayOutOfEveryWait) {
  // 3 is binary 11 and hides both choices. With nothing to choose, the page needs the button
  // "next", or the player could not go on.
  begin("menuex 3 \"One\" - \"Two\" - \n set $2030 = 7");
  ASSERT_EQ(run(), PHASE_SC_MENU);
  frames(2);
  tap("next");
  frames(2);
  // Twice, here and in other tests: the first call sees the answer and leaves the wait, the second
  // carries on with the commands.
  script().scriptMain();
  script().scriptMain();
  EXPECT_EQ(script().variables.getParam(2030), 7);

  begin("event 0 2 5 \n set $2030 = 8");
  script().skip = SSF_NOT_SKIP;
  script().setRunning(true);
  ASSERT_EQ(run(), PHASE_SC_BOSS);
  EXPECT_TRUE(script().checkScriptSkip());
}

TEST_F(Commands, nameTheBoardOfEvents) {
  featureConfig().isUseEventBulletinBoard = 1;
  const Vector3 place = Player::Instance()->m_position;
  begin(fmt::format("set_event_bulletin_board {} {} 0", int32(place.x) + 2, int32(place.z)));
  run();
  EXPECT_TRUE(shows(getRString("event_bulletin_board_name")));
  script().setRunning(true);
  frames(2);
  EXPECT_FALSE(sees(getRString("event_bulletin_board_name"))) << "as if the board spoke";
  script().setRunning(false);
  tap("namePlate");
  EXPECT_TRUE(shows(getRString("notice_old"))) << "the page with the events is closed";
}

/// It would hold the player for ever.
TEST_F(Commands, leaveNoPageThatNobodyTurns) {
  const auto isShown = [] { return ScriptLog::Instance()->isDisplay(); };
  begin("mes \"Hello\" \n next");
  ScriptManager::Instance()->FirstExe();  // which isn't resumed
  EXPECT_FALSE(isShown());

  begin("mes \"Hello\" \n random 2030 5 \n random 2031 5");
  script().setRunning(true);
  for (int i = 0; i < 6; ++i) {  // the server gives one number in place of two
    server().eventExe = ScriptState::EVENT_EXE_SUCCESS;
    server().serverValues = {3};
    script().step();
  }
  EXPECT_FALSE(script().isRunning() || isShown());
}

TEST_F(Commands, healWhoConfirmsIt) {
  // Without a text there is no page and so no button to confirm on; one scriptMain() has to end
  // the wait. With "Rest" said before it, the same call leaves the wait standing until "next" is
  // tapped.
  begin("heal 5 5");
  ASSERT_EQ(run(), PHASE_SC_HEAL);
  script().scriptMain();
  EXPECT_EQ(script().phase, PHASE_SC_EXE) << "there is no button";

  begin("mes \"Rest\" \n heal 5 5");
  ASSERT_EQ(run(), PHASE_SC_HEAL);
  script().scriptMain();
  ASSERT_EQ(script().phase, PHASE_SC_HEAL);
  tap("next");
  frames(2);
  script().setRunning(true);
  script().step();
  EXPECT_EQ(script().phase, PHASE_SC_EXE);
}

TEST_F(Commands, openAShopInPlaceOfWhatWasSaid) {
  begin("mes \"Look around!\" \n open_shop 0");
  // Between the two: begin() reads the field's code anew, and the command looks for shop 0 while
  // it runs.
  script().field.shops.resize(1);
  ASSERT_EQ(run(), PHASE_SC_SHOP);
  frames(1);
  EXPECT_FALSE(sees("Look around!"));
  script().setRunning(true);
  EXPECT_FALSE(script().checkScriptSkip()) << "there is nothing to skip";
}

TEST_F(Commands, waitForATouchAnywhere) {
  begin("set $2030 = 0 \n mes \"Look!\" \n touch_wait 700 400 10 10 \n set $2030 = 7");
  // Here the game's own frames carry the script, so the pause from SetUp has to go.
  ScriptManager::Instance()->setPause(false);
  script().setRunning(true);
  frames(30);
  ASSERT_EQ(script().variables.getParam(2030), 0);
  driver.tap("\"Look!\"");
  frames(30);
  EXPECT_EQ(script().variables.getParam(2030), 7);
}

TEST_F(Commands, turnThePageWhereverOneTouches) {
  const size_t before = textLog().GetLogList().size();
  begin("mes_def 7 \n touch_wait 0 0 0 0 \n set $2030 = 7");
  script().setRunning(true);
  script().step();
  script().step();
  ASSERT_EQ(script().phase, PHASE_SC_NEXT);
  frames(1);
  EXPECT_TRUE(sees(getRString("genius_cant_access")));
  EXPECT_FALSE(isLogged(getRString("genius_cant_access"), before)) << "nobody has said it";
  driver.tap("400,200");
  frames(2);
  script().step();
  EXPECT_EQ(script().phase, PHASE_SC_EXE);
}

TEST_F(Commands, timeAnEvent) {
  begin("script_timer 0 \n script_timer 5", {61'230 << 1 | 1});
  run();
  frames(1);
  // 61,230 ms are one minute and 1.23 seconds; the first five characters drop the fraction. One
  // second more makes 62.23, so "01:02".
  EXPECT_EQ(textLog().scriptTimer.substr(0, 5), "01:01");
  clock().pass(1);  // somewhere else than in the field's frames
  // The timer is told the area with each pass and so notices by itself that the player has left.
  scriptTimer().pass(AreaManager::Instance()->getAreaID());
  EXPECT_EQ(textLog().scriptTimer.substr(0, 5), "01:02");
  scriptTimer().pass(265);
  EXPECT_EQ(textLog().scriptTimer, "") << "it belongs to the place where it began";
  scriptTimer().set(61'230);
  scriptTimer().show(true);
  for (int32 area : {265, 260}) {
    scriptTimer().pass(area);
    EXPECT_EQ(textLog().scriptTimer.substr(0, 5), "01:01") << "nobody has started it anywhere";
  }
}

TEST_F(Commands, warnOfABoss) {
  // "@@" parts the text, and "#AC,", "#C8," and "#C4," are codes that don't show. "#1," looks much
  // like one and must stay, as must the "#" at the end.
  begin("set_mes_boss \"#AC,Beware@@#C8,Fire#C4,Ice@@Rule #1, run#\" 0 30 \n clear_mes_boss 50");
  run();
  frames(1);
  EXPECT_TRUE(sees("Beware") && sees("Fire") && sees("Ice"));
  EXPECT_TRUE(sees("Rule #1, run#")) << "what is no code is to be read";
  EXPECT_TRUE(until([] { return !sees("Beware"); }, 1));
}

TEST_F(Commands, sailWhereThePlayerLikes) {
  // The choice comes back in register 2000, which the second command reads: answer 2 leads to area
  // 300.
  begin("isyoku_warp_menu 0 \n isyoku_warp 0 2000");
  ASSERT_EQ(run(), PHASE_SC_SELECT_WARP);
  tap("港");
  EXPECT_FALSE(sees("休み場")) << "it is sealed";
  tap("やなぎの村の桟橋", "no", "森", "もみの森", "yes");
  ASSERT_TRUE(until([] { return script().window.answer(); }, 5));
  EXPECT_EQ(script().window.answer(), 2);
  script().scriptMain();
  script().scriptMain();
  ASSERT_TRUE(until([] { return AreaManager::Instance()->getAreaID() == 300; }, 20));
}

TEST_F(Commands, enterTheMazeAsFarAsOneCame) {
  const auto journey = journeyOf(TYPE_LABYRINTH, 0);
  ASSERT_TRUE(journey);
  EXPECT_EQ(std::tuple(journey->area, journey->x, journey->playerYaw, journey->cameraYaw),
            std::tuple(500, 7, 90, 225));
  EXPECT_FALSE(journeyOf(TYPE_LABYRINTH, 7));
  // The 5 is how far one has come. Entries lie five floors apart, so the 1st and the 6th are open
  // and the 11th isn't.
  script().window.open(TYPE_LABYRINTH, {5});  // two are open
  ASSERT_TRUE(shows("6階"));
  EXPECT_FALSE(sees("11階"));

  // Closes the area the journey leads to, so "isyoku_warp" has to give it up. The angle it would
  // have set must not stay behind.
  areaRules().closed.addRanges("500");
  begin("set $2030 = 0 \n isyoku_warp 2 2030");
  EXPECT_EQ(run(), PHASE_SC_END);
  EXPECT_EQ(script().nWarpMRotY, 0) << "the next journey goes elsewhere";
}

TEST_F(Commands, tellThatTheWayToThePartyIsClosed) {
  areaRules().closed.addRanges("500");
  begin("partyfieldstatus 1 \n warp 500 7 7");
  EXPECT_EQ(run(), PHASE_SC_END);
  EXPECT_TRUE(until([] { return isLogged(getRString("scriptmanager_fail_partyfield")); }, 5));
  EXPECT_FALSE(server().wantsPartyField) << "the next journey goes elsewhere";
}

TEST_F(Commands, showWhatNobodyMaySkip) {
  begin("mes \"Dark\" \n next \n mes \"Wait\" \n next \n skip_mode 1 \n mes \"Light\" \n next");
  EXPECT_EQ(run(), PHASE_SC_NEXT);
  // From here "Wait" is passed over; "skip_mode 1" then ends the skipping within the same run(),
  // so it stops at "Light".
  script().skip = SSF_TRUE;
  EXPECT_EQ(run(), PHASE_SC_NEXT);
  EXPECT_TRUE(shows("Light"));
}

TEST_F(Commands, askWhoSkipsWithTheirQuestion) {
  // The "close" parts what may be skipped from the question. The page "Shall I?" is skipped as a
  // wait but must still stand beside the menu, or the player wouldn't know what "Yes" is the
  // answer to.
  begin(
      "mes \"Dark\" \n next \n mes \"Over\" \n close \n mes \"Shall I?\" \n next \n"
      "menu \"Yes\" yes \n yes:");
  EXPECT_EQ(run(), PHASE_SC_NEXT);
  script().skip = SSF_TRUE;
  EXPECT_EQ(run(), PHASE_SC_MENU);
  EXPECT_TRUE(shows("Shall I?") && sees("Yes"));
  EXPECT_FALSE(sees("Dark") || sees("Over"));
}

TEST_F(Commands, foundAGuild) {
  script().window.open(TYPE_GUILD_CREATION);
  ASSERT_TRUE(until([] { return findAny<InputField>(); }, 5));
  findAny<InputField>()->text = "Tide";
  tap("enter");
  ASSERT_TRUE(until([] { return script().window.answer(); }, 5));
  EXPECT_EQ(script().window.answer(), 0);
  script().window.open(TYPE_GUILD_CREATION);
  tap("cancel");
  ASSERT_TRUE(until([] { return script().window.answer(); }, 5));
  EXPECT_EQ(script().window.answer(), 1);
}

TEST_F(Commands, askInAWindow) {
  begin("set $STR1 = \"Dry feet!\" \n set $2030 = 1 \n result_ui 3001 3002 3003 2030");
  ASSERT_EQ(run(), PHASE_SC_DEF_MENU);
  ASSERT_TRUE(shows("Dry feet!"));
  EXPECT_FALSE(script().window.answer());
  tap("close");
  frames(2);
  EXPECT_EQ(script().window.answer(), 0);

  begin("result_ui 3001 2005 3003 2030");
  // The phase is that of a wait, but the answer is there at once, so a wrong number can't hold the
  // script.
  EXPECT_EQ(run(), PHASE_SC_DEF_MENU);
  EXPECT_EQ(script().window.answer(), 0) << "2005 is no text";

  begin("selectct 10");
  ASSERT_EQ(run(), PHASE_SC_GETCT);
  tap("plus", "plus", "enter");
  frames(2);
  EXPECT_EQ(script().window.answer(), 2);

  begin("selectct 10");
  run();
  // The window is still on its way. It must not turn up later, which the five frames give it time
  // for, and the script must find an answer of 0.
  script().window.close();  // before it is there
  frames(5);
  EXPECT_EQ(std::ranges::count(Driver::shown(), "enter", &ShownThing::id), 0);
  EXPECT_EQ(script().window.answer(), 0) << "nobody is waited for";
}

TEST_F(Commands, layOutTheShortcutsOfNewPlayers) {
  // -1 is no slot. It is reported as an error and passed over, and the commands behind it still
  // take effect.
  begin(
      "set_shortcut 34 11 13 0 \n set_shortcut 16 1 5002 2 \n set_shortcut -1 0 1 0 \n"
      "set_shortcut_settings -1 3 1 \n save_shortcut");
  ExpectError noSuchSlot("");
  EXPECT_EQ(run(), PHASE_SC_END);
  const auto& shortcuts = *ShortCutManager::Instance();
  EXPECT_EQ(shortcuts.GetShortCutUsuallyData(2, 14), (ShortCutSaveDataUnit{TYPE_SYSTEM, 13, 0}));
  EXPECT_EQ(shortcuts.GetShortCutExpansionData(1), (ShortCutSaveDataUnit{TYPE_SKILL, 5002, 2}));
  EXPECT_EQ(shortcuts.UsuallyShortCutLine(), 4);
  EXPECT_EQ(shortcuts.UsuallyShortCutPage(), 2);
}

}  // namespace
}  // namespace morva
