/*
 * Shows one help topic at a time, with a list of them all to pick from. Opening the window and
 * picking a row both end in show(), which sets the texts and the picture and draws the list again.
 */
#include "features/relic/window_relic_help.h"

#include "features/relic/cells_picture.h"
#include "foundation/localized_text.h"

namespace morva {
namespace {

// An entry's position is both its row in the list and the number that callers pass as Topic, so
// moving or inserting entries changes what existing callers open.
struct Topic {
  const char *name, *text, *picture;
} constexpr kTopics[] = {
    {"relic_crysta_help_basic"_text, "new_relic_crysta_scroll_info_with_relic_crysta"_text,
     "crysta_white"},
    {"relic_crysta_help_how"_text, "new_relic_crysta_scroll_info_how_to_get"_text,
     "type_how_to_get"},
    {"relic_crysta_help_release"_text, "new_relic_crysta_scroll_info_open"_text, "type_release"},
    {"relic_crysta_help_wear"_text, "new_relic_crysta_scroll_info_equip"_text, "type_equip"},
    {"relic_crysta_help_rescission"_text, "new_relic_crysta_scroll_info_remove_equip"_text,
     "type_unpack_equip"},
    {"relic_crysta_help_expansion"_text, "new_relic_crysta_scroll_info_expansion"_text,
     "type_expansion"},
    {"relic_crysta_help_transformation"_text, "new_relic_crysta_scroll_info_conversion"_text,
     "type_conversion"},
    {"relic_crysta_help_discoloration"_text, "new_relic_crysta_scroll_info_discoloration"_text,
     "type_discoloration"},
    {"relic_crysta_help_deformation"_text, "new_relic_crysta_scroll_info_transformation"_text,
     "type_transformation"},
    {"relic_crysta_help_reseal"_text, "new_relic_crysta_scroll_info_re_seal"_text, "type_re_seal"},
    {"relic_crysta_help_board_change"_text, "new_relic_crysta_scroll_info_board_change"_text,
     "sword"},
};

}  // namespace

void WindowRelicHelp::SetTransmitData(const WindowTransmitData& data) { show(data.Topic); }

void WindowRelicHelp::show(int32 topic) {
  // The topic has to be a row of kTopics, 0 to 10.
  const auto& [name, text, picture] = kTopics[topic];
  _title(name);
  _text(text);
  _picture->texture = glassPicture(picture);
  // The mark compares each row with the topic captured by value here, so the list must be shown
  // anew whenever the topic changes.
  _topics->show(kTopics,
                {column(&Topic::name), column([=](auto&, int32 row) { return row == topic; })},
                [this](auto&, ListChoice choice) { show(choice.row); });
}

}  // namespace morva
