// A person talks: aloud, to a friend, to a room, and by phrases that do more than talk.
#include "net/packets/chat.h"

#include "bridge/options.h"
#include "engine/app/application.h"
#include "engine/settings/preferences.h"
#include "features/chat/flood_lock.h"
#include "features/chat/player_chat_input.h"
#include "features/chat/speech.h"
#include "features/phrase/fixed_phrases.h"
#include "net/packets/buff.h"
#include "net/packets/login.h"
#include "net/requests/group.h"
#include "sampleworld/world/parties.h"
#include "skills/rules/book.h"
#include "state/account_ban.h"
#include "state/bag.h"
#include "state/buff.h"
#include "state/customer.h"
#include "state/group.h"
#include "state/master/db_access.h"
#include "state/master/item.h"
#include "state/party.h"
#include "state/settings/feature_config.h"
#include "tests/expect_error.h"
#include "tests/game_master.h"
#include "tests/in_game.h"
#include "tests/net/received.h"
#include "tests/no_room.h"
#include "ui/menu_creater.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

constexpr int32 kAda = 2001, kCleo = 2003, kStrawHat = 3101;

// Tobin enters without a party or a guild, which the refusals below rely on.
struct Chat : InGame {
  Chat() { enter("Tobin"); }

  /// What the server hears of the player's words, in their order.
  std::vector<uint16> heard() {
    // Two frames let the words reach the server. Other packets are dropped. Taking empties the
    // record, so a bare heard() makes a test forget what came before.
    frames(2);
    auto ids = world.willow.takeHeard();
    std::erase_if(ids, [](uint16 id) { return id < PI_ChatSay || id > PI_ChatGroup; });
    return ids;
  }
  static void say(int32 type, const std::string& text, int32 target = 0) {
    // Goes past the input and its choice of channel, so a channel that setChatType() refuses can
    // be spoken to as well.
    morva::say(*chatChannel(type), text, target);
  }
  static void sayPrepared(const std::string& text) { sayInPieces(*chatChannel(MSG_SAY), text); }
  /// While the player talks to it.
  void loseThePartyWithTheLink() {
    world.obey("party Ada Bruno");
    // The party channel is refused until the client has heard of the party, hence the wait.
    ASSERT_TRUE(until([] { return PlayerChatInput::Instance()->setChatType(MSG_PARTY); }, 5));
    world.obey("cut");
    ASSERT_TRUE(reaches("Reconnect"));
    // Ada's party is ended while the client is away, so that the player comes back to none.
    world.willow.change([](sample::GameServer& willow) { gather(*willow.find("Ada"), {}); });
    ASSERT_TRUE(until(plays));
  }
  static FixedPhrases& phrases() { return *FixedPhrases::Instance(); }
  static bool reads(std::string_view text) {
    return until([=] { return isLogged(text); }, 5);
  }
};

TEST_F(Chat, isHeardByWhomItIsFor) {
  struct Case {
    int32 type;
    uint16 id;
    const char* refusal;  // for who is alone
  };
  for (const auto& [type, id, refusal] :
       std::initializer_list<Case>{{MSG_SHOUT, PI_ChatShout, nullptr},
                                   {MSG_TRADE, PI_ChatTrade, nullptr},
                                   {MSG_PARTY, PI_ChatParty, "パーティに入っていません。"},
                                   {MSG_GUILD, PI_ChatGuild, "ギルドに入っていません。"},
                                   {MSG_SAY, PI_ChatSay, nullptr}}) {
    // The refusal is setChatType()'s alone: say() below still sends its packet, so the id is heard
    // for the refused channels, too.
    const auto chat = PlayerChatInput::Instance();
    EXPECT_EQ(chat->setChatType(type), !refusal) << type;
    if (refusal) EXPECT_TRUE(reads(refusal)) << type;
    heard();
    say(type, "hello" + std::to_string(type));
    EXPECT_EQ(heard(), std::vector{id});
  }
  EXPECT_TRUE(reads("hello1")) << "the speaker hears it, too";
}

/// The field keeps what is typed from breaking lines; game servers part their orders by blanks.
TEST_F(Chat, travelsWithTheBlanksThatWereTyped) {
  PlayerChatInput::Instance()->KeyBoardOpen();
  ASSERT_TRUE(shows(getRString("chat_send"), 5));
  driver.type("hello big world");
  tap("enter");
  // The field types no-break spaces. The whole message is compared, so one that was left in it
  // would not match.
  const auto isBack = [](const TextLogData& line) { return line.message == ":hello big world"; };
  EXPECT_TRUE(until([&] { return std::ranges::any_of(textLog().GetLogList(), isBack); }, 5));
}

