/*
 * Asks the host for what the game needs of the phone: opening addresses, the network's state, free
 * storage, and sharing or saving pictures. Only the network's state is kept between calls.
 */
#include "foundation/platform/platform_utility.h"

#include "engine/app/application.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"

namespace morva {
namespace {

struct Network {
  // Starting at -1 makes the first call measure: at 0.2 seconds the age is already 1.2.
  double measured = -1;  // real time
  Reachability state = Reachability::None;
};
Global<Network> network;

}  // namespace

bool PlatformUtility::SpawnBrowser(const std::string& url, bool quit) {
  bool opened = false;
  try {
    opened = host().open(url);
  } catch (const HostError&) {
    // as if the address were none
  }
  if (!opened) logWarning("not opened: {}", urlForLog(url));
  // The game ends only if something did open, so that the player isn't left with neither.
  if (opened && quit) application().quit();
  return opened;
}

Reachability PlatformUtility::GetNetStaeFast() {
  if (double now = clock().realTime(); now - network->measured >= 1)
    *network = {now, host().reachability()};
  return network->state;
}

int32 PlatformUtility::GetStorageAvailableSizeByMB() {
  return toWhole<int32>(double(host().availableStorage() / (1 << 20)));
}

void PlatformUtility::ShareImage(const Bytes& png, const std::string& text,
                                 const std::string& url) {
  host().share(png, text + "\n" + url);
}

bool PlatformUtility::SaveImageMediaStore(const std::string& name, const Bytes& png) {
  // The name must not lead into another folder: "a/b.png" and ".." are refused. The length 3 is
  // given because the zero character would otherwise end the list.
  bool bare = !name.empty() && name != "." && name != ".." &&
              name.find_first_of(std::string_view("/\\\0", 3)) == name.npos;
  return bare && host().saveToGallery(name, png);
}

}  // namespace morva
