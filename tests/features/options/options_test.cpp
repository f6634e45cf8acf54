// Players set how the game looks and sounds, see it change at once, and find it so the next day.
#include "bridge/options.h"

#include "audio/bgm_manager.h"
#include "audio/se_manager.h"
#include "bridge/connect_target.h"
#include "characters/vicinage_manager.h"
#include "engine/settings/preferences.h"
#include "features/options/option_table.h"
#include "foundation/setting.h"
#include "gfx/avatar/extras.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "state/customer.h"
#include "tests/in_game.h"
#include "ui/menu_creater.h"
#include "world/camera/morva_camera.h"
#include "world/camera/variable_resolution.h"

namespace morva {
namespace {

// Each test drives the real options menu, so what a tap changes is read back from the running game
// and not from the menu.
struct OptionsMenu : InGame {
  void open() { result(MenuCreater::CreateMenuAsync("UI_Menu_SystemSetting")); }
  /// A button of the option's row.
  void tapIn(const std::string& option, const std::string& id) {
    // Several rows have buttons with the same id, such as "first". The row's area picks out the
    // one whose centre lies within it, and only things on screen at this moment are looked at.
    const auto row = Driver::find(option).area;
    for (const auto& thing : Driver::shown())
      if (const auto place = thing.area.center(); thing.id == id && row.contains(place))
        return driver.tap(fmt::format("{},{}", place.x, place.y));
    // Reached only if no button matched, since a match returns from the loop.
    FAIL() << option << " has no " << id;
  }
};

TEST_F(OptionsMenu, whatIsChosenIsHeededUntilItIsReset) {
  // The value chosen and the value heeded may differ: music 30 is read as a volume of .3, and
  // people 1 as at most 8 drawn. The readers are functions so that each call sees the game as it
  // is then; "then" holds while the choice stands, "otherwise" after the reset.
  const struct {
    const char* option;
    int32 value;
    std::function<double()> heeded;
    double then, otherwise;
  } kCases[] = {
      {"music", 30, [] { return BGMManager::Instance()->GetUserVolume(); }, .3, .7},
      {"sounds", 0, [] { return SEManager::Instance()->GetUserVolume(); }, 0, .7},
      {"equip_effects", 1, [] { return shownExtras().boneEffects; }, 0, 1},
      {"camera_follows", 0, [] { return fieldCamera().getFollowCamera(); }, 1, 0},
      {"resolution", 5, [] { return +VariableResolution::Instance()->ResolutionScale(); }, .5, 1},
      {"people", 1, [] { return VicinageManager::Instance()->GetDrawMax(); }, 8,
       VicinageManager::DRAW_MAX},
      {"party_only", 0, [] { return VicinageManager::Instance()->drawPartyOnly; }, 0, 1},
      {"auto_attack", 1, [] { return Player::Instance()->battle.isAutomatic; }, 0, 1},
      {"shortcut_columns", 3, [] { return ShortCutManager::Instance()->UsuallyShortCutLine(); }, 3,
       3},
      {"friends_effects", 1, [] { return +options().SkillEffectDisp; }, 2, 0},
      {"damage", 15, [] { return +options().OthersPlayerDamageDispType; }, 15, 2},
  };
  const auto expectAll = [&](bool isChosen, const char* when) {
    for (const auto& one : kCases)
      EXPECT_NEAR(one.heeded(), isChosen ? one.then : one.otherwise, .001)
          << one.option << " " << when;
  };
  enter("Mira");
  // All options are set before the first is checked, so one that overwrites another shows up.
  for (const auto& one : kCases) choose(optionNamed(one.option), one.value);
  expectAll(true, "is chosen");
  // A second entry has to bring the choices back without their being made again.
  enter("Mira");
  expectAll(true, "is remembered");
  resetOptions();
  expectAll(false, "is reset");
}

TEST_F(OptionsMenu, aPlayerTurnsItsPages) {
  enter("Mira");
  open();
  tapIn("frame_rate", "first");
  EXPECT_FALSE(options().isFast());
  tap("people");
  // tapIn doesn't wait, so the page with the shadows has to be up before it looks for their row.
  ASSERT_TRUE(shows("影", 5));
  tapIn("shadows", "first");
  EXPECT_EQ(options().DrawShadowFlag, Options::SETTING_ON);
  // Frame rate and shadows both differ from their reset values here, and just one of them is on
  // the page in view.
  tap("reset", "yes");
  EXPECT_TRUE(until([] { return options().isFast(); }, 5)) << "on the hidden page, too";
  EXPECT_EQ(options().DrawShadowFlag, Options::SETTING_OFF);
  // Four differs from the three columns that a reset leaves, so reading 4 after entering again
  // can't come from a default.
  choose(optionNamed("shortcut_columns"), 4);
  driver.back();
  enter("Mira");
  EXPECT_EQ(ShortCutManager::Instance()->UsuallyShortCutLine(), 4) << "as the server keeps it";
}

TEST_F(OptionsMenu, aPlayerHearsThatTheDeviceKeepsNoneOfThem) {
  enter("Mira");
  open();
  tapIn("frame_rate", "first");
  preferences().saveNow();
  const auto file = dataFolder().path("preferences.json");
  std::filesystem::remove(file);
  // A directory of the same name can't be opened as a file to write, so the next save fails.
  std::filesystem::create_directory(file);
  tapIn("frame_rate", "second");
  driver.back();
  EXPECT_TRUE(shows("端末に保存できませんでした", 5));
  // Takes the empty directory away again, or later saves into this folder would fail too.
  std::filesystem::remove(file);
}

/// Mira becomes Tobin, and Tobin goes to the other world.
TEST_F(OptionsMenu, goesOnAsAnotherCharacterAndInAnotherWorld) {
  enter("Mira");
  ASSERT_TRUE(until(plays, 60));
  const auto name = [] { return Player::Instance()->getName(); };
  world.willow.mishap(PI_JobCatalog, sample::Mishap::Silence);  // it goes without their jobs
  tap("menu", "ログアウト", "キャラクター変更");
  tap("Mira", "Tobin", "Tobin", "yes");
  // plays() may still hold for Mira right after the tap, so the name has to change as well. The
  // server's name does the same for the change of world below.
  ASSERT_TRUE(until([&] { return plays() && name() == "Tobin"; }, 90));
  tap("menu", "ログアウト", "ワールド変更", "Harbour", "Harbour", "yes");
  ASSERT_TRUE(until(
      [&] { return plays() && NativeConnection::GetConnectionServerName() == "Harbour"; }, 90));
  EXPECT_EQ(name(), "Tobin");
  // The fallbacks 0 and -1 differ from what is expected, so an entry that was not stored fails the
  // check.
  EXPECT_EQ(preferences().get(Setting::PREV_LOGIN_AVATAR_UUID, 0), customer().loginAvatarUuid);
  EXPECT_EQ(preferences().get(Setting::PREV_LOGIN_SERVER, -1), 1) << "the title leads back there";
  EXPECT_EQ(preferences().get(Setting::PREV_LOGIN_SERVER_NAME, ""), "Harbour");
}

}  // namespace
}  // namespace morva
