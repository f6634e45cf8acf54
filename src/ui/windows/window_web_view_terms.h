// The terms of use: as a web page, or as a text where there is no page.
#pragma once
#include "foundation/platform/web_view.h"
#include "ui/window_creater.h"

namespace morva {

class WindowWebViewTerms : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_WebViewTerms";
  struct WindowTransmitData {
    std::string Url, Text;  // the text counts when there is no address
  };
  void SetTransmitData(const WindowTransmitData& data);

  MEMBERS(WindowWebViewTerms, UIHierarchyWindow, _webView, _scrollCautionText, _scrollPanelActive)

 private:
  Ref<WebView> _webView;
  UIEvent<std::string> _scrollCautionText;
  UIEvent<bool> _scrollPanelActive;
};

}  // namespace morva
