/*
 * Runs the client's socket and the requests built on it against a peer on the same machine that
 * plays the server. A test connects, starts a request as a task, steps frames so that it is sent,
 * has the peer send back bytes, and then reads the task's result. Requests and socket share
 * ConnectStatus, so many tests check that an ending writes the right status there, or leaves it
 * alone. Other answers leave their mark in the parts of customer(). Time moves with the length
 * given to a frame, while waiting for the real network uses frames without length.
 */
#include "net/client_socket.h"

#include <thread>

#include "engine/app/application.h"
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/settings/settings.h"
#include "foundation/setting.h"
#include "net/ask.h"
#include "net/packets/account.h"
#include "net/packets/avatar.h"
#include "net/packets/billing.h"
#include "net/packets/house.h"
#include "net/packets/island.h"
#include "net/packets/login.h"
#include "net/packets/shop.h"
#include "net/packets/status.h"
#include "net/requests/account_client_data.h"
#include "net/requests/avatar.h"
#include "net/requests/billing.h"
#include "net/requests/house.h"
#include "net/requests/island.h"
#include "net/requests/login.h"
#include "net/requests/shop.h"
#include "state/account_client_data.h"
#include "state/avatar.h"
#include "state/billing.h"
#include "state/customer.h"
#include "state/message.h"
#include "state/settings/feature_config.h"
#include "state/status.h"
#include "tests/net/frames.h"
#include "tests/net/peer.h"

namespace morva {
namespace {

using enum eConnection;

// The first two bytes give the length of what follows, high byte first: 2 for the id alone, which
// is 0xFFFF here.
const Bytes kPing{0, 2, 0xFF, 0xFF};

constexpr auto kGoAway = PacketIdToClient(0xEE06);  // that the game does not use
// Ends the link from inside the handling of a packet, while the socket is still busy with what it
// received.
void leave(const ZeroPacket&) { clientSocket().Disconnect(); }
const auto leaving = on<leave>(kGoAway);

struct ClientSocketTest : testing::Test {
  ClientSocketTest() {
    // With the clock stopped, the tests decide how much time passes, and thirty seconds of silence
    // take no real waiting.
    clock().stop();
    socket = SceneObject::create("Connection").add<ClientSocket>();
  }

  /// Lets frames without length pass until it holds.
  template <class Condition>
  static bool soon(Condition condition) {
    // The first ten tries don't sleep and the others wait a millisecond, so it gives up after
    // about five seconds. The link doesn't age meanwhile, as these frames have no length.
    for (int tries = 0; tries < 5000 && !condition(); ++tries) {
      stepFrame(0);
      std::this_thread::sleep_for(std::chrono::microseconds(tries < 10 ? 0 : 1000));
    }
    return condition();
  }
  template <class T>
  static T resultOf(Task<T> task) {
    EXPECT_TRUE(soon([&] { return task.done(); }));
    // This takes the result as a waiting coroutine would get it, so an exception such as Cancelled
    // is thrown here, in the test.
    return task.operator co_await().await_resume();
  }
  bool connect(int32 server = ClientSocket::GAME_SERVER) {
    bool connected = resultOf(socket->startConnectServer("127.0.0.1", peer.port(), server));
    if (connected) peer.accept();
    return connected;
  }
  /// The server's answer to a question that is being asked.
  template <class T>
  T answered(Task<T> question, const Bytes& answer) {
    stepFrame();
    peer.received();
    peer.send(answer);
    return resultOf(std::move(question));
  }

