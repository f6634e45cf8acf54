// What the world's web site and shop say, in each language of its players.
#pragma once
#include <array>

#include "sampleworld/web/web_server.h"

namespace morva::sample {

/// The sites' folders on the web server: Japanese, English, Thai.
inline constexpr const char* kSites[] = {"", "/en", "/th"};

struct Page {
  const char *title, *text;
};
/// One page more on each site, of the feature that it belongs to.
[[nodiscard]] bool page(const char* path, std::array<Page, 3> languages);

void offerPages(WebServer& web);

}  // namespace morva::sample
