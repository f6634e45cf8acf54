/*
 * Checks the stack of menus and windows: how they open, replace one another, answer and go away.
 * Menus are loaded over several frames, during which touches are restricted, and the stack tells
 * its listeners about each change of its counts. The tests step frames between a request and its
 * result. They hold objects by Ref, which turns false once the object is destroyed.
 */
#include "engine/object/world.h"
#include "engine/ui/label.h"
#include "tests/engine/ui/screen.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/ui_resources_loader.h"
#include "ui/ui_surroundings.h"
#include "ui/widgets/button_expansion.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

/// The game's own templates, and two menus to open.
struct HierarchyTest : testing::Test {
  HierarchyTest() {
    stack = SceneObject::create("stack").add<UIHierarchyManager>();
    restrict = SceneObject::create("restrict").add<OperationRestrict>();
    // Each listener adds a letter, so one string shows which counts changed and in what order: a
    // for the total, m for menus, w for windows.
    stack->OnChangedAllHierarchyCountAction.add([this] { told += 'a'; });
    stack->OnChangedMenuHierarchyCountAction.add([this] { told += 'm'; });
    stack->OnChangedWindowHierarchyCountAction.add([this] { told += 'w'; });
  }
  // Gives an empty Ref if the menu hasn't come after four frames.
  Ref<SceneObject> openMenu(const std::string& name) {
    auto opening = MenuCreater::CreateMenuAsync(name);
    for (int i = 0; i < 4; ++i) stepFrame();
    return findObject(name);
  }
  // Waits for twelve frames, more than the window needs to appear, so that its buttons already
  // take taps. A test of earlier taps has to wait for less.
  Ref<SceneObject> ask(std::function<void(bool)> answer = nullptr) {
    CreateWindow<WindowYesNoSelect>({.Title = "title", .YesButtonText = "yes", .CallBack = answer});
    for (int i = 0; i < 12; ++i) stepFrame();
    return findObject(WindowYesNoSelect::TemplateName);
  }

  Ref<UIHierarchyManager> stack;
  Ref<OperationRestrict> restrict;
  std::string told;
  Screen screen;
};

TEST_F(HierarchyTest, aMenuReplacesWhatIsOpen) {
  auto first = openMenu("UI_Menu_Gallery");
  auto window = ask();
  EXPECT_EQ(window->find<Canvas>()->order, 200);
  EXPECT_EQ(std::exchange(told, ""), "amaw");
  EXPECT_EQ(openMenu("UI_Menu_Gallery"), first) << "it is the top menu already";
  EXPECT_EQ(told, "");

  auto opening = MenuCreater::CreateMenuAsync("UI_Menu_Gallery2");
  // The old menu and its window go at once, before the new menu has loaded.
  EXPECT_FALSE(first || window);
  // IsLoaded() is true while a menu is on its way and false once it has come.
  EXPECT_TRUE(restrict->RestrictFlag() && MenuCreater::IsLoaded());
  for (int i = 0; i < 4; ++i) stepFrame();
  EXPECT_FALSE(restrict->RestrictFlag() || MenuCreater::IsLoaded());
  EXPECT_EQ(stack->GetTopMenuHierarchyName(), "UI_Menu_Gallery2");
  EXPECT_EQ(stack->PreviousMenuTemplateName, "UI_Menu_Gallery");
  // The menu and the window leave together, with a single change of the total: "amw". The new menu
  // then adds "am".
  EXPECT_EQ(told, "amwam");
}

TEST_F(HierarchyTest, aMenuThatDoesNotComeGivesTouchesBack) {
  ExpectError unknown("there is no template UI_Menu_Nobody");
  CancelSource cancel;
  auto cancelled = MenuCreater::CreateMenuAsync("UI_Menu_Gallery", cancel.token());
  auto missing = MenuCreater::CreateMenuAsync("UI_Menu_Nobody");
  // Cancelled before any frame has passed. Both requests hold back touches, and restrictions are
  // counted, so the flag falls only if each request gives back its own.
  cancel.cancel();
  for (int i = 0; i < 4; ++i) stepFrame();
  EXPECT_TRUE(cancelled.done() && missing.done());
  EXPECT_FALSE(restrict->RestrictFlag() || MenuCreater::IsLoaded());
  EXPECT_EQ(stack->GetAllHierarchyCount(), 0);
}

