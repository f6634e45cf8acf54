// A page of the status menu.
#pragma once
#include "engine/ui/opacity_group.h"
#include "state/news.h"

namespace morva {

class StatusView : public Component {
 public:
  /// It comes into sight, with nothing chosen.
  virtual void open() = 0;
  /// True when the way back leads out of a part of it only.
  virtual bool goBack() { return false; }

  MEMBERS(StatusView, Component)

 protected:
  /// Calls it whenever the server has changed one of these while the page is in sight.
  void follow(std::initializer_list<CHANGE_FLAG> changes, const std::function<void()>& refresh) {
    for (const auto change : changes)
      onChange(change).add(_listening, [this, refresh] {
        if (running()) refresh();
      });
  }
};

}  // namespace morva
