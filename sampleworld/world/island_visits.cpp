// Who may come to whose island.
#include "sampleworld/world/areas.h"
#include "sampleworld/world/farm.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/island.h"
#include "sampleworld/world/neighbours.h"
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

void changeSettings(Person& who, const IslandCustomerStatusPacket& wish) {
  auto& islands = who.part<Islands>();
  islands.title = wish.title, islands.password = std::string(wish.password);
  islands.rule = wish.inviteType, islands.limit = wish.number, islands.start = wish.startIsland;
  tellResult(who, PI_IslandWriteCustomerStatus);
}
const auto changingSettings = answers<changeSettings>(PI_IslandWriteCustomerStatus);

/// Their islands are open whether or not they are there.
struct Host {
  int32 uuid;
  const char* title;
  int16 rule = IslandCustomerStatusPacket::NUMBER;
  const char* password = "";
  bool isSilent = false;
};
constexpr Host kHosts[] = {
    {2105, "ニルスの浜辺"},
    {2103, "ひみつの入り江", IslandCustomerStatusPacket::NUMBER, "1234"},
    {2101, "", IslandCustomerStatusPacket::FRIEND},
    {2102, "霧の島", IslandCustomerStatusPacket::NUMBER, "", true},
};

void prepareHosts(GameServer& world) {
  for (const auto& host : kHosts)
    if (const auto who = world.find(host.uuid)) {
      auto& islands = who->part<Islands>();
      islands.title = host.title, islands.password = host.password, islands.rule = host.rule;
    }
}

bool isHost(Person& who) {
  return std::ranges::count(kHosts, who.uuid(), &Host::uuid) ||
         (who.isPlayed() && who.place.area == kOpenIsland && who.part<Stay>().host == who.uuid());
}

int16 guestsOf(GameServer& world, int32 host) {
  return int16(std::ranges::count_if(world.people(), [&](auto& who) {
    return who->isPlayed() && who->template part<Stay>().host == host;
  }));
}

template <PacketIdToClient id>
void tellOthers(Person& who, const OtherIslandTypePacket& wish) {
  constexpr bool needsStall = id == PI_VendorIslandList;
  prepareHosts(who.world());
  OtherIslandStatusPacketList page{.startIndex = 1, .pageMax = 3};
  for (const auto& host : who.world().people()) {
    if (host.get() == &who || !isHost(*host)) continue;
    if (needsStall && stallOf(*host).goods.empty()) continue;
    const auto& islands = host->part<Islands>();
    page.list.push_back({.avataruuid = host->uuid(),
                         .customeruuid = host->uuid(),
                         .avatarname = host->figure.name,
                         .title = islands.title,
                         .inviteType = islands.rule,
                         .inviteMax = islands.limit,
                         .inviteNum = guestsOf(who.world(), host->uuid()),
                         .flag = !islands.password.empty()});
  }
  if (wish.page > 1) page.list.clear();
  who.send(id, page);
}
const auto others = answers<tellOthers<PI_OtherIslandList>>(PI_OtherIslandList);
const auto othersWithStall = answers<tellOthers<PI_VendorIslandList>>(PI_VendorIslandList);

/// 0 lets the guest in.
int8 refusalOf(Person& host, const std::string& password) {
  constexpr int8 kStrangers = 4, kPassword = 5;
  const auto& islands = host.part<Islands>();
  if (islands.rule != IslandCustomerStatusPacket::NUMBER) return kStrangers;
  return islands.password == password ? 0 : kPassword;
}

void enterIsland(Person& who, const IslandLoginPacket& wish) {
  prepareHosts(who.world());
  const auto found = who.world().findAnywhere(wish.owneruuid);
  auto& owner = found ? *found : who;
  const auto host = std::ranges::find(kHosts, owner.uuid(), &Host::uuid);
  if (host != std::end(kHosts) && host->isSilent) return;
  const int8 result = &owner == &who ? 0 : refusalOf(owner, wish.password);
  if (result != 0) return who.send(IslandLoginPacketRes{.result = result});

  auto& stay = who.part<Stay>();
  const int16 start = owner.part<Islands>().start;
  stay.host = owner.uuid(), stay.place = wish.mode == kOpen ? start / 100 : start % 100;
  who.send(IslandLoginPacketRes{.arangeData = layoutOf(owner, stay.place),
                                .wild = owner.part<IslandPets>().wild,
                                .islandList = listOf(owner.part<Islands>())});
  if (&owner == &who) tellIslandPets(who), tellFarm(who);
  leaveNeighbours(who);
  if (!stay.field) stay.field = who.place;
  who.place = wish.mode == kOpen ? Place{kOpenIsland, 32, 32} : *stay.field;
  if (wish.mode == kOpen) meetNeighbours(who);
}
const auto entering = answers<enterIsland>();

void goHome(Person& who) {
  auto& stay = who.part<Stay>();
  if (stay.field) who.place = *stay.field;
  stay = {};
}
const auto goingHome = whenLeaving<goHome>();

}  // namespace
}  // namespace morva::sample
