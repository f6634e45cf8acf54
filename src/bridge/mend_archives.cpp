#include "bridge/mend_archives.h"

#include <set>

#include "bridge/download.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/object/scene.h"
#include "engine/object/singleton.h"
#include "engine/task/queue.h"
#include "foundation/localized_text.h"
#include "foundation/screen_signals.h"
#include "gfx/archives/native_unzip.h"

namespace morva::NativeConnection {
namespace {

struct Mending {
  TaskQueue turns;
  std::set<std::string> tried;  // the server's own may be damaged, too
};
Global<Mending> mending;

class ArchiveMender : public Singleton<ArchiveMender> {
 public:
  void onCreate() override {
    Singleton::onCreate();
    object().setPersistent();
  }
  void onStep() override {
    if (NativeUnzip::hasDamaged()) mendArchives(whileAlive());
  }
  MEMBERS(ArchiveMender, Singleton<ArchiveMender>)
};
const auto placedArchiveMender = inScenes<ArchiveMender>("Initialize");

}  // namespace

Task<> mendArchives(CancelToken token) {
  auto damaged = NativeUnzip::takeDamaged();
  std::erase_if(damaged, [](const auto& name) { return !mending->tried.insert(name).second; });
  auto turn = co_await mending->turns.turn();  // others may be on their way
  if (damaged.empty()) co_return;
  makeToast(getRString("archive_mended"_text));
  for (const auto& name : damaged) {
    logInfo("{} is fetched anew", name);
    co_await DownLoadFileAsync(name, {}, token);
  }
}

}  // namespace morva::NativeConnection
