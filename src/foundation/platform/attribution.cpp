/*
 * Ties the host's attribution signals to handlers that write what they are told to the log, then
 * starts the service with the key from the settings.
 */
#include "foundation/platform/attribution.h"

#include "engine/base/log.h"
#include "engine/settings/settings.h"

namespace morva {

void AttributionManager::onStart() {
  host().installTold.add(bind(this, &AttributionManager::toldOfInstall));
  host().startTold.add(bind(this, &AttributionManager::toldOfStart));
  host().deepLink.add(bind(this, &AttributionManager::toldOfLink));
  // Comes last, so that the handlers already listen when the service begins to tell.
  host().startAttribution(settings().text("ATTRIBUTION_KEY"));
}

void AttributionManager::toldOfInstall(const std::string& text, bool error) {
  logInfo("{} {}", error ? "didReceiveConversionDataWithError" : "didReceiveConversionData", text);
}
void AttributionManager::toldOfStart(const std::string& text, bool error) {
  logInfo("{} {}", error ? "onAppOpenAttributionFailure" : "onAppOpenAttribution", text);
}
void AttributionManager::toldOfLink(Host::DeepLink link) {
  // The link's value is the index here, so the texts have to keep the order of Host::DeepLink.
  constexpr const char* texts[] = {"This is a direct deep link", "This is a deferred deep link",
                                   "Deep link not found", "Deep link error"};
  logInfo("OnDeepLink {}", texts[size_t(link)]);
}

}  // namespace morva
