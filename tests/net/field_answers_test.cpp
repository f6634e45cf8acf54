// What the sample world says to who enters its field, asks there, or only stands there: the
// client's field is tested against it.
#include <map>

#include "engine/tcp/socket.h"
#include "net/packets/account.h"
#include "net/packets/area.h"
#include "net/packets/bonus.h"
#include "net/packets/chat.h"
#include "net/packets/equipment.h"
#include "net/packets/friend.h"
#include "net/packets/growth.h"
#include "net/packets/guild_shop.h"
#include "net/packets/login.h"
#include "net/packets/mail.h"
#include "net/packets/mascot.h"
#include "net/packets/mission.h"
#include "net/packets/money.h"
#include "net/packets/packet_ids.h"
#include "net/packets/position.h"
#include "net/packets/preset.h"
#include "net/packets/script.h"
#include "net/packets/server_info.h"
#include "net/packets/skill.h"
#include "net/packets/transform.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/buffs.h"
#include "tests/play.h"

namespace morva {
namespace {

/// A client that only notes what it is told.
class Visitor {
 public:
  // A frame as read() cut it out: the payload has neither length nor id, and the time is that of
  // reading, not of sending.
  struct Frame {
    uint16 id;
    Bytes payload;
    double time;
  };
  // In order of arrival, and never emptied by the visitor itself. A test that must not find an
  // older answer clears it before asking.
  std::vector<Frame> told;

  explicit Visitor(uint16 port) : _link(InSampleWorld::result(connectSocket("127.0.0.1", port))) {
    arrivals().add(_reading, [this] { read(); });
  }
  // Sends one record and runs two frames of the world, so that the answers have been noted when it
  // returns and the caller can look at `told` at once.
  template <class Record>
  void ask(uint16 id, const Record& record) {
    Bytes payload, frame;
    Wire<Record>::append(record, payload);
    // Writes two big-endian 16-bit numbers, first the length and then the id. The length counts
    // the id too: a payload of 4 bytes gives 6, sent as 0 and 6. Payloads must stay below 65534
    // bytes to fit.
    for (size_t number : {payload.size() + 2, size_t(id)})
      frame.insert(frame.end(), {uint8(number >> 8), uint8(number)});
    frame.insert(frame.end(), payload.begin(), payload.end());
    _link.send(frame);
    InSampleWorld::frames(2);
  }
  std::vector<std::string> names() const {
    std::vector<std::string> all;
    for (auto& frame : told) all.push_back(nameOf(PacketIdToClient(frame.id)));
    return all;
  }
  /// The last one of this id.
  template <class Record>
  Record last(uint16 id) const {
    // Searches from the end, so that a repeated message yields its newest version. If there is
    // none it throws, which fails the test with the id instead of reading an empty record.
    const auto found =
        std::find_if(told.rbegin(), told.rend(), [&](auto& frame) { return frame.id == id; });
    if (found == told.rend()) throw std::runtime_error("never told " + std::to_string(id));
    return Wire<Record>::read(found->payload);
  }

 private:
  // Takes everything the socket has before cutting it into frames. One arrival may hold several
  // frames or end in the middle of one; the rest stays in _arrived until the next call.
  void read() {
    uint8 space[4096];
    while (size_t count = _link.receive(space))
      _arrived.insert(_arrived.end(), space, space + count);
    for (;;) {
      ByteReader reader(_arrived);
      if (reader.left() < 4) return;
      // Frames from the server have a length of four bytes, where ask() sends two. It counts the
      // id, so with a length of 6 the frame takes 10 bytes: 4 of length, 2 of id and 4 of payload,
      // from byte 6 on.
      const size_t length = reader.big<uint32>();
      if (reader.left() < length) return;
      const auto id = reader.big<uint16>();
      const auto end = _arrived.begin() + ptrdiff_t(4 + length);
      told.push_back({id, Bytes(_arrived.begin() + 6, end), clock().realTime()});
      _arrived.erase(_arrived.begin(), end);
    }
  }

  Socket _link;
  Bytes _arrived;
  // Declared last and so destroyed first, before the socket and the buffer that its callback uses.
  Subscriptions _reading;
};

struct FieldAnswers : Play {
  Visitor visitor{world.willow.port()};

