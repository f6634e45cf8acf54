// The terms of use: a page of the web site, or a text where a language has none.
#pragma once
#include <string>

namespace morva::WebViewUtil {

/// Empty where there is no page.
std::string GetTermsUrl();
std::string GetTermsCautionStr();

}  // namespace morva::WebViewUtil
