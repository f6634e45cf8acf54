// Mascots: who comes along, which of them show, and what they say.
#include "characters/vicinage_manager.h"
#include "engine/app/application.h"
#include "features/chat/speech.h"
#include "features/mascot/mascot_manager.h"
#include "features/mascot/settings.h"
#include "net/requests/mascot.h"
#include "script/engine/script_manager.h"
#include "state/customer.h"
#include "state/mascot.h"
#include "state/position.h"
#include "tests/in_game.h"
#include "ui/menu_creater.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

using sample::Mishap;
using enum MascotSetting;

constexpr int32 kBird = 1, kCat = 2, kWhale = 3;
// Indices into own() and into the packet's place array. shown() prints them as single digits, so
// "038" means left shoulder, back left and far back.
enum Places { LEFT_SHOULDER = 0, HEAD = 2, BACK_LEFT = 3, BACK = 5, FAR_BACK = 8 };

struct MascotsOfMira : InGame {
  static MascotManager& mascots() { return *MascotManager::Instance(); }
  static const OwnMascots& known() { return customer().part<OwnMascots>(); }
  /// Places that are seen.
  static std::string shown() {
    // Two frames let a changed setting or model take effect before anyone is counted.
    frames(2);
    std::string places;
    // A place without a mascot holds null, while a hidden mascot is there but inactive; neither is
    // listed.
    for (const auto& mascot : mascots().own())
      if (mascot && mascot->object().active()) places += std::to_string(mascot->place);
    return places;
  }
  // A failed ASSERT leaves only this helper, not the test that called it, so callers check for
  // themselves what came of it.
  void putBirdOnShoulder() {
    open("UI_Menu_Mascot", "Mira");
    tap("左の肩", "ことり", "決定", "連れていく");
    ASSERT_TRUE(shows("ことり ×1"));
    tap("back");
  }
};

TEST_F(MascotsOfMira, sitOnAShoulderAndAnswer) {
  putBirdOnShoulder();
  // known() changes when the server has agreed, which may be later than the bird is seen; hence
  // the wait.
  ASSERT_TRUE(until([] { return known().equipped.place[LEFT_SHOULDER].mascotID == kBird; }, 5));
  EXPECT_EQ(shown(), "0");
  // From the player's position to the bird's: less than 1 to the side and between 1 and 2.5 up,
  // about where a shoulder is.
  const Vector3 way = mascots().own()[0]->m_position - Player::Instance()->m_position;
  EXPECT_TRUE(length(Vector2{way.x, way.z}) < 1 && way.y > 1 && way.y < 2.5f) << way.y;
  say(*chatChannel(MSG_SAY), "Hello");
  EXPECT_TRUE(shows("ピッ！", 2));
  EXPECT_TRUE(until([] { return !sees("ピッ！"); }, 6));

  MascotInformationEquipPacket wish;
  wish.place[HEAD] = {kBird, 1};
  // Puts the bird on the head without menu or server. An empty packet, as further down, takes
  // everybody away.
  mascots().equip(wish);
  frames(2);
  say(*chatChannel(MSG_SAY), "hello");
  EXPECT_TRUE(shows("ピッ！", 2)) << "up there, too, its words are within sight";
  mascots().equip({});
  // The chat still reaches the manager with all places empty, so the search for someone to answer
  // has to cope with null.
  EXPECT_NO_THROW(say(*chatChannel(MSG_SAY), "hello")) << "nobody is left to hear it";
}

TEST_F(MascotsOfMira, stayWhenThePlayerOnlyLooksAgain) {
  world.willow.mishap(PI_MascotChangeEquip, Mishap::Late);
  putBirdOnShoulder();
  // The answer is still out, so known() has no bird yet. The menu has to show what was wished for;
  // if it took known() instead, leaving it would send the bird away again.
  result(MenuCreater::CreateMenuAsync("UI_Menu_Mascot"));
  EXPECT_TRUE(shows("ことり ×1"));
  world.willow.mishap(PI_MascotChangeEquip, Mishap::None);
  ASSERT_TRUE(until([] { return known().equipped.place[LEFT_SHOULDER].mascotID == kBird; }, 5));
  tap("back");
  // Time for a second, wrong message to the server to show its effect.
  frames(30);
  EXPECT_EQ(known().equipped.place[LEFT_SHOULDER].mascotID, kBird);
}

