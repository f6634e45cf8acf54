/*
 * Runs a web request as a task while a Transfers object does the work. http() checks the address
 * and the target file, shares a Transfer with the thread and looks at it through Watch until it is
 * done, silent for too long or cancelled. However the wait ends, Begun's destructor drops a
 * transfer that isn't done.
 */
#include "engine/http/http.h"

#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/files/folder.h"
#include "engine/http/transfers.h"
#include "engine/settings/settings.h"
#include "engine/task/waits.h"

namespace morva {
namespace {

Global<Transfers> transfers;
Global<bool> dateDoubted;

/// Tells the thread when nobody waits for a transfer any more.
struct Begun {
  std::shared_ptr<Transfer> transfer;
  explicit Begun(std::shared_ptr<Transfer> begun) : transfer(std::move(begun)) {
    transfers->begin(transfer);
  }
  ~Begun() {
    if (transfer->done) return;
    // Set before the thread is woken, so that it finds the mark when it looks.
    transfer->dropped = true;
    if (auto* there = transfers.existing()) there->wake();
  }
};

/// Asked once a frame: passes the progress on and listens for the server.
class Watch {
 public:
  explicit Watch(const Transfer& transfer) : _transfer(transfer) {}

  bool over() {
    // Comes before the check for the end, so the last progress is still passed on.
    if (float progress = _transfer.progress; progress != _progress && _transfer.request.progress)
      _transfer.request.progress(_progress = progress);
    if (_transfer.done) return true;
    double now = clock().realTime();
    // Any movement restarts the clock, so timeOut limits the silence and not the whole transfer.
    if (uint64 moved = _transfer.moved; moved != _moved) _moved = moved, _heard = now;
    // After a sleep the frame may look before the thread that hears the server.
    const bool isOverdue = now - _heard >= _transfer.request.timeOut;
    // Only two overdue looks in a row count. With a limit of 30 seconds and an hour asleep, the
    // first look returns false, and bytes that arrive before the second clear the doubt.
    return std::exchange(_isOverdue, isOverdue) && isOverdue;
  }

 private:
  const Transfer& _transfer;
  float _progress = 0;
  uint64 _moved = 0;
  double _heard = clock().realTime();
  bool _isOverdue = false;
};

}  // namespace

Task<HttpResponse> http(HttpRequest request, CancelToken token) {
  token.throwIfCancelled();
  if (!isWebAddress(request.url)) co_return HttpResponse{.error = "no web address"};
  auto transfer = std::make_shared<Transfer>();
  try {
    if (!request.file.empty()) transfer->target = dataFolder().path(request.file);
  } catch (const DataError& error) {
    co_return HttpResponse{.error = error.what()};
  }
  transfer->request = std::move(request);
  transfer->authorities = settings().text("AUTHORITIES");

  Begun begun(transfer);
  Watch watch(*transfer);
  co_await until([&] { return watch.over(); }, token);
  if (!transfer->done) co_return HttpResponse{.error = "the server is silent", .isCut = true};
  // A request without https leaves the earlier verdict as it was.
  if (transfer->request.url.starts_with("https:")) *dateDoubted = transfer->response.isUntimely;
  co_return std::move(transfer->response);
}

bool isDateDoubted() { return *dateDoubted; }

}  // namespace morva
