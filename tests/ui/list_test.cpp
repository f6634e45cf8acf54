#include "engine/base/log.h"
#include "engine/ui/label.h"
#include "tests/engine/ui/screen.h"
#include "ui/list/list_scroll.h"

namespace morva {
namespace {

struct ListTest : testing::Test {
  /// Elements of 100 x 100 in a window of 250 x 550.
  ListScroll& list(const std::string& attributes = "") {
    auto& canvas = screen.show(R"(
      <Canvas>
        <ListScroll class="Picture ClipMask" content="#content" listElementSourceObject="#row"
            size="250,550" )" + attributes +
                               R"(>
          <Object id="content">
            <ListScrollElement id="row" size="100,100">
              <Label id="text"/>
              <TemporaryIntHandler setValueEvent="#text.setNumber"/>
            </ListScrollElement>
          </Object>
        </ListScroll>
      </Canvas>)");
    return *canvas.findBelow<ListScroll>();
  }
  static ListScroll::SetDataGroup rows(int32 count) {
    ListScroll::SetDataGroup data;
    for (int32 i = 0; i < count; ++i) data.ListTemporaryVariables->Add(i);
    return data;
  }
  /// What is shown, with its place in the content, from the top left.
  static std::string shown(ListScroll& list, int most = 99) {
    std::map<std::pair<float, float>, std::string> found;
    for (auto& element : list.object().allBelow<ListScrollElement>())
      if (element->sibling<OpacityGroup>()->alpha > 0) {
        Vector2 at = rectOf(*element).position();
        found[{0 - at.y, at.x}] = element->object().findBelow<Label>()->text;
      }
    std::string result;
    for (auto& [place, text] : found)
      if (most-- > 0) result += fmt::format("{}@{},{} ", text, place.second, place.first);
    return result;
  }
  Screen screen;
};

TEST_F(ListTest, givesRowsTheElementsThatLeftTheWindow) {
  auto& scroll = list();
  scroll.SetDataAndInitialize(rows(10'000));
  EXPECT_EQ(scroll.ElementCount(), (5u + 2) * 2);
  EXPECT_EQ(scroll.content->size().y, 500'000);
  EXPECT_TRUE(shown(scroll).starts_with("0@0,0 1@100,0 2@0,100 ")) << shown(scroll);

  auto move = [&](float to) {
    scroll.content->setPosition({0, to});
    stepFrame();
  };
  move(99);
  EXPECT_EQ(scroll.ListElementScrollLineCount(), 0);
  move(100);
  EXPECT_TRUE(shown(scroll).starts_with("2@0,100 ")) << shown(scroll);
  move(300'050);
  EXPECT_TRUE(shown(scroll).starts_with("6000@0,300000 ")) << shown(scroll);
  move(99);
  EXPECT_TRUE(shown(scroll).starts_with("0@0,0 ")) << shown(scroll);
  EXPECT_EQ(scroll.ElementCount(), 14u);
}

TEST_F(ListTest, growsWithItsWindow) {
  auto& scroll = list();
  scroll.SetDataAndInitialize(rows(100));
  rectOf(scroll).setSize({350, 650});
  stepFrame();
  EXPECT_EQ(scroll.ElementCount(), (6u + 2) * 3);
  EXPECT_TRUE(shown(scroll).starts_with("0@0,0 1@100,0 2@200,0 3@0,100 ")) << shown(scroll);
}

TEST_F(ListTest, hidesWhatHasNoRow) {
  auto& scroll = list();
  std::vector<bool> exist;
  scroll._boolEventListElementExist.add([&](bool any) { exist.push_back(any); });
  scroll.SetDataAndInitialize(rows(3));
  EXPECT_EQ(shown(scroll), "0@0,0 1@100,0 2@0,100 ");
  scroll.SetListData(rows(0).ListTemporaryVariables);
  scroll.UpdateListScroll();
  EXPECT_EQ(shown(scroll), "");
  EXPECT_EQ(exist, (std::vector{true, false}));
}

TEST_F(ListTest, scrollsSidewaysToo) {
  auto& scroll = list("ScrollDirection='Horizontal'");
  scroll.SetDataAndInitialize(rows(100));
  EXPECT_EQ(scroll.ElementCount(), (2u + 2) * 5);
  EXPECT_TRUE(shown(scroll).starts_with("0@0,0 5@100,0 10@200,0 15@300,0 1@0,100 "));
}

TEST_F(ListTest, jumpsToARow) {
  const struct {
    int32 row;
    float at;
  } kCases[] = {
      {7,  0   }, // in the first screen
      {20, 550 },
      {99, 4450},
      {0,  0   }
  };
  auto& scroll = list();
  scroll.SetDataAndInitialize(rows(100));
  for (auto& one : kCases) {
    scroll.FastScrollIndex(one.row);
    EXPECT_EQ(scroll.content->position().y, one.at) << one.row;
  }
}

TEST_F(ListTest, staysStillWhereNothingFits) {
  auto& scroll = list();
  scroll.listElementSourceObject->setSize({100, 0});
  scroll.SetDataAndInitialize(rows(5));
  stepFrame();
  EXPECT_EQ(scroll.ElementCount(), 0u);
}

TEST_F(ListTest, tellsWhichRowWasChosen) {
  auto& scroll = list();
  auto data = rows(50);
  std::pair<int32, int32> chosen;
  data.SelectCallBackEvent = [&](int32 row, int32 action) { chosen = {row, action}; };
  scroll.SetDataAndInitialize(data);
  scroll.FastScrollIndex(49);
  for (auto& element : scroll.object().allBelow<ListScrollElement>())
    if (element->Index() == 48) element->OnListSelectEvent(2);
  EXPECT_EQ(chosen, std::pair(48, 2));
}

TEST_F(ListTest, aValueOfAnotherTypeChangesNothing) {
  auto& scroll = list();
  auto data = rows(1);
  scroll.SetDataAndInitialize(data);
  data.ListTemporaryVariables->Clear();
  data.ListTemporaryVariables->Add(1.5f);
  std::string logged;
  LogListener listener([&](const LogLine& line) { logged += line.text; });
  scroll.UpdateListScroll();
  EXPECT_EQ(shown(scroll), "0@0,0 ");
  EXPECT_THAT(logged, testing::HasSubstr("意図しない型です"));
}

}  // namespace
}  // namespace morva
