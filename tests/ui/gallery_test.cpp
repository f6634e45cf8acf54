/*
 * Walks through the sample menus with taps, typing, a drag and the Back key, and checks the labels
 * and the stack of open menus after each step. The steps build on one another, so their order
 * matters. Frames are stepped after each action to let menus open and lists come to rest.
 */
#include "engine/object/scene.h"
#include "engine/object/world.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "tests/engine/ui/screen.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

/// As a player goes through it.
struct GalleryTest : testing::Test {
  GalleryTest() {
    auto loading = loadScene("Gallery");
    frames(5);
  }
  void frames(int count) {
    for (int i = 0; i < count; ++i) stepFrame();
  }
  // Goes from the last canvas to the first, so an id that occurs in several is found in the latest
  // one. The mean of two opposite corners is the middle of the element.
  Vector2 place(std::string_view id) {
    for (size_t i = canvases().size(); i-- > 0;)
      if (auto element = canvases()[i]->object().below(id)) {
        auto corners = rectOf(*element).corners();
        return (corners[0] + corners[2]) / 2;
      }
    throw std::runtime_error(std::string(id) + " isn't there");
  }
  void tap(std::string_view id) {
    screen.tap(place(id));
    frames(4);
  }
  // Looks in the gallery menu alone, so it can be read while a window lies above it.
  std::string text(std::string_view id) {
    return findObject("UI_Menu_Gallery")->below(id)->findBelow<Label>(true)->text;
  }
  Screen screen;
};

TEST_F(GalleryTest, isWalkedThroughToItsEnd) {
  auto stack = UIHierarchyManager::getInstance();
  ASSERT_EQ(stack->GetTopMenuHierarchyName(), "UI_Menu_Gallery");

  tap("name");
  input().text("ミナ mina");
  frames(2);
  screen.press(Key::Enter);
  // The typed space is kept as a no-break space.
  EXPECT_EQ(findObject("name")->find<InputField>()->text, "ミナ\u00A0mina");

  const Vector2 list = place("list");
  screen.drag(list, list + Vector2{0, 400});
  // Lets the list come to rest, so that the tap chooses a row and doesn't just stop the movement.
  frames(60);
  screen.tap(list);
  frames(2);
  EXPECT_THAT(text("chosen"), testing::StartsWith("row "));
  EXPECT_GT(std::stoi(text("chosen").substr(4)), 5) << "the list was scrolled";

  tap("seeWindows");
  tap("ask");
  // The menu and the window above it. Back then closes the window with a no, which the label shows
  // as "false".
  EXPECT_EQ(stack->GetAllHierarchyCount(), 2);
  frames(10);
  screen.press(Key::Back);
  EXPECT_EQ(text("chosen"), "false");
  tap("menu");
  EXPECT_EQ(stack->GetTopMenuHierarchyName(), "UI_Menu_Gallery2");
  tap("back");
  EXPECT_EQ(stack->GetAllHierarchyCount(), 0);
}

}  // namespace
}  // namespace morva
