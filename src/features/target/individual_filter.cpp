#include "features/target/individual_filter.h"

#include "foundation/lifetimes.h"

namespace morva {
namespace {

PerLogin<std::set<int32>> hidden;

}  // namespace

std::set<int32>& individualFilter() { return *hidden; }

}  // namespace morva
