// A question that is never answered harms no other, and one that is answered late counts for what
// it was about. So it must be with everything that the server grants without saying what it grants.
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "net/packets/buff.h"
#include "net/packets/faith.h"
#include "net/packets/farm.h"
#include "net/packets/login.h"
#include "net/requests/bag.h"
#include "net/requests/faith.h"
#include "net/requests/farm.h"
#include "net/requests/fishing.h"
#include "net/requests/guild_shop.h"
#include "net/requests/island.h"
#include "net/requests/mascot.h"
#include "net/requests/pet_care.h"
#include "net/requests/pet_fight.h"
#include "net/requests/relic.h"
#include "net/requests/shop.h"
#include "net/requests/skill.h"
#include "net/requests/storage.h"
#include "net/requests/zuridodur.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/fishing.h"
#include "state/island.h"
#include "state/mascot.h"
#include "state/pet_care.h"
#include "state/relic.h"
#include "state/status.h"
#include "state/storage.h"
#include "state/zuridodur.h"
#include "tests/net/frames.h"
#include "tests/net/peer.h"

namespace morva {
namespace {

// ---- What each user asks about thing 1 or 2, and where it shows that it was granted

std::set<int32> told;  // what callbacks have heard of

template <class Part>
Part& part() {
  return customer().part<Part>();
}
// The number is captured by value, since the callback may run long after the asker has returned.
std::function<void()> tells(int32 which) {
  return [=] { told.insert(which); };
}
bool isTold(int32 which) { return told.contains(which); }
/// Of what the server tells anew when it is in doubt: the purse alone wouldn't show it here.
void noteYes(const ResultPacket& answer, int32 which) {
  if (answer.result == 0) told.insert(which);
}

/// Nobody waits for it.
template <class Question>
void forget(Question) {}
// Overload resolution prefers this one for a Settling, as it is the more specialized template.
// Other questions are simply destroyed when the call ends, which leaves the request without
// anybody who waits.
template <class Answer>
void forget(Settling<Answer> question) {
  std::move(question).showsItself();
}

// One kind of question, with a granting and a refusing answer as finished frames. Both must have
// the same id, because serve learns from the last answer which questions to reply to. The
// functions are plain pointers, so the lambdas can capture nothing and get the thing's number as
// an argument.
struct User {
  const char* name;
  Bytes yes, no;
  void (*ask)(int32 which);
  bool (*isDone)(int32 which);
};
// The test framework finds this by its name and prints the row's name where it would otherwise
// dump the bytes of the struct.
void PrintTo(const User& user, std::ostream* out) { *out << user.name; }

template <class Record>
Bytes as(uint16 id, const Record& record) {
  return frameOf(id, record);
}
const ResultPacket kYes{0}, kNo{1};

const ArucristaExtractPacketRes kExtracted{.result = ArucristaExtractPacketRes::SUCCESS},
    kKept{.result = -1};
// The list has one uuid for each item moved, and the rows below move one item at a time.
const NewStrageResultPacket kMoved{0, {70}}, kUnmoved{1, {}};
// Uuid 9 belongs to none of the pets 1 to 3 that the fixture adds, so this answer doesn't point to
// either of the pets asked about.
const PetBaseIslandStatusPacket kGrown{.status = {.uuid = 9, .lv = 7}, .type = 1};
IslandPetStatusPacket* pet(int32 which) { return part<PetCare>().find(which); }
bool isAway(int32 which) { return !pet(which); }
GraftFishDataPacket fish(int32 which) { return {.uuid = which, .fishID = 1}; }
bool isSold(int32 which) {
  return !std::ranges::count(part<Fishing>().box.value(), which, &GraftFishDataPacket::uuid);
}
RelicCrystalPacket crystal(int32 which) { return {which, 1, 1}; }
RelicCrystalSettingItemPacket onGlass(int32 which) { return {which, 1, 1, int8(which), 0, 0}; }
// Compares whole records, so a crystal set in another way than was asked for doesn't count.
bool isOnGlass(int32 which) {
  return std::ranges::find(part<RelicGlass>().placed, onGlass(which)) !=
         part<RelicGlass>().placed.end();
}
bool isBroken(int32 which) {
  return std::ranges::find(part<RelicGlass>().bag, which, &RelicCrystalItemPacket::crystId) ==
         part<RelicGlass>().bag.end();
}

// For a new row, the fixture has to provide things 1 and 2 in a state where isDone is still false
// for both, or the tests can't tell a granted wish from an untouched one. The name becomes part of
// the test's name, so it must be unique and made of letters, digits or underscores.
const User kUsers[] = {
    {"buy", as(PI_ShopBuy, kYes), as(PI_ShopBuy, kNo),
     [](int32 which) { forget(RequestShopBuy({}, which, {}).tells(noteYes, which)); }, isTold},
    {"sell", as(PI_ShopSell, kYes), as(PI_ShopSell, kNo),
     [](int32 which) { forget(RequestShopSell({}, which, {}).tells(noteYes, which)); }, isTold},
    {"recycle", as(PI_RecycleAvatar, kYes), as(PI_RecycleAvatar, kNo),
     [](int32 which) { forget(RequestRecycle({which}, {}).tells(noteYes, which)); }, isTold},
    {"nameBox", as(PI_StrageName, kYes), as(PI_StrageName, kNo),
     [](int32 which) { return forget(RequestStorageName(which, "new", {})); },
     [](int32 which) { return part<Storage>().boxes[size_t(which)].name == "new"; }},
    {"deposit", as(PI_NewStrageDeposit, kMoved), as(PI_NewStrageDeposit, kUnmoved),
     [](int32 which) { return forget(RequestStorageDeposits({{{0, which, 1}}}, {})); },
     [](int32 which) { return !part<ItemBag>().find(which); }},
    {"withdraw", as(PI_NewStrageWithdraw, kMoved), as(PI_NewStrageWithdraw, kUnmoved),
     [](int32 which) { return forget(RequestStorageWithdrawals({{{0, which, 1}}}, {})); },
     [](int32 which) {
       return std::ranges::none_of(part<Storage>().all, [=](const NewStrageItemPacket& item) {
         return item.itemPacket.uuid == which;
       });
     }},
    {"sellFish", as(PI_Graft_FishingMenuSell, kYes), as(PI_Graft_FishingMenuSell, kNo),
     [](int32 which) { return forget(RequestFishSale(fish(which), {})); }, isSold},
    {"sellCatch", as(PI_Graft_FishingResultBundleSell, kYes),
     as(PI_Graft_FishingResultBundleSell, kNo),
     [](int32 which) { return forget(RequestFishSale({fish(which)}, {}, {})); }, isSold},
    {"keepCatch", as(PI_Graft_FishingResultAddFish, kYes), as(PI_Graft_FishingResultAddFish, kNo),
     [](int32 which) { return forget(RequestCatchIntoBox({fish(10 + which)}, {})); },
     [](int32 which) { return !isSold(10 + which); }},
    {"instructPet", as(PI_UpdatePetInstruct, kYes), as(PI_UpdatePetInstruct, kNo),
     [](int32 which) { return forget(RequestPetInstruct({}, {}, tells(which))); }, isTold},
    {"faithSkills", as(PI_ChangeFaithSkill, kYes), as(PI_ChangeFaithSkill, kNo),
     [](int32 which) { return forget(RequestChangeFaithSkill({int16(which)}, {})); },
     [](int32 which) { return part<Faith>().skills()[0] == which; }},
    {"attach", as(PI_ArucristaAttach, kYes), as(PI_ArucristaAttach, kNo),
     [](int32 which) { return forget(RequestArucristaAttach(which, int16(which), {})); },
     [](int32 which) { return part<Zuridodur>().page().arucrista[size_t(which)].itemid == 6; }},
    {"extract", as(PI_ArucristaExtract, kExtracted), as(PI_ArucristaExtract, kKept),
     [](int32 which) { return forget(RequestArucristaExtract(8, int16(which), {})); },
     [](int32 which) { return part<Zuridodur>().page().arucrista[size_t(which)].itemid == 0; }},
    {"page", as(PI_ArucristaPage, kYes), as(PI_ArucristaPage, kNo),
     [](int32 which) { return forget(RequestArucristaPage(int16(which), {})); },
     [](int32 which) { return part<Zuridodur>().pageNumber() == which; }},
    {"extraPoints", as(PI_ExtraStatusAllocation, kYes), as(PI_ExtraStatusAllocation, kNo),
     [](int32 which) { return forget(RequestExtraAllocation({{{int16(which), 5}}}, {})); },
     [](int32 which) { return part<Zuridodur>().extra[size_t(which)] == 5; }},
    {"experience", as(PI_QuotaExperience, kYes), as(PI_QuotaExperience, kNo),
     [](int32 which) { return forget(RequestQuotaExperience(int16(which), {})); },
     [](int32 which) { return part<Zuridodur>().release.mode == which; }},
    {"water", as(PI_CultivationWatering, kYes), as(PI_CultivationWatering, kNo),
     [](int32 which) { return forget(SendWatering(which, tells(which), {})); }, isTold},
    {"clear", as(PI_CultivationDestruction, kYes), as(PI_CultivationDestruction, kNo),
     [](int32 which) { return forget(SendDestruction(which, tells(which), {})); }, isTold},
    {"reap", as(PI_CultivationHarvest, CultivationHarvestDataPacketVector{{{5, 1}}}),
     as(PI_CultivationHarvest, CultivationHarvestDataPacketVector{}),
     [](int32 which) { return forget(SendHarvest(which, tells(which), {})); }, isTold},
    {"takeHarvest", as(PI_HarvestListUpdate, kYes), as(PI_HarvestListUpdate, kNo),
     [](int32 which) { return forget(SendHarvestTaken({}, tells(which), {})); }, isTold},
    {"mascots", as(PI_MascotChangeEquip, kYes), as(PI_MascotChangeEquip, kNo),
     [](int32 which) {
       // SendEquipMascotList returns nothing, so there is no question to hand to forget.
       MascotInformationEquipPacket wish;
       wish.place[0].mascotID = int16(which);
       return SendEquipMascotList(wish);
     },
     [](int32 which) { return part<OwnMascots>().equipped.place[0].mascotID == which; }},
    {"visit", as(PI_IslandLogin, IslandLoginPacketRes{.result = 0}),
     as(PI_IslandLogin, IslandLoginPacketRes{.result = 1}),
     [](int32 which) { return forget(SendIslandLogin({which}, tells(which), 5, {})); }, isTold},
    {"makePet", as(PI_PetSynthesize, PetSynthesizePacketRes{0, kGrown}),
     as(PI_PetSynthesize, PetSynthesizePacketRes{2, {}}),
     [](int32 which) { return forget(RequestSynthesis({which, 3}, {})); }, isAway},
    {"namePet", as(PI_PetRename, kYes), as(PI_PetRename, kNo),
     [](int32 which) { return forget(RequestPetName(which, "new", {})); },
     [](int32 which) { return pet(which)->status.status.name == "new"; }},
    {"trainPet", as(PI_PetTraningChange, kYes), as(PI_PetTraningChange, kNo),
     [](int32 which) { return forget(RequestPetTraining(which, 2, {})); },
     [](int32 which) { return pet(which)->status.traningNo == 2; }},
    {"teachPet", as(PI_PetEggSkill, PetEggSkillPacketRes{5}),
     as(PI_PetEggSkill, PetEggSkillPacketRes{0}),
     [](int32 which) { return forget(RequestPetSkill(which, 8, {})); },
     [](int32 which) { return pet(which)->status.status.skill == 5; }},
    {"forgetSkill", as(PI_PetSkillForget, kYes), as(PI_PetSkillForget, kNo),
     [](int32 which) { return forget(RequestPetForgetting(which, {})); },
     [](int32 which) { return pet(which)->status.status.skill == 0; }},
    {"releasePet", as(PI_PetRelease, kYes), as(PI_PetRelease, kNo),
     [](int32 which) { return forget(RequestPetFarewell(which, {})); }, isAway},
    {"feedPet", as(PI_PetFeed, PetFeedPacketRes{0, kGrown}), as(PI_PetFeed, PetFeedPacketRes{}),
     [](int32 which) { return forget(RequestPetFood({which}, {})); },
     [](int32 which) { return pet(which)->status.status.lv == 7; }},
    {"storePet", as(PI_DepositStragePet, kYes), as(PI_DepositStragePet, kNo),
     [](int32 which) { return forget(RequestPetDeposit(which, 0, {}, {})); }, isAway},
    {"housePet", as(PI_ShiftPetHouse, kYes), as(PI_ShiftPetHouse, kNo),
     [](int32 which) {
       // Notes the uuid that the callback is given, not the one asked about, so a mix-up between
       // two pets would show.
       return forget(RequestPetHouse({which, 40}, [](int32 moved) { told.insert(moved); }, {}));
     },
     isTold},
    {"setCrystal", as(PI_RelicCrystalSet, kYes), as(PI_RelicCrystalSet, kNo),
     [](int32 which) { return forget(RequestRelicSet(onGlass(which))); }, isOnGlass},
    {"breakCrystal", as(PI_RelicCrystalDestroy, RelicCrystalDestroyPacketRes{0, 5, 5}),
     as(PI_RelicCrystalDestroy, RelicCrystalDestroyPacketRes{-1, 0, 0}),
     [](int32 which) { return forget(RequestRelicDestroy(crystal(which), 0)); }, isBroken},
};

// ---- The link

struct Link {
  // With the clock stopped, time passes only by the lengths given to stepFrame, so long waits cost
  // the test nothing. Connecting is a task that needs frames to go on. It can finish before accept
  // is called, because the system completes the handshake for a listening socket by itself.
  Link() {
    clock().stop();
    auto& socket = SceneObject::create("Connection").add<ClientSocket>();
    auto link = socket.startConnectServer("127.0.0.1", peer.port(), ClientSocket::GAME_SERVER);
    while (!link.done()) stepFrame(0);
    peer.accept();
  }
  /// Longer than anybody waits; in three times as many parts, longer than anybody hopes.
  void fallSilent(int parts = 4) {
    // The pings show that the line is alive and only the answer is missing; without them the
    // client would go on waiting, as a later test checks. Four parts of 9 make 36 on the clock,
    // and twelve make 108.
    for (int i = 0; i < parts; ++i) peer.send(frame(PI_Ping, {})), stepFrame(9);
  }
  /// The server gets to what it has been told. Each question about the first answer's kind gets the
  /// next one; one that is empty is left out.
  enum Pace {
    // Pongs and answers go out in the order in which their questions came.
    InOrder,
    PingsFirst,  // it takes its time over the questions, and goes on with all else
  };
  // Plays the server until the client has nothing more to say. It reads all that has been sent
  // since the last time, so questions asked before a silence are still waiting here and take the
  // first answers. Questions beyond the end of the list get no reply.
  void serve(const std::vector<Bytes>& answers, Pace pace = InOrder) {
    // The id stands behind the four-byte length. The last answer must therefore not be an empty
    // one.
    const uint16 kind = ByteReader(ByteView(answers.back()).subspan(4)).big<uint16>();
    size_t next = 0;
    stepFrame(0);
    // An answer can make the client ask again, so this goes on until 20 milliseconds pass without
    // a byte. The local told hides the global set of that name.
    for (Bytes told; !(told = peer.received(/*milliseconds=*/20)).empty(); stepFrame(0)) {
      Bytes pongs, said;
      for (ByteReader reader(told); reader.left();) {
        const size_t length = reader.big<uint16>();
        const auto id = reader.big<uint16>();
        // The client's length has two bytes and counts the id, which has been read already.
        reader.skip(length - 2);
        // With PingsFirst the pongs of a round are gathered apart and sent ahead of its answers;
        // otherwise both share one buffer.
        auto& reply = id == PI_Ping && pace == PingsFirst ? pongs : said;
        if (id == PI_Ping) reply = std::move(reply) + frame(PI_Ping, {});
        // An empty answer adds no bytes but uses up its turn: with {{}, yes} the first question
        // hears nothing and the second is granted.
        if (id == kind && next < answers.size()) reply = std::move(reply) + answers[next++];
      }
      peer.send(pongs + said);
      for (int i = 0; i < 2; ++i) stepFrame(0);
    }
    // One step longer than MostBetween, so that nothing that waits for that span is still pending
    // when the test looks, then two empty frames for whatever follows from it.
    for (double length : {TcpConnection::MostBetween + .1, 0., 0.}) stepFrame(length);
  }

