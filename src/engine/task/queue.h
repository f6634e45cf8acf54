// Tasks that must not overlap take turns: changes of scene, changes of map, closing menus.
#pragma once
#include <memory>

#include "engine/task/waits.h"

namespace morva {

class TaskQueue {
  struct State {
    uint64 given = 0, now = 0;
  };

 public:
  /// One's turn. It ends with this object, or earlier with end().
  class Turn {
   public:
    Turn() = default;
    Turn(Turn&&) noexcept = default;
    Turn& operator=(Turn&& other) noexcept {
      end();
      _queue = std::move(other._queue);
      return *this;
    }
    ~Turn() { end(); }
    void end() {
      if (auto queue = std::move(_queue)) ++queue->now;
    }

   private:
    friend class TaskQueue;
    explicit Turn(std::shared_ptr<State> queue) : _queue(std::move(queue)) {}
    std::shared_ptr<State> _queue;
  };

  /// auto turn = co_await queue.turn();
  Task<Turn> turn() { return wait(_state); }
  bool busy() const { return _state->now != _state->given; }

 private:
  static Task<Turn> wait(std::shared_ptr<State> queue) {
    uint64 mine = queue->given++;
    co_await until([&] { return queue->now == mine; });
    co_return Turn(queue);
  }

  std::shared_ptr<State> _state = std::make_shared<State>();
};

}  // namespace morva
