// Tells the game's web service whose phone this is, so that it can send notices, and which of them
// the player opened.
#pragma once
#include <set>

#include "engine/host/host.h"
#include "engine/http/url.h"
#include "engine/object/singleton.h"
#include "engine/task/task.h"

namespace morva {

class QlmPush : public Singleton<QlmPush> {
 public:
  /// The title says it with the account's id each time it starts.
  void Init(const std::string& quilmarID);

 protected:
  void onCreate() override;
  void onStart() override;

 private:
  enum Event { FirstStart = 1, Login = 2 };

  void onToken(const std::string& token);
  void onMessage(const HostValues& values);
  Task<> registerDevice();
  Task<> report(Event event);
  void reportOpened(const HostValues& values);
  /// The answer's body; empty for none and for a refusal.
  Task<std::string> post(std::string path, HttpFields fields);

  std::string _user, _token;
  int32 _language = 0;
  bool _registered = false;
  std::set<Event> _waiting;  // for the registration
  HostValues _received;      // what came before it
  MEMBERS(QlmPush, Singleton<QlmPush>)
};

}  // namespace morva
