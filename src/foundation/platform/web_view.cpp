/*
 * Lays a browser page of the phone over the game and handles the addresses it meets. A place runs
 * from position and size through place() to SetRect, which tells the phone and keeps the pixels
 * that setAbsoluteRect later converts back. A page placed over a menu element is compared with it
 * in each late step and moved when the two differ.
 */
#include "foundation/platform/web_view.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/ui/ui_rect.h"

namespace morva {
namespace {

/// From the top left corner of the screen.
Rect pixelsOf(const UIRect& element) {
  const auto corners = element.corners();
  const Vector2 topLeft = corners[1], bottomRight = corners[3];
  // The element's y grows upwards and the phone's downwards: on a screen 1000 high, a top edge at
  // 900 gives y 100.
  return {topLeft.x, application().screenSize().y - topLeft.y, bottomRight.x - topLeft.x,
          topLeft.y - bottomRight.y};
}

}  // namespace

std::string leavingAddress(std::string_view link) {
  // Unescaped twice, as a link may arrive escaped twice over: "%253A" becomes "%3A", then ":".
  std::string plain = urlUnescaped(urlUnescaped(link)),
              prefix = std::string(kLeavingScheme) + "://";
  return plain.starts_with(prefix) ? plain.substr(prefix.size()) : "";
}

std::string insideGame(std::string_view url) {
  // The parameter must stand before the fragment: "a/b#c" becomes "a/b/?is_webview=1#c", and
  // "a?x=1" becomes "a?x=1&is_webview=1".
  size_t end = std::min(url.find('#'), url.size());
  std::string address(url.substr(0, end));
  if (address.find('?') != address.npos)
    address += "&";
  else
    address += address.ends_with('/') ? "?" : "/?";
  return address + "is_webview=1" + std::string(url.substr(end));
}

/// The phone knows an object by its name alone, and several pages may be open.
void WebView::onCreate() {
  static int32 made = 0;
  object().setName(fmt::format("{} {}", object().name(), ++made));
  _view = host().makeWebView(object().name());
  place();
  for (auto scheme : {std::string_view("mailto"), kLeavingScheme, kShopScheme})
    _view->addScheme(std::string(scheme));
}

void WebView::setPlace(Vector2 newPosition, Vector2 newSize) {
  // A place set by hand ends the following of an element, so placeOver sets _over only after this
  // call.
  _over = nullptr;
  position = newPosition, size = newSize;
  place();
}

void WebView::setAbsoluteRect(bool pixels) {
  if (pixels == absoluteRect) return;
  absoluteRect = pixels;
  // Works from the pixels last sent, so only the unit changes: x 270 on a screen 1080 wide becomes
  // 0.25.
  Vector2 unit = pixels ? Vector2{1, 1} : application().screenSize();
  position = {_pixels.x / unit.x, _pixels.y / unit.y};
  size = {_pixels.width / unit.x, _pixels.height / unit.y};
}

void WebView::placeOver(UIRect& element) {
  const Rect place = pixelsOf(element);
  absoluteRect = true;
  setPlace({place.x, place.y}, place.size());
  _over = element;
}

void WebView::onLateStep() {
  if (_over && pixelsOf(*_over) != Rect{position.x, position.y, size.x, size.y}) placeOver(*_over);
}

void WebView::place() {
  if (absoluteRect)
    SetRect(toWhole<int32>(position.x), toWhole<int32>(position.y), toWhole<int32>(size.x),
            toWhole<int32>(size.y));
  else
    SetRectRate(position.x, position.y, size.x, size.y);
}

void WebView::SetRect(int32 x, int32 y, int32 width, int32 height) {
  if (!_view) return;
  _pixels = {float(x), float(y), float(width), float(height)};
  _view->setRect(x, y, width, height);
}

void WebView::SetRectRate(float x, float y, float width, float height) {
  Vector2 screen = application().screenSize();
  SetRect(toWhole<int32>(screen.x * x), toWhole<int32>(screen.y * y),
          toWhole<int32>(screen.x * std::clamp(width, 0.f, 1.f)),
          toWhole<int32>(screen.y * std::clamp(height, 0.f, 1.f)));
}

void WebView::SetVisibility(bool visible) {
  _visible = visible;
  // While the object isn't running only the wish is kept, and onEnable shows the view later.
  if (_view) _view->setVisible(visible && running());
}

void WebView::OnShouldOverrideLoading(std::string url) {
  // Only the log uses the unescaped address; the listener gets the link as it came.
  std::string outside = leavingAddress(url);
  logInfo("a page leads to {}", urlForLog(outside.empty() ? url : outside));
  tell(listener.OnShouldOverrideLoading, url);
}

void WebView::OnPageFinished(std::string url) {
  SetVisibility(true);
  tell(listener.OnPageFinished, url);
}

}  // namespace morva