  Peer peer;
};

// Link is built first, so the connection stands before the state is filled in.
struct Unanswered : Link, testing::TestWithParam<User> {
  Unanswered() {
    told.clear();
    // This makes three boxes, so that 1 and 2 can both be given a name.
    part<Storage>().resize(300);
    part<Faith>().status = FaithStatusInfoPacket{};
    // Places 1 and 2 hold item 4, so that both changes show: attaching puts in item 6 from the
    // bag, and extracting leaves 0.
    part<Zuridodur>().pages = {{.arucrista = {{{}, {4}, {4}}}}};
    for (int32 which : {1, 2}) {
      part<ItemBag>().add({.id = 6, .uuid = which});
      part<Storage>().all.push_back({0, {.id = 6, .uuid = which}});
      part<Fishing>().change({}, {fish(which)});
      part<RelicGlass>().add(crystal(which));
    }
    // Pet 3 is the partner that both makePet wishes use up. Level and skill start at 1, which none
    // of the answers leads to: feeding gives level 7, teaching skill 5 and forgetting skill 0.
    for (int32 which : {1, 2, 3})
      part<PetCare>().add({.status = {.status = {.uuid = which, .lv = 1, .skill = 1}}});
  }
};

TEST_P(Unanswered, harmsNoOther) {
  const User& user = GetParam();
  user.ask(1);
  fallSilent();
  user.ask(2);
  // Both questions are still unread, so the empty answer falls to the first and the yes to the
  // second. Many answers hold no more than a result, so the client has to work out from their
  // place in the stream whom they are for.
  serve({{}, user.yes});
  EXPECT_TRUE(user.isDone(2));
  EXPECT_FALSE(user.isDone(1));
}

TEST_P(Unanswered, harmsNoneThatWasAskedAtOnce) {
  const User& user = GetParam();
  user.ask(1);
  user.ask(2);
  // No time has passed between the two, so patience can't have run out for the first before the
  // second was asked.
  serve({{}, user.yes});
  EXPECT_TRUE(user.isDone(2));
  EXPECT_FALSE(user.isDone(1));
}

TEST_P(Unanswered, countsForItselfHoweverLateItIsAnswered) {
  const User& user = GetParam();
  user.ask(1);
  fallSilent();
  user.ask(2);
  // The pongs arrive before either answer, so a pong alone must not be taken as proof that the
  // first question was skipped. The late yes still has to grant the first wish, and the no belongs
  // to the second.
  serve({user.yes, user.no}, PingsFirst);
  EXPECT_TRUE(user.isDone(1));
  EXPECT_FALSE(user.isDone(2));
}

/// What costs again may be asked for by then, too, unless nothing else tells what was spent.
struct GivenUp : Unanswered {
  void harmNoOther(int before, int after);
};
// Takes the parts of silence before the second question and between it and the answers. The second
// wish may be granted or turned down on the spot, depending on its kind; both are accepted as long
// as the player is told.
void GivenUp::harmNoOther(int before, int after) {
  const User& user = GetParam();
  user.ask(1);
  fallSilent(before);
  // Emptied right before the second question, so that any line found afterwards comes from asking
  // it.
  part<ChatLog>().lines.clear();
  user.ask(2);
  const bool isAsked = part<ChatLog>().lines.empty();  // else the player reads that it isn't
  fallSilent(after);
  serve({{}, user.yes}, PingsFirst);
  // If the second wasn't sent, the server sees one question, spends the empty answer on it and
  // never says yes, so the wish must stay undone.
  EXPECT_EQ(user.isDone(2), isAsked);
  EXPECT_FALSE(user.isDone(1));
}
// After 108 the first is past all hope, and the second is answered without further delay.
TEST_P(GivenUp, harmsNoOtherThatIsAnsweredLate) { harmNoOther(12, 0); }
// The second is asked after 27, and 18 more go by before the server answers, so the first runs out
// of time while the second is still waiting.
TEST_P(GivenUp, harmsNoneThatTakesItsTimeBeforeThat) { harmNoOther(3, 2); }
INSTANTIATE_TEST_SUITE_P(Users, GivenUp, testing::ValuesIn(kUsers),
                         [](const auto& user) { return user.param.name; });

/// What costs again isn't asked for while the last one is under way.
std::vector<User> whoAskTwice() {
  std::vector<User> all;
  for (const auto& user : kUsers) {
    // Reads the id from behind the four-byte length, as serve does.
    const auto kind = ByteReader(ByteView(user.yes).subspan(4)).big<uint16>();
    // Every row's id has to be among gameIds(), as the result is used without a check.
    const auto named = std::ranges::find(gameIds(), kind, &NamedId<PacketIdToClient>::id);
    if (named->id.speech != kOneAtATime) all.push_back(user);
  }
  return all;
}
// These tests ask for the second thing while the first is still open, which a kind marked
// kOneAtATime doesn't allow. GivenUp runs with all rows instead.
INSTANTIATE_TEST_SUITE_P(Users, Unanswered, testing::ValuesIn(whoAskTwice()),
                         [](const auto& user) { return user.param.name; });

/// The player hears of it once, also who has closed the menu, or been called away while something
/// else was shown, and nothing that wasn't said.
TEST(Outcomes, areToldHoweverLate) {
  enum Before {
    InTime,
    AfterPatience,
    AfterClosing,
    InTimeForWhoIsCalledAway,
    InTimeForALaterLook
  };
  struct Case {
    const char* what;
    Before before;
    bool isAnswered;
    // What is told through tells, and what through tellsIfLate.
    std::set<int32> tellsAlways, tellsLate;
  };
  for (const auto& [what, before, isAnswered, always, late] : std::initializer_list<Case>{
           {"on time", InTime, true, {1}, {}},
           {"late", AfterPatience, true, {1}, {1}},
           {"closed", AfterClosing, true, {1}, {1}},
           {"silent", AfterPatience, false, {}, {}},
           {"called away", InTimeForWhoIsCalledAway, true, {1}, {1}},
           {"later look", InTimeForALaterLook, true, {1}, {}},
       })
    for (const bool isOnlyLate : {false, true}) {
      SCOPED_TRACE(fmt::format("{} {}", what, isOnlyLate));
      told.clear();
      // Each case gets a connection of its own, and resetGlobals at the end of the round clears
      // the state for the next.
      Link link;
      CancelSource menu;
      const auto tell = [](const ResultPacket&, int32 which) {
        // A second insert of the same number fails, which is how telling twice is caught.
        EXPECT_TRUE(told.insert(which).second) << "told twice";
      };
      auto question = RequestItemLock(6, true, menu.token());
      // Held in an optional so that it can be dropped below, as happens when the asker's own code
      // ends early.
      std::optional asked = isOnlyLate ? std::move(question).tellsIfLate(tell, 1)
                                       : std::move(question).tells(tell, 1);
      // The question goes out before the menu can close, so the server will answer it in any case.
      stepFrame(0);
      if (before == AfterClosing) menu.cancel(), stepFrame(0);
      if (before == AfterPatience) link.fallSilent();
      if (isAnswered) link.serve({as(PI_ItemLock, kYes)});
      // Taking the result means that the asker has seen it, so tellsIfLate keeps quiet when the
      // question is dropped afterwards. Whoever is called away drops it without looking, and then
      // the outcome is told although it came in time.
      if (before == InTimeForALaterLook) asked->result();
      if (before == InTimeForALaterLook || before == InTimeForWhoIsCalledAway) asked.reset();
      stepFrame(0);
      EXPECT_EQ(told, isOnlyLate ? late : always);
      resetGlobals();
    }
}

/// The server takes so long over the first one's meal that the second one is fed meanwhile.
TEST(Outcomes, areThoseOfThePetThatTheyName) {
  Link link;
  for (int32 which : {1, 2}) part<PetCare>().add({.status = {.status = {.uuid = which, .lv = 1}}});
  RequestPetFood({1}, {});
  // After 108 the first meal no longer keeps the second from being asked for.
  link.fallSilent(12);
  RequestPetFood({2}, {});
  const PetBaseIslandStatusPacket first{.status = {.uuid = 1, .lv = 7}, .type = 1};
  // The answer comes in the second question's turn but names pet 1. The uuid has to win over the
  // order, so pet 1 gets level 7 and pet 2 stays at 1.
  link.serve({{}, as(PI_PetFeed, PetFeedPacketRes{0, first})}, Link::PingsFirst);
  EXPECT_EQ(pet(1)->status.status.lv, 7);
  EXPECT_EQ(pet(2)->status.status.lv, 1);
  resetGlobals();
}

/// Else one lost answer would keep the player from it for as long as the link lasts.
TEST(Outcomes, areWaitedForInVainNoLongerThanTheyMatter) {
  Link link;
  const HarvestListUpdatePacket harvest{{5, 1}, HarvestListUpdatePacket::TAKE};
  RequestChangeFaith(1, {}).showsItself();
  RequestChangeFaithSkill({}, {}).showsItself();
  RequestSuspensionPassiveSkill(5, {}).showsItself();
  SendHarvestTaken(harvest, [] {}, {}).showsItself();
  const auto areStillAsked = [] {
    return std::vector{isStillAsked(PI_ChangeFaith), isStillAsked(PI_ChangeFaithSkill),
                       isStillAsked(PI_SuspensionPassiveSkill), isStillAsked(PI_HarvestListUpdate)};
  };
  // The parentheses matter: this is a vector of four times true.
  EXPECT_EQ(areStillAsked(), std::vector(4, true));
  // Pings keep coming all the while, so it is time alone that ends the waiting, not a lost
  // connection.
  link.fallSilent(12);
  EXPECT_EQ(areStillAsked(), std::vector(4, false));
  resetGlobals();
}

/// The answer comes with all that the line has held up, however long ago it was asked.
TEST(Outcomes, areAwaitedWhileNothingComesAtAll) {
  for (const bool isHeldUp : {true, false}) {
    SCOPED_TRACE(isHeldUp);
    Link link;
    const auto asked = RequestItemLock(6, true, {}).showsItself();
    stepFrame(0);
    // With pings, 36 pass and the missing answer counts as slow. Held up, 25 pass without a single
    // byte, and the question is neither slow now nor late when its answer comes.
    if (!isHeldUp) link.fallSilent();
    for (int i = 0; isHeldUp && i < 25; ++i) stepFrame(1);
    EXPECT_EQ(asked.isSlow(), !isHeldUp) << "else the player goes on";
    link.serve({as(PI_ItemLock, kYes)});
    ASSERT_TRUE(asked.done());
    EXPECT_EQ(asked.result().isLate, !isHeldUp);
    resetGlobals();
  }
}

constexpr auto kQuestion = PacketIdToClient(0xEE09);
Bytes number(uint8 value) { return frame(kQuestion, {0, 0, 0, value}); }
// Without a token of its own a question can't be cancelled, only given up after kPatience.
Task<Reply<PacketInt>> question(CancelToken token = {}) {
  return ask<PacketInt>(kQuestion, kPatience, std::move(token));
}

/// Whoever gave up, or whose menu has closed, leaves the answer to nobody else.
TEST(PlainQuestions, getTheirOwnAnswers) {
  enum Before { Silence, Cancelling, Nothing };  // until two more ask
  const struct {
    const char* what;
    Before before;
    Link::Pace pace;
    std::vector<Bytes> answers;
    std::vector<int32> heard;  // by the second and the third
  } cases[] = {
      {"late", Silence, Link::InOrder, {number(1), number(2), number(3)}, {2, 3}},
      {"later than a ping", Silence, Link::PingsFirst, {number(1), number(2), number(3)}, {2, 3}},
      {"left out", Silence, Link::InOrder, {{}, number(2), number(3)}, {2, 3}},
      {"left out, the others later than a ping",
       Silence,
       Link::PingsFirst,
       {{}, number(2), number(3)},
       {2, 3}},
      {"cancelled", Cancelling, Link::InOrder, {number(1), number(2), number(3)}, {2, 3}},
      {"at once", Nothing, Link::InOrder, {{}, number(2), number(3)}, {2, 3}},
      {"two left out", Nothing, Link::InOrder, {{}, {}, number(3)}, {3}},
  };
  // In the case "left out" the first question gets nothing, so 2 and 3 must reach the second and
  // the third. In "cancelled" the server does answer the first, and its 1 must vanish instead of
  // going to the second.
  for (const auto& [what, before, pace, answers, heard] : cases) {
    SCOPED_TRACE(what);
    Link link;
    CancelSource menu;
    auto first = question(menu.token());
    if (before == Cancelling) menu.cancel();
    if (before == Silence) link.fallSilent();
    // Lets the first question notice that it was cancelled or has run out of time before the
    // others are asked.
    stepFrame(0);
    std::vector<Task<Reply<PacketInt>>> later;
    for (int i = 0; i < 2; ++i) later.push_back(question());
    link.serve(answers, pace);
    std::vector<int32> told;
    for (const auto& asked : later)
      if (asked.done()) told.push_back(asked.result()->value);
    EXPECT_EQ(told, heard);
    resetGlobals();
  }
}

/// Which the server has left out.
TEST(PlainQuestions, getNoAnswerToALaterOneThatWasGivenUp) {
  Link link;
  CancelSource menu;
  const auto first = question(), second = question(menu.token());
  menu.cancel();
  // The 2 answers the cancelled question. The first is the only one still waiting, yet it must not
  // get it.
  link.serve({{}, number(2)});
  EXPECT_FALSE(first.done());
}

/// Of a server that keeps to the order.
TEST(PlainQuestions, getTheirOwnAnswersThoughSomeBetweenAreLeftOut) {
  Link link;
  std::vector<Task<Reply<PacketInt>>> asked;
  for (int i = 0; i < 4; ++i) asked.push_back(question());
  // Answers 2 and 4 have to skip the questions before them: handed out simply by turn, 2 would go
  // to the first and 4 to the second.
  link.serve({{}, number(2), {}, number(4)});
  // Stops the test here if an answer is missing, before result() is called on a question that
  // isn't done.
  ASSERT_TRUE(asked[1].done() && asked[3].done());
  EXPECT_FALSE(asked[0].done() || asked[2].done());
  EXPECT_EQ(asked[1].result()->value, 2);
  EXPECT_EQ(asked[3].result()->value, 4);
}

TEST(PlainQuestions, areAskedAnewWhenTheAnswerNamesSomethingElse) {
  Link link;
  auto asked = askAbout<PacketInt>(kQuestion, ZeroPacket{}, kPatience, {},
                                   [](const PacketInt& named) { return named.value == 2; });
  // The first answer names 1 and is turned down, which sends the question again. The loop in serve
  // reads the repeated question in a later round and gives it the 2.
  link.serve({number(1), number(2)});
  ASSERT_TRUE(asked.done());
  EXPECT_EQ(asked.result()->value, 2);
}

TEST(PlainQuestions, areNotSettledByTheAnswerToAnOlderPing) {
  Link link;
  auto first = question();
  link.fallSilent();
  auto second = question();
  const auto pong = frame(PI_Ping, {});
  // This pong belongs to a ping from before the second question, so it says nothing about whether
  // the server has got that far. Sent by hand, because serve never lets a pong lag behind like
  // this.
  link.peer.send(pong);  // the server takes its time over the first
  clientSocket().SendZeroPacket(PI_Ping);
  stepFrame(0);
  // If the old pong had settled the first question, the 1 would now be taken for the second's
  // answer; it has to be 2.
  link.peer.send(number(1) + pong + number(2) + pong);
  for (int i = 0; i < 3; ++i) stepFrame(0);
  ASSERT_TRUE(second.done());
  EXPECT_EQ(second.result()->value, 2);
}

TEST(PlainQuestions, waitForAServerThatAnswersPingsFaster) {
  Link link;
  auto first = question(), second = question();
  stepFrame(0);
  const auto pong = frame(PI_Ping, {});
  // Each pong overtakes the answer that follows it. Every message gets frames of its own, so the
  // client sees a pong while the answer is still missing and must not conclude that the question
  // was left out.
  for (const auto& said : {pong, number(1), pong, number(2), pong}) {
    link.peer.send(said);
    for (int i = 0; i < 3; ++i) stepFrame(.1);
  }
  ASSERT_TRUE(first.done() && second.done());
  EXPECT_EQ(first.result()->value, 1);
  EXPECT_EQ(second.result()->value, 2);
}

TEST(PlainQuestions, areAskedWhileAnEarlierAnswerIsHeld) {
  Link link;
  auto leftOut = question(), second = question();
  stepFrame(0);
  const auto pong = frame(PI_Ping, {});
  // At this point the 2 could be a slow answer to the first question or a prompt one to the
  // second, so the client can't hand it out at once.
  link.peer.send(pong + number(2));
  for (int i = 0; i < 3; ++i) stepFrame(.1);
  // Asked while the 2 is still undecided; the new question must neither receive it nor upset whom
  // it goes to.
  auto third = question();
  stepFrame(0);
  link.peer.send(pong + pong + number(3));
  // Only the long step in the middle takes the client past MostBetween. After it the 2 must be
  // with the second question and the 3 with the third.
  for (double length : {.1, .1, TcpConnection::MostBetween + .1, 0., 0.}) stepFrame(length);
  ASSERT_TRUE(second.done() && third.done());
  EXPECT_EQ(second.result()->value, 2);
  EXPECT_EQ(third.result()->value, 3);
}

}  // namespace
}  // namespace morva
