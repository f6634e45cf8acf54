// Opens pages of the web site over the game.
#pragma once
#include "ui/web/menu_web_view.h"

namespace morva::WebViewUtil {

/// Done when the menu stands; throws when it can't.
Task<> OpenWebViewAsync(std::shared_ptr<MenuWebView::InitializeParam> param, bool loadTwice,
                        Callback closed, CancelToken token = {});
/// A page of news, with buttons for the latest and the older ones.
Task<> OpenNewsAsync(std::string url, CancelToken token = {});
/// The player's daily presents, or where their tickets are exchanged.
Task<> OpenLoginBonusMenuAsync(bool exchange, MenuWebView::ViewMode mode, Callback closed,
                               CancelToken token = {});

}  // namespace morva::WebViewUtil
