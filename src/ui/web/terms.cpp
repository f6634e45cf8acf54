/*
 * Picks the address of the terms of use by the language of the app.
 */
#include "ui/web/terms.h"

#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "state/servers.h"

namespace morva {

std::string WebViewUtil::GetTermsUrl() {
  switch (Setting::GetAppLanguage()) {
    case Setting::LANGUAGE_THAILAND:
      return OfficialURL() + "riyoukiyaku";
    case Setting::LANGUAGE_ENGLISH:
      return OfficialURL() + "riyoukiyaku_app";
    case Setting::LANGUAGE_JAPAN:
      return officialPage(Setting::LANGUAGE_JAPAN, "riyoukiyaku");
    // A newly added language ends up here until it gets a case of its own.
    default:
      return "";
  }
}

std::string WebViewUtil::GetTermsCautionStr() { return getRString("terms_caution"); }

}  // namespace morva
