/*
 * Registers the device with a push service, then reports events and opened notices to it.
 * Registering needs both the user from Init and the token from the host; they may come in either
 * order, and the second one sets it off. Until an answer arrives, events wait in _waiting and the
 * latest notice with values in _received. Requests go out through post, whose empty result counts
 * as failure.
 */
#include "foundation/platform/push.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/http/http.h"
#include "engine/object/scene.h"
#include "engine/settings/settings.h"
#include "foundation/parse.h"
#include "foundation/platform/platform_utility.h"
#include "foundation/setting.h"

namespace morva {
namespace {

constexpr const char *kVersion = "3.2.1", *kService = "5", *kPlatform = "2";

/// What a notice brings along tells how it was sent, and so which report it calls for.
struct Opened {
  const char* path;
  std::vector<std::string> values;  // all of them are needed
};
// A notice calls for a report when it carries each value named beside the path.
const Opened kOpened[] = {
    {"api-open_delivery/", {"delivery_id"}},
    {"api-open_delivery_repeat/", {"delivery_repeat_id", "delivery_date"}},
    {"api-open_abtest/", {"abtest_id", "abtest_kind"}},
};

const auto placedQlmPush = inScenes<QlmPush>("Initialize");

std::string userAgent(const std::string& token) {
  return fmt::format("|package:{}|sdk:{}|app:{}|os:{}|sdktype:{}|targetAPI:{}|devicetoken:{}",
                     host().packageName(), kVersion, Application::version(),
                     Application::systemDescription(), settings().text("PUSH_SDK_TYPE"),
                     host().targetLevel(), token);
}

}  // namespace

void QlmPush::onCreate() {
  Singleton::onCreate();
  object().setPersistent();
}

void QlmPush::onStart() {
  // The handlers are added before startPush, so that a token told at once isn't missed.
  host().pushToken.add(bind(this, &QlmPush::onToken));
  host().pushReceived.add(bind(this, &QlmPush::onMessage));
  if (!host().startPush()) logError("this device has no service for notices");
}

void QlmPush::Init(const std::string& quilmarID) {
  _user = quilmarID;
  switch (Setting::GetAppLanguage()) {
    case Setting::LANGUAGE_JAPAN:
      _language = 1;
      break;
    case Setting::LANGUAGE_ENGLISH:
      _language = 2;
      break;
    case Setting::LANGUAGE_THAILAND:
      _language = 11;
      break;
  }
  // With no token yet, onToken does this as soon as one comes.
  if (!_token.empty()) registerDevice();
  // Before the registration is answered, these only enter _waiting and follow it later.
  for (auto event : {FirstStart, Login}) report(event);
}

void QlmPush::onToken(const std::string& token) {
  _token = token;
  // A changed token registers the device anew, as long as the user is known.
  if (!_user.empty()) registerDevice();
}

void QlmPush::onMessage(const HostValues& values) {
  // Once registered, a notice is only reported. Before that, it may open its address, which ends
  // the game.
  if (_registered) return reportOpened(values);
  if (auto address = values.find("browser_url"); address != values.end())
    PlatformUtility::SpawnBrowser(address->second, true);
  if (!values.empty()) _received = values;
}

Task<> QlmPush::registerDevice() {
  auto answer = co_await post("api-regist_user/", {
                                                      {"service_id", kService},
                                                      {"service_user_id", _user},
                                                      {"platform_id", kPlatform},
                                                      {"language_id", std::to_string(_language)},
                                                      {"device_token", _token},
                                                      {"sdk_version", kVersion},
                                                      {"bundle_name", host().packageName()},
                                                  });
  // After a failure the events go on waiting, until another token or another Init tries again.
  if (answer.empty()) co_return;
  // Has to be set before the loop, or report would put each event back into _waiting.
  _registered = true;
  for (auto event : std::exchange(_waiting, {})) report(event);
  // If no notice was kept, the values that the game was launched with may tell of one.
  reportOpened(_received.empty() ? host().launchValues() : _received);
}

Task<> QlmPush::report(Event event) {
  if (!_registered) {
    _waiting.insert(event);
    co_return;
  }
  co_await post("api-regist_event/", {
                                         {"service_id", kService},
                                         {"service_user_id", _user},
                                         {"event_id", std::to_string(event)},
                                         {"platform_id", kPlatform},
                                         {"device_token", _token},
                                     });
}

void QlmPush::reportOpened(const HostValues& values) {
  for (auto& [path, needed] : kOpened) {
    HttpFields fields{
        {"service_id", kService},
        {"service_user_id", _user},
    };
    for (auto& name : needed)
      if (auto value = values.find(name); value != values.end() && !value->second.empty())
        fields.emplace_back(name, value->second);
    // Two fields are there from the start, so the repeated delivery needs 2 + 2 = 4. With
    // delivery_repeat_id but no delivery_date there are 3, and the next path is tried.
    if (fields.size() != 2 + needed.size()) continue;
    // Past those two, each value but abtest_kind must be a whole number: a delivery_date of
    // 20240131 passes, 2024-01-31 doesn't. A bad one ends the search, without trying later paths.
    for (auto& [name, value] : std::span(fields).subspan(2))
      if (name != "abtest_kind" && !parseInt(value)) return;
    fields.emplace_back("platform_id", kPlatform);
    post(path, std::move(fields));
  }
}

Task<std::string> QlmPush::post(std::string path, HttpFields fields) {
  auto answer = co_await http({.url = settings().text("PUSH_SERVER_URL") + path,
                               .form = std::move(fields),
                               .headers = {{"User-Agent", userAgent(_token)}}},
                              whileAlive());
  // For registerDevice, a status other than 200 and an empty body are the same failure.
  co_return answer.status == 200 ? answer.body : "";
}

}  // namespace morva
