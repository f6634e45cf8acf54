/*
 * Loads the page over the web view's own rectangle, or fills the scroll panel when the address is
 * empty.
 */
#include "ui/windows/window_web_view_terms.h"

namespace morva {

void WindowWebViewTerms::SetTransmitData(const WindowTransmitData& data) {
  _scrollPanelActive(data.Url.empty());
  if (data.Url.empty()) return _scrollCautionText(data.Text);
  _webView->placeOver(rectOf(*_webView));
  _webView->page().load(data.Url);
}

}  // namespace morva
