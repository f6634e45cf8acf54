/*
 * Asks the player for two Android permissions, one for notifications and one for writing to
 * storage. The first is asked for and not waited on. The second matters only where mayKeepData
 * says no: the game's own dialog explains it, then the system asks, and the coroutine waits for
 * that answer.
 */
#include "scenes/start/permission_check.h"

#include "engine/host/host.h"
#include "engine/task/waits.h"
#include "ui/in_app/ask.h"

namespace morva {
namespace {

constexpr const char *kNotifications = "android.permission.POST_NOTIFICATIONS",
                     *kStorage = "android.permission.WRITE_EXTERNAL_STORAGE";

}  // namespace

void PermissionCheck::RequestPostNotifications() {
  // The notification permission exists from level 33 on, so older systems are never asked. A
  // player who has refused isn't asked again.
  if (host().systemLevel() > 32 && !host().permitted(kNotifications) &&
      !host().refused(kNotifications))
    host().askPermission(kNotifications, [](bool) {});
}

bool PermissionCheck::mayKeepData() {
  const int32 level = host().systemLevel();
  // Only levels 23 to 28 depend on the permission: on 28 it must be granted, on 22 or 29 the
  // result is true without it.
  return level < 23 || level > 28 || host().permitted(kStorage);
}

Task<bool> PermissionCheck::PermissionProcessAsync(CancelToken token) {
  token.throwIfCancelled();
  if (mayKeepData()) co_return true;
  if (co_await askInApp("permission_dialog", {"permission_dialog_end", "permission_dialog_next"},
                        token) != 1)
    co_return false;
  // Shared with the callback, which may still come after a cancelled wait has ended this
  // coroutine.
  auto answer = std::make_shared<std::optional<bool>>();
  host().askPermission(kStorage, [=](bool granted) { *answer = granted; });
  co_await until([=] { return answer->has_value(); }, token);
  co_return **answer;
}

}  // namespace morva
