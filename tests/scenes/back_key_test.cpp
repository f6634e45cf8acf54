// Whatever menu the player opens, the back key leads out of it again.
#include "engine/files/folder.h"
#include "tests/scenes/in_game.h"
#include "ui/menu_creater.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

TEST_F(InGame, theBackKeyLeavesEachMenu) {
  enter("Mira");
  ASSERT_TRUE(until(plays, 60));
  const auto stack = UIHierarchyManager::Instance();
  for (std::string file : assets().list("ui")) {
    const std::string name = file.substr(0, file.find('.'));
    // Those that belong to a scene or an island, and those that need an address or a partner.
    if (!name.starts_with("UI_Menu_") || name.starts_with("UI_Menu_Island") ||
        name == "UI_Menu_CharacterSelect" || name == "UI_Menu_GameMain" ||
        name == "UI_Menu_WebView" || name == "UI_Menu_ItemTrade")
      continue;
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
