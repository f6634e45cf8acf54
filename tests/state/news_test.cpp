/*
 * Raises changes and received codes on the shared customer and checks in what order the listeners
 * hear of them. Changes are told by a table whose rows may have steps of their own, codes in the
 * order they came.
 */
#include "state/news.h"

namespace morva {
namespace {

using enum CHANGE_FLAG;

std::string told;
void fail() { throw std::runtime_error("no such item"); }

struct NewsTest : testing::Test {
  NewsTest() { told.clear(); }
  void listen(auto change, std::string word) {
    onChange(change).add(group, [word] { told += word; });
  }
  Subscriptions group;
};

TEST_F(NewsTest, goesThroughItsTableWhoeverFails) {
  ExpectError failure("no such item"), forgotten("0x8 has no row");
  // A row's first function runs before the listeners and its second after them. The row without a
  // change runs at each telling.
  constexpr ChangeStep<CHANGE_FLAG> kOrder[] = {
      {SKILL, [] { told += "skills "; }},
      {ITEM, fail, [] { told += "overflow "; }},
      {{}, [] { told += "chat "; }},
      {STATUS},
  };
  listen(STATUS, "status ");
  onChange(ITEM).add(group, fail);
  listen(ITEM, "bag ");
  listen(ITEM, "shop ");
  // SKILL's row has gone by when ITEM is told, so this waits for the next telling.
  onChange(ITEM).add(group, [] { customer().raise(SKILL); });
  for (auto change : {STATUS, ITEM, SHOP}) customer().raise(change);
  tellChanges(kOrder);
  EXPECT_EQ(told, "bag shop overflow chat status ");

  told.clear();
  tellChanges(kOrder);
  EXPECT_EQ(told, "skills chat ") << "raised meanwhile";

  group.clear();
  customer().raise(STATUS);
  told.clear();
  tellChanges(kOrder);
  EXPECT_EQ(told, "chat ");
}

TEST_F(NewsTest, tellsWhatCameInItsOrder) {
  ExpectError failure("no such item");
  using enum RECIEVED;
  listen(DATA_FROM_BIG_MOB, "m");
  onChange(CLIENT_ONLY_CHANGE_AREA).add(group, fail);
  listen(DATA_FROM_SERVER_FISH_BOX, "f");
  // Unlike a change, a code raised twice is told twice.
  for (auto code : {DATA_FROM_BIG_MOB, CLIENT_ONLY_CHANGE_AREA, DATA_FROM_SERVER_FAMILIAR_INFO,
                    DATA_FROM_SERVER_FISH_BOX, DATA_FROM_BIG_MOB})
    customer().raise(code);
  tellReceived();
  tellReceived();
  EXPECT_EQ(told, "mfm");
}

}  // namespace
}  // namespace morva
