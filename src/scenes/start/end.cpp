// Where every start-up and connection that fails ends. Its button begins the road anew.
#include "engine/object/scene.h"
#include "foundation/localized_text.h"
#include "foundation/platform/platform_utility.h"
#include "net/client_socket.h"
#include "scenes/start/start_scene.h"
#include "state/area.h"
#include "state/customer.h"
#include "ui/in_app/in_app_create.h"

namespace morva {

class EndScene : public StartScene {
 protected:
  Task<bool> begin() override {
    customer().part<ForcedAreas>().toGuildHome = nullptr;  // the way there has failed
    constexpr int32 kLittleStorage = 200;                  // MB; a download may have failed for it
    const bool full = PlatformUtility::GetStorageAvailableSizeByMB() < kLittleStorage;
    const bool isPlayed = clientSocket().ConnectStatus == eConnection::LogionDouble;
    InAppCreateSystemConfirmWindow(
        (isPlayed ? getRString("character_is_played"_text) : getRString("communi_error")) + "\n" +
            (full ? getRString("storage_nearly_full") + "\n" : "") + getRString("back_to_title"),
        "ok", [] { goTo(eScene::FirstCheck); });
    co_return true;
  }
  MEMBERS(EndScene, StartScene)
};

const auto placedEndScene = inScenes<EndScene>("End");

}  // namespace morva
