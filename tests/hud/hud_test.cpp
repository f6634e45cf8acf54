// A player goes by the HUD: the list of menus, the message log, the map, and what shows when.
#include "battle/buff.h"
#include "battle/monster_manager.h"
#include "battle/targeting.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/app/application.h"
#include "engine/input/input.h"
#include "engine/settings/preferences.h"
#include "engine/ui/picture.h"
#include "engine/ui/text/text_layout.h"
#include "features/chat/player_chat_input.h"
#include "features/target/menu_vicinage_player_target.h"
#include "foundation/screen_signals.h"
#include "hud/header_game_main.h"
#include "hud/menu_list_display.h"
#include "hud/mini_map_display.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "hud/text_log_display.h"
#include "net/packets/account.h"
#include "net/packets/buff.h"
#include "net/packets/faith.h"
#include "net/packets/guild.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/party.h"
#include "state/settings/feature_config.h"
#include "tests/in_game.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_surroundings.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_input_field.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

// Puts Mira on the field before each test, and can do so again within one. The helpers see only
// what the driver reports as shown at that moment, so a test has to let frames pass, with until()
// or frames(), before it looks for the effect of what it did.
struct Hud : InGame {
  void SetUp() override { begin("Mira"); }
  void begin(const std::string& character) {
    enter(character);
    // A failed ASSERT leaves only this function. Coming from SetUp it also keeps the test from
    // running, but a test that calls begin() itself goes on.
    ASSERT_TRUE(until(isFree, 10)) << "the field doesn't become free";
  }
  static bool isFree() {
    // The fade must be gone and exactly one menu button there; none or two of them don't count as
    // a free field.
    const auto& shown = Driver::shown();
    return std::ranges::count(shown, "UI_FadeScreen", &ShownThing::id) == 0 &&
           std::ranges::count(shown, "menu", &ShownThing::id) == 1;
  }
  /// Stands where the player looks.
  static Ref<Vicinage> greta() {
    // Gives nothing while the camera doesn't show her, so a test that turns the camera has to keep
    // the reference it got before.
    for (auto& [uuid, who] : VicinageManager::Instance()->getVicinageArray())
      if (who->m_name == "Greta" && who->GetVisible()) return who;
    return nullptr;
  }
  static bool has(const std::string& id) {
    return std::ranges::count(Driver::shown(), id, &ShownThing::id) > 0;
  }
  /// Where fingers touch it.
  static Vector2 touchable(const std::string& id) {
    // Shown areas count y from the bottom, touches from the top: on a screen 720 high, a center at
    // y 700 is touched at 20.
    const Vector2 center = Driver::find(id).area.center();
    return {center.x, application().screenSize().y - center.y};
  }
  static std::vector<std::string> menus() {
    std::vector<std::string> names;
    // Keeps the order in which the driver reports the labels, which the test of the sorted list
    // compares.
    for (auto& thing : Driver::shown())
      if (thing.id == "text" && !thing.text.empty()) names.push_back(thing.text);
    return names;
  }
};

TEST_F(Hud, twoQuickTapsInItsCornerLeadFromAMenuToTheField) {
  tap("menu", "キャラクター", "装備");
  ASSERT_TRUE(until([] { return has("back"); }, 5));
  frames(30);
  // The place is read once, before the first tap, so the second one falls on the same spot
  // whatever has changed there. At seven frames a tap, it comes while the first may still be
  // taking effect.
  const Vector2 corner = touchable("back");
  for (int taps = 0; taps < 2; ++taps) {
    input().touch(1, Touch::Began, corner);
    frames(3);
    input().touch(1, Touch::Ended, corner);
    frames(4);
  }
  frames(30);
  EXPECT_FALSE(has("back"));
  EXPECT_FALSE(has("menuList"));
}

