// The small boxes that stand in front of everything before there is a game, and where a menu needs
// one at once: `auto dialog = InAppCreate<DialogTwoButton>();`. They say and ask what they are
// told; who made one decides when it goes.
#pragma once
#include "engine/ui/picture.h"
#include "foundation/platform/web_view.h"
#include "ui/in_app/in_app_create.h"
#include "ui/widgets/button_expansion.h"
#include "ui/widgets/translate_text.h"

namespace morva {

class DialogNoButton : public Component {
 public:
  static constexpr const char* TemplateName = "UI_InApp_DialogNoButton";

  /// A key, or the text itself.
  void SetMessage(const std::string& text) { _message->SetText(text); }
  void SetActiveBackGroundImage(bool active) { _backGroundImage->object().setActive(active); }
  /// Touches before this don't count.
  Task<> WaitAnyTouchAsync(CancelToken token = {});

  void onCreate() override;

  MEMBERS(DialogNoButton, Component, _message, _backGroundImage, _anyTouchButton)

 private:
  Ref<TranslateText> _message;
  Ref<Picture> _backGroundImage;
  Ref<Button> _anyTouchButton;
  bool _touchButtonFlg = false;
};

class DialogOneButton : public DialogNoButton {
 public:
  static constexpr const char* TemplateName = "UI_InApp_DialogOneButton";

  void SetButtonOneText(const std::string& text) { _buttonOne->SetText(text); }
  void SetButtonOneTextColor(Color color) { _buttonOne->SetTextColor(color); }
  void SetButtonOneInteractable(bool value) { _buttonOne->SetInteractable(value); }
  void SetButtonOneSelectedEvent(Callback pressed) { _buttonOne->SetSelectedEvent(pressed); }
  Ref<Button> ShowDebugButton();

  MEMBERS(DialogOneButton, DialogNoButton, _buttonOne, _debugButton)

 private:
  Ref<ButtonExpansion> _buttonOne;
  Ref<Button> _debugButton;  // hidden until it is asked for
};

class DialogTwoButton : public DialogOneButton {
 public:
  static constexpr const char* TemplateName = "UI_InApp_DialogTwoButton";

  void SetButtonTwoText(const std::string& text) { _buttonTwo->SetText(text); }
  void SetButtonTwoTextColor(Color color) { _buttonTwo->SetTextColor(color); }
  void SetButtonTwoInteractable(bool value) { _buttonTwo->SetInteractable(value); }
  void SetButtonTwoSelectedEvent(Callback pressed) { _buttonTwo->SetSelectedEvent(pressed); }

  MEMBERS(DialogTwoButton, DialogOneButton, _buttonTwo)

 private:
  Ref<ButtonExpansion> _buttonTwo;
};

class DialogThreeButton : public DialogTwoButton {
 public:
  void SetButtonThreeText(const std::string& text) { _buttonThree->SetText(text); }
  void SetButtonThreeTextColor(Color color) { _buttonThree->SetTextColor(color); }
  void SetButtonThreeInteractable(bool value) { _buttonThree->SetInteractable(value); }
  void SetButtonThreeSelectedEvent(Callback pressed) { _buttonThree->SetSelectedEvent(pressed); }

  MEMBERS(DialogThreeButton, DialogTwoButton, _buttonThree)

 private:
  Ref<ButtonExpansion> _buttonThree;
};

class DialogOneButtonAddTitle : public DialogOneButton {
 public:
  static constexpr const char* TemplateName = "UI_InApp_DialogOneButtonAddTitle";
  void SetTitleText(const std::string& text) { _title->SetText(text); }
  MEMBERS(DialogOneButtonAddTitle, DialogOneButton, _title)

 private:
  Ref<TranslateText> _title;
};

/// Its message can be scrolled.
class DialogOneButtonAddTitleAndScroll : public DialogOneButtonAddTitle {
 public:
  static constexpr const char* TemplateName = "UI_InApp_DialogOneButtonAddTitleAndScroll";
  MEMBERS(DialogOneButtonAddTitleAndScroll, DialogOneButtonAddTitle)
};

class DialogTwoButtonAddTitle : public DialogTwoButton {
 public:
  static constexpr const char* TemplateName = "UI_InApp_DialogTwoButtonAddTitle";
  void SetTitleText(const std::string& text) { _title->SetText(text); }
  MEMBERS(DialogTwoButtonAddTitle, DialogTwoButton, _title)

 private:
  Ref<TranslateText> _title;
};

class DialogThreeButtonAddTitle : public DialogThreeButton {
 public:
  static constexpr const char* TemplateName = "UI_InApp_DialogThreeButtonAddTitle";
  void SetTitleText(const std::string& text) { _title->SetText(text); }
  MEMBERS(DialogThreeButtonAddTitle, DialogThreeButton, _title)

 private:
  Ref<TranslateText> _title;
};

class DialogOneButtonAddWebView : public DialogOneButton {
 public:
  static constexpr const char* TemplateName = "UI_InApp_DialogOneButtonAddWebView";
  CallbackList<const std::string&> OnPageFinishedObservable;

  /// Shows a page in the dialog's frame; `inGame` tells the server that a game shows it.
  void OpenWebView(const std::string& url, bool inGame);

  void onCreate() override;
  MEMBERS(DialogOneButtonAddWebView, DialogOneButton, _webView)

 private:
  void tell(const std::string& url) { OnPageFinishedObservable(url); }
  Ref<WebView> _webView;
};

class ProgressDialog : public DialogOneButton {
 public:
  static constexpr const char* TemplateName = "UI_InApp_ProgressDialog";
  /// Fills its picture in that time. False when it was cancelled.
  Task<bool> ShowProgressDialogAsync(float milliseconds, CancelToken token);
  MEMBERS(ProgressDialog, DialogOneButton, progressImage)

 private:
  Ref<Picture> progressImage;
};

}  // namespace morva