TEST_F(Chat, noWhisperIsSaidAloud) {
  const auto chat = PlayerChatInput::Instance();
  chat->setTellTargetUUID(kAda);
  chat->setChatType(MSG_TELL);
  chat->KeyBoardOpen();
  tap("field");
  driver.type("only you");
  // The friends go after the text was typed but before it is sent.
  customer().part<Friends>().members.clear();
  customer().raise(CHANGE_FLAG::FRIEND);
  heard();
  tap("enter");
  EXPECT_TRUE(shows("フレンド", 10)) << "where there is somebody to whisper to";
  EXPECT_EQ(heard(), std::vector<uint16>{});
}

TEST_F(Chat, goesOnWithTheSameFriendWhenAWhisperToAnotherIsLeftUnsaid) {
  const auto chat = PlayerChatInput::Instance();
  chat->setTellTargetUUID(kAda);
  ASSERT_TRUE(chat->setChatType(MSG_TELL));
  const std::function<void()> kEnds[] = {[this] { tap("cancel"); },
                                         [] { UIHierarchyManager::Instance()->AllSubHierarchy(); }};
  for (const auto& end : kEnds) {
    // whisper() changes the target at once, so leaving has to bring Ada back. The second round
    // starts from what the first restored.
    chat->whisper(kCleo);
    EXPECT_EQ(chat->TellTargetUUID(), kCleo);
    ASSERT_TRUE(shows(getRString("chat_send"), 5));
    end();
    EXPECT_TRUE(until([&] { return chat->TellTargetUUID() == kAda; }, 5));
    frames(5);
    EXPECT_TRUE(sees("To:Ada"));
  }
}

TEST_F(Chat, goesOnWithTheSameFriendWhenTheLinkBreaksOverAWhisperToAnother) {
  // The cut logs an error, which would fail the test; this has to live until the link is back.
  const ExpectError lost("connection lost");
  const auto chat = PlayerChatInput::Instance();
  chat->setTellTargetUUID(kAda);
  ASSERT_TRUE(chat->setChatType(MSG_TELL));
  chat->whisper(kCleo);
  ASSERT_TRUE(shows(getRString("chat_send"), 5));
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect") && until(plays));
  // Instance() is asked anew, as the chat from before the cut may have gone with its scene.
  ASSERT_TRUE(until([] { return PlayerChatInput::Instance()->ChatType() == MSG_TELL; }, 5));
  EXPECT_EQ(PlayerChatInput::Instance()->TellTargetUUID(), kAda);
}

TEST_F(Chat, isAloudAgainOnceTheRoomIsLeft) {
  // kPresent opens the input on whatever channel is in use. Once the room has been chosen by name
  // it stays, until the player leaves it and plain speech takes its place.
  const auto typed = [this](int32 channel) {
    PlayerChatInput::Instance()->KeyBoardOpen(channel);
    tap("field");
    driver.type("hello");
    tap("enter");
    frames(5);
    return heard();
  };
  result(CreateGroup({{.category = 1, .title = "x", .maxnum = 4}, {}}, {}).showsItself());
  ASSERT_TRUE(until([] { return customer().part<ChatRoom>().isIn(); }, 5));
  heard();
  EXPECT_EQ(typed(MSG_GROUP), std::vector<uint16>{PI_ChatGroup});
  EXPECT_EQ(typed(PlayerChatInput::kPresent), std::vector<uint16>{PI_ChatGroup});
  result(LeaveGroup({}).showsItself());
  frames(5);
  EXPECT_EQ(typed(PlayerChatInput::kPresent), std::vector<uint16>{PI_ChatSay});
}

/// The link has come back by itself: the player doesn't expect other hearers.
using ChatOfAGuild = InGame;
TEST_F(ChatOfAGuild, goesOnAfterTheLinkWasLost) {
  // Mira has a guild and Tobin doesn't. The alias gives these tests a suite of their own without
  // Chat's constructor, which would enter as Tobin.
  enter("Mira");
  ASSERT_TRUE(until([] { return PlayerChatInput::Instance()->setChatType(MSG_GUILD); }, 5));
  // setChatType() refuses a filtered channel, but the one in use before the cut has to come back
  // all the same.
  options().ChatFilterFlag = 1 << GetChatFilterBit(MSG_GUILD);  // that hides only what is read
  const ExpectError lost("connection lost");
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect") && until(plays));
  EXPECT_TRUE(until([] { return PlayerChatInput::Instance()->ChatType() == MSG_GUILD; }, 5));
}