TEST_F(Hud, theListOfMenusKeepsTheOrderThatThePlayerGaveIt) {
  tap("menu");
  EXPECT_EQ(menus(), (std::vector<std::string>{"キャラクター", "アイテム", "コミュニティ",
                                               "アイランドへ", "設定", "ログアウト"}));
  tap("キャラクター");
  EXPECT_TRUE(sees("ステータス"));
  tap("menuBack", "menuSort");
  ASSERT_TRUE(until([] { return UIHierarchyManager::Instance()->GetAllHierarchyCount() == 1; }, 5));
  UIHierarchyManager::Instance()->TopSubHierarchy();
  EXPECT_EQ(preferences().get("MenuDisplaySortData", std::string()), "");

  MenuOrders orders;
  orders.load();
  // Entries that an order doesn't name follow in their usual sequence: {5, 0} puts 設定 and キャラクター
  // first and leaves the other four as they were. The order for parent 4, one level down, must not
  // disturb this one.
  orders.set({}, {5, 0});
  orders.set({.Hierarchy = 1, .ParentId = 4}, {19});
  EXPECT_EQ(preferences().get("MenuDisplaySortData", std::string()),
            R"({"SortDataList":[{"Type":0,"Hierarchy":0,"ParentId":0,"IdList":[5,0]},)"
            R"({"Type":0,"Hierarchy":1,"ParentId":4,"IdList":[19]}]})");
  begin("Mira");
  tap("menu");
  EXPECT_EQ(menus(), (std::vector<std::string>{"設定", "キャラクター", "アイテム", "コミュニティ",
                                               "アイランドへ", "ログアウト"}));
}

TEST_F(Hud, whatIsInTheWayGoesWhileSomethingElseIsOpen) {
  const auto confirm = [] { CreateWindow<WindowConfirm>({.TitleText = "notice"}); };
  world.obey("party Ada Bruno");
  ASSERT_TRUE(until([] { return sees("Ada") && has("member1"); }, 5));
  struct Case {
    const char* open;
    std::function<void()> begin, end;
    bool hasPad, hasParty;
  };
  // The rows run one after the other in the same game. Each end closes what its begin opened, and
  // the last row, with nothing open, fails if the pad or the party didn't come back.
  for (const auto& [open, begin, end, hasPad, hasParty] : {
           Case{"nothing", [] {}, [] {}, true, true},
           {"the list", [&] { tap("menu"); }, [&] { tap("menu"); }, false, false},
           {"a window", confirm, [] { UIHierarchyManager::Instance()->AllSubHierarchy(); }, true,
            false},
           {"nothing again", [] {}, [] {}, true, true},
       }) {
    begin();
    frames(10);
    EXPECT_EQ(has("MovePad"), hasPad) << open;
    EXPECT_EQ(has("member1"), hasParty) << open;
    end();
    frames(10);
  }
}

TEST_F(Hud, theLogShowsWhatIsNewAndAllOfItAtATap) {
  auto& log = textLog();
  // Odd lines are news without a speaker, even ones are said by Ada. So line29 and line30 tell the
  // kinds apart: once say is chosen, only line30 may remain.
  for (int i = 1; i <= 30; ++i)
    log.SetLog(i % 2 ? MSG_INFO : MSG_SAY, fmt::format("line{}", i), 0,
               i % 2 ? Speaker{} : Speaker{2001, "Ada"});
  ASSERT_TRUE(until([] { return sees("line30"); }, 20));
  const auto window = TextLogDisplay::Instance();
  // The number of lines depends on what else is open: five on the field, four beside the list, 24
  // unfolded and two in a menu.
  EXPECT_EQ(window->currentDisplayLogLine(), 5);
  tap("menu");
  EXPECT_EQ(window->currentDisplayLogLine(), 4);
  tap("area");
  EXPECT_EQ(window->currentDisplayLogLine(), 24);
  tap("say");
  frames(2);
  EXPECT_TRUE(sees(":line30"));
  EXPECT_FALSE(sees("line29"));
  tap("trade");
  frames(2);
  EXPECT_TRUE(sees("ログはありません。"));
  tap("area");
  EXPECT_EQ(window->currentDisplayLogLine(), 4);
  // Unfolds the log and chooses a kind that has no lines. Opening the menu must then fold it and
  // also drop that choice, or the two lines would stay empty.
  tap("area", "trade");
  result(MenuCreater::CreateMenuAsync("UI_Menu_FriendListSetting"));
  EXPECT_EQ(window->currentDisplayLogLine(), 2);
  frames(2);
  EXPECT_FALSE(sees("ログはありません。")) << "folded, it shows all kinds again";
}

