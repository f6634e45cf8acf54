/*
 * Shows one member's message on the guild's board and lets the player edit it if it is their own.
 * Typing only switches the button's label; the callback gets the new text when the window closes,
 * and only if it differs from the original.
 */
#include "features/guild/window_guild_board.h"

#include "bridge/chara_id.h"
#include "state/customer.h"
#include "state/guild.h"
#include "text/word_check.h"
#include "ui/left_off.h"

namespace morva {

void WindowGuildBoard::SetTransmitData(const WindowTransmitData& data) {
  _data = data;
  if (const auto* member = customer().part<Guild>().find(data.Member))
    _name(ConvertCharaID::getName(member->name, member->avataruuid));
  _text->setTextSilently(data.MessageText);
  _text->interactable = data.Member == customer().loginAvatarUuid;
  // Sets the first label, which is "close", as nothing differs yet.
  SetMessageText(data.MessageText);
  const int32 guild = customer().part<Guild>().about.guilduuid;
  // The guild's id is part of the key, so each guild has its own draft.
  if (_text->interactable) keepWriting(object(), fmt::format("board {}", guild), {_text});
}

void WindowGuildBoard::SetMessageText(const std::string& typed) {
  _button(typed == _data.MessageText ? "close" : "determine");
}

void WindowGuildBoard::OnSelectButtonClose() {
  if (_text->text != _data.MessageText && _data.CallBack)
    _data.CallBack(string_searchNGWord(_text->text));
  Destory();
}

}  // namespace morva