TEST_F(ChatOfAGuild, tellsItsNoticeOnce) {
  constexpr const char* kTitle = "ギルドからのお知らせ";
  enter("Mira");
  ASSERT_TRUE(until([] { return isLogged(kTitle); }, 5));
  // Taken once the notice is in the log, so that isLogged() below looks only at what comes after
  // it.
  const size_t before = textLog().GetLogList().size();
  customer().raise(CHANGE_FLAG::GUILD_INFO);  // as when its master comes
  frames(30);
  EXPECT_FALSE(isLogged(kTitle, before));
}

/// The first way back may fail.
TEST_F(Chat, tellsThatThePartyHasGoneWithTheLink) {
  const ExpectError lost("");
  world.obey("party Ada Bruno");
  ASSERT_TRUE(until([] { return !customer().part<Party>().members.empty(); }, 5));
  // Set before the cut, so that the login on the way back is cut as well. It is lifted only after
  // isMissed is set, and the news must still come once a login succeeds.
  world.willow.mishap(PI_LoginRequest, sample::Mishap::Cut);
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  world.willow.change([](sample::GameServer& willow) { gather(*willow.find("Ada"), {}); });
  ASSERT_TRUE(until([] { return customer().part<Party>().isMissed; }, 30));
  frames(30);
  world.willow.mishap(PI_LoginRequest, sample::Mishap::None);
  ASSERT_TRUE(until(plays, 60));
  EXPECT_TRUE(reads("パーティを抜けました。"));
}

/// A phone at the edge of its Wi-Fi loses the link before it is told of the party again.
TEST_F(Chat, goesOnAfterTheLinkWasLostTwice) {
  const ExpectError lost("connection lost");
  loseThePartyWithTheLink();
  // Cut again while the party is still gone: the wish to talk to it must outlast the second loss.
  // When the party comes, the channel returns by itself.
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect") && until(plays));
  world.obey("party Ada Bruno");
  EXPECT_TRUE(until([] { return PlayerChatInput::Instance()->ChatType() == MSG_PARTY; }, 5));
}

TEST_F(Chat, isAloudThoughTheLinkWasLostIfThePlayerSaysSo) {
  const ExpectError lost("connection lost");
  loseThePartyWithTheLink();
  // Choosing a channel by hand cancels the return to the party that would otherwise follow, as in
  // the test before.
  tap("channel", "speak");
  world.obey("party Ada Bruno");
  ASSERT_TRUE(until([] { return !customer().part<Party>().members.empty(); }, 5));
  frames(5);
  EXPECT_EQ(PlayerChatInput::Instance()->ChatType(), MSG_SAY);
}

/// One that has ended meanwhile takes no words away from whoever is near.
TEST_F(Chat, isNotForAPartyThatBeginsLater) {
  const ExpectError lost("connection lost");
  loseThePartyWithTheLink();
  // After that long, a new party with Cleo and Hugo, three with the player, must not change the
  // channel.
  frames(950);  // much later
  world.obey("party Cleo Hugo");
  ASSERT_TRUE(until([] { return customer().part<Party>().members.size() == 3; }, 5));
  frames(5);
  EXPECT_EQ(PlayerChatInput::Instance()->ChatType(), MSG_SAY);
}

/// The player has been let into another one late.
TEST_F(Chat, isForTheRoomInWhichItWasBegun) {
  const auto enter = [](int32 room) {
    received(PI_GroupInfo, GroupInformation{room, "x", 1, 4, {{customer().loginAvatarUuid, "me"}}});
  };
  enter(71);
  PlayerChatInput::Instance()->KeyBoardOpen(MSG_GROUP);
  tap("field");
  driver.type("only you");
  // The words were typed for room 71, so they may not go to 72; they aren't said aloud either.
  enter(72);
  heard();
  tap("enter"), frames(5);
  EXPECT_EQ(heard(), std::vector<uint16>{});
}

TEST_F(Chat, theSameIsSaidThreeTimesAtMost) {
  // The fourth is dropped. Other words start the count anew, so the next line goes through.
  for (int i = 0; i < 4; ++i) say(MSG_PARTY, "ho!");
  EXPECT_EQ(heard().size(), 3);
  EXPECT_TRUE(reads("同じ発言は続けて3回まで"));
  say(MSG_PARTY, "hey!");
  EXPECT_EQ(heard().size(), 1);
}