TEST_F(Hud, aNoticeForAllNeverCoversTheField) {
  // The repeated phrase is 16 letters long, so the twelve shifts bring the cut to twelve different
  // places in it, among narrow letters and wide ones.
  for (int shift = 0; shift < 12; ++shift) {  // the cut falls into other letters
    std::string notice(size_t(shift), 'i');
    for (int i = 0; i < 100; ++i) notice += " ill maintenance";
    textLog().SetLog(MSG_GM, notice, 0, {1, "GM"});
    // Each notice begins with one i more than the one before, so this waits for the new text and
    // can't be met by the old one still on the screen.
    ASSERT_TRUE(shows(notice.substr(0, size_t(shift) + 4), 5));
    const auto& shown = Driver::find("gmText").text;
    EXPECT_TRUE(shown.ends_with("…"));
    EXPECT_EQ(lineStarts(shown, 28, 904).size(), 3u) << shown;
  }
  world.obey("script 1");
  EXPECT_TRUE(until([] { return !has("gmText"); }, 10)) << "it covers what one can answer";
}

TEST_F(Hud, theLogIsReadInMenusAndOverWindows) {
  result(MenuCreater::CreateMenuAsync("UI_Menu_FriendListSetting"));
  const auto window = TextLogDisplay::Instance();
  EXPECT_EQ(window->currentDisplayLogLine(), 2);
  ASSERT_TRUE(shows("新しいギルドクエスト", 20)) << "the last of what one reads at first";
  textLog().SetLog(MSG_ERROR, "nobody");
  ASSERT_TRUE(shows("nobody", 20));
  // Areas reach upwards from y to top(). The middle of the line must lie within the height of the
  // title, and the line must start right of the title's end.
  const auto line = Driver::find("\"nobody\"").area, title = Driver::find("title").area;
  EXPECT_TRUE(line.center().y > title.y && line.center().y < title.top() && line.x > title.right())
      << "beside the title";
  tap("area");
  EXPECT_EQ(window->currentDisplayLogLine(), 24) << "all of it, over the menu";
  tap("back");
  EXPECT_EQ(window->currentDisplayLogLine(), 2) << "whoever taps beside it folds it";
  EXPECT_EQ(UIHierarchyManager::Instance()->GetMenuHierarchyCount(), 1) << "the menu was touched";

  std::string said;
  // Declared after said, so it is destroyed first and no toast can be written into a string that
  // is gone.
  Subscriptions listening;
  screenSignals().toast.add(listening, [&](const std::string& toast) { said = toast; });
  textLog().SetLog(MSG_INFO, "inMenu");
  ASSERT_TRUE(shows("inMenu", 20));
  // The same text goes out twice, with said cleared in between: a notice must not be swallowed
  // because it equals the last one.
  for (const char* why : {"it stands over the field", "they say it again for who missed it"}) {
    textLog().SetLog(MSG_GM, "Lost? Ask a@b.example.");
    EXPECT_TRUE(until([&] { return said == "Lost? Ask a@b.example."; }, 5)) << why;
    said.clear();
  }
  CreateWindow<WindowInputField>({});
  // What is said in chat isn't made a toast: hello comes first, yet the first toast to arrive is
  // the news that follows it.
  textLog().SetLog(MSG_SAY, "hello");
  const std::string hidden =
      "You stood where nobody can stand, and are led to a safe place, from where the way goes on.";
  textLog().SetLog(MSG_INFO, hidden);
  EXPECT_TRUE(until([&] { return !said.empty(); }, 5));
  EXPECT_EQ(said, hidden) << "the log would part a word";

  said.clear();
  // The error, third of forty, is moved ahead of 0 and 1, which keep their order. Three line
  // breaks mean four lines in all.
  for (int i = 0; i < 40; ++i) textLog().SetLog(i == 2 ? MSG_ERROR : MSG_INFO, std::to_string(i));
  ASSERT_TRUE(until([&] { return !said.empty(); }, 5));
  EXPECT_TRUE(said.starts_with("2\n0\n1\n")) << said;
  EXPECT_EQ(std::ranges::count(said, '\n'), 3) << "all of them would cover the window";
}

