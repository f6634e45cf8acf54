// Who may come to whose island.
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/block.h"
#include "sampleworld/world/familiars.h"
#include "sampleworld/world/farm.h"
#include "sampleworld/world/friends.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/guilds.h"
#include "sampleworld/world/island.h"
#include "sampleworld/world/parties.h"
#include "sampleworld/world/pet_care.h"
#include "sampleworld/world/stalls.h"

namespace morva::sample {
namespace {

constexpr int16 kOpen = 2;  // a login's mode; 1 is for building

void tellSettings(Person& who) {
  const auto& islands = who.part<Islands>();
  who.send(PI_IslandReadCustomerStatus, IslandCustomerStatusPacket{.title = islands.title,
                                                                   .inviteType = islands.rule,
                                                                   .number = islands.limit,
                                                                   .password = {islands.password},
                                                                   .startIsland = islands.start});
}
const auto settingsOfIsland = answers<tellSettings>(PI_IslandReadCustomerStatus);

// New rules count from the next login on, when refusalOf reads them. Guests who are already there
// stay.
void changeSettings(Person& who, const IslandCustomerStatusPacket& wish) {
  auto& islands = who.part<Islands>();
  islands.title = wish.title, islands.password = std::string(wish.password);
  islands.rule = wish.inviteType, islands.limit = wish.number, islands.start = wish.startIsland;
  tellResult(who, PI_IslandWriteCustomerStatus);
}
const auto changingSettings = answers<changeSettings>(PI_IslandWriteCustomerStatus);

// What prepareHosts writes into the islands of a host. The defaults let in everybody without a
// password.
struct Host {
  int32 uuid;
  const char* title;
  int16 rule = IslandCustomerStatusPacket::NUMBER;
  const char* password = "";
  // A login to such a host gets no answer at all from enterIsland.
  bool isSilent = false;
};
constexpr Host kHosts[] = {
    {2105, "ニルスの浜辺~Nils's beach"},
    {2103, "ひみつの入り江~Secret cove", IslandCustomerStatusPacket::NUMBER, "1234"},
    {2101, "", IslandCustomerStatusPacket::FRIEND},
    {2102, "霧の島~Island of mist", IslandCustomerStatusPacket::NUMBER, "", true},
};

// Those in kHosts are hosts wherever they are. Others are hosts only while they stand in an open
// area of their own, so whoever builds or visits somebody isn't one.
bool isHost(Person& who) {
  return std::ranges::count(kHosts, who.uuid(), &Host::uuid) ||
         (who.place.area > kOpenIslands && who.part<Stay>().host == who.uuid());
}

// Goes by Stay alone, whose host is 0 again after goHome. The shared pointers keep the guests
// alive while the caller goes through the list.
std::vector<std::shared_ptr<Person>> guestsOf(const Person& host) {
  std::vector<std::shared_ptr<Person>> guests;
  for (const auto& who : host.world().people())
    if (who->isPlayed() && who.get() != &host && who->part<Stay>().host == host.uuid())
      guests.push_back(who);
  return guests;
}

/// With those who live there, for whom there is always room.
int16 countGuests(Person& host) {
  // Residents at home stand in the area kOpenIslands itself, while standIn puts visitors and hosts
  // above it.
  const auto isAtHome = [&](const auto& who) {
    return who->isResident && who.get() != &host && who->place.area == kOpenIslands &&
           !isFamiliar(*who);
  };
  const auto players = int16(guestsOf(host).size());
  const auto all = int16(players + std::ranges::count_if(host.world().people(), isAtHome));
  const int16 most = host.part<Islands>().limit;
  // Residents fill up to one less than the limit, so the list shows a free place until players
  // take it. With a limit of 10, 2 players and 12 residents count as 9, but 10 players as 10.
  return std::max(players, std::min(all, int16(most - 1)));
}

/// Guests can't stay without the host, or while the host builds. They are told, and have a moment
/// to go by themselves.
void closeIsland(Person& who) {
  constexpr double kToGo = 10;
  // isHost reads Stay and the area, so callers must close the island before they change either.
  if (!isHost(who)) return;
  for (const auto& guest : guestsOf(who)) {
    // Only sets the time; endVisits does the rest. Closed at world time 100, the guest is cut off
    // from 110 on, unless a new login or goHome clears endsAt before.
    guest->part<Stay>().endsAt = who.world().time() + kToGo;
    guest->send(PI_IslandForcedLogout, ZeroPacket{});
    tellNote(
        *guest,
        fmt::format(fmt::runtime(spoken("{}の島は閉まります。まもなくお別れです。~"
                                        "{}'s island is closing. Your visit ends in a moment.")),
                    who.figure.name));
  }
}

/// Clients have no way to be sent off an island but to lose its server.
void endVisits(GameServer& world) {
  for (const auto& who : world.people())
    if (const double end = who->part<Stay>().endsAt; end > 0 && world.time() >= end) who->cutOff();
}
const auto endingVisits = every<endVisits>(1);

/// Whether the guest is one of those for whom such an island is open.
bool isOneOf(int16 rule, Person& guest, Person& host) {
  using enum IslandCustomerStatusPacket::INVITE;
  switch (rule) {
    case NUMBER:
      return true;
    case PARTY:
      // Compares the leaders themselves by address: the same person leads both.
      return &leaderOf(guest) == &leaderOf(host);
    case FRIEND:
      return areFriends(host, guest);
    case GUILD:
      // Two characters without a guild would have equal null guilds, so the guest must have one
      // first.
      return guildOf(guest) && guildOf(guest) == guildOf(host);
    default:
      return false;
  }
}

/// What the player wants to see, as a rule that lets them in.
int16 ruleFor(int8 type) {
  using enum IslandCustomerStatusPacket::INVITE;
  // Types that aren't known become NUMBER, which isOneOf grants to everybody, so the list isn't
  // narrowed.
  return type == OtherIslandTypePacket::PARTY    ? PARTY
         : type == OtherIslandTypePacket::GUILD  ? GUILD
         : type == OtherIslandTypePacket::FRIEND ? FRIEND
                                                 : NUMBER;
}

// Answers both lists, which differ in the id sent back and in whether a host needs goods in its
// stall.
template <PacketIdToClient id>
void tellOthers(Person& who, const OtherIslandTypePacket& wish) {
  constexpr bool needsStall = id == PI_VendorIslandList;
  constexpr size_t kPage = 10;
  // Comes first, because the titles and rules of the hosts in kHosts are read below.
  prepareHosts(who.world());
  std::vector<OtherIslandStatusPacket> all;
  for (const auto& host : who.world().people()) {
    // The filter is what the player asked to see, not the host's own rule. An island can be listed
    // here and still refuse the login.
    if (host.get() == &who || !isHost(*host) || !isOneOf(ruleFor(wish.type), who, *host)) continue;
    if (needsStall && stallOf(*host).goods.empty()) continue;
    const auto& islands = host->part<Islands>();
    all.push_back({.avataruuid = host->uuid(),
                   .customeruuid = host->uuid(),
                   .avatarname = host->figure.name,
                   .title = islands.title,
                   .inviteType = islands.rule,
                   .inviteMax = islands.limit,
                   .inviteNum = countGuests(*host),
                   .flag = !islands.password.empty()});
  }
  // Pages begin at 1, and lower ones count as 1. With 23 islands page 2 runs from 10 to 20, with
  // startIndex 11 and pageMax 3. Page 9 would begin at 80, is held at 23 and comes out empty. An
  // empty list still has one page.
  const size_t begin = std::min(size_t(std::max<int>(wish.page, 1) - 1) * kPage, all.size());
  const size_t end = std::min(begin + kPage, all.size());
  who.send(id, OtherIslandStatusPacketList{
                   .startIndex = int16(begin + 1),
                   .pageMax = int16(std::max<size_t>((all.size() + kPage - 1) / kPage, 1)),
                   .list = {all.begin() + ptrdiff_t(begin), all.begin() + ptrdiff_t(end)}});
}
const auto others = answers<tellOthers<PI_OtherIslandList>>(PI_OtherIslandList);
const auto othersWithStall = answers<tellOthers<PI_VendorIslandList>>(PI_VendorIslandList);

/// 0 lets the guest in.
int8 refusalOf(Person& who, Person& host, const std::string& password) {
  constexpr int8 kClosed = 1, kFull = 3, kStrangers = 4, kPassword = 5;
  const auto& islands = host.part<Islands>();
  if (!isHost(host)) return kClosed;
  // Whom the host has blocked gets the same answer as a stranger, under every rule.
  if (!isOneOf(islands.rule, who, host) || isBlocked(host, who)) return kStrangers;
  // Password and limit belong to NUMBER alone. Friends, party and guild come in without either.
  if (islands.rule != IslandCustomerStatusPacket::NUMBER) return 0;
  if (islands.password != password) return kPassword;
  // Counts players only, unlike countGuests, so residents keep nobody out. With a limit of 10 the
  // tenth guest comes in and the eleventh doesn't.
  return int(guestsOf(host).size()) < islands.limit ? 0 : kFull;
}

void enterIsland(Person& who, const IslandLoginPacket& wish) {
  prepareHosts(who.world());
  const auto found = who.world().findAnywhere(wish.owneruuid);
  // Whoever asks for an owner that can't be found lands on their own island.
  auto& owner = found ? *found : who;
  const auto host = std::ranges::find(kHosts, owner.uuid(), &Host::uuid);
  if (host != std::end(kHosts) && host->isSilent) return;
  const int8 result = &owner == &who ? 0 : refusalOf(who, owner, wish.password);
  if (result != 0) return who.send(IslandLoginPacketRes{.result = result});

  // Going elsewhere or building closes the character's own island. This comes after the refusal,
  // so a failed login sends no guests away, and before Stay changes, which isHost still needs.
  if (&owner != &who || wish.mode != kOpen) closeIsland(who);
  auto& stay = who.part<Stay>();
  const int16 start = owner.part<Islands>().start;
  // A send-off from an earlier visit must not end this one.
  stay.endsAt = 0;
  // A start of 203 leads to place 2 when the island is open and to place 3 for building.
  stay.host = owner.uuid(), stay.place = wish.mode == kOpen ? start / 100 : start % 100;
  tellIslandPets(owner, who);  // clients take all this in any order
  if (&owner == &who) tellFarm(who);
  who.send(IslandLoginPacketRes{.arangeData = layoutOf(owner, stay.place),
                                .wild = owner.part<IslandPets>().wild,
                                .islandList = listOf(owner.part<Islands>())});
  // Only the first login keeps the place in the field. On later ones the character already stands
  // on an island, and goHome would bring it back there. It must come before standIn, which
  // replaces the place.
  if (!stay.field) stay.field = who.place;
  standIn(who, stay.place, wish.mode == kOpen);
}
const auto entering = answers<enterIsland>();

void goHome(Person& who) {
  // Must come before Stay is cleared, or isHost would no longer know the character as host and its
  // guests would stay.
  closeIsland(who);
  auto& stay = who.part<Stay>();
  if (stay.field) who.place = *stay.field;
  // Clears host and endsAt too, so guestsOf and endVisits pass over the character from now on.
  stay = {};
}
const auto goingHome = whenLeaving<goHome>(50);

}  // namespace

// Called before each list and login, so it must bear repeating: it writes the same title, password
// and rule again. Limit and start are left alone, and hosts that aren't found in this world are
// skipped.
void prepareHosts(GameServer& world) {
  for (const auto& host : kHosts)
    if (const auto who = world.find(host.uuid)) {
      auto& islands = who->part<Islands>();
      islands.title = spoken(host.title), islands.password = host.password,
      islands.rule = host.rule;
    }
}

}  // namespace morva::sample
