/*
 * Opens dialog windows in a test world, works them through their handlers or through taps on the
 * screen, and checks what reaches their callbacks. Nearly all tests start with open(), which
 * creates a window from its transmit data, lets frames pass and then looks it up in the world.
 * Labels and buttons are found by object name below that window. The callbacks write into locals
 * of the test, so what a window answers is checked while those locals still live.
 */
#include "engine/object/world.h"
#include "engine/ui/label.h"
#include "tests/engine/ui/screen.h"
#include "ui/in_app/dialogs.h"
#include "ui/in_app/window_server_select.h"
#include "ui/windows/window_communicating.h"
#include "ui/windows/window_generic_help.h"
#include "ui/windows/window_input_field.h"
#include "ui/windows/window_input_number.h"
#include "ui/windows/window_menu_list_display_sort.h"
#include "ui/windows/window_text_list_index_select.h"
#include "ui/windows/window_time_waiting.h"

namespace morva {
namespace {

struct WindowsTest : testing::Test {
  template <class Window>
  Window& open(typename Window::WindowTransmitData data, Ref<SceneObject> owner = nullptr) {
    // The window is looked up only after three frames and then dereferenced, so open suits only
    // windows that are still there by then.
    CreateWindow<Window>(std::move(data), owner);
    for (int i = 0; i < 3; ++i) stepFrame();
    return *findAny<Window>();
  }
  std::string text(const Component& window, std::string_view id) {
    // The id has to name an object below the window that has a label under it, as nothing is
    // checked on the way.
    return window.object().below(id)->findBelow<Label>(true)->text;
  }
  bool usable(const Component& window, std::string_view id) {
    return window.object().below(id)->find<Control>()->usable();
  }
  Screen screen;
};

TEST_F(WindowsTest, aNumberIsAskedForInItsRange) {
  int32 answer = 0;
  auto& window = open<WindowInputNumber>(
      {.Current = 0,
       .Min = 1,
       .Max = std::numeric_limits<int32>::max(),
       .CallBack = [&](int32 value) { answer = value; },
       .NumberMeans = [](int32 now) { return fmt::format("{} pieces", now); }});
  // Current is 0, below Min, yet the window must behave as if it stood at 1: it can go up but not
  // down.
  EXPECT_TRUE(usable(window, "plus") && !usable(window, "minus"));
  // A fraction is cut off, an empty text gives Min, and a number too big for int32 stops at Max.
  // The last row expects the number that the row before it left in the window, so keep the order.
  const std::pair<const char*, int32> kTyped[] = {
      {"2.9", 2},
      {"", 1},
      {"9999999999", std::numeric_limits<int32>::max()},
      {"seven", std::numeric_limits<int32>::max()},
  };
  for (auto& [typed, number] : kTyped) {
    window.SetSelectNumberSubmit(typed);
    EXPECT_EQ(text(window, "under"), fmt::format("{} pieces", number)) << typed;
  }
  // The window stands at the largest int32 here, so one more step must neither overflow nor wrap.
  // Enter then hands over the number and closes the window.
  window.OnSelectNumberIncrease();
  window.OnSelectNumberEnter();
  EXPECT_EQ(answer, std::numeric_limits<int32>::max())
      << "there is nothing above the largest number";
  EXPECT_FALSE(findAny<WindowInputNumber>());
}

TEST_F(WindowsTest, aNumberCountsAsTypedWhenOkIsTapped) {
  // The first round taps enter while the field is still being edited, and the typed 7 must count.
  // The second leaves the editing with Back first, which drops the 7 and brings back the 5 from
  // Current.
  for (bool cancelled : {false, true}) {
    int32 answer = 0;
    auto& window = open<WindowInputNumber>(
        {.Current = 5, .Max = 99, .CallBack = [&](int32 value) { answer = value; }});
    auto tap = [&](const char* id) {
      // Corners 0 and 2 lie opposite each other, so half their sum is the middle of the object. A
      // real tap is needed here because it also affects the field being edited, which a direct
      // call of the handler would bypass.
      auto corners = rectOf(*window.object().below(id)).corners();
      screen.tap((corners[0] + corners[2]) / 2);
    };
    tap("number");
    input().text("7");
    stepFrame();
    // Back may end only the editing and not the window, since the next tap still looks for its
    // enter button.
    if (cancelled) screen.press(Key::Back);
    tap("enter");
    EXPECT_EQ(answer, cancelled ? 5 : 7);
  }
}

TEST_F(WindowsTest, aNumberGoesRoundWhenItMay) {
  auto& window = open<WindowInputNumber>({.Current = 5, .Min = 3, .Max = 5, .UseLoopNum = true});
  // With UseLoopNum a step up from 5 lands on Min, 3, and a step down from there on Max, 5. Hence
  // both buttons stay usable even at an end of the range.
  window.OnSelectNumberIncrease();
  EXPECT_EQ(window.object().below("number")->find<InputField>()->text, "3");
  window.OnSelectNumberDecrease();
  EXPECT_EQ(window.object().below("number")->find<InputField>()->text, "5");
  EXPECT_TRUE(usable(window, "plus") && usable(window, "minus"));
}

TEST_F(WindowsTest, aCancelledTextIsEmptyOrNone) {
  using Pattern = WindowInputField::eCancelCallBackStringPattern;
  for (auto pattern : {Pattern::StringEmpty, Pattern::StringNull}) {
    // The starting text differs from both expected answers, so a callback that is never called
    // fails the test in either round.
    std::optional<std::string> answer = "nothing yet";
    open<WindowInputField>(
        {.CallBack = [&](auto text) { answer = text; }, .CancelCallBackPattern = pattern})
        .OnSelectButtonCancel();
    EXPECT_EQ(answer, pattern == Pattern::StringNull ? std::nullopt : std::optional(""));
  }
}

TEST_F(WindowsTest, aTextOfDigitsTakesThoseOfAllKeyboards) {
  std::optional<std::string> answer;
  auto& window = open<WindowInputField>({.InputType = WindowInputField::eInputType::Number,
                                         .CallBack = [&](auto text) { answer = text; },
                                         .TypesAtOnce = true});
  // Nothing has been tapped: TypesAtOnce has the field take input right away. The x is dropped and
  // the full-width digit becomes a plain one, which leaves 12.
  input().text("x１2");
  stepFrame();
  const auto field = window.object().below("field")->find<InputField>();
  // Editing that ends and begins again must keep the 12 and add the next digit behind it.
  field->endEditing();
  field->beginEditing();
  input().text("３");
  stepFrame();
  window.OnSelectButtonEnter();
  EXPECT_EQ(answer, "123");
}

TEST_F(WindowsTest, aListIsGoneBeforeItAnswers) {
  int32 answer = -1;
  // The callback looks for its own window and answers -2 if that still exists, so an answer of 30
  // also proves that the window went first.
  auto& window = open<WindowTextListIndexSelect>(
      {.InitSelectIndex = 30,
       .TextList = std::vector<std::string>(40, "row"),
       .CallBack = [&](int32 row) { answer = findAny<WindowTextListIndexSelect>() ? -2 : row; }});
  auto row = window.object().below("list")->allBelow<ListScrollElement>();
  // Row 30 must have an element without any scrolling by the test, because the list opens at
  // InitSelectIndex. The assertion below keeps the end iterator from being dereferenced.
  auto wanted = std::ranges::find_if(row, [](auto& element) { return element->row() == 30; });
  ASSERT_NE(wanted, row.end());
  // Only the row that was selected at the start may show its mark.
  for (auto& element : row)
    EXPECT_EQ(element->object().below("present")->find<OpacityGroup>()->alpha > 0,
              element->row() == 30);
  auto corners = rectOf(**wanted).corners();
  screen.tap((corners[0] + corners[2]) / 2);
  EXPECT_EQ(answer, 30);
}

TEST_F(WindowsTest, aWaitEndsByItself) {
  std::vector<bool> answers;
  auto& window = open<WindowTimeWaiting>({.WaitTimeSecond = 2.5f,
                                          .MessageText = "{0} left",
                                          .CallBack = [&](bool ran) { answers.push_back(ran); }});
  EXPECT_EQ(text(window, "message"), "2 left");
  // These steps add 2.4 seconds, and no answer may have come yet. The three after them pass the
  // 2.5 seconds, and the callback must run exactly once.
  for (int i = 0; i < 24; ++i) stepFrame(0.1);
  EXPECT_TRUE(answers.empty());
  for (int i = 0; i < 3; ++i) stepFrame(0.1);
  EXPECT_EQ(answers, std::vector{true});
  // The list still holds the answer of the first window, so finding it empty shows that a wait of
  // zero seconds calls back too. CreateWindow is used directly because this window may be gone
  // before open could return it.
  CreateWindow<WindowTimeWaiting>(
      {.WaitTimeSecond = 0, .CallBack = [&](bool) { answers.clear(); }});
  for (int i = 0; i < 3; ++i) stepFrame();
  EXPECT_TRUE(answers.empty());
}

TEST_F(WindowsTest, aCommunicationClosesWithItsOwnerOrAfterADelay) {
  int closed = 0;
  auto& owner = SceneObject::create("owner");
  // Each window gets a copy of this data, so closed counts on from the first window to the second.
  const WindowCommunicating::WindowTransmitData data{.CallBack = [&] { ++closed; }};
  open<WindowCommunicating>(data, owner).DelayClose(2);
  // After 1.9 seconds the delay of 2 is still running; 0.2 more take it past the end.
  stepFrame(1.9);
  EXPECT_EQ(closed, 0);
  stepFrame(0.2);
  EXPECT_EQ(closed, 1);
  open<WindowCommunicating>(data, owner);
  // Destroying the owner must close the window and still run its callback. The owner reference
  // can't be used after this.
  destroyNow(Ref(owner));
  stepFrame();
  EXPECT_EQ(closed, 2);
  EXPECT_FALSE(findAny<WindowCommunicating>());
}

TEST_F(WindowsTest, aCommunicationInAMenuIsHiddenInsteadOfDestroyed) {
  auto& owner = SceneObject::create("owner");
  auto element = UIResourcesLoader::create(WindowCommunicating::TemplateName);
  auto window = WindowCommunicating::SetupTemplateMode(owner, *element, {});
  // Reads the opacity of the element itself, so the element has to outlive both Close and the end
  // of the owner.
  auto shown = [&] {
    stepFrame();
    return element->find<OpacityGroup>()->alpha > 0;
  };
  EXPECT_FALSE(shown());
  window->Open();
  EXPECT_TRUE(shown());
  window->Close();
  EXPECT_FALSE(shown());
  // Opened once more, so that the window is hidden by the loss of its owner and not by the earlier
  // Close.
  window->Open();
  destroyNow(Ref(owner));
  EXPECT_FALSE(shown());
}

TEST_F(WindowsTest, helpHasPages) {
  auto& window = open<WindowGenericHelp>({.HelpMessageList = {"a", "b", "c"}});
  EXPECT_EQ(text(window, "page"), "1 / 3");
  // Five steps over three pages must stop at the last one, whose text is c.
  for (int i = 0; i < 5; ++i) window.OnSelectButtonIncrease();
  EXPECT_EQ(text(window, "page") + text(window, "message"), "3 / 3c");
  EXPECT_TRUE(usable(window, "previous") && !usable(window, "next"));
}

TEST_F(WindowsTest, twoTapsExchangeTwoMenus) {
  // Gets one entry for each call of the callback: the new order, or nullopt after a reset.
  std::vector<std::optional<std::vector<int32>>> told;
  auto& window = open<WindowMenuListDisplaySort>(
      {.DefaultCategoryList = {1, 2, 3},
       .CategoryList = {3, 2, 1},
       .SortCallBack = [&](auto order) { told.push_back(std::move(order)); }});
  // Does nothing when no element shows the row, so a missing row only comes to light in the orders
  // compared at the end.
  auto select = [&](int32 row) {
    for (auto& element : window.object().allBelow<ListScrollElement>())
      if (element->row() == row) return element->OnListSelectEvent(0);
  };
  select(0);
  EXPECT_TRUE(told.empty());
  select(1);
  window.OnSelectButtonReset();
  for (int i = 0; i < 12; ++i) stepFrame();  // a yes takes its time
  auto yes = rectOf(*findObject("UI_Window_YesNoSelect")->below("yes")).corners();
  screen.tap((yes[0] + yes[2]) / 2);
  stepFrame();
  // The reset has put the list back to 1, 2, 3. Exchanging rows 0 and 2 gives 3, 2, 1, and doing
  // it again gives 1, 2, 3.
  select(0);
  select(2);
  select(0);
  select(2);
  EXPECT_EQ(told,
            (std::vector<std::optional<std::vector<int32>>>{
                std::vector{2, 3, 1}, std::nullopt, std::vector{3, 2, 1}, std::vector{1, 2, 3}}))
      << "the default order is still what it was";
}

TEST_F(WindowsTest, worldsAreCountedWithoutIslands) {
  int32 chosen = -1;
  // The island is left out before rows are numbered: Vega is third in this list but row 1 in the
  // window, and the callback gets 1.
  InAppCreate<WindowServerSelect>()->Initialize(
      {{.servername = "quit"}, {.servername = "island"}, {.servername = "Vega"}},
      [&](int32 row) { chosen = row; });
  stepFrame();
  std::string names;
  for (auto& element : findAny<WindowServerSelect>()->object().allBelow<ListScrollElement>())
    if (element->row() < 2) names += *element->object().findBelow<Label>()->text + " ";
  EXPECT_EQ(names, "quit Vega ") << "a name is no key";
  for (auto& element : findAny<WindowServerSelect>()->object().allBelow<ListScrollElement>())
    if (element->row() == 1) element->OnListSelectEvent(0);
  EXPECT_EQ(chosen, 1);
  // 240 gives exactly half, and 5000 is capped at 1.
  EXPECT_EQ(WindowServerSelect::crowding(240), 0.5f);
  EXPECT_EQ(WindowServerSelect::crowding(5000), 1);
}

TEST_F(WindowsTest, aDialogWaitsForTouchesThatComeLater) {
  auto dialog = InAppCreate<DialogNoButton>();
  stepFrame();
  // This tap comes before anybody waits and must not be remembered, so the task stays open until
  // the second tap.
  screen.tap({100, 100});
  auto waiting = dialog->WaitAnyTouchAsync();
  for (int i = 0; i < 3; ++i) stepFrame();
  EXPECT_FALSE(waiting.done());
  screen.tap({100, 100});
  stepFrame();
  EXPECT_TRUE(waiting.done());
}

}  // namespace
}  // namespace morva
