/*
 * Sorts the player's pets by a kind kept in the preferences, or by places arranged by hand, which
 * are kept in an enciphered file. petOrder reads that file at the first call; swap writes it, and
 * setSortType may remove it. Where places exist and the configuration allows them, they replace
 * the kind, and the uuid settles what is still equal.
 */
#include "features/pet/pet_order.h"

#include <algorithm>

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "engine/settings/preferences.h"
#include "features/pet/pet_monster.h"
#include "foundation/aes_cipher.h"
#include "foundation/lines.h"
#include "foundation/lookup.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

constexpr auto kSortKey = "PET_SORT_TYPE";
constexpr auto kOrderFile = "PetListSwapData/swapData.dat";

Global<PetOrder> thePetOrder;

using Pet = const PetMonster&;
/// Below 0 the first one comes before the second.
using Compare = int32 (*)(Pet, Pet);

template <PetStatus status>
int32 byStatus(Pet a, Pet b) {
  // Turned round so that the higher status comes first: 30 for a and 50 for b give 20, which puts
  // b before a.
  return b.getStatus(status) - a.getStatus(status);
}
constexpr Compare kSorts[PetOrder::SORT_MAX] = {
    [](Pet, Pet) { return 0; },
    [](Pet a, Pet b) { return b.about.lv - a.about.lv; },
    [](Pet a, Pet b) { return a.about.name.compare(b.about.name); },
    byStatus<PetStatus::Str>,
    byStatus<PetStatus::Int>,
    byStatus<PetStatus::Vit>,
    byStatus<PetStatus::Agi>,
    byStatus<PetStatus::Dex>,
    byStatus<PetStatus::Luk>,
};

}  // namespace

PetOrder& petOrder() {
  auto& order = *thePetOrder;
  // The mark is set before read runs, so a file that fails isn't tried again at each call.
  if (!std::exchange(order._isRead, true)) order.read();
  return order;
}

int32 PetOrder::getSortIndex() {
  const int32 kind = preferences().get(kSortKey, 0);
  // The result is an index into kSorts, so a kept number outside the table falls back to 0, where
  // the uuids alone decide.
  return kind >= 0 && kind < SORT_MAX ? kind : 0;
}

void PetOrder::setSortType(int32 kind) {
  preferences().set(kSortKey, kind);
  preferences().save();
  if (featureConfig().isUsePetListSwap != 1) return;  // it can't be arranged anew now
  _places.clear();
  dataFolder().remove(kOrderFile);
}

void PetOrder::sort(PetList& all) const {
  if (featureConfig().isUsePetListSort != 1) return;
  const bool isArranged = featureConfig().isUsePetListSwap == 1 && !_places.empty();
  // A pet without a place gets -1, which is 4294967295 as uint32: it goes behind the arranged
  // ones.
  const auto placeOf = [&](Pet pet) { return uint32(get(_places, pet.about.uuid, -1)); };
  std::ranges::sort(all, [&, compare = kSorts[getSortIndex()]](const auto& a, const auto& b) {
    if (isArranged && placeOf(*a) != placeOf(*b)) return placeOf(*a) < placeOf(*b);
    const int32 difference = isArranged ? 0 : compare(*a, *b);
    return difference ? difference < 0 : a->about.uuid < b->about.uuid;
  });
}

void PetOrder::swap(const PetList& all, int32 one, int32 other) {
  Places places;
  // All pets get a place, not just the two: 7, 8, 9 with 7 and 9 swapped are kept as 9, 8, 7.
  for (int32 place = 0; const auto& pet : all) places[pet->about.uuid] = place++;
  if (places.contains(one) && places.contains(other)) std::swap(places[one], places[other]);
  // Written before _places changes, so that a throw leaves the old order in force.
  write(places);
  _places = std::move(places);
}

/// A line that can't be read is left out, and so is the whole file.
void PetOrder::read() {
  if (!dataFolder().has(kOrderFile)) return;
  try {
    const auto file = dataFolder().readText(kOrderFile);
    for (const auto& line : decipheredLines(file)) {
      const auto parts = splitAt(line, ",");
      if (parts.size() != 2) continue;
      const auto uuid = parseInt(parts[0]), place = parseInt(parts[1]);
      if (uuid && place) _places[*uuid] = *place;
    }
  } catch (const std::exception&) {
    logException(std::current_exception(), "while the pets' order was read");
  }
}

void PetOrder::write(const Places& places) {
  const AESCipher cipher;
  std::string file;
  for (const auto& [uuid, place] : places)
    file += cipher.encrypt(fmt::format("{},{}", uuid, place)) + '\n';
  dataFolder().writeText(kOrderFile, file);
}

}  // namespace morva
