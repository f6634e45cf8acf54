// Points that the player spends on several values at once: chosen first, then confirmed.
#pragma once
#include <algorithm>
#include <functional>
#include <vector>

#include "features/status/status_view.h"
#include "net/deed.h"
#include "ui/undisturbed.h"

namespace morva {

struct AvatarStatus;
class ListScroll;

/// All that the character has gained, less what it has spent on statuses of any kind.
int32 freeStatusPoints(const AvatarStatus& status);

class PointSpending {
 public:
  struct Row {
    const char *name, *info;  // their keys
    int32 level, limit;
    int32 beyond = 0;  // levels above the limit, which something else grants
    int32 chosen = 0;
    int32 asked = 0;  // the level that the server has been asked for; 0 is none

    int32 then() const { return std::max(level, asked); }
  };

  const std::vector<Row>& rows() const { return _rows; }
  /// What is chosen stays, as far as it can. `free` is what there was before any was chosen.
  void update(std::vector<Row> rows, int32 free);
  /// More of them, or fewer: as far as the row's limits and the free points go.
  void choose(size_t row, int32 more);
  /// What is under way goes on.
  void clear();
  int32 total() const;
  int32 left() const;

  /// What is chosen has been asked for, and is the player's no more.
  void handOver();
  /// A no gives it back.
  void takeAnswer(bool isGranted);

  /// In a ListView of PointRows. `chosen` is told the row and how many more.
  void show(ListScroll& list, std::function<void(int32 row, int32 more)> chosen) const;

 private:
  std::vector<Row> _rows;
  int32 _free = 0;
};

/// A page on which they are spent.
class SpendingView : public StatusView {
 public:
  void open() override {
    _chosen.emplace(object(), [this] { return running() && _spending.total() > 0; });
    _spending.clear();
    refresh();
  }
  MEMBERS(SpendingView, StatusView)

 protected:
  virtual void refresh() = 0;
  /// Whether the player wants to spend what is chosen, and it is still as much by then. They aren't
  /// asked while the last answer under that id is missing.
  Task<bool> isSure(uint16 answer, const char* question, const char* title);
  /// The answer is about all that is chosen.
  Task<> settle(Task<Verdict<ResultPacket>> answer);

  PointSpending _spending;

 private:
  std::optional<Draft> _chosen;
};

}  // namespace morva
