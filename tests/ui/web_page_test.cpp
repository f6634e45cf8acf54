/*
 * Opens web pages in the menu and checks what reaches the server, the host and the caller. A local
 * web server answers and records requests, the desktop host lists the services it was asked for,
 * and closed counts the closing callbacks. Since a page opens, loads and closes over several
 * frames, pass has to run between an action and its check.
 */
#include "engine/host/desktop_host.h"
#include "sampleworld/web/web_server.h"
#include "state/settings/feature_config.h"
#include "tests/engine/ui/screen.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/web/open_page.h"
#include "ui/widgets/button_expansion.h"

namespace morva {
namespace {

using ViewMode = MenuWebView::ViewMode;

struct WebPageTest : testing::Test {
  // The body runs after all members are constructed, so the screen exists before these objects are
  // created.
  WebPageTest() {
    SceneObject::create("stack").add<UIHierarchyManager>();
    SceneObject::create("restrict").add<OperationRestrict>();
  }
  Callback closedOnce() {
    return [this] { ++closed; };
  }
  void pass(int frames = 12) {
    while (frames--) stepFrame(0.05);
  }
  static int64 asked(const std::string& service) {
    // Compares only the beginning of an entry, so whatever follows the service name doesn't
    // matter.
    return std::ranges::count_if(desktopHost().asked,
                                 [&](auto& one) { return one.starts_with(service); });
  }
  Ref<ButtonExpansion> button(const char* id) {
    return findObject("UI_Menu_WebView")->below(id)->find<ButtonExpansion>();
  }

  sample::WebServer web;
  int closed = 0;
  Screen screen;
};

TEST_F(WebPageTest, theLoginBonusKnowsWhoAsksAndClosesByItsButton) {
  web.on("/bonus", sample::WebAnswer{.body = "presents"});
  // The address already has a query, to which the fields checked below must be added properly.
  featureConfig().loginBonusPageURL = web.url("/bonus?x=1");
  WebViewUtil::OpenLoginBonusMenuAsync(true, ViewMode::OneButtonAndTextReturn, closedOnce());
  pass();
  ASSERT_FALSE(web.requests().empty());
  EXPECT_EQ(web.requests()[0].field("l"), "item_exchanger");
  EXPECT_EQ(web.requests()[0].field("world"), "1");
  EXPECT_EQ(asked("webView.reload"), 1) << "once, after the first page";
  EXPECT_EQ(button("center")->Text(), "back");
  EXPECT_FALSE(button("left")->object().active());
  button("center")->OnSelectEvent();
  pass(2);
  EXPECT_FALSE(findAny<MenuWebView>());
  // An exact count also catches a callback that is called twice.
  EXPECT_EQ(closed, 1);
}

TEST_F(WebPageTest, theShopIsEnteredOnlyWithAYes) {
  auto param = std::make_shared<MenuWebView::InitializeParam>();
  param->Url = web.url("/board");
  param->mode = ViewMode::ThreeButton;
  WebViewUtil::OpenWebViewAsync(param, false, closedOnce());
  pass();
  auto menu = findAny<MenuWebView>();
  ASSERT_TRUE(menu);
  desktopHost().followLink("gotoshop://item");
  pass(12);
  // The page is only hidden while the question is open; "no" brings it back.
  EXPECT_FALSE(menu->object().active());
  auto corners = rectOf(*findObject("UI_Window_YesNoSelect")->below("no")).corners();
  screen.tap((corners[0] + corners[2]) / 2);
  pass();
  EXPECT_TRUE(menu->object().active());
  EXPECT_EQ(asked("webView.load"), 1) << "the same page, not loaded again";

  for (auto* address : {"mailto%3Aa", "file%3A%2F%2F%2Fa", "https%3A%2F%2Fa"})
    desktopHost().followLink("davurevidororu://" + std::string(address));
  pass();
  EXPECT_EQ(asked("open"), 2) << "pages and mail, but no files";

  // The page shares param with the test, which steers it from outside: a new address is loaded at
  // once, Close is acted on in the following frames.
  param->LoadURLSubject(web.url("/news"));
  EXPECT_EQ(asked("webView.load"), 2);
  param->Close = true;
  pass(2);
  EXPECT_EQ(closed, 1);
}

}  // namespace
}  // namespace morva
