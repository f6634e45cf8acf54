/*
 * Pages through help pictures and texts numbered from 0. A turn beyond either end calls the
 * callback, if there is one, and closes the window.
 */
#include "island/fishing/window_fishing_help.h"

#include "foundation/localized_text.h"
#include "state/settings/feature_config.h"

namespace morva {

void WindowFishingHelp::turn(int32 step) {
  const int32 page = _page + step;
  if (page >= 0 && page < featureConfig().FishingHelpPageNum) return show(page);
  if (_data.CallBack) _data.CallBack();
  Destory();
}

void WindowFishingHelp::show(int32 page) {
  _page = page;
  _picture->show(fmt::format("fish_help_{}", page));
  _text(fmt::format("{}",
                    fmt::join(getRStringSplit(fmt::format("fishing_help_string{}", page)), "\n")));
  _back(page == 0 ? "close" : "back");
  // With a single page both buttons read as closing.
  _next(page + 1 == featureConfig().FishingHelpPageNum ? "close" : "fishing_help_next"_text);
}

}  // namespace morva
