// One shape gets faster by others that go into it, or becomes the next of its kind. The server
// decides how it goes; here is what can go together, and what that promises.
#pragma once
#include <array>
#include <optional>

#include "features/transform/transform_item.h"

namespace morva {

struct TransformSynthesis {
  static constexpr size_t kMaterials = 5;

  TransformItemRef base;
  std::array<TransformItemRef, kMaterials> materials;  // none in between, too

  /// The place of a piece among the materials.
  std::optional<size_t> find(const TransformItemRef& piece) const;

  // Why a piece can't be taken: a text's key, or null if it can
  static const char* cantImprove(const TransformItem& piece);
  const char* cantBeBase(const TransformItemRef& piece) const;
  const char* cantBeMaterial(const TransformItemRef& piece) const;

  /// How much the materials promise, for the speed or for the rank.
  int32 levelUp() const;
  int32 rankUp() const;
  bool isPossible() const;
  /// To be asked before it begins; null when nothing would come of it.
  const char* question() const;
  TransformCompositePacket wish() const;

  /// The same pieces among these, which the server has just told; none in place of those that are
  /// gone.
  TransformSynthesis among(const std::vector<TransformItemRef>& pieces) const;
};

}  // namespace morva
