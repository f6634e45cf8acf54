// The one trade between the player and another.
#pragma once
#include <functional>

#include "net/packets/trade.h"

namespace morva {

struct Trade {
  enum State : int32 {
    ST_IDLE = 0,
    ST_INVITE = 1,
    ST_REQUEST = 2,
    ST_ITEMLIST = 3,    // an offer has come
    ST_ITEMDECIDE = 4,  // an offer is fixed
    ST_FINAL = 5,
    ST_TIMEOUT = 6,  // of the trade's window; only the player's own
  };

  struct Side {
    State state = ST_IDLE;
    TradeItemListPacket offer;
  };
  Side own, other;
  int32 targetuuid = 0;

  bool IsTradeable() const { return own.state == ST_IDLE; }
  /// Both have agreed to it. Until then an invitation keeps nobody from anything.
  bool isOpen() const { return own.state >= ST_ITEMLIST; }
  void begin(int32 partner, State mine, State theirs) {
    targetuuid = partner;
    own.state = mine;
    other.state = theirs;
  }
  /// Whoever shows the trade hears of each decision.
  void decide(Side& side) { step(side, ST_ITEMDECIDE, DecideStateAction); }
  void finish(Side& side) { step(side, ST_FINAL, FinalDecideStateAction); }
  void Init() {
    own = other = {};
    targetuuid = 0;
  }

  std::function<void()> DecideStateAction, FinalDecideStateAction;

  void atLogin() { Init(); }

 private:
  static void step(Side& side, State state, const std::function<void()>& told) {
    side.state = state;
    if (told) told();
  }
};

}  // namespace morva
