// The few things that the game asks of the phone from many places.
#pragma once
#include <string>

#include "engine/host/host.h"

namespace morva::PlatformUtility {

/// Opens an address outside of the game, which ends then if `quit` says so. False, and the game
/// goes on, when nothing opens it, and for an address that is neither a page, a mail address nor a
/// shop's page.
bool SpawnBrowser(const std::string& url, bool quit);

/// Measured once a second at most.
Reachability GetNetStaeFast();
inline bool IsNetConnection() { return GetNetStaeFast() != Reachability::None; }

/// For downloads, in whole MB.
int32 GetStorageAvailableSizeByMB();

void ShareImage(const Bytes& png, const std::string& text, const std::string& url);
/// `name` is a file's name alone. False when the phone didn't take the picture.
bool SaveImageMediaStore(const std::string& name, const Bytes& png);

}  // namespace morva::PlatformUtility
