/*
 * Checks a scrolling list that shows many rows with few elements, which it moves and fills anew as
 * the content scrolls. Each row is cut into columns, and each column feeds one cell of the element
 * in the template, in the same order. The first fixture uses plain numbers to check places and
 * counts, the second uses records to check what the cells show. After a move or a change of size,
 * a frame must pass before the elements are in place.
 */
#include "engine/ui/label.h"
#include "engine/ui/picture.h"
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
              <cell show="#text.setText"/>
            </ListScrollElement>
          </Object>
        </ListScroll>
      </Canvas>)");
    return *canvas.findBelow<ListScroll>();
  }
  /// Rows that show their own number.
  static void fill(ListScroll& list, int32 rows) {
    // One column that hands over the row itself, for the one cell in the template.
    list.show(std::views::iota(0, rows), {column(std::identity())});
  }
  /// What is shown, with its place in the content, from the top left.
  static std::string shown(ListScroll& list, int most = 99) {
    // The map sorts by distance from the top and then from the left, so the result doesn't depend
    // on which element shows which row.
    std::map<std::pair<float, float>, std::string> found;
    for (auto& element : list.object().allBelow<ListScrollElement>())
      if (element->sibling<OpacityGroup>()->alpha > 0) {
        // Places go below zero towards the bottom. Subtracting from 0 makes them positive and,
        // unlike a minus sign, never gives "-0" in the text.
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
  fill(scroll, 10'000);
  // 250 / 100 leaves room for 2 whole columns and 550 / 100 for 5 whole lines. Two spare lines
  // cover the rows that are partly in view: (5 + 2) * 2 = 14.
  EXPECT_EQ(scroll.elementCount(), (5u + 2) * 2);
  // 10,000 rows in 2 columns are 5,000 lines of 100.
  EXPECT_EQ(scroll.content->size().y, 500'000);
  EXPECT_TRUE(shown(scroll).starts_with("0@0,0 1@100,0 2@0,100 ")) << shown(scroll);

  auto move = [&](float to) {
    scroll.content->setPosition({0, to});
    stepFrame();
  };
  // One unit of the first line is still in view, so it must keep its elements. At 100 it has left,
  // and the first row shown is 2.
  move(99);
  EXPECT_TRUE(shown(scroll).starts_with("0@0,0 ")) << shown(scroll);
  move(100);
  EXPECT_TRUE(shown(scroll).starts_with("2@0,100 ")) << shown(scroll);
  move(300'050);
  EXPECT_TRUE(shown(scroll).starts_with("6000@0,300000 ")) << shown(scroll);
  move(99);
  EXPECT_TRUE(shown(scroll).starts_with("0@0,0 ")) << shown(scroll);
  EXPECT_EQ(scroll.elementCount(), 14u);
}

TEST_F(ListTest, growsWithItsWindow) {
  auto& scroll = list();
  fill(scroll, 100);
  rectOf(scroll).setSize({350, 650});
  stepFrame();
  // 350 holds 3 columns and 650 holds 6 lines, so 24 elements are needed, and the rows are spread
  // anew over 3 columns.
  EXPECT_EQ(scroll.elementCount(), (6u + 2) * 3);
  EXPECT_TRUE(shown(scroll).starts_with("0@0,0 1@100,0 2@200,0 3@0,100 ")) << shown(scroll);
}

TEST_F(ListTest, hidesWhatHasNoRow) {
  auto& scroll = list();
  std::vector<bool> exist;
  // Tells whether there are any rows, once for each filling here.
  scroll._boolEventListElementExist.add([&](bool any) { exist.push_back(any); });
  fill(scroll, 3);
  EXPECT_EQ(shown(scroll), "0@0,0 1@100,0 2@0,100 ");
  fill(scroll, 0);
  EXPECT_EQ(shown(scroll), "");
  EXPECT_EQ(exist, (std::vector{true, false}));
}

TEST_F(ListTest, scrollsSidewaysToo) {
  auto& scroll = list("ScrollDirection='Horizontal'");
  fill(scroll, 100);
  // The spare lines now lie along the width: 2 + 2 columns of 5 elements. Rows run downwards
  // first, so row 5 starts the second column.
  EXPECT_EQ(scroll.elementCount(), (2u + 2) * 5);
  EXPECT_TRUE(shown(scroll).starts_with("0@0,0 5@100,0 10@200,0 15@300,0 1@0,100 "));
}

TEST_F(ListTest, jumpsToARow) {
  // Row 7 is in view already, so nothing moves. Row 20 lies in the line from 1000 to 1100, which
  // at 550 is the last one in the window. Row 99 needs the very end: 5000 - 550 = 4450.
  const struct {
    int32 row;
    float at;
  } kCases[] = {
      {7, 0},  // in the first screen
      {20, 550},
      {99, 4450},
      {0, 0},
  };
  auto& scroll = list();
  fill(scroll, 100);
  for (auto& one : kCases) {
    scroll.toRow(one.row);
    EXPECT_EQ(scroll.content->position().y, one.at) << one.row;
  }
}

TEST_F(ListTest, staysStillWhereNothingFits) {
  auto& scroll = list();
  // An element without height would fit into the window without limit, so the list has to make
  // none at all.
  scroll.listElementSourceObject->setSize({100, 0});
  fill(scroll, 5);
  stepFrame();
  EXPECT_EQ(scroll.elementCount(), 0u);
}

// One field for each kind of cell in the template below: a text, a whole number and the amount of
// a gauge.
struct Member {
  std::string name;
  int16 level = 0;
  float health = 0;
};
const std::vector<Member> kMembers = {
    {"Altair", 7, 0.5f},
    {"Vega", 250, 1},
};

/// Rows with a name, a level and a gauge.
struct MemberListTest : testing::Test {
  // The text given is put among the attributes of the page around the list, so that a test can
  // start with the page switched off.
  ListScroll& list(const std::string& page = "") {
    menu = screen.show("<Canvas><Object id='page' " + page + R"(>
        <ListScroll id="list" content="#content" listElementSourceObject="#row" size="900,600">
          <Object id="content">
            <ListScrollElement id="row" size="800,100">
              <Label id="name"/>
              <TranslateText id="level"/>
              <Picture id="bar"/>
              <cell show="#name.setText"/>
              <cell show="#level.SetText"/>
              <cell show="#bar.setAmount"/>
            </ListScrollElement>
          </Object>
        </ListScroll>
      </Object></Canvas>)");
    return *menu->below("list")->find<ListScroll>();
  }
  static std::string shown(ListScroll& list) {
    std::string result;
    for (auto& row : list.object().allBelow<ListScrollElement>(true)) {
      // Spare elements have a row number outside the list and are left out.
      if (row->row() < 0 || row->row() >= list.count()) continue;
      auto text = [&](const char* id) { return *row->object().below(id)->find<Label>()->text; };
      result += fmt::format("{} {} {}, ", text("name"), text("level"),
                            *row->object().below("bar")->find<Picture>()->amount);
    }
    return result;
  }
  Ref<SceneObject> menu;
  Screen screen;
};

TEST_F(MemberListTest, showsRecordsAsTheyAre) {
  auto& scroll = list();
  const std::vector<ListColumn<Member>> columns = {column(&Member::name), column(&Member::level),
                                                   column(&Member::health)};
  scroll.show(kMembers, columns);
  EXPECT_EQ(shown(scroll), "Altair 7 0.5, Vega 250 1, ");
  // Rows may also be shared pointers, with the same columns. The list then sees later changes to
  // the record: the new level 251 appears after refresh(), without another show().
  std::vector<std::shared_ptr<Member>> shared{std::make_shared<Member>(kMembers[1])};
  scroll.show(shared, {column(&Member::name), column(&Member::level), column(&Member::health)});
  shared[0]->level = 251;
  scroll.refresh();
  EXPECT_EQ(shown(scroll), "Vega 251 1, ");
}

TEST_F(MemberListTest, aPageCanBeFilledBeforeItIsOpened) {
  auto& scroll = list("active='false'");
  // The page is switched off at this point, so the rows must be kept until it is opened.
  scroll.show(kMembers, {column(&Member::name), column(&Member::level), column(&Member::health)});
  menu->below("page")->setActive(true);
  stepFrame();
  EXPECT_EQ(shown(scroll), "Altair 7 0.5, Vega 250 1, ");
  // Two records mean two visible elements; the spare ones stay hidden. The word template is needed
  // because the type of row is open inside the generic lambda.
  EXPECT_EQ(std::ranges::count_if(
                scroll.object().allBelow<ListScrollElement>(),
                [](auto& row) { return row->template sibling<OpacityGroup>()->alpha > 0; }),
            2);
}

TEST_F(MemberListTest, whatACellCannotShowIsNotedBeforeThereAreRows) {
  auto& scroll = list();
  const std::vector<Member> none;
  // The template has three cells, so two columns don't match. In the second case the number is
  // right, but a name can't be the amount of a gauge. Both are found without a single row, so a
  // wrong column doesn't wait for the first record to show itself.
  EXPECT_THROW(scroll.show(none, {column(&Member::name), column(&Member::level)}),
               std::logic_error);
  EXPECT_THROW(
      scroll.show(none, {column(&Member::name), column(&Member::level), column(&Member::name)}),
      std::logic_error);
}

TEST_F(MemberListTest, aColumnMayTellWhichRowIsChosen) {
  auto& scroll = list();
  std::string chosen;
  // Reads the chosen name each time a cell is filled, so the list has to fill its cells again
  // after a choice for the mark to appear.
  auto mark = [&](const Member& member) { return member.name == chosen ? "chosen" : "-"; };
  int32 action = 0;
  scroll.show(kMembers, {column(&Member::name), column(mark), column(&Member::health)},
              [&](const Member& member, ListChoice choice) {
                chosen = member.name;
                action = choice.action;
              });
  // Row 1 is Vega. Row 2 lies past the end of the two records, so choosing a spare element that
  // bears it must not reach the callback.
  for (auto& row : scroll.object().allBelow<ListScrollElement>())
    if (row->row() == 1 || row->row() == 2) row->OnListSelectEvent(3);
  EXPECT_EQ(shown(scroll), "Altair - 0.5, Vega chosen 1, ");
  EXPECT_EQ(action, 3);
}

TEST_F(ListTest, newsLeaveThePlace) {
  auto& scroll = list();
  fill(scroll, 100);
  scroll.toRow(99);
  fill(scroll, 102);
  // The content has grown to 51 lines, whose end would be at 4550, but the place stays as it was.
  EXPECT_EQ(scroll.content->position().y, 4450);
  // 14 rows are 7 lines of 100, far shorter than the old place. The list must come back until its
  // last row is in view: row 13, in the second column of the line at 600.
  fill(scroll, 14);
  stepFrame();
  EXPECT_TRUE(shown(scroll).ends_with("13@100,600 ")) << shown(scroll);
  scroll.toStart();
  EXPECT_TRUE(shown(scroll).starts_with("0@0,0 ")) << shown(scroll);
}

}  // namespace
}  // namespace morva
