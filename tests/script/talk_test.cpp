// Somebody in the field has something to say, and something to give.
#include "battle/monster_manager.h"
#include "battle/target_ring.h"
#include "characters/player.h"
#include "characters/vicinage.h"
#include "engine/app/application.h"
#include "engine/draw/ray.h"
#include "engine/input/input.h"
#include "foundation/layers.h"
#include "gfx/camera_manager.h"
#include "net/packets/area.h"
#include "net/packets/item.h"
#include "net/requests/script.h"
#include "presentation/script/script_effect_manager.h"
#include "presentation/script/script_log.h"
#include "scenes/game/touch.h"
#include "script/ui/scroll_dialog.h"
#include "skills/rules/buffs.h"
#include "state/area_rules.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/trade.h"
#include "tests/expect_error.h"
#include "tests/script/in_meadow.h"
#include "world/area/warp.h"
#include "world/event_bulletin_board.h"
#include "world/target.h"

namespace morva {
namespace {

constexpr int32 kHerb = 1;

// Each test begins beside the guide, and not before the script has noticed who stands there; a
// talk asked for earlier would have nobody to answer.
struct Talk : InMeadow {
  void SetUp() override {
    InMeadow::SetUp();
    ASSERT_TRUE(until([] { return script().person.name == "案内人"; }, 5)) << "nobody stands there";
  }
  static int32 herbs() { return customer().part<ItemBag>().getItemAllSlotNum(kHerb); }
  void next() {
    // Waits for the end of a page, whether another follows (NEXT) or not (CLOSE), so that the tap
    // turns exactly this page.
    ASSERT_TRUE(until(
        [] { return script().phase == PHASE_SC_NEXT || script().phase == PHASE_SC_CLOSE; }, 5));
    tap("next");
  }
  /// The ring around somebody stands for them.
  void speak() {
    // Touches the middle of the ring as the camera sees it, so the ring must be shown first. The
    // first page is read here too; a talk that asks something is then on its way to the menu.
    ASSERT_TRUE(until([] { return personRing()->getVisible(); }, 5));
    const auto camera = CameraManager::Instance()->GetMainCamera();
    const Vector3 pixel = camera->worldToScreen(personRing()->object().position());
    touchField(sightAt({pixel.x, pixel.y}));
    next();
  }
  void choose(int32 row) {
    ASSERT_TRUE(until([] { return script().phase == PHASE_SC_MENU; }, 5));
    findAny<ScrollDialog>()->selectIndex = row;
  }
};

TEST_F(Talk, aGiftIsAskedForAndComesFromTheServer) {
  EXPECT_TRUE(ScriptEffectManager::Instance()->findEffectBySetNo(1))
      << "the guide isn't to be seen";
  const int32 had = herbs();
  speak();
  choose(0);
  next();
  ASSERT_TRUE(until([] { return !script().isRunning(); }, 5));
  ASSERT_TRUE(until([&] { return herbs() == had + 3; }, 5));
  EXPECT_TRUE(canWalk());
}

/// The finger that closes the last page is still down when the talk is over.
TEST_F(Talk, theTouchThatEndsItBeginsNoOther) {
  speak();
  choose(0);
  ASSERT_TRUE(until([] { return script().phase == PHASE_SC_CLOSE; }, 5));
  script().messages.isTouchWait = true;
  const Vector2 middle = application().screenSize() * .5f;
  input().touch(1, Touch::Began, middle);
  ASSERT_TRUE(until([] { return !script().isRunning() && personRing()->getVisible(); }, 5));
  const Vector3 person = personRing()->object().position();
  // Turned so that the person lies in the middle of the screen, just under the finger that is
  // still down: if lifting it counted as a new touch, the talk would begin again. The .1 keeps the
  // view from running exactly along the up axis, where lookAt has no clear sideways direction.
  CameraManager::Instance()->GetMainCamera()->lookAt(person + Vector3{0, 6, .1f}, person);
  input().touch(1, Touch::Ended, middle);
  EXPECT_FALSE(until([] { return script().isRunning(); }, 1));
}

/// Who is touched from afar is walked up to, and then listens.
TEST_F(Talk, aTouchLeadsToWhoStandsFarAway) {
  const auto touchHerald = [] {
    const auto camera = CameraManager::Instance()->GetMainCamera();
    const auto& [x, y, z] =
        ScriptEffectManager::Instance()->findEffectBySetNo(5)->getEffect().m_position;
    const Vector3 feet{-x, y, z};  // scenes count x the other way
    auto& hidden = SceneObject::create("Who stands behind them");
    // Stands in the way on the layer of the Vicinage, right under the herald's feet, and must not
    // be taken for the one who was touched.
    hidden.setLayer(int(eLayer::Vicinage));
    hidden.setPosition(feet - Vector3{0, 1, 0});
    hidden.add<TouchSphere>();
    const Vector3 eye = camera->object().position();
    camera->lookAt(feet + Vector3{0, 6, .1f}, feet);
    const Vector3 pixel = camera->worldToScreen(feet + Vector3{0, 1, 0});
    touchField(sightAt({pixel.x, pixel.y}));
    camera->object().setPosition(eye);
  };
  touchHerald();
  ASSERT_TRUE(until([] { return script().person.name == "伝令"; }, 20));
  ASSERT_TRUE(until([] { return !Player::Instance()->IsMove(); }, 5));
  // Arriving isn't asking: the first touch only leads there, and it takes the second to begin the
  // talk.
  EXPECT_FALSE(script().isRunning());
  touchHerald();
  EXPECT_TRUE(until([] { return script().isRunning(); }, 5));
}

TEST_F(Talk, aTouchMeansWhoIsUnderItAndNotWhoStandsBesideInFront) {
  const auto bodyOf = [](std::string_view name) {
    const auto& [x, y, z] =
        std::ranges::find(script().field.panels, name, &EventPanel::person)->ring;
    return Vector3{-x, AreaManager::Instance()->ground.getHeight(x, z) + 1, z};
  };
  const Vector3 jeweller = bodyOf("宝石職人"), smith = bodyOf("鍛冶屋");
  const Vector3 beside = smith + Vector3{0, 0, .8f};
  const auto camera = CameraManager::Instance()->GetMainCamera();
  // The eye is put on the line from the jeweller through a point .8 beside the smith, 1.3 times as
  // far away as that point. So the sight passes the smith at no more than .8 before it reaches the
  // jeweller, near enough to be mistaken for a hit.
  camera->lookAt(jeweller + (beside - jeweller) * 1.3f, jeweller);
  const Vector3 pixel = camera->worldToScreen(jeweller);
  touchField(sightAt({pixel.x, pixel.y}));
  EXPECT_TRUE(until([] { return script().person.name == "宝石職人"; }, 20));
}

/// They are lower than many a player who fights behind them.
TEST_F(Talk, aTouchMeansWhoIsSeenOverTheHeadOfSomebodyInFront) {
  ASSERT_TRUE(until([] { return bool(findAny<Vicinage>()); }, 20));
  const auto all = findAll<Vicinage>();
  const auto fighter = *std::ranges::find(all, false, &Vicinage::IsSummonedMonster);
  for (const auto& who : all) who->SetVisible(who == fighter);
  const auto& [x, y, z] =
      ScriptEffectManager::Instance()->findEffectBySetNo(1)->getEffect().m_position;
  const Vector3 behind = Vector3{-x, y, z} + Vector3{0, 0, 1.5f},
                neck = behind + Vector3{0, 1.5f, 0};
  fighter->object().setPosition(behind);
  const auto camera = CameraManager::Instance()->GetMainCamera();
  // From 6 in front of the neck and 1.6 above it, the sight falls by 1.6 / 6 for each step. Over
  // the guide, 1.5 before the fighter, it is .4 higher than the neck, which makes 1.9 above the
  // guide's feet: over the head, though close to it.
  camera->lookAt(neck + Vector3{0, 1.6f, -6}, neck);
  const Vector3 pixel = camera->worldToScreen(neck);
  touchField(sightAt({pixel.x, pixel.y}));
  EXPECT_EQ(target().id, fighter->uuid);
}

TEST_F(Talk, aTouchOnTheBoardOfEventsMeansNobodyBehindIt) {
  for (const auto& who : findAll<Vicinage>()) who->SetVisible(false);
  auto& board = SceneObject::create("Board").add<EventBulletinBoard>();
  board.m_position = ScriptEffectManager::Instance()->findEffectBySetNo(1)->getEffect().m_position +
                     Vector3{0, 0, 2};
  // Choosing the board gives the ring something to follow, and follow moves it there without
  // waiting for a frame. The touch below must leave this choice as it is.
  target().choose(Target::EVENT_BOARD, 0);
  targetRing()->follow();
  const Vector3 ring = targetRing()->object().position();
  const auto camera = CameraManager::Instance()->GetMainCamera();
  // Seen from the side where z is greater, the board stands 2 in front of the guide.
  camera->lookAt(ring + Vector3{0, 1, 6}, ring);
  const Vector3 pixel = camera->worldToScreen(ring);
  touchField(sightAt({pixel.x, pixel.y}));
  EXPECT_EQ(target().type, Target::EVENT_BOARD);
}

/// There, people stand half a cell beside their rings.
TEST_F(Talk, peopleHaveTheirFiguresWhereTheMapIsDrawnAside) {
  areaRules().specifyAdjustMapDrawPositionArea.addRanges("260");
  // The player leaves and comes back so that the meadow is entered anew under the rule just added.
  goTo(400, 80, 25), goTo(kMeadow, 54, 133);
  EXPECT_TRUE(until(
      [] {
        return ScriptEffectManager::Instance()->findFigureAt(script().field.panels.at(0).ring);
      },
      5));
}

TEST_F(Talk, arrowKeysChoose) {
  speak();
  ASSERT_TRUE(until([] { return script().phase == PHASE_SC_MENU; }, 5));
  // Held for 18 frames and still one row only, from 0 to 1; the tap then confirms it.
  input().key(Key::Down, true);
  frames(18);
  input().key(Key::Down, false);
  frames(2);
  tap("next");
  ASSERT_TRUE(until([] { return script().phase != PHASE_SC_MENU; }, 5));
  EXPECT_EQ(script().variables.result(), 1);
}

TEST_F(Talk, thePadChoosesToo) {
  speak();
  ASSERT_TRUE(until([] { return script().phase == PHASE_SC_MENU; }, 5));
  frames(2);
  const Vector2 pad = Driver::find("MovePad").area.center();
  // One pull is one step: the result is row 1, not 2, although the pad is held for .6.
  driver.drag(pad, pad + Vector2{0, 60}, .6);  // longer than the cursor rests on a row
  frames(2);
  tap("next");
  ASSERT_TRUE(until([] { return script().phase != PHASE_SC_MENU; }, 5));
  EXPECT_EQ(script().variables.result(), 1);
}

TEST_F(Talk, theLogMakesWayForWhatIsSaid) {
  ASSERT_TRUE(until([] { return sees("SAY"); }, 5));
  speak();
  EXPECT_FALSE(sees("SAY"));
}

/// Nobody answers in a fight, and the player may have gone on when it is over.
TEST_F(Talk, onlyWhoWasAskedAnswers) {
  const std::string guide = script().person.name;
  script().setSelected();
  // Moved before a single frame has run, so the question is still open when the ferryman takes the
  // guide's place. It must lapse and not pass on to somebody else.
  Player::Instance()->UpdatePositionWithHeight(47, 133);  // to the ferryman
  ASSERT_TRUE(until([&] { return script().person.name != guide; }, 5));
  frames(10);
  EXPECT_FALSE(script().isRunning());
}

TEST_F(Talk, whoWasAskedInAFightDoesNotSpeakUpAfterIt) {
  const auto monsters = MonsterManager::Instance();
  ASSERT_TRUE(until([&] { return !monsters->getMonstarList().empty(); }, 10));
  script().setSelected();
  for (const bool fights : {true, false})
    for (int i = 0; i < 10; ++i) {
      // Set anew before each frame, so nothing the monsters do in between can change who is
      // fighting. Ten frames in the fight and ten after it must all stay silent.
      for (auto& entry : monsters->getMonstarList()) entry.thing->hate = fights;
      frames(1);
      ASSERT_EQ(InCombat(), fights);
      ASSERT_FALSE(script().isRunning()) << fights;
    }
  EXPECT_TRUE(until([] { return isLogged("戦闘中はできません。"); }, 2)) << "and nobody says why";
}

TEST_F(Talk, aFullBagGetsNothing) {
  world.obey("bag 1");
  ASSERT_TRUE(until([] { return customer().part<ItemBag>().size == 1; }, 5));
  speak();
  choose(0);
  EXPECT_TRUE(shows("バッグがいっぱいですよ。"));
}

TEST_F(Talk, aJourneyEndsInAnotherArea) {
  speak();
  choose(1);
  ASSERT_TRUE(
      until([] { return AreaManager::Instance()->getAreaID() == 300 && !isWarpExe(); }, 20));
  EXPECT_FALSE(script().isRunning());
  EXPECT_FALSE(ScriptLog::Instance()->isDisplay());
  frames(60);
  EXPECT_EQ(AreaManager::Instance()->getAreaID(), 300) << "nobody can stand there";
}

void walkToShells() { Player::Instance()->UpdatePositionWithHeight(45, 123); }

TEST_F(Talk, whatTheServerDecidesIsWaitedFor) {
  walkToShells();
  ASSERT_TRUE(until([] { return script().phase == PHASE_SC_CLOSE; }, 5));
  // The page is compared with the script's own variable, because the number is the server's to
  // choose.
  EXPECT_TRUE(
      shows("足もとに貝がらが" + std::to_string(script().variables.getParam(2001)) + "枚ある。"));
}

TEST_F(Talk, ailmentsRestWhileAPlaceTellsItsStory) {
  world.obey("buff 254 600 0");
  ASSERT_TRUE(until([] { return SkillManager::GetAbnormalCondition() != 0; }, 5));
  walkToShells();
  ASSERT_TRUE(until([] { return script().phase == PHASE_SC_CLOSE; }, 5));
  // The ailment is only put aside while the script runs and has to be back once the page is
  // closed.
  EXPECT_EQ(SkillManager::GetAbnormalCondition(), 0);
  tap("next");
  EXPECT_TRUE(until([] { return SkillManager::GetAbnormalCondition() != 0; }, 5));
}

/// Something begins by itself there, as long as one stands there.
TEST_F(Talk, nothingHoldsWhoWalksIntoIt) {
  const auto player = Player::Instance();
  for (const Vector2 place : {Vector2{45, 123}, {62, 101}, {62, 121}}) {  // shells, goal and start
    SCOPED_TRACE(place.x);
    player->UpdatePositionWithHeight(place.x, place.y);
    // Reads whatever the place has to say, up to three pages; a place that says nothing just lets
    // 90 frames pass.
    for (int pages = 0; pages < 3; ++pages) {
      frames(30);
      if (script().phase == PHASE_SC_CLOSE) tap("next");
    }
    const auto walks = [&] {
      // The push forward is repeated at each look, so that a script which stops the player on the
      // way delays the walk without ending it.
      player->InputMove(0, 1);
      return std::hypot(player->m_position.x - place.x, player->m_position.z - place.y) > 4;
    };
    EXPECT_TRUE(until(walks, 5)) << player->m_position.x << " " << player->m_position.z;
    player->InputMove(0, 0);
  }
}

/// Who has tapped somebody's name too late still reads what comes next.
TEST_F(Talk, anOldTapTurnsNoPage) {
  // The guide is asked and left in one go, so the tap is still pending when the shells begin. It
  // must not count as the touch that closes their page.
  script().setSelected();
  walkToShells();
  ASSERT_TRUE(until([] { return script().phase == PHASE_SC_CLOSE; }, 5));
  frames(10);
  EXPECT_EQ(script().phase, PHASE_SC_CLOSE);
}

// ---- Whatever befalls a script, the player can walk, or is back at the title

TEST_F(Talk, whomTheServerDoesntBelieveIsLedToTheTitle) {
  world.willow.mishap(PI_EventStart, sample::Mishap::Refused);
  walkToShells();
  ASSERT_TRUE(shows("最後の会話は記録されていない", 10));
  tap("OK");
  EXPECT_TRUE(reaches("Title"));
}

TEST_F(Talk, aLostLinkLeadsBackIntoTheField) {
  // Lives to the end of the test, because the loss of the link is reported as an error and is
  // wanted here.
  const ExpectError lost("connection lost");
  world.willow.mishap(PI_EventStart, sample::Mishap::HangUp);
  walkToShells();
  ASSERT_TRUE(reaches("Reconnect"));
  world.willow.mishap(PI_EventStart, sample::Mishap::None);
  ASSERT_TRUE(reaches("Game"));
  // The player may not exist yet right after the scene is reached, so it is looked for before
  // canWalk uses it.
  EXPECT_TRUE(until([] { return Player::Instance() && canWalk(); }, 20));
}

TEST_F(Talk, aSilentServerHoldsNobodyForever) {
  world.willow.mishap(PI_EventStart, sample::Mishap::Silence);
  walkToShells();
  EXPECT_TRUE(reaches("Reconnect"));
}

/// It has answered the next one.
TEST_F(Talk, whatTheServerLeavesOutEndsNoLink) {
  const auto sendRun = [] { eventStart(0, 260, /*isFirst=*/true, {}); };
  world.willow.mishap(PI_EventStart, sample::Mishap::Silence);
  // Two equal requests, the first left unanswered. The answer to the second shows that the link
  // lives, so the missing one may not be taken for a lost connection.
  sendRun();
  frames(10);
  world.willow.mishap(PI_EventStart, sample::Mishap::None);
  sendRun();
  EXPECT_FALSE(reaches("Reconnect"));
  EXPECT_TRUE(canWalk());
}

TEST_F(Talk, aClosedWayLeavesThePlayerHere) {
  world.willow.mishap(PI_ChangeArea, sample::Mishap::Refused);
  speak();
  choose(1);
  // The warp has to be seen starting first, or the next wait would be over before it began.
  ASSERT_TRUE(until([] { return isWarpExe(); }, 5));
  ASSERT_TRUE(until([] { return !isWarpExe(); }, 20));
  EXPECT_EQ(AreaManager::Instance()->getAreaID(), 260);
  EXPECT_TRUE(until([] { return canWalk(); }, 5));
}

TEST_F(Talk, whoDiesHearsNoMore) {
  speak();
  ASSERT_TRUE(until([] { return script().phase == PHASE_SC_MENU; }, 5));
  Player::Instance()->setHP(0);
  frames(10);
  EXPECT_FALSE(script().isRunning());
  EXPECT_FALSE(sees("贈り物をください。"));
}

TEST_F(Talk, anEventTakesTheTalksPlace) {
  speak();
  ASSERT_TRUE(until([] { return sees("贈り物をください。"); }, 5));
  world.obey("script 1");
  ASSERT_TRUE(shows("草原へようこそ！", 5));
  EXPECT_FALSE(sees("贈り物をください。"));
  next();
  // Row 4 of the event's own menu ends it.
  choose(4);
  EXPECT_TRUE(until([] { return !script().isRunning() && canWalk(); }, 5));
}

TEST_F(Talk, onlyAnOpenTradeEndsIt) {
  speak();
  ASSERT_TRUE(until([] { return script().phase == PHASE_SC_MENU; }, 5));
  auto& trade = customer().part<Trade>();
  trade.begin(1, Trade::ST_REQUEST, Trade::ST_INVITE);
  frames(10);
  EXPECT_TRUE(script().isRunning()) << "anybody could end it";
  // An open item list, unlike a mere invitation, takes the talk's place.
  trade.own.state = Trade::ST_ITEMLIST;
  frames(10);
  EXPECT_FALSE(script().isRunning());
}

/// Whom a script leads somewhere stands while it asks, and is free once it is over.
TEST_F(Talk, nobodyIsLedOnForEver) {
  const auto player = Player::Instance();
  const auto lead = [&](const std::string& then) {
    // The script doesn't wait for the walk to end: the words come while the player is still being
    // led.
    play("playermove 20 140 \n" + then);
    frames(10);
  };
  lead("mes \"Come!\" \n next \n menu \"Here?\" here \n here: \n end");
  next();
  ASSERT_TRUE(until([] { return script().phase == PHASE_SC_MENU; }, 5));
  // By now the menu waits, so the walk must have been stopped; under .1 in 30 frames counts as
  // standing.
  const Vector3 place = player->m_position;
  frames(30);
  EXPECT_LT(std::hypot(player->m_position.x - place.x, player->m_position.z - place.z), .1f);

  lead("mes \"Come!\" \n next \n end");
  ASSERT_TRUE(player->walk.isScripted);
  // An open trade breaks off the script halfway. It is closed again before the player tries to
  // walk, so that a lead left over from the script would show.
  customer().part<Trade>().own.state = Trade::ST_ITEMLIST;
  frames(10);
  customer().part<Trade>().own.state = Trade::ST_IDLE;
  EXPECT_TRUE(canWalk());
  EXPECT_FALSE(player->walk.isScripted);
}

TEST_F(Talk, noEventNoChange) {
  speak();
  ASSERT_TRUE(until([] { return sees("贈り物をください。"); }, 5));
  // Neither -1 nor 99 names an event here, and the talk that is running must not be cleared for
  // them.
  script().executeServerRequest(-1, 260);
  script().executeServerRequest(99, 260);
  frames(15);
  EXPECT_TRUE(script().isRunning() && sees("贈り物をください。"));
}

/// The server repeats the talk where it was.
TEST_F(Talk, aGiftIsKeptByWhoIsCalledAwayBeforeTheEnd) {
  const int32 had = herbs();
  speak();
  choose(0);
  // The gift has been asked for, but the last page isn't closed yet.
  ASSERT_TRUE(until([] { return script().phase == PHASE_SC_CLOSE; }, 5));
  world.obey("warp 300 32 48");
  ASSERT_TRUE(
      until([] { return AreaManager::Instance()->getAreaID() == 300 && !isWarpExe(); }, 20));
  EXPECT_TRUE(until([&] { return herbs() == had + 3; }, 5));
}

}  // namespace
}  // namespace morva