TEST_F(Hud, aNameInTheLogAimsAtWhoSpoke) {
  // She has to be there first, since her uuid goes into the line as its speaker and is what the
  // aim must hold after the tap.
  ASSERT_TRUE(until([] { return bool(greta()); }, 10));
  textLog().SetLog(MSG_SAY, "hello", 0, {greta()->uuid, "Greta"});
  ASSERT_TRUE(shows(":hello", 5));
  driver.tap("speaker");
  EXPECT_EQ(target().id, greta()->uuid);
}

TEST_F(Hud, whatThePlayerSaysIsHeard) {
  tap("channel", "toParty");
  EXPECT_TRUE(shows("パーティに入っていません。", 5));
  const auto shortcuts = ShortCutManager::Instance();
  // With five rows, shortcuts lie under the open list of channels. The next two taps try both
  // sides of that: a slot must still answer while the list is open, and a channel must still win
  // over the slots it covers.
  shortcuts->SetUsuallyShortCutLine(5);
  tap("channel", "slot10");
  EXPECT_EQ(shortcuts->UsuallyShortCutPage(), 2) << "below the open list shortcuts are felt";
  tap("channel", "toTraders");
  EXPECT_TRUE(until([] { return PlayerChatInput::Instance()->ChatType() == MSG_TRADE; }, 5))
      << "though many shortcuts lie there";
  // Cancelling the input keeps the channel: cry is chosen here, and the text entered the second
  // time still goes out as a shout.
  tap("channel", "cry", "chat", "キャンセル");
  tap("chat");
  ASSERT_TRUE(until([] { return bool(findAny<WindowInputField>()); }, 5));
  driver.type("おはよう");  // the keyboard is open
  input().key(Key::Enter, true);
  input().key(Key::Enter, false);
  ASSERT_TRUE(shows(":おはよう", 5));
  EXPECT_EQ(textLog().GetLogList().back().m_type, MSG_SHOUT);
}

TEST_F(Hud, theBackKeyClosesTheListOfChannelsFirst) {
  constexpr const char* kQuestion = "ゲームを終了しますか？";
  // The group is found before the list has been opened, so its presence says nothing; touchable
  // tells whether the list is open.
  const auto list = findObject("channelList")->find<OpacityGroup>();
  tap("channel");
  EXPECT_TRUE(list->touchable);
  driver.back(), frames(15);
  EXPECT_FALSE(list->touchable || sees(kQuestion));
  driver.back();
  EXPECT_TRUE(shows(kQuestion, 5));
}

TEST_F(Hud, thePlayerReadsWhomAWhisperReaches) {
  const auto chat = PlayerChatInput::Instance();
  chat->setTellTargetUUID(customer().part<Friends>().members.at(0).playeruuid);
  // A target alone doesn't bring up the name. It shows with the channel for whispers and goes with
  // the change to another one, though the test never clears the target.
  chat->setChatType(MSG_TELL);
  frames(1);
  EXPECT_TRUE(sees("To:Ada"));
  chat->setChatType(MSG_SAY);
  frames(1);
  EXPECT_FALSE(sees("To:Ada"));
}

TEST_F(Hud, whoHasAFaithIsStrongerByIt) {
  // The highest level counts, not the sum: 5 and 30 add 30 to 420, where a sum would show 455. The
  // open faith is the first one, so the menu names its level 5 and the bar follows its experience,
  // which is half of what that level needs.
  featureConfig().isUseFaith = 1;
  world.willow.tell("Mira", [](auto& mira) {
    mira.send(FaithInfoPacket{.faithStatusInfo = {.faithId = 1, .openFaith = 1},
                              .faithLevelInfos = {{.faithId = 1, .level = 5, .exp = 14'551'200},
                                                  {.faithId = 2, .level = 30}}});
  });
  EXPECT_TRUE(shows("Lv.450", 5)) << "420 of its own, 30 of the highest faith";
  EXPECT_FALSE(sees("Lv.420 + 30　火 5")) << "it would cover the scene";
  tap("menu");
  EXPECT_TRUE(shows("Lv.420 + 30　火 5", 5));
  EXPECT_NEAR(findObject("exp")->find<Picture>()->amount, .5f, .01f);
}

