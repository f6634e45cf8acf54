// The one trade between the player and another.
#pragma once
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
  int32 otherOffers = 0;    // how many have come
  bool isAgreedTo = false;  // by the player, at last
  bool isLeft = false;      // by the player, which the server has yet to confirm

  bool IsTradeable() const { return own.state == ST_IDLE; }
  /// Both have agreed to it. Until then an invitation keeps nobody from anything.
  bool isOpen() const { return own.state >= ST_ITEMLIST; }
  bool isDone() const { return own.state == ST_FINAL && other.state == ST_FINAL; }
  void begin(int32 partner, State mine, State theirs) {
    isLeft = false;
    targetuuid = partner;
    own.state = mine;
    other.state = theirs;
  }
  void Init() {
    own = other = {};
    targetuuid = 0;
    isAgreedTo = isLeft = false;
  }

  void atLogin() { Init(); }
};

}  // namespace morva