TEST_F(MascotsOfMira, comeAlongThoughTheirMenuIsLeftOpen) {
  open("UI_Menu_Mascot", "Mira");
  tap("左の肩", "ことり", "決定", "連れていく");
  ASSERT_TRUE(shows("ことり ×1"));
  // "back" is never tapped here, so pausing has to be enough for the choice to reach the server.
  application().pause();
  application().resume();
  EXPECT_TRUE(until([] { return known().equipped.place[LEFT_SHOULDER].mascotID == kBird; }, 5));
}

/// The cat has nothing to say while it walks.
TEST_F(MascotsOfMira, speakAsSoonAsTheyHaveWords) {
  enter("Mira");
  // Wait for the owned mascots first, as equip() leaves out those the player doesn't own.
  ASSERT_TRUE(until([] { return plays() && !known().owned.empty(); }));
  MascotInformationEquipPacket wish;
  wish.place[BACK_LEFT] = {kCat, 1};
  mascots().equip(wish);
  mascots().speech.silence = 8000;
  auto& player = *Player::Instance();
  // Fifty steps of 0.2 lead 10 units away and the next fifty lead back, three times over. The cat
  // has to follow all the while and can speak once the player stands still.
  for (int step = 0; step < 300; ++step)
    player.m_position.x += step % 100 < 50 ? .2f : -.2f, frames(1);
  EXPECT_TRUE(shows("ふぁ", 5));
}

TEST_F(MascotsOfMira, stayBeforeTheCameraHoweverFarAFingerPulls) {
  open("UI_Menu_Mascot", "Mira");
  tap("左の肩", "ことり");
  frames(5);
  const auto place = findObject("RenderTexturePlayerAvater");
  ASSERT_TRUE(place);
  const Rect area = Driver::find("model").area;
  const Vector2 middle{area.x + area.width / 2, area.y + area.height / 2};
  // Drags from the middle of the model and returns the height at which the figure ends up. The
  // second pull starts where the first has left it, and must stop at exactly 0.
  const auto pulled = [&](float way) {
    driver.drag(middle, middle + Vector2{0, way}, 1);
    return place->position().y;
  };
  EXPECT_GT(pulled(-150), 0);
  EXPECT_EQ(pulled(150), 0);
}

TEST_F(MascotsOfMira, goBackWhenTheServerDoesNotAgree) {
  world.willow.mishap(PI_MascotChangeEquip, Mishap::Refused);
  putBirdOnShoulder();
  // The bird is seen before the server has answered, so a refusal has to take it off again, while
  // known() has never held it.
  EXPECT_TRUE(until([] { return !mascots().own()[LEFT_SHOULDER]; }, 5));
  EXPECT_EQ(known().equipped.place[LEFT_SHOULDER].mascotID, 0);

  world.willow.mishap(PI_MascotChangeEquip, Mishap::Silence);
  MascotInformationEquipPacket wish;
  wish.place[HEAD] = {kBird, 1};
  mascots().equip(wish);
  // equip() only shows the wish; the server hears of it here. Giving up on a silent server takes
  // far longer than a refusal, hence the 80.
  SendEquipMascotList(wish);
  EXPECT_TRUE(until([] { return !mascots().own()[HEAD]; }, 80)) << "nor when it is silent";
}

