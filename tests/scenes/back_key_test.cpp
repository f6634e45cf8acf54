// Whatever menu the player opens, the back key leads out of it again, and nothing in it breaks the
// game.
#include <set>

#include "engine/files/folder.h"
#include "tests/scenes/in_game.h"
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
TEST_F(InGame, nothingInAMenuBreaksTheGame) {
  enter("Mira");
  ASSERT_TRUE(until(plays, 60));
  for (const std::string& name : menus()) {
    std::set<std::string> pressed;
    for (bool isNew = true; isNew;) {
      if (UIHierarchyManager::Instance()->GetTopMenuHierarchyName() != name) {
        ASSERT_TRUE(until(plays, 60)) << name;
        UIHierarchyManager::Instance()->AllSubHierarchy();
        MenuCreater::CreateMenuAsync(name);
        frames(10);
      }
      isNew = false;
      for (const auto& thing : Driver::shown()) {
        if (thing.id.empty() || !pressed.insert(thing.id).second) continue;
        driver.tap(fmt::format("{},{}", int(thing.area.center().x), int(thing.area.center().y)));
        frames(3);
        isNew = true;
        break;
      }
      ASSERT_EQ(activeScene(), "Game") << name;
    }
    UIHierarchyManager::Instance()->AllSubHierarchy();
  }
}

TEST_F(InGame, theBackKeyLeavesEachMenu) {
  enter("Mira");
  ASSERT_TRUE(until(plays, 60));
  const auto stack = UIHierarchyManager::Instance();
  for (const std::string& name : menus()) {
    result(MenuCreater::CreateMenuAsync(name));
    EXPECT_EQ(stack->GetMenuHierarchyCount(), 1) << name;
    const auto isLeft = [&] {
      driver.back();  // nothing happens while a menu waits for the server
      return stack->GetAllHierarchyCount() == 0 && !MenuCreater::IsLoaded();
    };
    EXPECT_TRUE(until(isLeft, 5)) << name;
  }
}

}  // namespace
}  // namespace morva
