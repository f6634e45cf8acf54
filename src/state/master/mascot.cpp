/*
 * Looks up a row of MascotMaster by its id and returns a copy.
 */
#include "state/master/mascot.h"

#include "state/master/query.h"

namespace morva {
namespace {

using namespace master;

// These names go into the question as written, so "EuipPart" must match the table's spelling.
constexpr Table kMascots{"MascotMaster", Column{"MascotID", &MascotDB::id},
                         Column{"MascotBonusType", &MascotDB::bonusType},
                         Column{"EuipPart", &MascotDB::positions}};

}  // namespace

MascotDB GetMascotData(int32 mascotID) {
  auto mascot = one(kMascots, "WHERE MascotID = ?", mascotID);
  return mascot ? *mascot : MascotDB{};
}

}  // namespace morva
