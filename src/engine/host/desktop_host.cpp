/*
 * Answers the game's requests to a phone with what a desktop has, and keeps a log of them for
 * tests and drivers. Most requests that do something pass through note() first, which logs them
 * and then throws if the service is listed as failing. A web view registers itself as the newest,
 * so that followLink() reaches it; its pages travel through http() into a DesktopPage, and its
 * scene object hears of them by sendMessage(). The host in use sits in a global and is a
 * DesktopHost until setHost() replaces it.
 */
#include "engine/host/desktop_host.h"

#include <SDL_misc.h>
#include <SDL_video.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <random>

#include "engine/app/application.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "engine/host/desktop_page.h"
#include "engine/http/http.h"
#include "engine/object/world.h"
#include "engine/settings/preferences.h"

namespace morva {
namespace {

struct Current {
  // Shared rather than unique, because a web view holds on to its host with shared_from_this().
  // The unique pointer that setHost() takes is turned into a shared one.
  std::shared_ptr<Host> host = std::make_shared<DesktopHost>();
};
Global<Current> current;

std::string schemeOf(std::string_view url) {
  std::string scheme(url.substr(0, std::min(url.find(':'), url.size())));
  std::ranges::transform(scheme, scheme.begin(), [](unsigned char c) { return std::tolower(c); });
  return scheme;
}

// Each pair brings its own leading space, so the result can follow a name directly: "buy" with b=2
// and a=1 is logged as "trackEvent buy a=1 b=2", in the map's order.
std::string joined(const HostValues& values) {
  std::string text;
  for (auto& [key, value] : values) text += " " + key + "=" + value;
  return text;
}

}  // namespace

Host& host() { return *current->host; }
void setHost(std::unique_ptr<Host> host) { current->host = std::move(host); }
DesktopHost& desktopHost() { return dynamic_cast<DesktopHost&>(host()); }

std::string Host::deviceName() {
  const auto brand = maker(), name = model();
  // A model that already begins with its maker isn't given it twice: "Makemore" and "Makemore One"
  // make "Makemore One", while "Makemore" and "Desktop" make "Makemore Desktop".
  return brand.empty() || name.starts_with(brand) ? name : brand + " " + name;
}

// Only listed schemes get through to openOutside(). Others, such as "file", end here with false
// and leave no entry in a desktop's log.
bool Host::open(const std::string& url) {
  constexpr std::string_view allowed[] = {"http", "https", "mailto", "market"};
  if (std::ranges::find(allowed, schemeOf(url)) == std::end(allowed)) return false;
  openOutside(url);
  return true;
}

/// Shows its pages as plain text.
class DesktopHost::WebView : public HostWebView {
 public:
  WebView(DesktopHost& host, std::string object) : _host(host), _object(std::move(object)) {
    _host._newestView = this;
  }
  ~WebView() override {
    // Logged without note(), which may throw: an exception that leaves a destructor ends the
    // program.
    _host.asked.push_back("webView.destroy");
    // An older view that closes must not unhook a newer one.
    if (_host._newestView == this) _host._newestView = nullptr;
  }
  void addScheme(const std::string& scheme) override {
    _host.note("webView.addScheme", scheme);
    _schemes.insert(scheme);
  }
  void setRect(int32 x, int32 y, int32 width, int32 height) override {
    _host.note("webView.setRect", fmt::format("{} {} {} {}", x, y, width, height));
    _page->setRect({float(x), float(y), float(width), float(height)});
  }
  void setVisible(bool visible) override {
    _host.note("webView.setVisible", visible ? "true" : "false");
    _page->setVisible(visible);
  }
  void load(const std::string& url) override {
    _host.note("webView.load", url);
    // Comes after note(), so an address whose loading was made to fail doesn't enter the history.
    // The last entry is the page that back() leaves.
    _visited.push_back(url);
    showLast();
  }
  void post(const std::string& url, const HttpFields& form) override {
    _host.note("webView.post", url);
    // A form doesn't enter the history, so back() can't send it again.
    open({.url = url, .form = form});
  }
  void back() override {
    _host.note("webView.back");
    // A single entry is the current page, with nothing before it to show.
    if (_visited.size() < 2) return;
    _visited.pop_back();
    showLast();
  }
  void forward() override { _host.note("webView.forward"); }
  void reload() override { _host.note("webView.reload"); }
  void showNavigationBar() override { _host.note("webView.showNavigationBar"); }
  void runScript(const std::string& script) override { _host.note("webView.runScript", script); }

  void follow(const std::string& url) {
    if (_schemes.contains(schemeOf(url)))
      sendMessage(_object, "OnShouldOverrideLoading", url);
    else
      load(url);
  }

 private:
  void showLast() { open({.url = _visited.back()}); }
  /// In place of a page that is still on its way.
  void open(HttpRequest request) {
    _loading = CancelSource(true);
    fetch(_page, _object, std::move(request), _loading.token());
  }
  // Static, with its own copies and a share in the page, because the view may be gone while the
  // answer is awaited. The object hears OnPageStarted, then OnReceivedError if there was no answer
  // at all, then OnPageFinished.
  static Task<> fetch(std::shared_ptr<DesktopPage> page, std::string object, HttpRequest request,
                      CancelToken token) {
    // Copied first: the request is moved away below, and the last message still needs the address.
    std::string url = request.url;
    sendMessage(object, "OnPageStarted", url);
    auto answer = co_await http(std::move(request), token);
    // An empty body shows the status, say 404, or the error's text when the status is 0 because no
    // answer came.
    page->show(answer.body.empty()
                   ? fmt::format("This page can't be shown.\n{}",
                                 answer.status ? std::to_string(answer.status) : answer.error)
                   : pageText(answer.body));
    if (answer.status == 0) sendMessage(object, "OnReceivedError", answer.error);
    sendMessage(object, "OnPageFinished", url);
  }

