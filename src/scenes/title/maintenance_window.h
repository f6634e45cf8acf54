// What the title shows while the game is closed: the news, and the ways to the shop and elsewhere.
#pragma once
#include "engine/ui/control.h"
#include "ui/web/page_view.h"

namespace morva {

class MaintenanceWindow : public Component {
 public:
  static constexpr const char* TemplateName = "UI_Window_MaintenanceWindow";

  void OpenWebView(const std::string& url) { _webView->OpenWebView(url); }
  /// Lets game masters in. The window is gone then.
  void ShowDebugButton() { _debugButton->setActive(true); }

  void OnPushShopButton();
  void OnPushOfficialXButton();
  void OnPushOfficialFacebookButton();
  void OnPushDebugButton() { destroy(Ref<SceneObject>(object())); }

  /// The game may be open again by now.
  void onResume(double secondsAway) override;

  MEMBERS(MaintenanceWindow, Component, _webView, _debugButton, OnPushShopButton,
          OnPushOfficialXButton, OnPushOfficialFacebookButton, OnPushDebugButton)

 private:
  Ref<PageView> _webView;
  Ref<SceneObject> _debugButton;
};

}  // namespace morva
