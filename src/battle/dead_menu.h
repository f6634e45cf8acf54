// The player has fallen. A menu tells how long it is until the way back to town, and offers to go
// at once, or to rise on the spot with a ticket. It ends when the player lives again, whoever
// brought that about; only a page of the shop stays open.
#pragma once
#include "battle/dead_menu_ui.h"
#include "engine/object/singleton.h"
#include "engine/task/cancel.h"

namespace morva {

class DeadMenu : public Singleton<DeadMenu> {
 public:
  static constexpr int32 COUNT_MAX = 180;  // seconds

  /// Once a frame, before anything else moves.
  void update();
  void onDestroy() override;

  MEMBERS(DeadMenu, Singleton<DeadMenu>)

 private:
  Task<> fall(CancelToken revived);
  Task<> CountWaitTime(CancelToken revived);
  Task<> giveTips(CancelToken token);

  Task<> talk(CancelToken token);
  // What it says. Each page gives whether the player asks for the way to town.
  Task<bool> countdown(CancelToken token);
  Task<bool> askForTicket(CancelToken token);
  Task<bool> useTicket(CancelToken token);
  Task<bool> offerShop(CancelToken token);
  Task<bool> tellError(std::string message, CancelToken token);
  Task<> readBox(CancelToken token);

  CancelSource _death{true};  // cancelled as the player rises
  bool _isAlive = true;
  double _secondsLeft = 0;  // until the way to town; who wants to go at once has none
  Ref<DeadMenuUI> _ui;
};

}  // namespace morva
