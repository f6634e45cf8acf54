// Game masters draw parties by lot: a player who begins a lottery, and Otto, who comes when he is
// asked for, always holds one, and draws as soon as somebody has applied.
#include "net/packets/party.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

// The same part serves both sides: whoever holds the lottery keeps the applicants and the count in
// theirs, and an applicant keeps the outcome in their own.
struct Lottery {
  bool isOpen = false, isBroadcast = false;
  std::vector<int32> applicants;  // each one's number is their place here, from 1
  int32 drawn = 0;                // in all
  /// Of one that this character has applied to, until its player has been told.
  std::optional<PartyLotteryNoticeResultPacket> outcome;
};

constexpr const char* kHost = "[GM] Otto";

// He wears the caller's looks under a uuid and name of his own, and stands where the caller
// stands. The name is looked up first, so a second call in the same world settles nobody.
void callHost(Person& who, std::istream&) {
  constexpr int32 kUuid = 2999;
  PersonaFigure looks = who.figure;
  looks.uuid = kUuid, looks.name = kHost;
  if (!who.world().find(kHost)) who.world().settle(looks, who.place);
}
const auto callingHost = order<callHost>("draw");

// The host needs no isOpen: his name is enough, so he takes new applicants right after close.
bool holdsLottery(Person& who) { return who.part<Lottery>().isOpen || who.figure.name == kHost; }

void tellWhetherHeld(Person& who, const PacketInt& whom) {
  const auto master = who.world().find(whom.value);
  who.send(IsPartyLotteryResultPacket{whom.value, int8(master && holdsLottery(*master))});
}
const auto asking = answers<tellWhetherHeld>(PI_IsPartyLottery);

void apply(Person& who, const PacketInt& whom) {
  enum { NO_LOTTERY = -1, APPLIED = -2, NOBODY = -3 };
  const auto refuse = [&](int32 why) { who.send(EnterPartyLotteryPacketResultPacket{why}); };
  const auto master = who.world().find(whom.value);
  if (!master) return refuse(NOBODY);
  if (!holdsLottery(*master)) return refuse(NO_LOTTERY);
  auto& applicants = master->part<Lottery>().applicants;
  if (std::ranges::count(applicants, who.uuid())) return refuse(APPLIED);
  // The number is sent before the uuid joins the list, hence the + 1: with two applicants there
  // already, this one is number 3.
  who.send(EnterPartyLotteryPacketResultPacket{0, int32(applicants.size()) + 1});
  applicants.push_back(who.uuid());
}
const auto applying = answers<apply>(PI_EnterPartyLottery);

/// Who is away is told when they come back.
void tellOutcome(Person& who) {
  auto& outcome = who.part<Lottery>().outcome;
  // The outcome is emptied as it is sent, so it is told once. While nobody plays the character it
  // stays for the next entering.
  if (outcome && who.isPlayed()) who.send(*std::exchange(outcome, {}));
}
const auto greeting = whenEntering<tellOutcome>(95);

/// Tells all who have applied. Gives the numbers that have won.
std::vector<int32> close(Person& master, bool isDrawn) {
  using enum PartyLotteryNoticeResultPacket::NoticeResultStatus;
  constexpr size_t kPlaces = 3;
  auto& lottery = master.part<Lottery>();
  lottery.isOpen = false;
  // The list is emptied before anybody is told, so the next lottery starts at number 1 again. The
  // first three by number win: of five applicants 1, 2 and 3 win while 4 and 5 lose, of two both
  // win. When cancelled nobody wins, and drawn stays as it was.
  const auto applicants = std::exchange(lottery.applicants, {});
  std::vector<int32> winners;
  if (isDrawn)
    for (size_t i = 0; i < std::min(applicants.size(), kPlaces); ++i)
      winners.push_back(int32(i + 1));
  lottery.drawn += int32(winners.size());
  // Applicants who can't be found are counted too, or all after them would be told a wrong number.
  for (int32 number = 0; int32 uuid : applicants)
    if (++number; auto who = master.world().findAnywhere(uuid)) {
      who->part<Lottery>().outcome = {!isDrawn                              ? CANCEL
                                      : std::ranges::count(winners, number) ? WINNER
                                                                            : LOSER,
                                      number, winners};
      tellOutcome(*who);
    }
  return winners;
}

void drawForResidents(GameServer& world) {
  for (auto& who : world.people())
    if (!who->isPlayed() && !who->part<Lottery>().applicants.empty()) close(*who, /*isDrawn=*/true);
}
const auto drawing = every<drawForResidents>(5);

// ---- A player holds one

void begin(Person& who, const BeginPartyLotteryPacket&) {
  who.send(PI_BeginPartyLotteryResult, PacketInt{0});
  who.part<Lottery>().isOpen = true;
  // The master is in that area as well and gets the notice too.
  for (auto& other : who.world().people())
    if (other->place.area == who.place.area)
      other->send(PI_BeginPartyLotteryNotice, PacketInt{who.uuid()});
}
const auto beginning = answers<begin>();

// close runs while the reply is being made, so the applicants hear before the master does; cancel
// answers first.
void end(Person& who) { who.send(EndPartyLotteryResultPacket{0, close(who, /*isDrawn=*/true)}); }
const auto ending = answers<end>(PI_EndPartyLottery);

void cancel(Person& who) {
  who.send(PI_CancelPartyLotteryResult, PacketInt{0});
  close(who, /*isDrawn=*/false);
}
const auto cancelling = answers<cancel>(PI_CancelPartyLottery);

void reset(Person& who) {
  who.send(PI_ResetPartyLotteryResult, PacketInt{0});
  who.part<Lottery>().drawn = 0;
}
const auto resetting = answers<reset>(PI_ResetPartyLottery);

// The count adds up over lotteries until a reset: five applicants and then two make 3 + 2 = 5.
void tellDrawn(Person& who) {
  who.send(PI_PartyLotteryWinnerUserNum, PacketInt{who.part<Lottery>().drawn});
}
const auto counting = answers<tellDrawn>(PI_RequestPartyLotteryWinnerUserNum);

void setBroadcast(Person& who, const PacketInt& isOn) {
  who.part<Lottery>().isBroadcast = isOn.value == 1;
}
const auto broadcasting = answers<setBroadcast>(PI_TarvelChannelModeFlag);

void tellBroadcast(Person& who) {
  who.send(PI_TarvelChannelMode, PacketInt{who.part<Lottery>().isBroadcast});
}
const auto tellingBroadcast = answers<tellBroadcast>(PI_RequestTarvelChannelMode);

}  // namespace
}  // namespace morva::sample
