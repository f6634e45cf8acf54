/*
 * Keeps two separate tables of totals, both zero at first, and hands them out by reference;
 * lookups by number read the server's.
 */
#include "skills/rules/bonus.h"

#include "foundation/lifetimes.h"

namespace morva {
namespace {

struct Totals {
  BonusTotals server{}, scripts{};
};
PerLogin<Totals> totals;

}  // namespace

BonusTotals& serverBStatus() { return totals->server; }
BonusTotals& bStatus() { return totals->scripts; }

int32 getbStatus(int32 which) {
  return which >= 0 && which < int32(Bonus::MAX) ? serverBStatus()[size_t(which)] : 0;
}

}  // namespace morva
