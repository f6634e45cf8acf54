/*
 * Holds the parts of the dialogs that need more than a setter: waiting for a touch, showing a web
 * page, and filling a picture over time.
 */
#include "ui/in_app/dialogs.h"

#include "engine/base/clock.h"
#include "engine/task/waits.h"

namespace morva {

void DialogNoButton::onCreate() {
  if (_anyTouchButton) _anyTouchButton->press.add([this] { _touchButtonFlg = true; });
}

Task<> DialogNoButton::WaitAnyTouchAsync(CancelToken token) {
  token.throwIfCancelled();
  _touchButtonFlg = false;
  while (!_touchButtonFlg) co_await nextFrame(token);
}

Ref<Button> DialogOneButton::ShowDebugButton() {
  if (_debugButton) _debugButton->object().setActive(true);
  return _debugButton;
}

void DialogOneButtonAddWebView::onCreate() {
  DialogOneButton::onCreate();
  if (_webView) _webView->listener.OnPageFinished = bind(this, &DialogOneButtonAddWebView::tell);
}

void DialogOneButtonAddWebView::OpenWebView(const std::string& url, bool inGame) {
  // Drops the listeners of an earlier page, so new ones must be added after this call.
  OnPageFinishedObservable.clear();
  _webView->placeOver(rectOf(*_webView));
  _webView->page().load(inGame ? insideGame(url) : url);
}

Task<bool> ProgressDialog::ShowProgressDialogAsync(float milliseconds, CancelToken token) {
  token.throwIfCancelled();
  const double start = clock().realTime();
  while (!token.cancelled() && progressImage) {
    const double passed = (clock().realTime() - start) * 1000;
    // 500 ms into 2000 gives 0.25; a length of zero or less fills the picture at once.
    progressImage->amount = milliseconds > 0 ? float(std::min(passed / milliseconds, 1.0)) : 1;
    if (progressImage->amount >= 1) co_return true;
    // Waits without the token, so a cancellation reaches the loop's own test and gives false; one
    // before the start throws instead.
    co_await nextFrame();
  }
  co_return false;
}

}  // namespace morva
