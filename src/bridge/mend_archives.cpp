/*
 * Has damaged archives downloaded again. Each step, ArchiveMender asks NativeUnzip for damage and
 * starts mendArchives, which notes the names in the shared Mending state and then works through
 * them one caller at a time. A name stays in tried for good, but leaves missing only after a
 * successful download.
 */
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
  std::set<std::string> tried;    // the server's own may be damaged, too
  std::set<std::string> missing;  // haven't come yet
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
  // Noted before the wait for a turn. A name that was tried before isn't inserted again, which
  // keeps an archive that arrives damaged from being fetched over and over.
  for (const auto& name : NativeUnzip::takeDamaged())
    if (mending->tried.insert(name).second) mending->missing.insert(name);
  auto turn = co_await mending->turns.turn();  // others may be on their way
  // A copy, because the loop erases from the set and other calls may add to it during a download.
  const auto missing = mending->missing;
  if (missing.empty()) co_return;
  makeToast(getRString("archive_mended"_text));
  for (const auto& name : missing) {
    logInfo("{} is fetched anew", name);
    if (co_await DownLoadFileAsync(name, {}, token)) mending->missing.erase(name);
  }
}

}  // namespace morva::NativeConnection
