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
  enum class Next { Countdown, Ticket, Town };

  Task<> fall(CancelToken revived);
  void CountWaitTime();
  Task<> returnSoon(CancelToken revived);
  void returnToTown();

  // What it says. Each page gives the one that follows.
  Task<> talk(CancelToken revived);
  Task<Next> countdown(CancelToken revived);
  Task<Next> askForTown(CancelToken revived);
  Task<Next> askForTicket(CancelToken revived);
  Task<Next> useTicket(CancelToken revived);
  Task<Next> rise(CancelToken revived);
  Task<Next> offerShop(CancelToken revived);
  Task<> readBox(CancelToken revived);
  Task<Next> tellError(std::string message, CancelToken revived);
  std::string countdownText() const;
  bool offersTicket() const;

  CancelSource _death{true};  // cancelled as the player rises
  bool _isAlive = true;
  bool _counts = false;  // once the menu is there
  int32 _secondsLeft = 0, _milliseconds = 0;
  bool _showsCountdown = false;
  bool _isReturning = false;  // to town: the server has been asked
  Ref<DeadMenuUI> _ui;
};

}  // namespace morva
