// How characters grow beyond their first missions: arucristas, released statuses, extra points and
// ignition.
#include "net/packets/zuridodur.h"

#include "engine/base/clock.h"
#include "net/packets/script.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/buffs.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/growth.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/missions.h"
#include "sampleworld/world/status.h"
#include "state/zuridodur.h"

namespace morva::sample {
namespace {

enum Colour : int8 { NONE, RED, GREEN, BLUE };

// What a character's growth consists of; the values below hold for each new Growth until requests
// or training change them. growthOf hands out the stored part by reference, so changes made
// through it stay.
struct Growth {
  std::vector<ArucristaStatusPacket> pages{
      {{{{8121, RED}, {8122, GREEN}, {8123, RED}, {}, {8124, BLUE}}}}};
  int16 page = 0;
  ReleaseStatus release{.exStr = 22,
                        .exInt = 9,
                        .exVit = 14,
                        .exAgi = 4,
                        .exDex = 7,
                        .exLuk = 1,
                        .exStrExp = 4000,
                        .exVitExp = 900};
  std::vector<ExtraStatusUnit> extra;
  IgniteStatusPacket ignite{.type = 2, .point = 2, .usemax = 600, .remaintime = 9000};
};
const auto rememberedGrowth = remembers<Growth>("growth");

Growth& growthOf(Person& who) { return who.part<Growth>(); }

// ---- Arucristas

/// Null for a place that there isn't.
ArucristaUnitPacket* unitAt(Person& who, int16 place) {
  // Pages come into being when first used: with one page stored and page 2 chosen, the list grows
  // to three, the new ones empty. The returned pointer leads into that list and must not be kept
  // across another resize.
  auto& growth = growthOf(who);
  if (growth.pages.size() <= size_t(growth.page)) growth.pages.resize(size_t(growth.page) + 1);
  auto& units = growth.pages[size_t(growth.page)].arucrista;
  return place >= 0 && size_t(place) < units.size() ? &units[size_t(place)] : nullptr;
}

void tellPages(Person& who) { who.send(ArucristaArrayPacket{growthOf(who).pages}); }
const auto arucristas = answers<tellPages>(PI_Arucrista);

/// What was there is lost; no crystal leaves the place empty.
void attachArucrista(Person& who, const ArucristaAttachPacket& wish) {
  auto* unit = unitAt(who, wish.index);
  const auto* crystal = who.part<Bag>().find(wish.alcristauuid);
  // A uuid of zero asks to clear the place, whereas any other one must be found in the bag.
  // Without this difference an unknown crystal would empty the place.
  const bool may = unit && (crystal || !wish.alcristauuid);
  if (may) {
    *unit =
        crystal ? ArucristaUnitPacket{crystal->id, int8(crystal->attack)} : ArucristaUnitPacket{};
    // Taken only after its id and colour were copied into the unit, since the crystal pointer
    // leads into the bag that take changes. The item's attack carries the colour.
    if (crystal) take(who, wish.alcristauuid, 1);
    tellBonuses(who);
  }
  tellResult(who, PI_ArucristaAttach, may ? 0 : 1);
}
const auto attachesArucrista = answers<attachArucrista>();

void extractArucrista(Person& who, const ArucristaExtractPacket& wish) {
  using Answer = ArucristaExtractPacketRes;
  auto* unit = unitAt(who, wish.index);
  // An itemid of zero marks an empty place, from which nothing can be extracted. The tool must be
  // in the bag as well.
  const bool may = unit && unit->itemid && who.part<Bag>().find(wish.cristauuid);
  // The colour travels back in attack, where attachArucrista reads it, so a crystal keeps its
  // colour through being taken out and put in again.
  const auto back = may ? ItemPacket{.id = unit->itemid,
                                     .slotnum = 1,
                                     .attack = unit->color,
                                     .flag = ItemPacket::STACKABLE | ItemPacket::ALCRISTA}
                        : ItemPacket{};
  // Nothing has changed up to here, so a refusal costs neither crystal nor tool. Each kind of
  // refusal gives the same answer. Room is asked for while the tool still lies in the bag, so a
  // slot that it might free doesn't count.
  if (!may || !who.part<Bag>().fits(back)) return who.send(Answer{Answer::ITEMFULL});
  *unit = {};
  tellBonuses(who);
  take(who, wish.cristauuid, 1);
  give(who, back);
  who.send(Answer{Answer::SUCCESS});
}
const auto extractsArucrista = answers<extractArucrista>();
const auto extractsNone = refuses(
    PI_ArucristaExtract, ArucristaExtractPacketRes{int8(ArucristaExtractPacketRes::ITEMFULL)});

struct ColourlessDrops {
  int32 used = 0;
};

/// Some tools have a colour. The one without takes turns, and breaks each fourth crystal.
void recolour(Person& who, const ArucristaChangePacket& wish) {
  using Answer = ArucristaChangePacketRes;
  constexpr std::pair<int32, Colour> kTools[] = {{8019, RED}, {8020, BLUE}, {8021, GREEN}};
  auto* unit = unitAt(who, wish.index);
  const auto* tool = who.part<Bag>().find(wish.cristauuid);
  // The failure answer still reports the colour that the place has now, or NONE when there is no
  // such place. No tool is used up.
  if (!unit || !unit->itemid || !tool)
    return who.send(Answer{Answer::FAILURE, unit ? unit->color : int8(NONE)});
  const auto* known = std::ranges::find(kTools, tool->id, &std::pair<int32, Colour>::first);
  // An id outside kTools takes the next turn. The count is raised first, so uses 1, 2 and 3 give
  // RED, GREEN and BLUE, and use 4 gives 4 % 4 = 0, NONE, which empties the place below. This
  // relies on the order of the Colour values.
  const Colour colour = known != std::end(kTools)
                            ? known->second
                            : Colour(++who.part<ColourlessDrops>().used % (BLUE + 1));
  *unit = colour ? ArucristaUnitPacket{unit->itemid, colour} : ArucristaUnitPacket{};
  tellBonuses(who);
  take(who, wish.cristauuid, 1);
  who.send(Answer{int8(colour ? Answer::SUCCESS : Answer::FAILURE), colour});
}
const auto recolours = answers<recolour>();

void turnPage(Person& who, const ArucristaPagePacket& wish) {
  // Only the number is noted here. A page beyond the stored ones is made by unitAt once a place on
  // it is asked for, and until then bonusOfLines finds no lines on it.
  growthOf(who).page = wish.page;
  // Must follow the change, since the bonuses are counted from the chosen page.
  tellBonuses(who);
  tellResult(who, PI_ArucristaPage);
  setFlag(who, FlagListPacket::FLAG_ARUCRISTAPAGE, wish.page);
}
const auto turnsPages = answers<turnPage>();

// ---- Released statuses, and extra points

void tellReleases(Person& who) { who.send(growthOf(who).release); }
const auto releases = answers<tellReleases>(PI_ReleaseStatus);

void chooseRelease(Person& who, const QuotaExperiencePacket& wish) {
  // Stored as it comes; trainStatus does nothing for a mode outside its range.
  growthOf(who).release.expmode = wish.expmode;
  tellResult(who, PI_QuotaExperience);
}
const auto choosesRelease = answers<chooseRelease>();

void tellExtra(Person& who) { who.send(PI_ExtraStatus, ExtraStatus{growthOf(who).extra}); }
const auto extraPoints = answers<tellExtra>(PI_ExtraStatus);

/// Since when the time to ignite has grown, in seconds of the calendar; 0 is not yet.
struct Charging {
  int64 since = 0;
};
const auto rememberedCharging = remembers<Charging>("charging");

/// As clients reckon it, with all that has been stored until now.
Zuridodur chargedGrowth(Person& who) {
  using std::chrono::seconds;
  const int64 now = floor<seconds>(clock().wallTime()).time_since_epoch().count();
  // The mark moves to now in the same step, so each stretch of time is credited once, however
  // often this is called.
  const int64 since = std::exchange(who.part<Charging>().since, now);
  // The first call only sets the mark and credits nothing. A wall clock that was set back credits
  // 0 rather than taking stored time away.
  const int64 passed = since ? std::max<int64>(now - since, 0) : 0;
  auto& ignite = growthOf(who).ignite;
  // Needs both the extra points and the ignition before the limit and the recovery time are read
  // from it.
  Zuridodur growth;
  growth.setExtra(growthOf(who).extra);
  growth.setIgnite(ignite);
  const int64 most = int64(growth.igniteTime().most) * growth.recoveryTime();
  // The sum is made and capped in 64 bits and narrowed afterwards, so a long absence can't
  // overflow the field.
  ignite.remaintime = int32(std::min(ignite.remaintime + passed, most));
  // Given again so that the returned growth carries the time just credited.
  growth.setIgnite(ignite);
  return growth;
}

/// Seconds that are stored stay, however fast new ones come.
void spendExtra(Person& who, const ExtraStatus& wish) {
  // Time that has passed is credited under the old points before the new ones apply. The ignition
  // that results from the new points is then written back.
  auto growth = chargedGrowth(who);
  growth.setExtra(wish.exstatus);
  growthOf(who).ignite = *growth.ignite;
  auto& units = growthOf(who).extra;
  // A unit replaces the stored one of the same index; indices that the wish doesn't name keep
  // their points. If the wish names an index twice, the last one stays.
  for (const auto& unit : wish.exstatus) {
    std::erase_if(units, [&](const ExtraStatusUnit& old) { return old.index == unit.index; });
    units.push_back(unit);
  }
  tellBonuses(who);
  tellResult(who, PI_ExtraStatusAllocation);
}
const auto spendsExtra = answers<spendExtra>(PI_ExtraStatusAllocation);

// ---- Ignition

void tellIgnition(Person& who) { who.send(*chargedGrowth(who).ignite); }
const auto ignition = answers<tellIgnition>(PI_Ignite);

/// Whoever hasn't stored enough is told so again.
void ignite(Person& who) {
  constexpr int32 kFlames = 9999 * 100 + 1;  // a skill, and its level
  const auto growth = chargedGrowth(who);
  // Even a refusal has credited the time passed, since chargedGrowth stores it.
  if (growth.igniteSeconds() < Zuridodur::kIgniteSeconds) return tellIgnition(who);
  auto& ignition = growthOf(who).ignite;
  // One second of ignition costs recoveryTime seconds of remaintime, the same rate at which
  // chargedGrowth computes the limit.
  ignition.remaintime -= Zuridodur::kIgniteSeconds * growth.recoveryTime();
  ++ignition.usemax;
  // Points on IG_TIME lengthen the buff but not what is paid for it.
  const int32 seconds = Zuridodur::kIgniteSeconds + growth.extra[ExtraStatus::IG_TIME];
  addBuff(who, {.category = kIgnition, .buff = kFlames, .remainTime = seconds});
  tellIgnition(who);
}
const auto igniting = answers<ignite>(PI_ActiveIgnite);

/// That were spent on a special status.
int32 pointsOf(Person& who, int32 status) {
  constexpr int32 kMost = 100;  // that clients let anybody spend
  const auto& extra = growthOf(who).extra;
  const auto unit = std::ranges::find(extra, status, &ExtraStatusUnit::index);
  // Limited when read, not when stored: 130 stored points count as 100, and a negative value as 0.
  return unit == extra.end() ? 0 : std::clamp<int32>(unit->value, 0, kMost);
}

/// What leads from that level to the next.
int64 nextExp(int64 level) { return level * (level * level * level / 25 + level); }

}  // namespace

// Adds a fixed amount to the status that chooseRelease picked and raises its level as far as the
// experience reaches. The client is told the mode and the gain, not the new level.
void trainStatus(Person& who) {
  constexpr int32 kExperience = 120;
  using Status = ReleaseStatus;
  constexpr std::pair<int16 Status::*, int32 Status::*> kStatuses[] = {
      // by Status::Mode
      {},
      {&Status::exStr, &Status::exStrExp},
      {&Status::exInt, &Status::exIntExp},
      {&Status::exVit, &Status::exVitExp},
      {&Status::exAgi, &Status::exAgiExp},
      {&Status::exDex, &Status::exDexExp},
      {&Status::exLuk, &Status::exLukExp}};
  auto& release = growthOf(who).release;
  // Keeps the index inside kStatuses and off its first row, whose member pointers are null.
  if (release.expmode <= Status::M_NONE || release.expmode >= Status::M_MAX) return;
  const auto& [levelOf, expOf] = kStatuses[release.expmode];
  int16& level = release.*levelOf;
  int32& exp = release.*expOf;
  exp += kExperience;
  // Each level's cost is taken off and the rest kept. At level 9 the next costs 9 * (729 / 25 + 9)
  // = 342, so three trainings from 0 make 360 and leave level 10 with 18. The cost is held in 64
  // bits because it grows with the fourth power; narrowing it is fine, as it is no more than exp
  // there.
  for (int64 next; exp >= (next = nextExp(level)); ++level) exp -= int32(next);
  who.send(ReleaseExpChangePacketRes{release.expmode, kExperience});
}

int32 moreExperience(Person& who) { return pointsOf(who, ExtraStatus::EXPUP); }

// Looks up which line value raises the asked bonus, counts such lines on the chosen page and adds
// the extra points of that colour. Bonuses outside the table give 0.
int32 bonusOfLines(Person& who, Bonus value) {
  constexpr int32 kEach = 2;
  constexpr struct {
    Bonus raises;
    int32 line;                // as the board numbers them
    ExtraStatus::eExtra more;  // two points on it add one; none for lines of two colours
  } kGifts[] = {{Bonus::bAtkRate, 1, ExtraStatus::ARU_RED},
                {Bonus::bAspdAddRate, 2, ExtraStatus::ARU_GREEN},
                {Bonus::bMatkRate, 4, ExtraStatus::ARU_BLUE},
                {Bonus::bHitRate, 3},
                {Bonus::bCastrate, 6},
                {Bonus::bDef, 5}};
  const auto* gift = std::ranges::find(kGifts, value, [](auto& one) { return one.raises; });
  // Names all fields of Growth in their order, so a field added there needs a name here too.
  const auto& [pages, page, release, extra, ignite] = growthOf(who);
  // Unlike unitAt, this makes no page: one that isn't stored simply has no lines.
  if (gift == std::end(kGifts) || !isVeteran(who) || size_t(page) >= pages.size()) return 0;
  int32 lines = 0;
  for (int32 line = 0; line < kBoardLines; ++line)
    lines += lineValue(pages[size_t(page)], line) == gift->line;
  // The points count once, not for each line, and an odd point rounds up: 3 lines and 5 points
  // give 2 * 3 + 6 / 2 = 9. Without a line the points give nothing.
  return lines ? kEach * lines + (pointsOf(who, gift->more) + 1) / 2 : 0;
}

}  // namespace morva::sample