TEST_F(Chat, digitsAreMaskedOnceAndPiecesKeepTheirCharacters) {
  sayPrepared("5000");
  EXPECT_TRUE(reads("5000")) << "checked twice it would be a row of eight";
  heard();
  // 𠮷 takes two units in UTF-16 and four bytes in UTF-8. The text goes out in two pieces, and the
  // second must hold this character whole, with the b behind it.
  sayPrepared(std::string(25, 'a') + "𠮷b");
  EXPECT_EQ(heard().size(), 2);
  EXPECT_TRUE(reads("𠮷b"));
}

TEST_F(Chat, whoFloodsTheOthersWaits) {
  // 60 letters go out as three pieces, which is enough to begin the wait; the next prepared text
  // is held back.
  sayPrepared(std::string(60, 'x'));
  EXPECT_EQ(heard().size(), 3);
  sayPrepared("more");
  EXPECT_EQ(heard().size(), 0);
  EXPECT_TRUE(reads("定型文の使いすぎで"));
  say(MSG_SAY, "typed");
  EXPECT_EQ(heard().size(), 1) << "what is typed isn't counted";
}

/// The phone may end the game in the background.
TEST_F(Chat, whoFloodedTheOthersNeedNotBeginToWaitAnew) {
  sayPrepared(std::string(60, 'x'));
  frames(300);
  application().pause();
  EXPECT_LT(preferences().get("CHAT_LIMIT_TIME", 0.f), ChatFloodLock::LIMIT_TIME - 5);
  application().resume();
}

TEST_F(Chat, wordsOfACelebrationEarnABuff) {
  const auto buffs = [] {
    return std::ranges::count(customer().part<BuffManager>().bufflist, 74, &BuffPacket::category);
  };
  // Nothing comes of these words said to the party, nor of the right ones in the wrong order.
  // Capitals make no difference.
  say(MSG_PARTY, "コンニチハ");
  say(MSG_SAY, "night, good!");
  frames(10);
  EXPECT_EQ(buffs(), 0);
  say(MSG_SAY, "Good NIGHT");
  EXPECT_TRUE(until([&] { return buffs() == 1; }, 5));
  // Asked directly, since heard() keeps only the ids from PI_ChatSay to PI_ChatGroup. Emptied
  // first, so that the request for the first buff doesn't count.
  world.willow.takeHeard();
  say(MSG_SAY, "good night again");
  frames(5);
  EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), PI_ChatBuff), 0) << "it still lasts";
}

TEST_F(Chat, whatIsFilteredIsNeitherReadNorSaid) {
  result(MenuCreater::CreateMenuAsync("UI_Menu_ChatFilterSetting"));
  tap("SHOUT：表示");
  EXPECT_TRUE(sees("SHOUT：非表示"));
  // This is 1 << 1: the tap has set the bit of SHOUT and no other.
  EXPECT_EQ(options().ChatFilterFlag, 2);
  PlayerChatInput::Instance()->KeyBoardOpen(MSG_SHOUT);
  tap("field");
  driver.type("hello");
  tap("enter");
  EXPECT_TRUE(reads("SHOUTはフィルターで非表示です。")) << "why one's own words don't show";
  EXPECT_FALSE(PlayerChatInput::Instance()->setChatType(MSG_SHOUT));
  tap("reset");
  EXPECT_TRUE(PlayerChatInput::Instance()->setChatType(MSG_SHOUT));
}

TEST_F(Chat, whatThePlayerDoesntWantToReadIsSaidAllTheSame) {
  world.obey("party Ada Bruno");
  ASSERT_TRUE(until([] { return PlayerChatInput::Instance()->setChatType(MSG_PARTY); }, 5));
  const auto chat = PlayerChatInput::Instance();
  chat->setTellTargetUUID(kAda);
  for (const auto& [type, id, why] :
       {std::tuple{MSG_PARTY, PI_ChatParty, "PARTYはフィルターで非表示です。"},
        {MSG_TELL, PI_ChatTell, "TELLはフィルターで非表示です。"}}) {
    // Chosen before its filter is set, because a filtered channel is refused. The assignment
    // replaces the whole mask, so the second round hides TELL alone.
    ASSERT_TRUE(chat->setChatType(type));
    options().ChatFilterFlag = 1 << GetChatFilterBit(type);
    heard();
    chat->KeyBoardOpen();
    tap("field");
    driver.type("hello" + std::to_string(type));
    tap("enter");
    frames(5);
    EXPECT_EQ(heard(), std::vector<uint16>{id});
    EXPECT_TRUE(reads(why));
  }
}