  Peer peer;
  Ref<ClientSocket> socket;
};

TEST_F(ClientSocketTest, asksForAWordAfterTwentySecondsAndGivesUpAfterThirty) {
  ASSERT_TRUE(connect());
  stepFrame(19.5);
  EXPECT_TRUE(peer.received(0).empty());
  for (int frame = 0; frame < 2; ++frame) {
    stepFrame(1);
    EXPECT_EQ(peer.received(), kPing);
  }

  peer.send(frame(PI_Ping, {}));
  stepFrame(0.1);
  peer.received(0);
  stepFrame(19);
  EXPECT_TRUE(peer.received(0).empty());

  // The peer's word has set the count back. After 19 more seconds it is too early to ask, and 19 +
  // 11.5 = 30.5 is past the thirty that end the link.
  stepFrame(11.5);
  EXPECT_EQ(socket->ConnectStatus, Error);
  EXPECT_FALSE(socket->SendZeroPacket(PI_Ping));
}

TEST_F(ClientSocketTest, outlivesAStallWhileWordsWaited) {
  ASSERT_TRUE(connect());
  peer.send(frame(PI_Ping, {}));
  // This one frame is longer than the thirty seconds allowed, but a word was waiting. It has to be
  // read before the silence is judged.
  stepFrame(31);
  EXPECT_EQ(socket->ConnectStatus, Connect);
}

TEST_F(ClientSocketTest, isNoOlderAfterAPause) {
  ASSERT_TRUE(connect());
  application().pause();
  clock().pass(60);
  application().resume();
  stepFrame(1);
  EXPECT_EQ(socket->ConnectStatus, Connect);
  EXPECT_TRUE(peer.received(0).empty());
}

TEST_F(ClientSocketTest, aServerThatIsNotThereEndsInError) {
  ExpectError error("no connection to 127.0.0.1");
  const Socket guest = peer.connected();  // or another process might open a door at that port
  peer.shutDoor();
  EXPECT_FALSE(connect());
  stepFrame();
  EXPECT_EQ(socket->ConnectStatus, Error);
}

TEST_F(ClientSocketTest, aServerThatDoesNotAnswerIsGivenUpAfterTwentySeconds) {
  ExpectError error("no connection to 127.0.0.1");
  std::vector<Socket> crowd;
  // Nobody lets these ten in, so they crowd the door and the next caller gets neither a yes nor a
  // refusal.
  for (int i = 0; i < 10; ++i) crowd.push_back(peer.knocking());
  auto link = socket->startConnectServer("127.0.0.1", peer.port(), ClientSocket::GAME_SERVER);
  stepFrame(0);
  stepFrame(19.5);
  EXPECT_FALSE(link.done());
  stepFrame(1);
  EXPECT_FALSE(resultOf(std::move(link)));
}

TEST_F(ClientSocketTest, aNewLinkReplacesOnlyOneThatIsOfNoUse) {
  struct Case {
    eConnection status;
    bool replaced;
  } const cases[] = {
      {Login, false},           {LoginFail, false}, {ServerStop, true},
      {AuthenticateFail, true}, {Error, true},
  };
  ASSERT_TRUE(connect());
  for (auto one : cases) {
    // The status is set by hand on a link that works, so it alone decides. With Login or LoginFail
    // the call is done at once and the link stays; with the other three a new one is made. The
    // answer is true either way.
    socket->ConnectStatus = one.status;
    auto again = socket->startConnectServer("127.0.0.1", peer.port(), ClientSocket::GAME_SERVER);
    if (!one.replaced) EXPECT_TRUE(again.done()) << int(one.status);
    EXPECT_TRUE(resultOf(std::move(again)));
    if (one.replaced) peer.accept();  // it waits until somebody has come anew
  }
}

TEST_F(ClientSocketTest, whoeverDisconnectsOvertakesAConnectThatStillRuns) {
  auto first = socket->startConnectServer("127.0.0.1", peer.port(), ClientSocket::GAME_SERVER);
  socket->Disconnect();
  // The attempt must not write its own outcome over the Non that Disconnect has left.
  EXPECT_FALSE(resultOf(std::move(first)));
  EXPECT_EQ(socket->ConnectStatus, Non);
}

TEST_F(ClientSocketTest, aHandlerThatEndsTheLinkIsNoFailure) {
  ASSERT_TRUE(connect());
  peer.send(frame(kGoAway, {}));
  EXPECT_TRUE(soon([&] { return socket->ConnectStatus != Connect; }));
  EXPECT_EQ(socket->ConnectStatus, Non);
}

TEST_F(ClientSocketTest, theWorldListEndsTheLinkToTheLoginServer) {
  ASSERT_TRUE(connect(ClientSocket::LOGIN_SERVER));
  peer.send(frameOf(LCPI_ServerNotice, ServerNoticePacketRes{"closed tonight"}, 2));
  ServerListPacketRes worlds{.array = {{.servername = "Morva", .hostname = "localhost"}}};
  auto list = answered(RequestServerListAsync(), frameOf(LCPI_ServerList, worlds, 2));
  ASSERT_TRUE(list);
  EXPECT_EQ(list->array.at(0).servername, "Morva");
  EXPECT_EQ(socket->serverList, list);
  EXPECT_EQ(socket->noticeMessage, "closed tonight");
  EXPECT_EQ(socket->ConnectStatus, Non);
}

TEST_F(ClientSocketTest, anEnglishTrialHasWorldsOfItsOwn) {
  const auto names = [&] {
    EXPECT_TRUE(connect(ClientSocket::LOGIN_SERVER));
    const ServerListPacketRes worlds{
        .array = {{.servername = "Morva"}, {.servername = "Trial 1"}, {.servername = "island"}}};
    std::string all;
    for (const auto& world :
         answered(RequestServerListAsync(), frameOf(LCPI_ServerList, worlds, 2))->array)
      all += world.servername + ",";
    return all;
  };
  featureConfig().iOSEnglishBeta = 1;
  settings().set("BETA_WORLD_NAME", "Trial");
  EXPECT_EQ(names(), "Morva,Trial 1,island,");
  // Nothing but the language changes between these two calls. Now Morva drops out, while island
  // stays although its name has no Trial in it.
  Setting::SetAppLanguage(Setting::LANGUAGE_ENGLISH);
  EXPECT_EQ(names(), "Trial 1,island,");
  settings().set("BETA_WORLD_NAME", "");
  EXPECT_EQ(names(), "Morva,Trial 1,island,") << "nobody has named them";
}

TEST_F(ClientSocketTest, theServerDecidesWhichAccountComesIn) {
  struct Case {
    int8 result;
    bool in;
    eConnection status;
  } const cases[] = {
      {0, true, Authenticate},      {1, false, AuthenticateFail},  {2, false, ServerStop},
      {3, false, AuthenticateFail}, {-1, false, AuthenticateFail},
  };
  for (auto one : cases) {
    // connect() has the peer accept a newcomer, and some states keep the old link instead of
    // making a new one. Ending it first gives each case a link of its own.
    socket->Disconnect();
    ASSERT_TRUE(connect());
    bool in = answered(RequestCustomerLoginAsync("me", "token"),
                       frameOf(PI_LoginCustomer, LoginCustomerPacketRes{{one.result}}));
    EXPECT_EQ(in, one.in) << int(one.result);
    EXPECT_EQ(socket->ConnectStatus, one.status) << int(one.result);
  }
}

TEST_F(ClientSocketTest, aQuestionTellsWhyItEnded) {
  constexpr auto kQuestion = PacketIdToClient(0xEE07), kElsewhere = PacketIdToClient(0xEE08);
  auto question = [&](CancelToken token = {}) {
    return ask<PacketInt, kElsewhere>(kQuestion, PacketInt{1}, kPatience, token);
  };
  ASSERT_TRUE(connect());
  EXPECT_EQ(answered(question(), frame(kElsewhere, {0, 0, 0, 7}))->value, 7);

  auto late = question();
  // Sixteen seconds outlast the question's patience but not the twenty after which the link itself
  // is doubted, so the link stays up.
  stepFrame(16);
  EXPECT_EQ(resultOf(std::move(late)).ending, Ending::TimedOut);
  EXPECT_EQ(socket->ConnectStatus, Connect);

  CancelSource player;
  auto givenUp = question(player.token());
  player.cancel();
  EXPECT_THROW(resultOf(std::move(givenUp)), Cancelled);

  auto cut = question();
  socket->Disconnect();
  EXPECT_EQ(resultOf(std::move(cut)).ending, Ending::LinkLost);
  EXPECT_EQ(resultOf(question()).ending, Ending::LinkLost) << "there is none to ask on";
}

TEST_F(ClientSocketTest, aQuestionEndsWhenNoAnswerCanCome) {
  ASSERT_TRUE(connect());
  auto silent = RequestServerEnvironmentAsync();
  stepFrame(14.9);
  EXPECT_FALSE(silent.done());
  stepFrame(0.2);
  EXPECT_FALSE(resultOf(std::move(silent)));
  EXPECT_EQ(socket->ConnectStatus, eConnection::Disconnect);

  socket->Disconnect();
  ASSERT_TRUE(connect());
  // This question belongs to the link that is cut next. Left waiting until a new one is up, it
  // must end without writing its failure into the status, as the silent one above did on its own
  // link.
  auto cut = RequestServerEnvironmentAsync();
  socket->Disconnect();
  ASSERT_TRUE(connect());
  EXPECT_FALSE(resultOf(std::move(cut)));
  EXPECT_EQ(socket->ConnectStatus, Connect);  // the new link has nothing to do with it
}

TEST_F(ClientSocketTest, anAnswerThatWaitedOutAStallCounts) {
  ASSERT_TRUE(connect());
  auto environment = RequestServerEnvironmentAsync();
  peer.send(frameOf(PI_EnvironmentValue, EnvironmentValuePacketRes{{1, 2}}));
  // Twenty seconds are more than the fifteen that this request waits, but the answer lay there
  // before the frame began, so it has to be read before time runs out.
  stepFrame(20);
  EXPECT_TRUE(resultOf(std::move(environment)));
  EXPECT_EQ(socket->ConnectStatus, Environment);
}

/// It lets nobody in while it stops, and the visitor still has to notice that.
TEST_F(ClientSocketTest, anIslandThatRefusesLeavesTheLinkAsItWas) {
  ASSERT_TRUE(connect());
  socket->ConnectStatus = Login;
  EXPECT_EQ(answered(SendIslandLogin({7}, [] {}, 5, {}),
                     frameOf(PI_IslandLogin, IslandLoginPacketRes{.result = 2})),
            Passage::Refused);
  EXPECT_EQ(socket->ConnectStatus, Login);
  peer.received(0);
  // That the loss shows as Error proves that the link was still being watched after the refusal.
  const ExpectError lost("connection lost");
  peer.hangUp();
  EXPECT_TRUE(soon([&] { return socket->ConnectStatus == Error; }));
}

TEST_F(ClientSocketTest, whoGivesUpAfterTheAnswerCameLeavesTheLinkAlone) {
  ASSERT_TRUE(connect());
  CancelSource player;
  auto house = RequestIsPickupHouseAsync(5, player.token());
  peer.send(frameOf(PI_IsPutAwayHouse, ResultPacket{1}));
  stepFrame(0);
  // The answer was read in the frame before, so giving up comes too late: the result holds and no
  // Cancelled is thrown.
  player.cancel();
  EXPECT_TRUE(*resultOf(std::move(house)));
  EXPECT_EQ(socket->ConnectStatus, Connect);
}

TEST_F(ClientSocketTest, whatTheServerSaysNextHoldsThoughItComesTogetherWithTheAnswer) {
  ASSERT_TRUE(connect());
  const auto& purse = customer().part<PlayerStatus>().status.bMoney;
  AvatarStatus status;
  status.bMoney = 1100;
  const auto sale = RequestShopSell({}, 100).showsItself();
  stepFrame();
  peer.received();
  // Both frames go out in one piece. The sale may add its 100 coins, but the status that follows
  // has the last word with 1100. Were the sale booked after it, the purse would show 1100 + 100 =
  // 1200.
  peer.send(frameOf(PI_ShopSell, ResultPacket{0}) + frameOf(PI_StatusList, status));
  EXPECT_TRUE(soon([&] { return sale.done(); }));
  EXPECT_EQ(purse, 1100) << "the price is in there already";
}

TEST_F(ClientSocketTest, theClientsOwnDataCountAsSavedOnlyWhenTheServerSaysSo) {
  ASSERT_TRUE(connect());
  auto& data = customer().part<ClientDataBinary>();
  EXPECT_TRUE(answered(RequestClientDataBinAsync(),
                       frameOf(PI_ClientDataLoad, ClientDataPacket{{1, 2, 3}})));
  EXPECT_EQ(data.data->value, (Bytes{1, 2, 3}));
  for (int8 result : {0, 1}) {
    EXPECT_EQ(answered(SendClientDataBinAsync(), frameOf(PI_ClientDataSave, ResultPacket{result})),
              result == 0);
    EXPECT_EQ(data.state, result == 0 ? ClientDataBinary::DONE : ClientDataBinary::FAILED);
  }
}

TEST_F(ClientSocketTest, aBoxThatComesInPagesAnswersWithItsLast) {
  ASSERT_TRUE(connect());
  auto& box = customer().part<PremiumBox>();
  box.items = {{{.itemid = 99}}};
  const auto page = [](int16 number, std::vector<BillingItem> items) {
    return frameOf(PI_BillingListPage, BillingItemPage{number, 2, {std::move(items)}});
  };
  EXPECT_TRUE(
      answered(RequestPremiumBox(5), page(0, {{.itemid = 5, .num = 1}, {.itemid = 6, .num = 2}}) +
                                         page(1, {{.itemid = 5, .num = 4}})));
  // Two entries from the first page and one from the second make 3, so the old 99 was replaced and
  // not added to. Item 5 is on both pages, 1 + 4 = 5.
  EXPECT_EQ(box.items->size(), 3u);
  EXPECT_EQ(box.count(5), 5);
}

struct CharactersTest : ClientSocketTest {
  CharactersTest() {
    EXPECT_TRUE(connect());
    peer.send(frameOf(PI_AvatarCatalog,
                      PersonaSlotPacket{.array = {{.uuid = 7, .name = "Ada"}, {.uuid = 8}}}));
    EXPECT_TRUE(soon([] { return bool(customer().part<AccountAvatars>().catalog); }));
  }
  static std::vector<int32> uuids() {
    std::vector<int32> all;
    for (const auto& figure : customer().part<AccountAvatars>().catalog->array)
      all.push_back(figure.uuid);
    return all;
  }
};

TEST_F(CharactersTest, onlyAKnownCharacterEntersTheWorld) {
  struct Case {
    int32 uuid;
    int8 result;
    eConnection status;
  } const cases[] = {
      {7, 0, Login},        {9, 0, LoginFail},     {7, 1, LoginFail},
      {7, 2, LogionDouble}, {7, -1, LoginUnknown},
  };
  for (auto one : cases) {
    // A second request is turned down while the first waits, and the bytes below show that it sent
    // nothing: length 6, id 1, then the first one's uuid in four bytes. The 9 isn't in the
    // catalog, so even the server's 0 doesn't let it in.
    auto entering = SendLoginRequest(one.uuid);
    EXPECT_FALSE(resultOf(SendLoginRequest(8))) << "one at a time";
    EXPECT_EQ(socket->ConnectStatus, LoginWait);
    stepFrame();
    EXPECT_EQ(peer.received(), (Bytes{0, 6, 0, 1, 0, 0, 0, uint8(one.uuid)}));
    peer.send(frameOf(PI_LoginRequest, LoginRequestPacketRes{{one.result}}));
    EXPECT_EQ(resultOf(std::move(entering)), one.status == Login);
    EXPECT_EQ(socket->ConnectStatus, one.status);
  }
  EXPECT_EQ(customer().part<MorvaAvatar>().figure->name, "Ada");

  const ExpectError lost("connection lost");  // the last one was refused
  peer.hangUp();
  EXPECT_TRUE(soon([&] { return !socket->Tcp().isOpen(); }));
  EXPECT_EQ(socket->ConnectStatus, LoginUnknown) << "the player is to read why";

  socket->Disconnect();
  EXPECT_FALSE(resultOf(SendLoginRequest(7)));
  EXPECT_EQ(socket->ConnectStatus, Non);  // nothing was sent, so nothing to wait for
}

/// They wait while the player is on the way somewhere, and the link may be lost then.
TEST_F(CharactersTest, gainsAreToldToWhoeverMadeThemAlone) {
  const auto waiting = [] { return customer().part<ServerMessageManager>().messages.size(); };
  for (auto [uuid, told] : {std::pair(7, 1u), {8, 0u}}) {
    customer().loginAvatarUuid = 7;
    customer().part<ServerMessageManager>().messages = {{PI_MesItemFull, {}}};
    auto entering = SendLoginRequest(uuid);
    // Checked before the server answers: the message stays for 7, who was in the world last, and
    // is dropped as soon as 8 asks to enter.
    EXPECT_EQ(waiting(), told) << uuid;
    peer.send(frameOf(PI_LoginRequest, LoginRequestPacketRes{{0}}));
    EXPECT_TRUE(resultOf(std::move(entering)));
  }
}

TEST_F(CharactersTest, aNewCharacterIsThereOnceTheServerHasMadeIt) {
  const NewAvatar wish{.name = "Bea", .hairType = 1, .hairColor = 2, .faceType = 3, .gender = 1};
  // The answer carries the new character's number, and 0 means that none was made. So the catalog
  // stays as it was here and gains the 9 below.
  EXPECT_FALSE(answered(CreateAvatarAsync(wish), frame(PI_CreateAvatarExtend, {0, 0, 0, 0})));
  EXPECT_EQ(socket->ConnectStatus, AvatarCreateFail);
  EXPECT_EQ(uuids(), (std::vector{7, 8}));

  EXPECT_TRUE(answered(CreateAvatarAsync(wish), frame(PI_CreateAvatarExtend, {0, 0, 0, 9})));
  EXPECT_EQ(socket->ConnectStatus, Login);
  EXPECT_EQ(uuids(), (std::vector{7, 8, 9}));
  EXPECT_EQ(customer().part<MorvaAvatar>().figure->name, "Bea");

  stepFrame();
  peer.received(0);
  CancelSource player;
  player.cancel();
  // The token is cancelled before the request starts, so nothing may reach the server and Bea
  // stays the chosen figure.
  EXPECT_THROW(resultOf(CreateAvatarAsync({.name = "Cid"}, player.token())), Cancelled);
  stepFrame();
  EXPECT_TRUE(peer.received(0).empty());
  EXPECT_EQ(customer().part<MorvaAvatar>().figure->name, "Bea");
}

TEST_F(CharactersTest, aCharacterGoesOnlyWhenTheServerDeletesIt) {
  EXPECT_FALSE(answered(AvatarDeleteAsync(7), frame(PI_AvatarDelete, {1})));
  EXPECT_EQ(uuids(), (std::vector{7, 8}));
  EXPECT_TRUE(answered(AvatarDeleteAsync(7), frame(PI_AvatarDelete, {0})));
  EXPECT_EQ(uuids(), std::vector{8});
}

}  // namespace
}  // namespace morva
