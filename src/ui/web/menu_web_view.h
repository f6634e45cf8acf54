// A page of the game's web site that fills the screen: event boards, help, the login bonus.
#pragma once
#include "engine/observe/observable.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/web/page_view.h"
#include "ui/widgets/button_expansion.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {

/// Asks before a link leads into the web shop.
class MenuPage : public PageView {
 public:
  std::function<void()> toShop;

 protected:
  void follow(const std::string& link) override;
  MEMBERS(MenuPage, PageView)
};

class MenuWebView : public UIHierarchyMenu {
 public:
  static constexpr const char* TemplateName = "UI_Menu_WebView";
  enum class ViewMode { OneButtonAndTextReturn, OneButtonAndTextClose, ThreeButton };

  struct Choice {
    std::string text;
    std::function<void()> pressed;
  };
  /// Its maker keeps it, to close the page or to show another one.
  struct InitializeParam {
    std::string Url;
    ViewMode mode = ViewMode::OneButtonAndTextReturn;
    Choice left, center, right;  // without ThreeButton only the middle one
    Observable<bool> Close;
    CallbackList<const std::string&> LoadURLSubject;
  };

  /// Some pages show what is new only when they are loaded a second time. `closed` is called once,
  /// however the menu ends.
  void OpenWebView(std::shared_ptr<InitializeParam> param, bool loadTwice, Callback closed);
  void onDestroy() override;

  MEMBERS(MenuWebView, UIHierarchyMenu, _webView, _leftButton, _centerButton, _rightButton,
          _warningMessage)

 private:
  void close(bool now);
  Task<> loadAgain();
  Task<> askForShop();

  Ref<MenuPage> _webView;
  Ref<ButtonExpansion> _leftButton, _centerButton, _rightButton;
  Ref<SceneObject> _warningMessage;
  std::shared_ptr<InitializeParam> _param;
  Callback _closed;
  bool _loadsTwice = false;
};

/// Before the player leaves the game for the web shop.
WindowYesNoSelect::WindowTransmitData questionForShop();

}  // namespace morva
