/*
 * Checks battle reporting by feeding hand-made hits, heals and deaths to a recorder and comparing
 * the text it publishes, whole. The recorder sees the world through callbacks that read the
 * fixture's fields, so a test changes time or health by assigning to them before the next call.
 * The other tests cover how finished reports are kept on disk and when a recorder exists at all.
 */
#include <gmock/gmock.h>

#include "engine/files/folder.h"
#include "foundation/screen_signals.h"
#include "presentation/developer/debug_draw.h"
#include "tests/foundation/frames.h"

namespace morva {
namespace {

struct BattleReports : Frames {
  BattleReports() {
    // The callbacks read the fields anew at each call, so the order of assignments and recorder
    // calls within a test matters.
    recorder.world = {.time = [this] { return time; },
                      .monsterName = [this](int32 uuid) { return names[uuid]; },
                      .isClaimed = [](int32) { return true; },
                      .isInCombat = [this] { return recorder.isFighting(); },
                      .playerHp = [this] { return hp; }};
    recorder.publish = [this](auto lines) { text += fmt::format("{}\n", fmt::join(lines, "\n")); };
  }
  BattleRecorder recorder;
  std::map<int32, std::string> names{{7, "ころころ茸"}};
  int64 time = 0;
  int32 hp = 90;
  std::string text;
};

TEST_F(BattleReports, tellOneBattle) {
  recorder.AddDamage({.uuid = 99, .value = 5});  // nobody
  recorder.AddDamage({.uuid = 7, .value = 10});
  recorder.AddDamage({.uuid = 7, .value = 21});
  recorder.AddDamage({.uuid = 7, .value = 40, .isCritical = true});
  // Zero counts as a miss: it raises the number of attacks to 4 and pulls the overall average to
  // 71 / 4 = 17, but leaves the normal minimum at 10.
  recorder.AddDamage({.uuid = 7, .value = 0});
  hp = 30;
  recorder.AddTakeDamage({.uuid = 7, .value = 8});
  recorder.AddTakeDamage({.type = STATUS_AILMENT_DAMAGE, .id = 1, .value = 3});
  recorder.AddRecovery(STATUS_AILMENT_RECOVERY, -1, 50);
  // Health is back at 80 before the battle ends, yet the report must give 30, the lowest seen on
  // the way.
  hp = 80;
  time = 4900;
  recorder.MonsterDead(7);
  // A second death of the same monster must add nothing, or the comparison below fails.
  recorder.MonsterDead(7);
  EXPECT_FALSE(recorder.isFighting());
  EXPECT_EQ(text, R"(---------戦闘開始-----------
---- 7 ころころ茸 ----
戦闘時間: 4秒
与えたダメージ

■通常攻撃ダメージ
	┣ [通常]
	┃   ┣	最大: 21
	┃   ┣	最小: 10
	┃   ┣	平均: 15
	┃   ┗	回数: 2
	┃
	┣ [クリティカル]
	┃   ┣	最大: 40
	┃   ┣	最小: 40
	┃   ┣	平均: 40
	┃   ┗	回数: 1
	┃
	┣ MISS: 1
	┣ 合計攻撃回数: 4
	┣ 平均ダメージ: 17
	┗ 合計ダメージ: 71

受けたダメージ
	┣ [通常]
	┃   ┣	最大: 8
	┃   ┣	最小: 8
	┃   ┣	平均: 8
	┃   ┗	回数: 1
	┃
	┣ MISS: 0
	┣ 合計攻撃回数: 1
	┣ 平均ダメージ: 8
	┗ 合計ダメージ: 8

---------------------------
---------総合情報-----------
戦闘時間: 4秒
状態異常ダメージ等
[毒]
	┣ [通常]
	┃   ┣	最大: 3
	┃   ┣	最小: 3
	┃   ┣	平均: 3
	┃   ┗	回数: 1
	┃
	┣ MISS: 0
	┣ 合計攻撃回数: 1
	┣ 平均ダメージ: 3
	┗ 合計ダメージ: 3

与えた総ダメージ: 71
受けた総ダメージ: 11
---------------------------
回復情報
[その他]
	┃   ┣	最大: 50
	┃   ┣	最小: 50
	┃   ┣	平均: 50
	┃   ┗	回数: 1
	┗ 合計回復量: 50

---------------------------
消費MP:0
最小体力: 30
死亡回数: 0
---------------------------

---------戦闘終了-----------
)");
}

TEST_F(BattleReports, areKeptUntilTheyAreSavedElsewhere) {
  std::string said;
  screenSignals().toast.add([&](const std::string& toast) { said = toast; });
  BalanceLog log;
  EXPECT_FALSE(log.LoadBalanceDataFromFile());
  log.add({"a", "b"});
  // Joins the report already begun: both calls load back as one report of three lines.
  log.add({"c"});
  EXPECT_TRUE(log.LoadBalanceDataFromFile());
  EXPECT_THAT(log.reports(), testing::ElementsAre(BalanceLog::Report{"a", "b", "c"}));
  dataFolder().remove("BalanceDataLog");
  // A plain file under the folder's name makes saving fail, and clear() must then keep the report
  // and tell the player.
  dataFolder().writeText("BalanceDataLog", "a file where the folder was");
  EXPECT_FALSE(log.clear());
  EXPECT_EQ(said, "logの出力に失敗");
  EXPECT_EQ(log.reports().size(), 1);
  dataFolder().remove("BalanceDataLog");
  EXPECT_TRUE(log.clear());
  EXPECT_TRUE(log.reports().empty());
  // The folder was removed above, so its one file can only come from the clear() that succeeded.
  EXPECT_EQ(dataFolder().list("BalanceDataLog").size(), 1) << "what was saved before";
}

TEST_F(BattleReports, onlyComeWhenSomebodyWantsThem) {
  debugDraw().Initialize();
  EXPECT_FALSE(debugDraw().recorder());
  debugDraw().SetSaveBalanceCheckData(true);
  EXPECT_TRUE(debugDraw().recorder());
  // Numbers are padded to three places, and longer ones are not cut.
  EXPECT_EQ(scriptValueLines(std::array{5, 1234}), "VAL 0 =   5\nVAL 1 = 1234\n");
}

}  // namespace
}  // namespace morva
