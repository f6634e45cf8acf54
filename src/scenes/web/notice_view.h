// The news of the game's web site, the latest and the older ones.
#pragma once
#include "engine/task/task.h"
#include "ui/web/page_view.h"

namespace morva {

/// Its links may lead into the web shop.
class NoticePage : public PageView {
 protected:
  void follow(const std::string& link) override;
  MEMBERS(NoticePage, PageView)
};

class NoticeView : public Component {
 public:
  /// Shows the panel until the player closes it.
  Task<> ShowAsync(CancelToken token);
  /// False when it isn't open.
  bool goBack();

  void OnPushNoticeTopButton();
  void OnPushNoticeOldButton();
  void OnPushNoticeCloseButton();

  MEMBERS(NoticeView, Component, _webView, OnPushNoticeTopButton, OnPushNoticeOldButton,
          OnPushNoticeCloseButton)

 private:
  Ref<NoticePage> _webView;
};

}  // namespace morva
