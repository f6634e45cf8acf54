// Web pages over the game: notices, terms, event boards, help.
#pragma once
#include <functional>

#include "engine/host/host.h"
#include "engine/object/component.h"

namespace morva {

/// Links of this scheme leave the game; the address behind it is escaped.
inline constexpr std::string_view kLeavingScheme = "davurevidororu";
/// Links of this one lead into the web shop.
inline constexpr std::string_view kShopScheme = "gotoshop";
/// The address that such a link leads to; empty for any other link.
std::string leavingAddress(std::string_view link);
/// Tells the server that the page is shown inside the game.
std::string insideGame(std::string_view url);

class UIRect;

class WebView : public Component {
 public:
  /// What a menu wants to know of its page.
  struct WebViewListener {
    std::function<void(const std::string&)> OnShouldOverrideLoading{}, OnPageStarted{},
        OnPageFinished{}, OnReceivedError{}, OnLog{};
    std::function<void()> OnTouchEvent{};
  };
  WebViewListener listener;

  /// Where the view stands: pixels from the top left corner, or parts of the screen.
  void setPlace(Vector2 position, Vector2 size);
  /// The view stays where it is.
  void setAbsoluteRect(bool pixels);
  /// Just where that element of a menu is, also when the screen changes.
  void placeOver(UIRect& element);
  void SetRect(int32 x, int32 y, int32 width, int32 height);
  void SetRectRate(float x, float y, float width, float height);

  bool visible() const { return _visible; }
  /// A page shows itself once it has loaded. It covers everything, and hides with its object.
  void SetVisibility(bool visible);
  HostWebView& page() { return *_view; }

  // The phone calls these.
  void OnShouldOverrideLoading(std::string url);
  void OnPageStarted(std::string url) { tell(listener.OnPageStarted, url); }
  void OnPageFinished(std::string url);
  void OnReceivedError(std::string error) { tell(listener.OnReceivedError, error); }
  void OnTouchEvent() { tell(listener.OnTouchEvent); }
  void OnLog(std::string text) { tell(listener.OnLog, text); }

  bool absoluteRect = false;
  Vector2 position, size{1, 1};

 protected:
  void onCreate() override;
  void onEnable() override {
    if (_visible) _view->setVisible(true);
  }
  void onDisable() override {
    if (_visible) _view->setVisible(false);
  }
  void onLateStep() override;
  void onDestroy() override { _view.reset(); }

 private:
  template <class Callback, class... Args>
  static void tell(Callback callback, const Args&... args) {
    if (callback) callback(args...);
  }
  void place();

  Ref<UIRect> _over;  // that it stands over
  std::unique_ptr<HostWebView> _view;
  Rect _pixels{0, 0, 1, 1};  // as the phone was told
  bool _visible = false;
  MEMBERS(WebView, Component, absoluteRect, position, size, OnShouldOverrideLoading, OnPageStarted,
          OnPageFinished, OnReceivedError, OnTouchEvent, OnLog)
};

}  // namespace morva