  DesktopHost& _host;
  std::shared_ptr<Host> _kept = _host.shared_from_this();  // for a scene that ends after it
  std::string _object;
  std::shared_ptr<DesktopPage> _page = std::make_shared<DesktopPage>();
  std::set<std::string> _schemes;
  std::vector<std::string> _visited;
  CancelSource _loading{true};
};

DesktopHost::DesktopHost() : package(Application::identifier()) {}

void DesktopHost::note(const std::string& service, const std::string& text) {
  // Logged before the throw, so that a test also finds the requests that were made to fail.
  // Failing goes by the service's name alone, whatever text came with it.
  asked.push_back(text.empty() ? service : service + " " + text);
  if (failing.contains(service)) throw HostError(service + " failed");
}

void DesktopHost::followLink(const std::string& url) {
  if (!_newestView) throw HostError("no web view is open");
  _newestView->follow(url);
}

std::string DesktopHost::countryCode() {
  const char* given = std::getenv("LANG");
  std::string_view language = given ? given : "";
  // "en_US.UTF-8" gives "US". An unset LANG, "C", or a language of three letters like "fil_PH" has
  // no underscore in third place and falls back to "JP".
  return language.size() >= 5 && language[2] == '_' ? std::string(language.substr(3, 2)) : "JP";
}

std::string DesktopHost::deviceId() {
  constexpr const char* key = "HOST_DEVICE_ID";
  if (!preferences().has(key)) {
    std::random_device random;
    // Two random numbers of 32 bits, padded to eight digits each, make 16 hexadecimal digits
    // whatever their size. They are kept in the preferences, so later calls give the same ones.
    preferences().set(key, fmt::format("{:08x}{:08x}", random(), random()));
  }
  return preferences().get(key, std::string());
}

// The key is made on the first call and read back from its file from then on. If that file is
// lost, the next call makes a different key, and what was enciphered with the old one can't be
// read any more.
std::string DesktopHost::storageKey() {
  constexpr const char* file = "storage.key";
  if (!dataFolder().has(file)) {
    Bytes key(16);
    std::random_device random;
    // std::ref, because a random_device can't be copied. Each number is cut down to one byte.
    std::ranges::generate(key, std::ref(random));
    dataFolder().write(file, key, NewFile::Readers::OwnerOnly);
  }
  return dataFolder().readText(file);
}

int64 DesktopHost::usedMemory() {
  int64 all = 0, resident = 0;
  // The first two numbers are the whole and the resident size in pages: 25600 resident pages of
  // 4096 bytes are 104857600 bytes. Where the file can't be read the result is 0.
  std::ifstream("/proc/self/statm") >> all >> resident;
  return resident * sysconf(_SC_PAGESIZE);
}
int64 DesktopHost::availableMemory() {
  return int64(sysconf(_SC_AVPHYS_PAGES)) * sysconf(_SC_PAGESIZE);
}
int64 DesktopHost::availableStorage() {
  return int64(std::filesystem::space(dataFolder().root()).available);
}

void DesktopHost::share(const Bytes& png, const std::string& text) {
  note("share", text);
  dataFolder().write("images/ShareImage.png", png);
}

bool DesktopHost::saveToGallery(const std::string& name, const Bytes& picture,
                                const std::string& album) {
  const std::string file = album.empty() ? name : album + "/" + name;
  // Outside of the try, so a failure asked for by a test still throws. Only a picture that can't
  // be written turns into false.
  note("saveToGallery", file);
  try {
    dataFolder().write("gallery/" + file, picture);
    return true;
  } catch (const std::system_error&) {
    logException(std::current_exception(), "while a picture was saved");
    return false;
  }
}

void DesktopHost::openOutside(const std::string& url) {
  note("open", url);
  const char* screen = SDL_GetCurrentVideoDriver();
  // There is no driver before video starts, and the two named ones show nothing on a screen. In
  // these cases the address is only logged, so test runs start no browser.
  bool somebodyWatches =
      screen && screen != std::string_view("offscreen") && screen != std::string_view("dummy");
  if (somebodyWatches && SDL_OpenURL(url.c_str()) < 0)
    throw HostError("no program opens " + urlForLog(url));
}

std::unique_ptr<HostWebView> DesktopHost::makeWebView(const std::string& objectName) {
  note("webView.create", objectName);
  return std::make_unique<WebView>(*this, objectName);
}

void DesktopHost::signIn(const std::string& objectName, const SignInPages& pages) {
  note("signIn", fmt::format("{} {} {}", pages.account, pages.officialSite, pages.contact));
  sendMessage(objectName, "OnAuthFinish", signInResult);
}

// The answer comes before this returns, so a caller must be ready for it at once. The set that
// takes the permission is the one that permitted() or refused() looks in later.
void DesktopHost::askPermission(const std::string& permission, std::function<void(bool)> answer) {
  note("askPermission", permission);
  (grantsPermissions ? permissions : refusals).insert(permission);
  answer(grantsPermissions);
}

bool DesktopHost::startPush() {
  note("startPush");
  if (token.empty()) return false;
  // Told during the call itself, before the caller sees the result true.
  pushToken(token);
  return true;
}

void DesktopHost::startAttribution(const std::string&) { note("startAttribution"); }

void DesktopHost::trackEvent(const std::string& name, const HostValues& values) {
  note("trackEvent", name + joined(values));
}

}  // namespace morva