TEST_F(HierarchyTest, aMenuThatCannotOpenIsGone) {
  // Stands for a menu whose preparation says no. The object has been made from its template by
  // then and must be removed again.
  const auto refuses = [](SceneObject&) { return []() -> Task<bool> { co_return false; }(); };
  const auto opening = UIResourcesLoader::RequestAsync("UI_Menu_Gallery", refuses, {});
  for (int i = 0; i < 4; ++i) stepFrame();
  ASSERT_TRUE(opening.done());
  EXPECT_FALSE(opening.result() || findObject("UI_Menu_Gallery"));
}

TEST_F(HierarchyTest, theBackKeyMeansNo) {
  std::vector<bool> answers;
  auto window = ask([&](bool yes) { answers.push_back(yes); });
  restrict->SetRestrictFlag(true);
  auto yes = rectOf(*window->below("yes")).corners();
  // While input is restricted, neither the button nor the Back key may reach the window.
  screen.tap((yes[0] + yes[2]) / 2);
  screen.press(Key::Back);
  EXPECT_TRUE(answers.empty()) << "input is restricted";
  restrict->SetRestrictFlag(false);
  screen.press(Key::Back);
  // The tap and the key press from before aren't made up for later: there is one answer, and it is
  // no.
  EXPECT_EQ(answers, std::vector{false});
  EXPECT_EQ(stack->GetAllHierarchyCount(), 0);
}

TEST_F(HierarchyTest, aWindowAnswersOnceAndClosesWithItsOwner) {
  int answered = 0;
  // Steps just four frames, so the window is there but still new when it is tapped.
  const auto askAtOnce = [&] {
    CreateWindow<WindowYesNoSelect>({.CallBack = [&](bool) { ++answered; }});
    for (int i = 0; i < 4; ++i) stepFrame();
    return findObject(WindowYesNoSelect::TemplateName);
  };
  Vector2 rim;
  const auto tap = [&](const Ref<SceneObject>& window, const char* button) {
    const auto corners = rectOf(*window->below(button)).corners();
    // A point two units outside the button's edge, kept for a tap that misses it narrowly.
    rim = (corners[2] + corners[3]) / 2 + Vector2{2, 0};
    screen.tap((corners[0] + corners[2]) / 2);
  };
  tap(askAtOnce(), "yes");
  EXPECT_EQ(answered, 1) << "what asked lay elsewhere";
  // The new window's button lies where the last tap was. A tap that comes so soon could be meant
  // for what was there before, so it is ignored; after twelve more frames the same tap counts.
  auto window = askAtOnce();
  tap(window, "yes");
  EXPECT_EQ(answered, 1) << "the second of two taps was for the button that asked";
  for (int i = 0; i < 12; ++i) stepFrame();
  tap(window, "yes");
  EXPECT_EQ(answered, 2);
  EXPECT_FALSE(window);
  // The tap before the window comes is now beside the button and not on it, yet it still holds
  // back an early yes.
  screen.tap(rim);
  window = askAtOnce();
  tap(window, "yes");
  EXPECT_EQ(answered, 2) << "two taps of one finger never lie on the same spot";
  tap(window, "no");
  // A no is taken at once. The count is set to 1 here, and the last check expects 1 again, so
  // neither of the windows below may call back.
  EXPECT_EQ(std::exchange(answered, 1), 3) << "a no costs nothing";

  auto& owner = SceneObject::create("owner");
  CreateWindow<WindowConfirm>({.CallBack = [&] { ++answered; }}, owner);
  for (int i = 0; i < 4; ++i) stepFrame();
  EXPECT_EQ(stack->GetWindowHierarchyCount(), 1);
  destroyNow(Ref(owner));
  // The window goes in the frame after its owner, without an answer.
  stepFrame();
  EXPECT_EQ(stack->GetWindowHierarchyCount(), 0);

  auto& hasty = SceneObject::create("hasty");
  CreateWindow<WindowConfirm>({.CallBack = [&] { ++answered; }}, hasty);
  // The owner ends while its window is still loading, so the window must not be added when the
  // loading is done.
  destroyNow(Ref(hasty));
  for (int i = 0; i < 4; ++i) stepFrame();
  EXPECT_EQ(stack->GetWindowHierarchyCount(), 0) << "its owner ended before it came";
  EXPECT_EQ(answered, 1);
}