TEST_F(Hud, aMenuCanHaveTheHeaderTellOfTheGuild) {
  world.willow.tell("Mira", [](auto& mira) {
    // The header is put together from three packets: the name comes from the first, the 2 of 2/110
    // from the two members in the second, the level and the full bar from the third.
    mira.send(Information{.guilduuid = 7, .guildname = "Larks"});
    mira.send(MemberListPacket{{{.avataruuid = mira.uuid()}, {.avataruuid = 2001}}});
    mira.send(GuildExpPacket{.level = 2, .exp = 165});
  });
  HeaderGameMain::Instance()->SetHeaderDisplayType(HeaderDisplayType::GuildStatus);
  ASSERT_TRUE(shows("Larks", 5));
  EXPECT_TRUE(sees("ギルドLv.2"));
  EXPECT_TRUE(sees("2/110"));
  EXPECT_FLOAT_EQ(findObject("guildExp")->find<Picture>()->amount, 1);
  HeaderGameMain::Instance()->SetHeaderDisplayType(HeaderDisplayType::PlayerStatus);
  frames(1);
  EXPECT_FALSE(sees("Larks"));
}

TEST_F(Hud, theShopIsReachedBesideTheOpenList) {
  EXPECT_FALSE(has("shop"));
  // The button exists only while the list is open, so the menu has to be tapped before it.
  tap("menu", "shop");
  EXPECT_TRUE(shows("はい", 5));
}

TEST_F(Hud, aMarkerOnTheLargeMapSendsThePlayerThere) {
  tap("menu");
  driver.tap("map");
  frames(2);
  // The large map goes with the open list: it comes by a tap on the small one beside the list, and
  // closing the list makes it small again.
  ASSERT_EQ(MiniMapDisplay::Instance()->mode(), MiniMapDisplay::Big);
  const Rect map = driver.find("mapFinger").area;
  const Vector2 from = map.center(), to = from + Vector2{40, 30};
  driver.drag(from, to, 0.3);
  EXPECT_TRUE(shows("目的地へ向かいます。", 5));
  tap("menu");
  EXPECT_EQ(MiniMapDisplay::Instance()->mode(), MiniMapDisplay::Default);
}

/// A palm on the pad, say.
TEST_F(Hud, onlyTheThumbThatWentDownFirstLeadsThePlayer) {
  const Vector2 pad = touchable("MovePad"), far{90, 0};
  // This name hides the function input() for the rest of the test, which is why touch has to call
  // morva::input().
  const auto input = [&] { return Player::Instance()->walk.touchInput; };
  const auto touch = [&](int64 finger, Touch::Phase phase, Vector2 way) {
    morva::input().touch(finger, phase, pad + way);
    frames(1);
  };
  touch(1, Touch::Began, {});
  touch(1, Touch::Held, far);
  const Vector2 way = input();
  ASSERT_NE(way, Vector2());
  // The second finger pushes the opposite way. If it took over, the direction would turn round,
  // and if both counted, they would cancel out; lifting it must not stop the walk either.
  touch(2, Touch::Began, {});
  touch(2, Touch::Held, -far);
  EXPECT_EQ(input(), way);
  touch(2, Touch::Ended, {});
  EXPECT_EQ(input(), way);
  touch(1, Touch::Ended, far);
  EXPECT_EQ(input(), Vector2());
}

TEST_F(Hud, arrowKeysWalkOnlyWhileAThumbCould) {
  const auto walks = [&] {
    input().key(Key::Left, true);
    frames(2);
    const bool isWalking = Player::Instance()->walk.touchInput != Vector2();
    // Lets go and waits before answering, so that the next call starts with no key down and the
    // player at rest.
    input().key(Key::Left, false);
    frames(2);
    return isWalking;
  };
  EXPECT_TRUE(walks());
  input().key(Key::Back, true);
  frames(1);
  input().key(Key::Back, false);
  frames(15);
  EXPECT_FALSE(walks()) << "behind the question whether to leave";
}

