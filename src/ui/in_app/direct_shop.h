// The page of the web shop where premium items are sold, with the player signed in.
#pragma once
#include "engine/http/url.h"
#include "ui/in_app/dialogs.h"

namespace morva {

/// Over everything else. Closed by its own button alone; `wanted` says in the address what for.
Ref<DialogOneButtonAddWebView> openDirectShop(HttpFields wanted);

}  // namespace morva