TEST_F(MascotsOfMira, showAsFarAsThePlayerAndThePlaceAllow) {
  enter("Mira");
  ASSERT_TRUE(until([] { return plays() && !known().owned.empty(); }));
  MascotInformationEquipPacket wish;
  wish.place[LEFT_SHOULDER] = {kBird, 1};
  wish.place[BACK_LEFT] = {kCat, 1};
  wish.place[FAR_BACK] = {kWhale, 1};
  wish.place[1] = {77, 1};  // isn't the player's
  mascots().equip(wish);
  // Place 1 is missing, since mascot 77 isn't owned.
  EXPECT_EQ(shown(), "038");
  setMascotSetting(DRAW_MY_MASCOT_NUM, 2);
  // The number is used up from the lowest place on, so the whale at 8 is the one to go.
  EXPECT_EQ(shown(), "03");
  Player::Instance()->setTransformModel(1, 0);
  frames(60);
  // The whale doesn't move up into the place that the bird has left free.
  EXPECT_EQ(shown(), "3") << "nobody can sit on a mushroom";
  Player::Instance()->setTransformModel(-1, 0);
  frames(60);
  Player::Instance()->SetMagicalModel(1);
  EXPECT_EQ(shown(), "");
  Player::Instance()->SetMagicalModel(-1);
  EXPECT_EQ(shown(), "03");
  setMascotSetting(DRAW_MY_MASCOT_AREA, MASCOT_IN_TOWN);
  // Where Mira stands decides what is right, so the test asks the area instead of taking a town
  // for granted.
  EXPECT_EQ(shown(), AreaManager::Instance()->IsInNoncombatArea() ? "03" : "");
}

/// They walk behind their owner, and come to rest beside them at any frame rate.
TEST_F(MascotsOfMira, keepUp) {
  enter("Mira");
  ASSERT_TRUE(until([] { return plays() && !known().owned.empty(); }));
  MascotInformationEquipPacket wish;
  wish.place[BACK_LEFT] = {kCat, 1};
  mascots().equip(wish);
  frames(2);
  auto& player = *Player::Instance();
  const auto& cat = *mascots().own()[BACK_LEFT];
  // A jump of 8 units leaves the cat far enough behind to start walking; it has to come within 4
  // before it rests.
  player.m_position.x += 8;
  frames(2);
  EXPECT_EQ(cat.state, MascotKind::WALKING);
  EXPECT_TRUE(until([&] { return cat.state == MascotKind::WAITING; }, 6));
  EXPECT_LT(length(cat.m_position - player.m_position), 4);

  player.m_position.x += 8;
  ScriptManager::Instance()->FirstExe();  // as after a warp
  // A single frame is too short to walk 8 units, so the cat must have been set down beside its
  // owner.
  frames(1);
  EXPECT_LT(length(cat.m_position - player.m_position), 4);
}

/// Emil's cat, as far as the player wants to see what others have with them.
TEST_F(MascotsOfMira, ofOthersShowAsFarAsThePlayerWants) {
  enter("Mira");
  int32 emil = 0;
  // Emil's number isn't known beforehand, so he is found by name. His mascots come separately, and
  // the wait lasts until the one on his back is there.
  ASSERT_TRUE(until([&] {
    for (const auto& [uuid, who] : VicinageManager::Instance()->getVicinageArray())
      if (who->getName() == "Emil") emil = uuid;
    return emil && mascots().of(emil)[BACK];
  }));
  const auto shows = [&] {
    frames(2);
    return mascots().of(emil)[BACK]->object().active();
  };
  EXPECT_TRUE(shows());
  setMascotSetting(DRAW_OTHER_MASCOT_NUM, 0);
  EXPECT_FALSE(shows());
  setMascotSetting(DRAW_OTHER_MASCOT_NUM, 1);
  EXPECT_TRUE(shows());
  customer().part<Neighbours>().find(emil)->disguise.SetMagicalModelNo(1);
  EXPECT_TRUE(until([&] { return !shows(); }, 5)) << "a creature has none";
  // Empties the record, so that only requests made after Emil has left are counted.
  world.willow.takeHeard();
  customer().part<Neighbours>().leave(emil);  // and is told of again at once
  EXPECT_TRUE(until(
      [&] { return std::ranges::count(world.willow.takeHeard(), PI_MascotOtherEquipInfo) > 0; }, 5))
      << "others may have come back with him";
}

}  // namespace
}  // namespace morva
