// A page of the game's web site inside a screen of the game.
#pragma once
#include <string>

#include "foundation/platform/web_view.h"

namespace morva {

/// Stands where its element does, and shows itself once its page has loaded.
class PageView : public WebView {
 public:
  void OpenWebView(const std::string& url);
  void Close();

 protected:
  void onCreate() override;
  /// A link of one of the game's own schemes. Those that leave the game open outside of it.
  virtual void follow(const std::string& link);

  MEMBERS(PageView, WebView, OpenWebView, Close)

 private:
  void take(const std::string& link) { follow(link); }
};

/// Any link to the shop leads to its first page.
class PageToShop : public PageView {
 protected:
  void follow(const std::string& link) override;
  MEMBERS(PageToShop, PageView)
};

}  // namespace morva
