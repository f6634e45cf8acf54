/*
 * Looks up a transforming item together with the values of its rank, through a store keyed by item
 * number.
 */
#include "state/master/transform.h"

#include "engine/base/global.h"
#include "state/master/query.h"
#include "state/master/remembered.h"

namespace morva {
namespace {

using namespace master;

// The LEFT JOIN keeps an item whose rank has no row. Rank is qualified because both tables have
// it.
constexpr Table kTransformItems{
    "TransformItemMaster AS item LEFT JOIN TransformItemRankMaster AS rank "
    "ON item.Rank = rank.Rank",
    Column{"TransformItemID", &TransformItemDB::itemID},
    Column{"item.Rank", &TransformItemDB::rank},
    Column{"InitialMoveSpeed", &TransformItemDB::speed},
    Column{"MaxMoveSpeed", &TransformItemDB::maxSpeed},
    Column{"NextRankTransformItemID", &TransformItemDB::nextRank}};

Global<Remembered<int32, TransformItemDB>> transformed;

}  // namespace

TransformItemDB GetTransformItemData(int32 itemID) {
  return transformed->get(itemID, [=] {
    auto item = one(kTransformItems, "WHERE TransformItemID = ?", itemID);
    return item ? *item : TransformItemDB{};
  });
}

}  // namespace morva
