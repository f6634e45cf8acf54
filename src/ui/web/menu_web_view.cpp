/*
 * Shows a web page as a menu, with one or three buttons that its InitializeParam describes.
 * OpenWebView wires buttons, page and param together and loads the address last. From then on the
 * param's maker steers the menu through Close and LoadURLSubject, while shop links from the page
 * lead to a question first.
 */
#include "ui/web/menu_web_view.h"

#include "engine/task/waits.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/windows/ask.h"

namespace morva {

void MenuPage::follow(const std::string& link) {
  // toShop must be set by now, as calling an empty std::function throws.
  if (link.starts_with(kShopScheme))
    toShop();
  else
    PageView::follow(link);
}

void MenuWebView::OpenWebView(std::shared_ptr<InitializeParam> param, bool loadTwice,
                              Callback closed) {
  _param = std::move(param);
  _closed = std::move(closed);
  _loadsTwice = loadTwice;

  const bool three = _param->mode == ViewMode::ThreeButton;
  const std::pair<Ref<ButtonExpansion>, const Choice&> buttons[] = {
      {_leftButton, _param->left},
      {_centerButton, _param->center},
      {_rightButton, _param->right},
  };
  for (auto& [button, choice] : buttons) {
    button->SetText(choice.text);
    button->SetSelectedEvent(choice.pressed);
    // The middle button shows in all modes, the outer two only with ThreeButton, where the warning
    // message gives way to them.
    button->object().setActive(three || button == _centerButton);
  }
  _warningMessage->setActive(!three);

  _webView->toShop = [self = Ref(this)] {
    if (self) self->askForShop();
  };
  _webView->listener.OnPageFinished = [self = Ref(this)](const std::string&) {
    // The flag is cleared by the first finished load, so the reload's own finish doesn't start
    // another one without end.
    if (self && std::exchange(self->_loadsTwice, false)) self->loadAgain();
  };
  _param->Close.watch(_listening, bind(this, &MenuWebView::close));
  _param->LoadURLSubject.add(_listening,
                             [page = _webView](const std::string& url) { page->page().load(url); });
  // Comes last, so that the handlers above are in place before the page can finish or follow a
  // link.
  _webView->OpenWebView(_param->Url);
}

void MenuWebView::close(bool now) {
  if (!now) return;
  // This mode ends just this menu. The others take the way of the back key, which may bring back
  // the list of menus.
  if (_param->mode == ViewMode::OneButtonAndTextClose)
    Destory();
  else
    BackHierarchy();
}

void MenuWebView::onDestroy() {
  UIHierarchyMenu::onDestroy();
  // Runs after the base has restored the header. The member is emptied before the call, so closed
  // can't run twice.
  if (auto closed = std::exchange(_closed, nullptr)) closed();
}

Task<> MenuWebView::loadAgain() {
  // The wait is tied to the menu's life, as the menu may close within it.
  co_await seconds(0.2, whileAlive());
  _webView->page().reload();
}

WindowYesNoSelect::WindowTransmitData questionForShop() {
  return {.Title = "menu_button_shop"_text,
          .Message = AddTextColorTag(getRString("online_web"_text), COLOR_ITEM_YELLOW) + "\n" +
                     getRString("Are_you_sure"_text)};
}

/// The page would cover the question.
Task<> MenuWebView::askForShop() {
  object().setActive(false);
  // After a yes the menu stays hidden while the scene changes; only a no shows it again.
  if (co_await ask<WindowYesNoSelect>(questionForShop(), object()))
    co_return ChangeSceneWithFade(eScene::ShopPurchase);
  object().setActive(true);
}

}  // namespace morva