  void enter(int32 uuid) { visitor.ask(PI_LoginRequest, LoginRequestPacket{uuid}); }
  void enterField(int32 uuid) {
    enter(uuid);
    const auto& [area, x, z] = sample::kHarbour;
    // Places are sent in 256ths of the unit that the sample areas use: 80 becomes 20480.
    visitor.ask(PI_ChangeArea, ChangeAreaPacket{area, int32(x * 256), int32(z * 256)});
  }
};

TEST_F(FieldAnswers, whoEntersIsToldWhoTheyAreAndWhereTheyStood) {
  // The whole list is compared, so the order counts, and so does the number of times that
  // PI_OnlineStatus comes.
  const std::vector<std::string> greeting{"PI_LoginRequest",        "PI_StatusList",
                                          "PI_EquipListNew",        "PI_ItemList",
                                          "PI_SkillList",           "PI_SuspensionPassiveSkill",
                                          "PI_MascotPossessionNum", "PI_MascotEquipInfomation",
                                          "PI_TransformItemList",   "PI_BuffList",
                                          "PI_FriendList",          "PI_OnlineStatus",
                                          "PI_OnlineStatus",        "PI_OnlineStatus",
                                          "PI_EventFlagList",       "PI_EventList",
                                          "PI_MesServerEventList"};
  enter(1003);  // of level 1, and new
  EXPECT_EQ(visitor.names(), greeting);

  visitor.told.clear();
  enter(1002);
  // Who has stood somewhere before gets the same greeting and then their place as one more
  // message.
  auto withPlace = greeting;
  withPlace.push_back("PI_SetPosition");
  EXPECT_EQ(visitor.names(), withPlace);
  EXPECT_EQ(visitor.last<SetPositionPacketRes>(PI_SetPosition).area, sample::kVillage);
  // The move is sent as 1002. Entering as 1001 and then again as 1002 shows that the place is kept
  // with the character and not with the connection.
  visitor.ask(PI_Move, PacketPosition{20000, 5000});
  enter(1001);
  enter(1002);
  EXPECT_EQ(visitor.last<SetPositionPacketRes>(PI_SetPosition).pos.x, 20000);
}

TEST_F(FieldAnswers, eachQuestionOfTheSetUpGetsItsAnswer) {
  enter(1001);
  // An empty list means that the question gets no answer. Some answers come under another id than
  // the question, such as PI_MailNewRecieve for PI_MailCheckRequest.
  const std::pair<PacketIdToClient, std::vector<std::string>> cases[] = {
      {PI_BlackListList, {"PI_BlackListList"}},     {PI_BlackListFull, {"PI_BlackListFull"}},
      {PI_ClientDataLoad, {"PI_ClientDataLoad"}},   {PI_DisplayIslandEquip, {}},
      {PI_MailCheckRequest, {"PI_MailNewRecieve"}}, {PI_PowerUp, {"PI_PowerUp"}},
      {PI_NoticeChatLog, {"PI_NoticeChatLog"}},     {PI_PointStamp, {"PI_PointStamp"}},
      {PI_EscapeFromNoEntry, {"PI_SetPosition"}},
  };
  for (auto& [question, answers] : cases) {
    // Without this the names of the answers before would be compared too.
    visitor.told.clear();
    visitor.ask(question, ZeroPacket{});
    EXPECT_EQ(visitor.names(), answers) << nameOf(question);
  }
  visitor.ask(PI_DressupImportPreset, DressupPresetImportPacket{1001});
  EXPECT_EQ(visitor.last<CacheDressupPresetImportPacketRes>(PI_DressupImportPreset).preset.size(),
            3u);
}

TEST_F(FieldAnswers, twiceASecondOneHearsWhereEverybodyIs) {
  enterField(1001);
  std::map<int32, int> seen;  // how often each of them was
  int tellings = 0;
  std::set<int16> conditions;
  const double begin = clock().realTime();
  // The condition never holds, so this uses up the whole limit of 50 and gathers the messages that
  // are counted below.
  ASSERT_FALSE(until([] { return false; }, 50));
  double last = 0;
  for (auto& [id, payload, time] : visitor.told) {
    if (id != PI_AroundPlayerPos) continue;
    // The first message has no predecessor to measure from, and the first second is left out.
    // After that the gaps must lie between .45 and .55.
    if (last && time > begin + 1) EXPECT_NEAR(time - last, .5, .05);
    last = time;
    const auto near = Wire<PacketUuidPositionArray>::read(payload).array;
    tellings += !near.empty();  // they come with the first step of the world
    for (auto& who : near) {
      ++seen[who.uuid];
      conditions.insert(int16(who.conditionex));
    }
  }
  EXPECT_EQ(seen.size(), 13u) << "a dozen people, and a wolf";
  // Whoever was missing from one of the tellings that weren't empty would have a smaller count
  // than `tellings`.
  for (const auto& [uuid, times] : seen) EXPECT_EQ(times, tellings) << uuid;
  EXPECT_TRUE(conditions.contains(PacketUuidPosition::Sit));
  EXPECT_GT(std::ranges::count(visitor.names(), "PI_PlayerOtherEmotion"), 10) << "they wave";
  // The question carries a high bit on top of 2012, and the figure that comes back shows 2012
  // without it.
  visitor.ask(PI_PlayerFigure, PacketInt{0x40000000 | 2012});
  EXPECT_EQ(visitor.last<PersonaFigure>(PI_PlayerFigure).equip[0], 2012) << "the wolf's owner";
}

TEST_F(FieldAnswers, playersMeet) {
  enterField(1001);
  {
    // The second visitor lives in this block alone. Its end closes the connection, and that is
    // what the PI_PlayerExit awaited below must follow from.
    Visitor other(world.willow.port());
    other.ask(PI_LoginRequest, LoginRequestPacket{1002});
    other.ask(PI_ChangeArea, ChangeAreaPacket{sample::kVillage, 80 * 256, 25 * 256});
    other.ask(PI_PlayerEmotion, PlayerEmotionPacket{7});
    EXPECT_EQ(visitor.last<PlayerOtherEmotionPacketRes>(PI_PlayerOtherEmotion).emotion, 7);
  }
  ASSERT_TRUE(until([&] { return visitor.told.back().id == PI_PlayerExit; }, 5));
  EXPECT_EQ(visitor.last<PlayerUuidPacket>(PI_PlayerExit).playeruuid, 1002);
}

TEST_F(FieldAnswers, theWorldMovesAndBlindsWhomItWants) {
  enterField(1001);
  world.willow.tell("Mira", [](sample::Person& mira) {
    sample::warp(mira, {sample::kWood, 50, 140});
    sample::addBuff(mira, {.category = sample::kBlindness, .remainTime = 10});
  });
  frames(2);
  EXPECT_EQ(visitor.last<SetPositionPacketRes>(PI_SetPosition).area, 300);
  EXPECT_EQ(visitor.last<BuffListPacket>(PI_BuffAdd).array.at(0).category, 254);
  const double begin = clock().realTime();
  // The buff lasts 10, and the limit of 11 leaves a little over. `begin` is taken two frames after
  // the buff was given, which the tolerance of .2 allows for.
  ASSERT_TRUE(until([&] { return visitor.told.back().id == PI_BuffDepletion; }, 11));
  EXPECT_NEAR(clock().realTime() - begin, 10, .2);

  world.obey("warp 260 50 60");
  frames(2);
  EXPECT_EQ(visitor.last<SetPositionPacketRes>(PI_SetPosition).area, 260);
  EXPECT_THROW(world.obey("dance"), std::runtime_error);

  world.willow.mishap(PI_ChangeArea, sample::Mishap::Refused);
  // enterField() has already had a PI_ChangeArea answered. Clearing makes sure that last() finds
  // the refusal and not that earlier answer.
  visitor.told.clear();
  visitor.ask(PI_ChangeArea, ChangeAreaPacket{300});
  EXPECT_EQ(visitor.last<ChangeAreaPacketRes>(PI_ChangeArea).result.result, 1);
}

TEST_F(FieldAnswers, aMoneyBoxTakesNoMoreThanThePurseHas) {
  constexpr int64 kTooMuch = 400'000'000;
  // Asks the server anew at each call, so the two amounts compared below are both what the world
  // holds at that moment.
  const auto money = [&] {
    visitor.ask(PI_GetDepositMoneyInfo, ZeroPacket{});
    return visitor.last<GetDepositMoneyPacketRes>(PI_GetDepositMoneyInfo).money;
  };
  enter(1001);
  const int64 before = money();
  visitor.ask(PI_DepositMoney, MoneyPacket{kTooMuch});
  EXPECT_NE(visitor.last<ResultPacket>(PI_DepositMoney).result, 0);
  EXPECT_EQ(money(), before);
}

}  // namespace
}  // namespace morva
