// Stands in for the phone: does what a desktop can do, writes down what it was asked, and fails on
// demand.
#pragma once
#include <set>

#include "engine/host/host.h"

namespace morva {

class DesktopHost final : public Host, public std::enable_shared_from_this<DesktopHost> {
 public:
  DesktopHost();

  /// Each request: the service's name, and what came with it.
  std::vector<std::string> asked;
  /// Services that throw when they are asked.
  std::set<std::string> failing;
  Reachability network = Reachability::LocalNetwork;
  std::string token = "desktop";  // for notices from afar; empty when there are none
  std::string startedBy;          // the launch address
  HostValues startValues;
  std::set<std::string> permissions, refusals;
  bool grantsPermissions = true;  // when it is asked for one
  std::string package, builtBy = "Makemore", type = "Desktop";
  int32 level = 0;  // of the system that it stands in for
  int32 builtForLevel = 0;
  Vector4 margins;  // of the screen that it stands in for
  Account player{"desktop", std::string(32, '7'), "desktop", "android"};
  std::string signInResult = "SUCCESS";
  /// The player follows a link in the newest web view.
  void followLink(const std::string& url);

  std::string countryCode() override;
  std::string currencyCode() override { return "JPY"; }
  std::string deviceId() override;
  std::string advertisingId() override { return deviceId(); }
  std::string protectedId() override { return deviceId(); }
  std::string storageKey() override;
  std::string packageName() override { return package; }
  int32 systemLevel() override { return level; }
  int32 targetLevel() override { return builtForLevel; }
  int64 usedMemory() override;
  int64 availableMemory() override;
  int64 availableStorage() override;
  Vector4 safeMargins() override { return margins; }
  Reachability reachability() override { return network; }
  void toast(const std::string& text) override { note("toast", text); }
  void vibrate(int32 time) override { note("vibrate", std::to_string(time)); }
  void hideSystemBars() override { note("hideSystemBars"); }
  void share(const Bytes& png, const std::string& text) override;
  bool saveToGallery(const std::string& name, const Bytes& picture,
                     const std::string& album) override;
  std::unique_ptr<HostWebView> makeWebView(const std::string& objectName) override;
  void signIn(const std::string& objectName, const SignInPages& pages) override;
  Account account() override { return player; }
  bool permitted(const std::string& permission) override {
    return permissions.contains(permission);
  }
  bool refused(const std::string& permission) override { return refusals.contains(permission); }
  void askPermission(const std::string& permission, std::function<void(bool)> answer) override;
  std::string launchAddress() override { return startedBy; }
  HostValues launchValues() override { return startValues; }
  bool startPush() override;
  void startAttribution(const std::string& key) override;
  void setAttributionUser(const std::string& user) override { note("setAttributionUser", user); }
  void trackEvent(const std::string& name, const HostValues& values) override;
  void setCrashUser(const std::string& user) override { note("setCrashUser", user); }
  void setCrashValue(const std::string& key, const std::string& value) override {
    note("setCrashValue", key + "=" + value);
  }
  void crashBreadcrumb(const std::string& text) override { note("crashBreadcrumb", text); }
  void reportFailure(const std::string& text) override { note("reportFailure", text); }

 protected:
  std::string maker() override { return builtBy; }
  std::string model() override { return type; }
  void openOutside(const std::string& url) override;

 private:
  class WebView;
  void note(const std::string& service, const std::string& text = "");
  WebView* _newestView = nullptr;
};

/// The stand-in, as tests and drivers see it. Throws when a phone is behind the game.
DesktopHost& desktopHost();

}  // namespace morva
