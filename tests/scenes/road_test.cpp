// The whole way of a new player, and what is left of it the next day.
#include "engine/base/global.h"
#include "engine/settings/preferences.h"
#include "tests/somebody.h"

namespace morva {
namespace {

TEST(Road, leadsANewPlayerToACharacterThatStays) {
  std::optional<Somebody> player(std::in_place);
  loadScene("Initialize");
  player->tap("同意する", "OK", "閉じる");  // the terms, the download, the news
  ASSERT_TRUE(player->shows("ゲームスタート"));
  EXPECT_FALSE(player->sees("前回の続きから")) << "there is no last time";
  player->tap("ゲームスタート", "Harbour", "right", "right", "right", "create", "ok");
  player->driver.type("Lina");
  for (auto* setting : {"gender", "hair", "hair", "hairColor", "face", "clothes"}) {
    const Rect line = player->driver.find(setting).area;
    player->driver.tap(fmt::format("{},{}", line.right() - 30, line.center().y));  // the next one
  }
  player->tap("confirmCreation", "yes");
  ASSERT_TRUE(player->reaches("Game"));
  const auto listenUntil = [&](const char* text) {
    return player->until(
        [&] {
          if (player->sees("次へ")) player->tap("next");
          return player->sees(text);
        },
        60);
  };
  ASSERT_TRUE(listenUntil("新しいミッション: はじめの一歩")) << "the guide has something to do";
  EXPECT_FALSE(player->sees("来てくれて")) << "the day's page would hide it";
  EXPECT_TRUE(listenUntil("今日のスタンプです。"));

  preferences().save();
  player.reset();
  resetGlobals();
  player.emplace();
  loadScene("Initialize");
  player->tap("ゲームスタート", "Harbour");
  ASSERT_TRUE(player->shows("Lina"));
  EXPECT_EQ(player->driver.find("name").text, "Lina") << "selected, as she played last";
  const auto all = player->world.characters.all();
  ASSERT_EQ(all.size(), 4u);
  const auto& lina = all.back();
  EXPECT_EQ((std::array{lina.gender, lina.hairType, lina.hairColor, lina.faceType}),
            (std::array<int16, 4>{1, 3, 2, 1}));
  EXPECT_EQ(lina.equip[PersonaFigure::EQ_BODY], 1002);

  player->tap("start");
  EXPECT_TRUE(listenUntil("来てくれて")) << "the page that greets each day";
}

}  // namespace
}  // namespace morva
