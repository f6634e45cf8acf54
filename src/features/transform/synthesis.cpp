/*
 * Works out which pieces can go together and what they promise. A base below its top speed gains
 * speed, and one that has reached it can gain rank, so levelUp() and rankUp() are never both above
 * zero. isPossible() and question() build on this, and a null question means that there is nothing
 * to begin. Pieces are compared by pointer, so after each new list a plan has to pass through
 * among().
 */
#include "features/transform/synthesis.h"

#include "foundation/localized_text.h"

namespace morva {
namespace {

/// Pieces of its own kind, and those that are made for it, raise a shape's rank.
bool raisesRank(const TransformItem& base, const TransformItem& piece) {
  // The level doesn't matter here, just the kind.
  return piece.key.transformItemID == base.key.transformItemID || piece.kind->rank == 0;
}

}  // namespace

std::optional<size_t> TransformSynthesis::find(const TransformItemRef& piece) const {
  const auto found = std::ranges::find(materials, piece);
  // A null piece would match the first empty place, so it is turned away too.
  if (!piece || found == materials.end()) return std::nullopt;
  return size_t(found - materials.begin());
}

const char* TransformSynthesis::cantImprove(const TransformItem& piece) {
  return piece.isMaterial()      ? "transform_synthesis_rankup_only"_text
         : piece.isGrowthLimit() ? "transform_synthesis_cant"_text
                                 : nullptr;
}

const char* TransformSynthesis::cantBeBase(const TransformItemRef& piece) const {
  // The piece must not be null. One that already is a material can't be the base as well.
  const char* refusal = cantImprove(*piece);
  return refusal || !find(piece) ? refusal : "transform_synthesis_select_resorce"_text;
}

const char* TransformSynthesis::cantBeMaterial(const TransformItemRef& piece) const {
  // Whether it already lies in another place isn't checked here; callers ask find() for that.
  return piece->isFavorite ? "transform_synthesis_favorite"_text
         : piece == base   ? "transform_synthesis_select_base"_text
                           : nullptr;
}

int32 TransformSynthesis::levelUp() const {
  constexpr int32 kByRank[] = {0, 20, 40, 80, 200};
  int32 sum = 0;
  if (!base || base->isLvMax()) return 0;
  for (const auto& piece : materials)
    if (piece) {
      const auto rank = size_t(piece->kind->rank);
      // The division comes first and drops the rest: level 5 gives 5 / 2 * 100 = 200, and with
      // rank 2 the piece adds 240.
      sum += (rank < std::size(kByRank) ? kByRank[rank] : 0) + piece->key.lv / 2 * 100;
    }
  return sum;
}

int32 TransformSynthesis::rankUp() const {
  constexpr int32 kOfEach = 20;
  if (!base || !base->isLvMax()) return 0;
  // Three fitting pieces promise 60; others add nothing.
  return kOfEach * int32(std::ranges::count_if(materials, [&](const auto& piece) {
           return piece && raisesRank(*base, *piece);
         }));
}

bool TransformSynthesis::isPossible() const {
  // Below the top speed, pure materials alone don't make a plan, as they have no speed to give.
  return base && !base->isGrowthLimit() && std::ranges::any_of(materials, [&](const auto& piece) {
           return piece && (base->isLvMax() || !piece->isMaterial());
         });
}

const char* TransformSynthesis::question() const {
  // A base at its top speed with nothing but other shapes is possible by the rule above, yet
  // promises nothing, so there is no question.
  if (!isPossible() || (rankUp() == 0 && levelUp() == 0)) return nullptr;
  const bool isForRank = rankUp() > 0;
  // A piece is wasted if it would serve the other goal: one for rank while speed is raised, or the
  // reverse.
  const bool wastes = std::ranges::any_of(materials, [&](const auto& piece) {
    return piece && raisesRank(*base, *piece) != isForRank;
  });
  return !wastes                ? "transform_dialog_synthesis"_text
         : isForRank            ? "transform_dialog_warning_lvup"_text
         : base->kind->nextRank ? "transform_dialog_warning_rankup"_text
                                : "transform_dialog_warning_max"_text;
}

TransformCompositePacket TransformSynthesis::wish() const {
  // The base's key has to be there and stands first; the materials follow without the empty
  // places.
  TransformCompositePacket wish{.isBeforeFavorite = base->isFavorite, .targets = {{base->key}}};
  for (const auto& piece : materials)
    if (piece) wish.targets.array.push_back(piece->key);
  return wish;
}

TransformSynthesis TransformSynthesis::among(const std::vector<TransformItemRef>& pieces) const {
  TransformSynthesis now;
  // Looks into the plan that is being filled, so two equal old pieces get two different new ones.
  // That is why the base is set before the materials.
  const auto again = [&](const TransformItemRef& old) -> TransformItemRef {
    if (!old) return nullptr;
    const auto found = std::ranges::find_if(pieces, [&](const TransformItemRef& piece) {
      return piece->key == old->key && piece->isFavorite == old->isFavorite && piece != now.base &&
             !now.find(piece);
    });
    return found == pieces.end() ? nullptr : *found;
  };
  now.base = again(base);
  for (size_t i = 0; i < kMaterials; ++i) now.materials[i] = again(materials[i]);
  return now;
}

}  // namespace morva
