// The terms of use, before anything else happens.
#include "engine/settings/preferences.h"
#include "foundation/setting.h"
#include "scenes/start/start_scene.h"
#include "ui/web/page_view.h"
#include "ui/web/terms.h"
#include "ui/widgets/translate_text.h"

namespace morva {

/// One of its panels shows at a time.
class CautionScene : public StartScene {
 public:
  // Without an address the terms come as text in the scroll panel, so they can be read in either
  // case.
  void OnPushTermsButton() {
    if (_termsUrl.empty()) {
      _scrollCautionText->SetText(WebViewUtil::GetTermsCautionStr());
      show(_scrollPanel);
    } else {
      show(_webPanel);
      _webView->OpenWebView(_termsUrl);
    }
  }
  void OnPushAgreeButton() {
    // FirstCheckScene reads this value: once it isn't 0, later starts go straight to Login instead
    // of coming here.
    preferences().set(Setting::FIRST_CHECKER, 1);
    preferences().save();
    goTo(eScene::Login);
  }
  void OnPushNotAgreeButton() { show(_notAgreeDialog); }
  void OnPushNotAgreeReturnButton() { show(_mainDialog); }
  void OnPushWebViewReturnButton() {
    _webView->Close();
    show(_mainDialog);
  }
  void OnPushCautionScrollOkButton() { show(_mainDialog); }
  bool goBack() override {
    // Whichever side panel is open, the way back is that of the web view: it closes the view and
    // shows the main dialog. On the main dialog nothing happens, but the key still counts as
    // handled.
    if (!_mainDialog->active()) OnPushWebViewReturnButton();
    return true;
  }

 protected:
  Task<bool> begin() override {
    // Fetched once here; OnPushTermsButton only looks whether it is empty.
    _termsUrl = WebViewUtil::GetTermsUrl();
    co_return true;
  }

 private:
  void show(const Ref<SceneObject>& panel) {
    // Exactly the panel passed in is switched on and the other three off, so callers needn't know
    // which one was showing.
    for (auto& one : {_mainDialog, _webPanel, _notAgreeDialog, _scrollPanel})
      one->setActive(one == panel);
  }

  std::string _termsUrl;
  Ref<SceneObject> _mainDialog, _webPanel, _notAgreeDialog, _scrollPanel;
  Ref<TranslateText> _scrollCautionText;
  Ref<PageView> _webView;
  MEMBERS(CautionScene, StartScene, _mainDialog, _webPanel, _notAgreeDialog, _scrollPanel,
          _scrollCautionText, _webView, OnPushTermsButton, OnPushAgreeButton, OnPushNotAgreeButton,
          OnPushNotAgreeReturnButton, OnPushWebViewReturnButton, OnPushCautionScrollOkButton)
};

}  // namespace morva
