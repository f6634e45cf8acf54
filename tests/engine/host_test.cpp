/*
 * Drives the desktop host through the general host() interface and reads from desktopHost() what
 * it was asked to do. Web views load from a local server while frames are stepped, and report to a
 * scene object by calling its methods. The fixture resets all globals around each test, so no
 * request or object leaks into the next.
 */
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/files/folder.h"
#include "engine/host/desktop_host.h"
#include "engine/object/world.h"
#include "sampleworld/web/web_server.h"

namespace morva {
namespace {

using testing::ElementsAre;

struct HostTest : testing::Test {
  HostTest() {
    resetGlobals();
    clock().stop();
  }
  ~HostTest() override { resetGlobals(); }
};

// makeWebView() gets just the name "Page", so the reports find these methods by name, through the
// MEMBERS line.
struct Page : Component {
  std::vector<std::string> told;
  void OnPageStarted(std::string url) { told.push_back("started " + url); }
  void OnPageFinished(std::string url) { told.push_back("finished " + url); }
  void OnReceivedError(std::string) { told.push_back("error"); }
  void OnShouldOverrideLoading(std::string url) { told.push_back("link " + url); }
  MEMBERS(Page, Component, OnPageStarted, OnPageFinished, OnReceivedError, OnShouldOverrideLoading)
};

TEST_F(HostTest, opensOnlyPagesMailsAndShops) {
  for (auto url : {"https://a/", "HTTP://a", "mailto:a@b", "market://x"})
    EXPECT_TRUE(host().open(url)) << url;
  for (auto url : {"file:///etc/passwd", "javascript:1", "intent:x", "/bin/sh", ""})
    EXPECT_FALSE(host().open(url)) << url;
  // Only the four accepted addresses were passed on; a refused one leaves no entry.
  EXPECT_EQ(desktopHost().asked.size(), 4u);
}

TEST_F(HostTest, aWebViewTellsItsObjectWhatHappens) {
  sample::WebServer server;
  server.on("/", {.body = "page"});
  auto& page = SceneObject::create("Page").add<Page>();
  auto view = host().makeWebView("Page");
  // A link with this scheme is told to the object instead of being loaded, so no "started" follows
  // it.
  view->addScheme("game");
  view->load(server.url());
  for (int i = 0; i < 5; ++i) stepFrame();
  desktopHost().followLink("game://shop");
  stepFrame();
  EXPECT_THAT(page.told, ElementsAre("started " + server.url(), "finished " + server.url(),
                                     "link game://shop"));
}

TEST_F(HostTest, aWebViewDropsAPageOnItsWayForTheNextOne) {
  sample::WebServer server;
  server.on("/", {.body = "page"});
  auto& page = SceneObject::create("Page").add<Page>();
  auto view = host().makeWebView("Page");
  // No frame runs between the two loads. The old page has told its start already, but neither a
  // finish nor an error may follow.
  for (auto path : {"/old", "/new"}) view->load(server.url(path));
  for (int i = 0; i < 5; ++i) stepFrame();
  EXPECT_THAT(page.told,
              ElementsAre("started " + server.url("/old"), "started " + server.url("/new"),
                          "finished " + server.url("/new")));
}

struct Holder : Component {
  std::unique_ptr<HostWebView> view = host().makeWebView("Page");
  MEMBERS(Holder, Component)
};

TEST_F(HostTest, aSceneMayHoldAWebViewToTheEnd) {
  SceneObject::create("Page").add<Holder>();
  // The view ends with its component in the midst of the reset, and the fixture then resets once
  // more.
  resetGlobals();
}

TEST_F(HostTest, failsOnDemandAndKeepsPicturesInItsFolder) {
  EXPECT_TRUE(host().saveToGallery("shot.png", {1, 2}));
  EXPECT_EQ(dataFolder().read("gallery/shot.png"), (Bytes{1, 2}));
  // The album is a folder of its own, so the first picture of that name stays.
  EXPECT_TRUE(host().saveToGallery("shot.png", {3}, "Album"));
  EXPECT_EQ(dataFolder().read("gallery/Album/shot.png"), Bytes{3});
  EXPECT_THROW(host().saveToGallery("../../shot.png", {}), DataError);
  desktopHost().failing.insert("toast");
  EXPECT_THROW(host().toast("hello"), HostError);
  // A request is noted even when it is made to fail.
  EXPECT_EQ(desktopHost().asked.back(), "toast hello");
  EXPECT_EQ(host().deviceId(), host().deviceId());
  EXPECT_GT(host().availableStorage(), 0);
}

}  // namespace
}  // namespace morva
