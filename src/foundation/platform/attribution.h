// Tells an outside service which players came, from where, and how far they got.
#pragma once
#include "engine/host/host.h"
#include "engine/object/component.h"

namespace morva {

class AttributionManager : public Component {
 public:
  static void SetUserID(const std::string& user) { host().setAttributionUser(user); }
  static void SendEvent(const std::string& name, const HostValues& values) {
    host().trackEvent(name, values);
  }

 protected:
  void onStart() override;

 private:
  void toldOfInstall(const std::string& text, bool error);
  void toldOfStart(const std::string& text, bool error);
  void toldOfLink(Host::DeepLink link);
  MEMBERS(AttributionManager, Component)
};

}  // namespace morva