TEST_F(HierarchyTest, aWindowThatItsTemplateMakesAnswersWithANumber) {
  Ref<SceneObject> window(screen.show(R"x(
    <UIHierarchyWindow>
      <ButtonExpansion class="Picture" persistentSelectedEvent="OnBaseSelectCallBackInt(3)"/>
    </UIHierarchyWindow>)x"));
  int32 answer = 0;
  // The callback is handed over before the window is added. The event in the template names the
  // method and its argument, and that 3 arrives as the answer.
  window->find<UIHierarchyWindow>()->SetTransmitData({[&](int32 value) { answer = value; }});
  window->find<UIHierarchyWindow>()->Add();
  stepFrame();
  screen.tap({960, 540});
  EXPECT_EQ(answer, 3);
  EXPECT_FALSE(window);
}

TEST_F(HierarchyTest, whateverItsControlsTellMayEndAMenu) {
  // In each case a control's event destroys the menu that holds the control, while the control is
  // still busy telling it. The input field can do so on change and at the end of editing. The
  // toggle starts switched on, so one tap tells both its own change and that the whole group is
  // off.
  const std::pair<const char*, std::function<void(SceneObject&)>> cases[] = {
      {R"(<InputField class="Picture" label="#text" change="Destory" endEdit="Destory">
            <Label id="text"/>
          </InputField>)",
       [&](SceneObject&) { screen.tap({960, 540}), input().text("x"), stepFrame(); }},
      {R"(<ToggleGroup id="group" allowNone="true" allOff="Destory">
            <Toggle class="Picture" on="true" group="#group" change="Destory"/>
          </ToggleGroup>)",
       [&](SceneObject&) { screen.tap({960, 540}); }},
      {R"(<ListScroll content="#content" listElementSourceObject="#row">
            <Object id="content">
              <ListScrollElement id="row" size="100,100">
                <cell show="Destory"/>
              </ListScrollElement>
            </Object>
          </ListScroll>)",
       [&](SceneObject& menu) {
         // Filling the first cell already ends the menu, in the midst of show() and with rows
         // still to come.
         menu.findBelow<ListScroll>()->show(std::vector{1, 2, 3}, {column(std::identity())});
       }},
  };
  for (auto& [control, use] : cases) {
    Ref<SceneObject> menu(
        screen.show(fmt::format("<UIHierarchyMenu>{}</UIHierarchyMenu>", control)));
    menu->find<UIHierarchyMenu>()->Add();
    stepFrame(.5);  // nobody taps sooner
    use(*menu);
    stepFrame();
    EXPECT_FALSE(menu) << control;
  }
}

TEST_F(HierarchyTest, aMenuSetsTheHeaderAndPutsItBack) {
  std::vector<HeaderDisplayType> shown;
  uiSurroundings().headerType = [] { return HeaderDisplayType::GuildStatus; };
  uiSurroundings().setHeaderType = [&](HeaderDisplayType type) { shown.push_back(type); };
  openMenu("UI_Menu_Gallery2");
  stack->AllSubHierarchy();
  // The menu hides the header when it opens. When the stack is emptied, the type that was read
  // before comes back.
  EXPECT_EQ(shown, (std::vector{HeaderDisplayType::Hidden, HeaderDisplayType::GuildStatus}));
}

TEST_F(HierarchyTest, restrictionsAreCounted) {
  // A release without a restriction must not count below zero. From -1, the two restrictions and
  // one release that follow would end at 0, and the flag would be false where true is expected.
  restrict->SetRestrictFlag(false);
  restrict->SetRestrictFlag(true);
  restrict->SetRestrictFlag(true);
  restrict->SetRestrictFlag(false);
  EXPECT_TRUE(restrict->RestrictFlag());
  restrict->SetRestrictFlag(false);
  EXPECT_FALSE(restrict->RestrictFlag());
}

}  // namespace
}  // namespace morva