/// An invitation may come while a finger looks for the goal, or a way elsewhere.
TEST_F(Hud, nobodyWalksToAGoalThatWasNotChosen) {
  tap("menu");
  driver.tap("map");
  frames(2);
  const Vector2 middle = touchable("mapFinger"), goal = middle + Vector2{40, -30};
  // Leaves the finger down on purpose. The goal is chosen only when the finger is lifted, and each
  // of the two cases puts something between the touch and that moment.
  const auto seek = [&] {
    input().touch(1, Touch::Began, middle);
    frames(1);
    input().touch(1, Touch::Held, goal);
    frames(2);
  };
  seek();
  world.obey("warp 300 20 20");
  // The finger must be lifted only once the new area is being played, or the goal would still
  // belong to the old map.
  ASSERT_TRUE(until([] { return AreaManager::Instance()->getAreaID() == 300 && plays(); }, 20));
  input().touch(1, Touch::Ended, goal);
  EXPECT_FALSE(shows("目的地へ向かいます。", 2));

  seek();
  CreateWindow<WindowConfirm>({.TitleText = "notice"});
  frames(2);
  EXPECT_EQ(MiniMapDisplay::Instance()->mode(), MiniMapDisplay::Default);
  input().touch(1, Touch::Ended, goal);
  EXPECT_FALSE(shows("目的地へ向かいます。", 2));
}

TEST_F(Hud, aTapOnOneselfAimsAndTheNextOneActs) {
  const auto player = Player::Instance();
  // Makes emotion 1 the selected shortcut, so that the second tap has something to do; its number
  // on the avatar shows that it was done.
  selectedShortcut() = [] { return ShortCutSaveDataUnit{TYPE_EMOTION, 1}; };
  driver.tap("player");
  EXPECT_EQ(target().type, Target::SELF);
  EXPECT_TRUE(target().isShown);
  driver.tap("player");
  EXPECT_FALSE(target().isShown);
  EXPECT_EQ(player->getAvatar().GetCurrentShortucutEmotionID(), 1);
  // The target is the player's own uuid, but under the type for others. It must be recognized as
  // the same person, so this tap already counts as the second: it acts and lets go instead of
  // aiming anew.
  setTarget(Target::VICINAGE, customer().loginAvatarUuid);  // as skills for others do
  driver.tap("player");
  EXPECT_FALSE(target().isShown);
}

/// What elements of that id say, from the first one on.
std::vector<std::string> textsOf(const std::string& id) {
  std::vector<std::string> texts;
  for (auto& thing : Driver::shown())
    if (thing.id == id) texts.push_back(thing.text);
  return texts;
}

TEST_F(Hud, buffsShowWhileTheyMatterAndAllOfThemBesideTheList) {
  const auto buff = [](int32 category, int32 seconds) {
    return std::make_shared<Buff>(category, 7019, 1, seconds * 1000);
  };
  // The special one is put first and told in percent, not seconds. The others keep the order of
  // the list and aren't sorted by time, else the one with 9 seconds would be seen; it and the one
  // with 70 find no room.
  SkillManager::Keeper::Instance()->buffList = {buff(3, 30), buff(4, 50), buff(5, 70),
                                                buff(Buff::CATEGORY_SWORDTEMPEST, 90), buff(7, 9)};
  frames(1);
  EXPECT_EQ(textsOf("left"), (std::vector<std::string>{"90%", "30秒", "50秒"}))
      << "special ones go first, and there is room for three";
  tap("menu");
  EXPECT_EQ(textsOf("left").size(), 5);
}

TEST_F(Hud, whatAFightLeavesIsSeen) {
  world.obey("fight");
  EXPECT_TRUE(until([] { return textsOf("buff") == std::vector<std::string>{"能力上昇"}; }, 5));
  EXPECT_TRUE(has("ailment"));
  EXPECT_EQ(textsOf("who"), (std::vector<std::string>{"Ada", "Bruno"}));
}