TEST_F(Chat, commandsOfGameMastersStayWithThem) {
  say(MSG_SAY, "/sall 5");
  EXPECT_EQ(heard().size(), 1) << "for others it is talk";
  becomeGameMaster();
  say(MSG_SAY, "/sall 5");
  EXPECT_EQ(heard().size(), 6);
  // An unknown order, a wrong argument and a missing one: none may slip out as talk.
  for (const char* quiet : {"/nothing", "/backstab x", "/sall"}) say(MSG_SAY, quiet);
  EXPECT_EQ(heard().size(), 0);
  say(MSG_SAY, "/backstab\u00A02");  // the blank that fields type
  EXPECT_EQ(Player::Instance()->m_debugBackStabType, 2);
}

TEST_F(Chat, aGameMasterSeesWhatTheSealLeaves) {
  constexpr int32 kBolt = 1001;
  // Seals kBolt down to level 0. After #sealcheck 1 the game master sees that level, after
  // #sealcheck 0 the level 1 without the seal.
  DBAccess::Instance().ExecSQL(asBytes("INSERT INTO SealSkill VALUES (1001, 0);\n"));
  becomeGameMaster();
  for (const auto& [order, level] : {std::pair("#sealcheck 1", 0), {"#sealcheck 0", 1}}) {
    say(MSG_SAY, order);
    EXPECT_TRUE(until([=] { return SkillManager::getSkillLvByID(kBolt) == level; }, 5)) << order;
  }
}

// ---- Phrases

struct Phrase : Chat {
  /// Says it at once, whatever was said before.
  void use(const std::string& text) {
    // A phrase is refused while another one still waits. A failed ASSERT here ends only use(), not
    // the test that called it.
    ASSERT_TRUE(until([] { return !phrases().IsFixedPhraseWaiting(); }, 5));
    phrases().set(0, {"t", text});
    heard();
    ASSERT_TRUE(phrases().UseFixedPhrase(0));
  }
  static int32 hat() {
    // m_equipUUID holds the uuid of the worn piece, so its id has to come from the bag; 0 stands
    // for no hat.
    const auto* item =
        customer().part<ItemBag>().find(Player::Instance()->m_equipUUID[Morva_Avatar::HAT]);
    return item ? item->id : 0;
  }
};

TEST_F(Phrase, leadsItsWordsToTheirChannels) {
  // A tag sends the words in front of it: "aloud" and "everybody" are shouted, "and again" goes to
  // the party and is refused, and "nobody" has no tag behind it, so it is said. Capitals and
  // full-width signs count alike.
  use("aloud @SH everybody ＠ｓｈ　and again@p nobody");
  EXPECT_EQ(heard(), (std::vector<uint16>{PI_ChatShout, PI_ChatShout, PI_ChatSay}));
  EXPECT_TRUE(reads("パーティに入っていません。"));
  EXPECT_FALSE(phrases().UseFixedPhrase(0)) << "one at a time";
}

TEST_F(Phrase, isHeardThoughItsWriterHidesSuchWords) {
  options().ChatFilterFlag = 1 << GetChatFilterBit(MSG_SAY);
  use("hello");
  EXPECT_EQ(heard(), std::vector<uint16>{PI_ChatSay});
  EXPECT_TRUE(reads("SAYはフィルターで非表示です。"));
}

TEST_F(Phrase, changesClothes) {
  const std::string name = GetItemData(kStrawHat)->name;
  use("@eq " + name + " @avoff");
  EXPECT_EQ(hat(), kStrawHat);
  EXPECT_EQ(heard(), std::vector<uint16>{});
  // Putting on what is already worn must neither take it off nor complain that it is missing.
  use("@eq " + name);
  EXPECT_EQ(hat(), kStrawHat) << "said once more, to be sure";
  EXPECT_FALSE(isLogged("を持っていません。"));
  use("@eq nosuchhat");
  EXPECT_TRUE(reads("「nosuchhat」という装備はありません。"));
}

/// One that is worn as something else isn't meant.
TEST_F(Phrase, leavesOneHatAsItIsWornAndTakesAnother) {
  auto& bag = customer().part<ItemBag>();
  // The items are copied, extended and set back whole. With two more hats, one can become the
  // decoration and @eq still finds another.
  auto items = bag.items();
  for (int32 uuid : {900'001, 900'002})
    items.push_back({.id = kStrawHat}), items.back().uuid = uuid;
  bag.set(items);
  const std::string name = GetItemData(kStrawHat)->name;
  use("@ac " + name + " @eq " + name);
  EXPECT_EQ(hat(), kStrawHat);
  const auto* decoration = bag.find(Player::Instance()->m_equipUUID[Morva_Avatar::DECORATION]);
  EXPECT_TRUE(decoration && decoration->id == kStrawHat);
}

