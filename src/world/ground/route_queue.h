// The cells that a search has yet to look at, the most promising first.
#pragma once
#include <bit>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// Each cell has a score, the length of the best way that may lead over it, and the steps that were
/// gone to it. The lowest score comes first, then the fewest steps, then who came first. As a step
/// raises the score by two at most, and never lowers it, lists by score and steps need no sorting.
class RouteQueue {
 public:
  using Cell = uint32;
  static constexpr Cell kNone = UINT32_MAX;

  void begin(size_t cells, uint32 score) {
    _next.resize(cells);
    for (auto& waiting : _byScore) waiting = {};
    _score = score;
    _count = 0;
  }
  void push(Cell cell, uint32 score, uint32 steps);
  /// kNone when there are none left.
  Cell pop();

 private:
  struct Waiting {
    std::vector<Cell> first, last;  // by steps
    std::vector<uint64> used;       // a bit for each of these lists that isn't empty
    size_t from = 0;                // no earlier word of them is set
  };

  Waiting _byScore[4];
  std::vector<Cell> _next;  // in a cell's list
  uint32 _score = 0;
  size_t _count = 0;
};

inline void RouteQueue::push(Cell cell, uint32 score, uint32 steps) {
  auto& [first, last, used, from] = _byScore[score % 4];
  const size_t word = steps / 64;
  if (word >= used.size()) {
    used.resize(word * 2 + 1);
    first.resize(used.size() * 64);
    last.resize(used.size() * 64);
  }
  const uint64 bit = uint64(1) << steps % 64;
  if (used[word] & bit)
    _next[last[steps]] = cell;
  else
    first[steps] = cell, used[word] |= bit, from = std::min(from, word);
  last[steps] = cell;
  _next[cell] = kNone;
  ++_count;
}

inline RouteQueue::Cell RouteQueue::pop() {
  if (_count == 0) return kNone;
  for (;; ++_score) {
    auto& [first, last, used, from] = _byScore[_score % 4];
    while (from < used.size() && !used[from]) ++from;
    if (from == used.size()) continue;
    const size_t steps = from * 64 + size_t(std::countr_zero(used[from]));
    const Cell cell = first[steps];
    first[steps] = _next[cell];
    if (first[steps] == kNone) used[from] &= used[from] - 1;
    --_count;
    return cell;
  }
}

}  // namespace morva