TEST_F(Hud, aMemberOfThePartyIsAimedAtByARow) {
  world.obey("party Greta Juri");
  ASSERT_TRUE(until([] { return greta() && textsOf("who").size() == 2; }, 10));
  driver.tap("member1");
  frames(2);
  EXPECT_EQ(target().id, greta()->uuid);
  EXPECT_EQ(textsOf("targetName"), std::vector<std::string>{"Greta"});
  const auto friendly = greta();
  // Half a turn puts her behind the camera. A member of the party stays the target there, unlike a
  // stranger, who is let go.
  fieldCamera().SetScriptRotationYForce(fieldCamera().getRotation().y + 180);
  frames(10);
  EXPECT_FALSE(friendly->GetVisible());
  EXPECT_EQ(target().id, friendly->uuid) << "a heal for them is no less wanted";
  selectedShortcut() = [] { return std::optional<ShortCutSaveDataUnit>(); };
  driver.tap("member1");
  EXPECT_FALSE(target().isShown) << "without a skill the second tap lets go";
}

/// Else the panel would go on showing them in place of the foe, and heals would go to them.
TEST_F(Hud, aStrangerWhoWasTappedInPassingIsLetGoBehindTheCamera) {
  ASSERT_TRUE(until([] { return bool(greta()); }, 10));
  const auto stranger = greta();
  ASSERT_TRUE(setTarget(Target::VICINAGE, stranger->uuid));
  frames(2);
  EXPECT_EQ(target().id, stranger->uuid);
  fieldCamera().SetScriptRotationYForce(fieldCamera().getRotation().y + 180);
  frames(10);
  EXPECT_EQ(target().type, Target::NON);
  // The menu is opened by uuid alone, so it has to work for someone who is neither aimed at nor in
  // sight.
  openPlayerMenu(stranger->uuid);  // as a tap on her name in the log does
  EXPECT_TRUE(until([] { return has("trade"); }, 5)) << "nobody has to look for her in the list";
}

TEST_F(Hud, theHateOfAMonsterRisesByAndByAndNeverTooFar) {
  world.obey("warp 260 60 140");
  // Both must hold: the warp has ended and the area has its monsters, because the next step picks
  // one near the player.
  ASSERT_TRUE(until(
      [] { return !isWarpExe() && !MonsterManager::Instance()->getMonstarList().empty(); }, 20));
  const auto monster =
      MonsterManager::Instance()->getAutoTargetMonster({.around = Player::Instance()->m_position});
  ASSERT_TRUE(monster);
  // Starts from nothing, so that the bar has the whole way to climb and a jump or an overshoot
  // would be noticed.
  monster->hate = 0;
  ASSERT_TRUE(setTarget(Target::MONSTER, monster->uuid));
  frames(2);
  const auto bar = findObject("hateBar")->find<Picture>();
  float shown = bar->amount;
  for (int i = 0; i < 200; ++i) {
    // 204 of 255 is the 0.8 that the bar has to reach. It is set anew before each frame because it
    // fades, and for the same reason the bar may fall back by one step of 255.
    monster->hate = 204;
    frames(1);
    EXPECT_GE(bar->amount, shown - 1 / 255.f) << "it is forgotten a little in each frame";
    EXPECT_LE(bar->amount, .8f + 1e-4f);
    shown = bar->amount;
  }
  EXPECT_NEAR(shown, .8f, .01f);
}

TEST_F(Hud, whoAttacksHasANameAndTakesNobodysAim) {
  world.obey("warp 260 60 140");
  ASSERT_TRUE(until(
      [] { return !isWarpExe() && !MonsterManager::Instance()->getMonstarList().empty(); }, 20));
  auto& player = *Player::Instance();
  const auto monster = MonsterManager::Instance()->getAutoTargetMonster({player.m_position});
  ASSERT_TRUE(monster);
  // No target has been set at this point: hate alone makes the panel name the monster.
  monster->hate = 204;
  frames(2);
  EXPECT_EQ(textsOf("targetName"), std::vector<std::string>{monster->m_name});

  player.battle.isAutomatic = true;
  monster->stand({player.m_position.x, player.m_position.z});
  setTarget(Target::SELF, customer().loginAvatarUuid);  // the first press of a potion
  // Two aims exist side by side. The hit turns the automatic fight to the monster, while the aim
  // at oneself, set just before, must stay, since the next use of a skill on oneself depends on
  // it.
  player.Damaged(monster->uuid);
  EXPECT_EQ(player.battle.target, monster->uuid);
  EXPECT_TRUE(AutoTarget(Skill::TYPE1_SELF_SUPPORT)) << "the second one doesn't drink it";
}

}  // namespace
}  // namespace morva
