// The page of the web shop where premium items are sold, with the player signed in.
#pragma once
#include "ui/in_app/dialogs.h"

namespace morva {

/// What the page is told besides. 0 isn't.
struct DirectShopWish {
  int32 world = 0, goods = 0;
  bool tellsOfGame = false;  // that a game shows it
};
/// Over everything else. Closed by its own button alone.
Ref<DialogOneButtonAddWebView> openDirectShop(DirectShopWish wish);
/// The player may be paying there, with a look at another application.
bool isDirectShopOpen();

}  // namespace morva
