// Whatever menu the player opens, the back key leads out of it again, and nothing in it breaks the
// game.
#include <set>

#include "engine/files/folder.h"
#include "engine/http/http.h"
#include "foundation/setting.h"
#include "state/servers.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"
#include "tests/in_game.h"
#include "ui/menu_creater.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

/// But those that belong to a scene or an island, or need an address, a partner or a thing.
std::vector<std::string> menus() {
  std::vector<std::string> all;
  for (const std::string& file : assets().list("ui")) {
    const std::string name = file.substr(0, file.find('.'));
    if (name.starts_with("UI_Menu_") && !name.starts_with("UI_Menu_Island") &&
        name != "UI_Menu_CharacterSelect" && name != "UI_Menu_GameMain" &&
        name != "UI_Menu_WebView" && name != "UI_Menu_ItemTrade" && name != "UI_Menu_AvatarRecycle")
      all.push_back(name);
  }
  return all;
}

/// What has ids of the same name is alike: one of them is enough.
void pressEverything(InGame& game) {
  game.enter("Mira");
  ASSERT_TRUE(game.until(InGame::plays, 60));
  for (const std::string& name : menus()) {
    std::set<std::string> pressed;
    for (bool isNew = true; isNew;) {
      if (UIHierarchyManager::Instance()->GetTopMenuHierarchyName() != name) {
        ASSERT_TRUE(game.until(InGame::plays, 60)) << name;
        UIHierarchyManager::Instance()->AllSubHierarchy();
        MenuCreater::CreateMenuAsync(name);
        game.frames(10);
      }
      isNew = false;
      for (const auto& thing : Driver::shown()) {
        if (thing.id.empty() || !pressed.insert(thing.id).second) continue;
        game.driver.tap(
            fmt::format("{},{}", int(thing.area.center().x), int(thing.area.center().y)));
        game.frames(3);
        isNew = true;
        break;
      }
      ASSERT_EQ(activeScene(), "Game") << name;
    }
    UIHierarchyManager::Instance()->AllSubHierarchy();
  }
}

void leaveEachMenu(InGame& game) {
  game.enter("Mira");
  ASSERT_TRUE(game.until(InGame::plays, 60));
  const auto stack = UIHierarchyManager::Instance();
  for (const std::string& name : menus()) {
    game.result(MenuCreater::CreateMenuAsync(name));
    EXPECT_EQ(stack->GetMenuHierarchyCount(), 1) << name;
    const auto isLeft = [&] {
      game.driver.back();  // nothing happens while a menu waits for the server
      return stack->GetAllHierarchyCount() == 0 && !MenuCreater::IsLoaded();
    };
    EXPECT_TRUE(game.until(isLeft, 5)) << name;
  }
}

TEST_F(InGame, nothingInAMenuBreaksTheGame) { pressEverything(*this); }
TEST_F(InGame, theBackKeyLeavesEachMenu) { leaveEachMenu(*this); }

// ---- The same game elsewhere, with switches that stand as others have set them

struct OtherOperators : InGame {
  void decide(uint8 language, int32 (*other)(int32 here)) {
    Setting::SetAppLanguage(language);
    const std::string url = GetDownloadURL() + "gameSettings_u";
    std::string settings = result(http({.url = url})).body;
    applyGameSettings(settings);
    for (const char* name : kSwitches)
      if (const int32 here = *featureConfig().flag(name); here == 0 || here == 1)
        settings += fmt::format("\n{}={}", name, other(here));
    world.web.on(url.substr(world.web.url("").size()), sample::WebAnswer{.body = settings});
  }
  void TearDown() override {
    EXPECT_EQ(featureConfig().isUseGuildHome, 0) << "the game has read other settings";
  }

  static constexpr const char* kSwitches[] = {
#define FLAG(name, value, served) #name,
#include "state/settings/feature_flags.inc"
#undef FLAG
  };
};

TEST_F(OtherOperators, whoSwitchAllOffHaveMenusThatWork) {
  decide(Setting::LANGUAGE_THAILAND, [](int32) { return 0; });
  leaveEachMenu(*this);
}

TEST_F(OtherOperators, whoDecideAllOtherwiseHaveMenusThatWork) {
  decide(Setting::LANGUAGE_ENGLISH, [](int32 here) { return 1 - here; });
  pressEverything(*this);
}

}  // namespace
}  // namespace morva
