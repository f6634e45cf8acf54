/*
 * Lets players fill in the settings of a chat room and names its categories. fill() has to come
 * first, as it sets what the steps change and show() displays. All but the title is kept in
 * _setting; the title stays in its input field until read() takes it from there.
 */
#include "features/group/room_form.h"

#include "characters/player.h"
#include "foundation/localized_text.h"
#include "state/group.h"
#include "state/settings/feature_config.h"
#include "text/typed_text.h"
#include "text/word_check.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_field.h"

namespace morva {
namespace {

constexpr const char* kRoomCategories[] = {"group_category_all"_text, "group_category_idle"_text,
                                           "group_category_party"_text, "group_category_trade"_text,
                                           "group_category_guild"_text};

/// From 1 to `last`, and round again.
int16 step(int32 value, int32 by, int32 last) { return int16((value - 1 + by + last) % last + 1); }

}  // namespace

const char* groupCategory(int32 category) {
  // A number outside the table gets the name of 0 instead of reading past the end.
  const bool isKnown = category >= 0 && category < int32(std::size(kRoomCategories));
  return kRoomCategories[isKnown ? category : 0];
}

Task<std::string> askForRoomPassword(const char* title, Ref<SceneObject> owner) {
  const auto typed = co_await ask<WindowInputField>(
      {.InputType = WindowInputField::eInputType::Number,
       .Title = title,
       .Message = getRString("group_input_pass") + "\n" + getRString("group_dialog_pass"),
       .Placeholder = "group_input",
       .EnterButtonText = "determine",
       .CancelButtonText = "close",
       .CharacterLimit = 4,
       .CancelCallBackPattern = WindowInputField::eCancelCallBackStringPattern::StringNull},
      owner);
  // No text at all means that the player closed the window, which differs from entering nothing.
  if (!typed) throw Cancelled();
  // Empty is a valid answer here: in the form it takes the lock off, and on joining it calls the
  // attempt off.
  if (typed->empty() || CheckValidGroupChatRoomPassword(*typed)) co_return *typed;
  co_await tell("group_dialog_pass", owner);
  throw Cancelled();
}

void RoomForm::fill(const GroupSetting& setting) {
  constexpr int32 kLong = 32, kShort = 16;
  _setting = setting;
  // Longer titles are allowed only while trading is switched on.
  _title->characterLimit = featureConfig().isUseGroupChatTrade == 1 ? kLong : kShort;
  _title->setTextSilently(setting.title);
  _title->setPlaceholder(getRString("group_title_default", Player::Instance()->m_name));
  show();
}

void RoomForm::show() {
  _category(groupCategory(_setting.category));
  _people(getRString("group_places"_text, _setting.maxnum, ChatRoom::MEMBER_MAX));
  // Without a password a general text stands in its place.
  _password(_setting.pass.empty() ? getRString("group_setting") : _setting.pass);
}

std::optional<GroupSetting> RoomForm::read() const {
  // A copy, so that reading leaves the form as it is.
  auto setting = _setting;
  setting.title = _title->text;
  if (!isPresentable(setting.title)) {
    textLog().say(MSG_ERROR, "group_err_title");
    return std::nullopt;
  }
  // Takes the same words that stood in the field as its placeholder.
  if (setting.title.empty())
    setting.title = getRString("group_title_default", Player::Instance()->m_name);
  return setting;
}

void RoomForm::stepCategory(int32 by) {
  // Runs from 1 to 4, leaving out 0: 1 by -1 gives (1 - 1 - 1 + 4) % 4 + 1 = 4, and 4 by 1 gives
  // 1.
  _setting.category = step(_setting.category, by, int32(std::size(kRoomCategories)) - 1);
  show();
}

void RoomForm::stepPeople(int32 by) {
  _setting.maxnum = step(_setting.maxnum, by, ChatRoom::MEMBER_MAX);
  show();
}

Task<> RoomForm::choosePassword() {
  // If the question is cancelled or the password is not valid, it throws before the assignment,
  // and the old password stays.
  _setting.pass = co_await askForRoomPassword("group_input_pass", object());
  show();
}

}  // namespace morva
