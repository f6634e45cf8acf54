// What the world's web site and shop say, in each language of its players.
#pragma once
#include "sampleworld/web/web_server.h"

namespace morva::sample {

/// The sites' folders on the web server: Japanese, English, Thai.
inline constexpr const char* kSites[] = {"", "/en", "/th"};

void offerPages(WebServer& web);

}  // namespace morva::sample
