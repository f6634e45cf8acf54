/*
 * Lets the player type a new guild name and mix its color, with a preview of both. The sliders and
 * the text field update the preview at once, while decide() reads the field again, asks for
 * confirmation and sends the request. The color is kept as 24 bits in _color, and full opacity is
 * added wherever it is shown.
 */
#include "features/guild/window_guild_name_edit.h"

#include "engine/ui/text/rich_text.h"
#include "features/guild/answers.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "state/customer.h"
#include "state/guild.h"
#include "text/typed_text.h"
#include "text/word_check.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

constexpr const char* kTitle = "guild_rename_title"_text;

std::string asName(const std::string& typed) { return Trim2(typed, TRIM_CHAT); }

}  // namespace

Task<bool> WindowGuildNameEdit::InitializeAsync() {
  // An empty name disables the button and previews the present guild name.
  SetGuildName("");
  _previewColor(Color::argb(0xFF000000 | _color));
  return UIHierarchyWindow::InitializeAsync();
}

// Slider values from 0 to 200 are stored as 55 to 255, while the number beside the slider stays
// the raw one. Value 100 with shift 8 shows 100 and stores 155, turning 0xFFFFFF into 0xFF9BFF.
void WindowGuildNameEdit::setChannel(int shift, float value, const UIEvent<int32>& number) {
  constexpr uint32 kDarkest = 55, kMost = 200;
  const uint32 part = uint32(std::clamp(value, 0.f, float(kMost)));
  number(int32(part));
  // The channel's old byte is cleared first. The sum is at most 255, so it can't spill into the
  // next channel.
  _color = (_color & ~(0xFFu << shift)) | (part + kDarkest) << shift;
  _previewColor(Color::argb(0xFF000000 | _color));
}

void WindowGuildNameEdit::SetGuildName(const std::string& typed) {
  const std::string name = asName(typed);
  _determine->SetInteractable(!name.empty());
  _preview(name.empty() ? customer().part<Guild>().about.guildname : name);
}

Task<> WindowGuildNameEdit::decide() {
  // While an earlier rename is still waiting for its answer, another press does nothing.
  if (isStillAsked(PI_GuildRename)) co_return;
  const std::string name = asName(_field->text);
  const Information& guild = customer().part<Guild>().about;
  const auto agrees = [this](std::string message, const char* yes) {
    return ask<WindowYesNoSelect>({.Title = kTitle,
                                   .Message = std::move(message),
                                   .YesButtonText = yes,
                                   .NoButtonText = "cancel"},
                                  object());
  };
  // Keeping the name is allowed after an extra question, so the color can be changed alone.
  if (name == guild.guildname && !co_await agrees("guild_rename_confirm_same_name", "next"))
    co_return;
  if (!mayBeNamed(name)) co_return co_await tell("cant_regist_your_name", object(), kTitle);
  const auto shown = AddTextColorTag(withoutColors(name), GameColor(0xFF000000 | _color));
  if (!co_await agrees(getRString("guild_rename_confirm", shown), "determined")) co_return;
  const GuildRenamePacket wish{
      .guilduuid = guild.guilduuid,
      .guild_new_name = name,
      .guild_old_name = guild.guildname,
      .rename_mail = getRString("guild_rename_send_mail_body", guild.guildname, name),
      .guildRenameColor = int32(_color)};
  const auto answer = co_await agreed(GuildRename(wish, whileAlive()), object());
  // A late answer empties the field only if it still holds the name that was sent; anything typed
  // since stays.
  if (answer.isGiven && answer.isLate && asName(_field->text) == name) _field->setText("");
  if (!answer.isInTime()) co_return;
  if (_data.CallBack) _data.CallBack();
  Destory();
}

}  // namespace morva
