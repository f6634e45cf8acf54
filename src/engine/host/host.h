// What the game asks of the phone: one interface, with the phone behind it or a desktop.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/bytes.h"
#include "engine/base/callback_list.h"
#include "engine/http/url.h"
#include "engine/math/vector.h"

namespace morva {

/// What a service that isn't there or refuses throws.
struct HostError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

using HostValues = std::map<std::string, std::string>;

/// A page that the phone draws over the game. It tells the scene object that it was made for what
/// happens: OnPageStarted, OnPageFinished and OnShouldOverrideLoading with an address,
/// OnReceivedError and OnLog with a text, OnTouchEvent with none.
class HostWebView {
 public:
  virtual ~HostWebView() = default;
  /// Links of such a scheme are told, not loaded.
  virtual void addScheme(const std::string& scheme) = 0;
  /// In pixels from the top left corner.
  virtual void setRect(int32 x, int32 y, int32 width, int32 height) = 0;
  virtual void setVisible(bool visible) = 0;
  virtual void load(const std::string& url) = 0;
  virtual void post(const std::string& url, const HttpFields& form) = 0;
  virtual void back() = 0;
  virtual void forward() = 0;
  virtual void reload() = 0;
  virtual void showNavigationBar() = 0;
  virtual void runScript(const std::string& script) = 0;
};

enum class Reachability { None, Carrier, LocalNetwork };

class Host {
 public:
  virtual ~Host() = default;

  // The device
  virtual std::string countryCode() = 0;   // as in ja_JP: "JP"
  virtual std::string currencyCode() = 0;  // "JPY"
  /// Maker and model: "Makemore One".
  std::string deviceName();
  virtual std::string deviceId() = 0;
  virtual std::string advertisingId() = 0;
  virtual std::string protectedId() = 0;  // of the phone's copy protection
  /// 16 bytes that only the game on this device has: they encipher what it keeps to itself.
  virtual std::string storageKey() = 0;
  virtual std::string packageName() = 0;
  virtual int32 systemLevel() = 0;  // of the running system, which decides on permissions
  virtual int32 targetLevel() = 0;  // of the one that the application was built for
  virtual int64 usedMemory() = 0;
  virtual int64 availableMemory() = 0;
  virtual int64 availableStorage() = 0;  // where downloads go
  /// How far camera holes and rounded corners reach in from the left, bottom, right and top edge,
  /// in pixels. It changes as the phone is turned.
  virtual Vector4 safeMargins() = 0;
  virtual Reachability reachability() = 0;

  // For the player
  virtual void toast(const std::string& text) = 0;
  virtual void vibrate(int32 time) = 0;
  /// A phone's bars come back with its keyboard, and don't leave by themselves.
  virtual void hideSystemBars() = 0;
  virtual void share(const Bytes& png, const std::string& text) = 0;
  /// Without an album the picture lies among those that have none.
  virtual bool saveToGallery(const std::string& name, const Bytes& picture,
                             const std::string& album = "") = 0;
  /// Hands an address to whatever opens it outside of the game. False, and nothing happens, unless
  /// it is a page, a mail address or a shop's page.
  bool open(const std::string& url);
  virtual std::unique_ptr<HostWebView> makeWebView(const std::string& objectName) = 0;

  // The player's account, which the phone signs in with dialogs of its own
  struct Account {
    std::string id, token, storeId;
    std::string type;  // "android", "ios" or "master"
  };
  struct SignInPages {  // for the links in those dialogs
    std::string account, officialSite, contact;
  };
  /// Tells the object's operation OnAuthFinish a result, "SUCCESS" or the name of an error; the
  /// phone may also report a login of its own with OnLoginFinish.
  virtual void signIn(const std::string& objectName, const SignInPages& pages) = 0;
  virtual Account account() = 0;

  // Permissions, by the platform's names
  virtual bool permitted(const std::string& permission) = 0;
  /// The player has refused it, and the phone wants a reason before it is asked for again.
  virtual bool refused(const std::string& permission) = 0;
  /// The answer may come much later.
  virtual void askPermission(const std::string& permission, std::function<void(bool)> answer) = 0;

  // How the game was started: by a link of its own scheme, or by a tap on a notice
  virtual std::string launchAddress() = 0;
  virtual HostValues launchValues() = 0;

  // Notices from afar, for whoever knows this device's token
  /// False when the device has no such service. The token comes later, and may change.
  virtual bool startPush() = 0;
  CallbackList<const std::string&> pushToken;
  CallbackList<const HostValues&> pushReceived;

  // Where players come from, as an outside service counts them
  virtual void startAttribution(const std::string& key) = 0;
  virtual void setAttributionUser(const std::string& user) = 0;
  virtual void trackEvent(const std::string& name, const HostValues& values) = 0;
  enum class DeepLink { Direct, Deferred, NotFound, Error };
  CallbackList<DeepLink> deepLink;
  /// What it tells of an install or a start, and whether that is an error.
  CallbackList<const std::string&, bool> installTold, startTold;

  // Crash reports
  virtual void setCrashUser(const std::string& user) = 0;
  virtual void setCrashValue(const std::string& key, const std::string& value) = 0;
  virtual void crashBreadcrumb(const std::string& text) = 0;
  virtual void reportFailure(const std::string& text) = 0;  // the game goes on

 protected:
  virtual std::string maker() = 0;
  virtual std::string model() = 0;
  virtual void openOutside(const std::string& url) = 0;
};

/// A desktop's unless another one was set.
Host& host();
void setHost(std::unique_ptr<Host> host);

}  // namespace morva
