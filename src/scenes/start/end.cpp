// Where every start-up and connection that fails ends. Its button begins the road anew.
#include "bridge/download.h"
#include "engine/http/http.h"
#include "engine/object/scene.h"
#include "foundation/localized_text.h"
#include "foundation/platform/platform_utility.h"
#include "net/client_socket.h"
#include "scenes/refused_login.h"
#include "scenes/start/permission_check.h"
#include "scenes/start/start_scene.h"
#include "state/area.h"
#include "state/customer.h"
#include "state/servers.h"
#include "ui/in_app/in_app_create.h"

namespace morva {

class EndScene : public StartScene {
 protected:
  Task<bool> begin() override {
    customer().part<ForcedAreas>().toGuildHome = nullptr;  // the way there has failed
    constexpr int32 kLittleStorage = 200;                  // MB; a download may have failed for it
    const bool full = PlatformUtility::GetStorageAvailableSizeByMB() < kLittleStorage;
    const char* why = reason();
    clientSocket().Disconnect();  // what fails next has a reason of its own
    InAppCreateSystemConfirmWindow(getRString(why) + "\n" +
                                       (full ? getRString("storage_nearly_full") + "\n" : "") +
                                       (isDateDoubted() ? getRString("date_doubted") + "\n" : "") +
                                       getRString("back_to_title"),
                                   "ok", [] { goTo(eScene::FirstCheck); });
    co_return true;
  }

 private:
  static const char* reason() {
    if (const char* why = whyNotLetIn()) return why;
    const bool isBeforeTheGame = SceneController::Instance()->OldScene == eScene::Title;
    if (isBeforeTheGame && !PermissionCheck::mayKeepData()) return "permission_dialog"_text;
    const bool isDamaged = NativeConnection::httpState() == NativeConnection::HTTP_STATE_DAMAGED ||
                           servers().isListDamaged;
    return isBeforeTheGame && isDamaged ? "server_data_damaged"_text : "communi_error"_text;
  }
  MEMBERS(EndScene, StartScene)
};

const auto placedEndScene = inScenes<EndScene>("End");

}  // namespace morva