/// Weapons for show come in several kinds under one name.
TEST_F(Phrase, takesAWeaponForShowThatFitsThePlayersOwn) {
  constexpr int32 kLuteForStaff = 9901, kLuteForSword = 9902;
  DBAccess::Instance().ExecSQL(
      asBytes("INSERT INTO ItemMaster (ItemID,Name,Type) VALUES (9901,'Lute',88);\n"
              "INSERT INTO ItemMaster (ItemID,Name,Type) VALUES (9902,'Lute',24);\n"));
  featureConfig().isUseIslandWeapon = 1;
  auto& bag = customer().part<ItemBag>();
  auto items = bag.items();
  // The id serves as uuid as well, so that shown, which holds a uuid, can be compared with it.
  for (int32 id : {kLuteForStaff, kLuteForSword})
    items.push_back({.id = id}), items.back().uuid = id;
  bag.set(items);
  auto& shown = Player::Instance()->m_equipUUID[Morva_Avatar::ISLAND_WEAPON];
  // Starts with the lute of type 88, which doesn't fit. The first order has to change it, the
  // second to keep it, and @eq must not take it off.
  shown = kLuteForStaff;
  for (const char* phrase : {"@aw Lute", "@aw Lute", "@eq Lute"}) {
    use(phrase);
    EXPECT_EQ(shown, kLuteForSword) << phrase;
  }
  EXPECT_FALSE(isLogged("を持っていません。"));
}

TEST_F(Phrase, tellsWhatCantBeDone) {
  // An order without its argument gets the same answer as one with an unknown skill.
  for (const auto [text, line] :
       {std::pair{"@skill Nothing 3 me", "そのスキルは習得していません。"},
        {"@ap 2", "まだアルクリスタは使えません。"},
        {"@skill", "そのスキルは習得していません。"}}) {
    use(text);
    EXPECT_TRUE(reads(line)) << text;
  }
}

TEST_F(Phrase, isWrittenCopiedAndKept) {
  result(MenuCreater::CreateMenuAsync("UI_Menu_FixedPhrase"));
  tap("1", "edit", "name");
  driver.type("hi");
  tap("body");
  driver.type("Hello, friends");
  tap("save");
  ASSERT_TRUE(shows("Hello，", 5));
  tap("1", "copy", "3", "paste");
  // Buttons count from 1 and find() from 0, so button 3 is phrase 2. ReadFile() then shows that
  // the paste was saved, too. The field has made the comma full-width and the blank a no-break
  // space.
  ASSERT_TRUE(phrases().find(2));
  EXPECT_EQ(phrases().find(2)->title, "hi");
  phrases().ReadFile();
  EXPECT_EQ(phrases().find(2)->text, "Hello，\u00A0friends");
  tap("1", "copy", "edit");
  driver.back();
  tap("3", "paste");
  EXPECT_EQ(phrases().find(2)->title, "hi") << "whoever edits has forgotten what they copied";
  {
    // While this lives, the phrases can't be saved. The erase must end in a message and keep the
    // phrase; after the block the same taps succeed.
    const NoRoom full("FixedPhrase");
    tap("3", "erase", "yes");
    ASSERT_TRUE(shows(NoRoom::kSaid));
    EXPECT_EQ(phrases().find(2)->title, "hi") << "it isn't gone, and isn't shown as gone";
    tap("OK");
  }
  tap("3", "erase", "yes");
  EXPECT_TRUE(until([] { return phrases().find(2)->isEmpty(); }, 5));
}

TEST_F(Phrase, isThrownAwayOnlyOnPurpose) {
  result(MenuCreater::CreateMenuAsync("UI_Menu_FixedPhrase"));
  tap("1", "edit", "body");
  driver.type("Hello");
  tap("back");
  EXPECT_TRUE(shows("失われます", 5));
  // Answering no keeps the editor open with its text. Then equip fills something in without
  // typing, and back has to ask again.
  tap("いいえ");
  frames(30);
  EXPECT_TRUE(sees("Hello"));
  tap("equip", "はい", "back");
  EXPECT_TRUE(shows("失われます", 5)) << "what was filled in counts, too";
}

}  // namespace
}  // namespace morva
