/*
 * Shows the message log as a window whose line count sets both its height and its mode:
 * TextLog::LINE_LIMIT means unfolded, fewer means folded. New log entries, filter choices and
 * scrolling only raise _isOld, and the next onStep rebuilds the view once for them all. A rebuild
 * picks the lines that pass the filter, cuts out the stretch that is scrolled to and hands it to a
 * fixed set of elements. The window stands in its own place or in one that the top menu offers,
 * and the channel buttons go through PlayerChatInput.
 */
#include "hud/text_log_display.h"

#include "bridge/options.h"
#include "characters/vicinage_manager.h"
#include "engine/input/input.h"
#include "engine/object/existing.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/text/text_layout.h"
#include "features/chat/player_chat_input.h"
#include "features/target/actions.h"
#include "features/target/menu_vicinage_player_target.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "hud/field_only.h"
#include "hud/menu_list_display.h"
#include "script/quest/quest_manager.h"
#include "state/customer.h"
#include "state/group.h"
#include "state/news.h"
#include "ui/log/log_lines.h"
#include "ui/log/text_log_place.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/ui_surroundings.h"

namespace morva {
namespace {

constexpr float kLine = DISPLAY_LOG_LINE_HEIGHT;

/// In the name and the colour of its kind of lines.
void dress(ButtonExpansion& button, int32 type) {
  button.SetText(std::string(GetTypeNameShort(type)));
  button.SetTextColor(Color::argb(GetColorCode(type)));
}

/// What game masters tell all stands over the field until they tell something else. The unfolded
/// log has the rest of it.
std::string beginning(const std::string& notice) {
  // A notice that fits is returned with its markup, a longer one as plain text. starts[3] is where
  // the fourth line begins, so the search starts from the length of the first three: if that is
  // 90, it tries 89 with the ellipsis, then 88, until the result breaks into three lines or fewer.
  constexpr size_t kLines = 3;
  constexpr float kFontSize = 28, kWidth = 904;  // as the layout has it
  const auto text = readRichText(notice).plain;
  const auto starts = lineStarts(text, kFontSize, kWidth);
  if (starts.size() <= kLines) return notice;
  std::string shown;
  int32 length = textLength(std::string_view(text).substr(0, starts[kLines]));
  do shown = shortened(text, --length) + "…";  // which may want more room than what it replaces
  while (lineStarts(shown, kFontSize, kWidth).size() > kLines);
  return shown;
}

}  // namespace

void TextLogDisplayElement::Set(const TextLogData& line) {
  constexpr float kIndent = 22;
  _line = line;
  _name->text = line.m_playerName;
  _name->object().setActive(!line.m_playerName.empty());
  _message->text = line.m_str;
  _message->rich = !GetUserChatFlag(line.m_type) || line.m_type == MSG_GM;  // else as typed
  _name->color = _message->color = Color::argb(line.GetColor());
  // A chat line without a name continues the message above it, so it is indented by 22 where
  // others get 0.
  const bool goesOn = GetUserChatFlag(line.m_type) && line.m_playerName.empty();
  sibling<Row>()->padding = {.left = goesOn ? kIndent : 0};
}

bool TextLogDisplayElement::shows(const TextLogData& line) const {
  // These are the values by which place() decides that an element can stay as it is. A fresh
  // element has type -1, so it doesn't pass for an empty line of another type.
  return _line.m_type == line.m_type && _line.m_playerId == line.m_playerId &&
         _line.m_str == line.m_str && _line.m_playerName == line.m_playerName;
}

void TextLogDisplayElement::OnNameSelect() {
  if (_line.m_playerId != 0 && isFieldOpen() && neighbourOf(_line.m_playerId))
    openPlayerMenu(_line.m_playerId);
}

void TextLogDisplay::onCreate() {
  Singleton::onCreate();
  // Kept before anything moves the window, since stand() goes back to it when no menu offers a
  // place.
  _ownPlace = _window->position();
  _backKey = _channelList->object().add<BackKeyAnswer>();
  // One element for each line that can be visible at once. rebuild() hands place() no more than
  // LINE_LIMIT lines, so none has to be created later.
  for (int32 i = 0; i < TextLog::LINE_LIMIT; ++i) {
    auto& element = instantiate(_line, _line->object().parent());
    element.object().setName("line" + std::to_string(i));
    _elements.push_back(&element);
  }
  for (const auto& [type, button] : _filters) {
    dress(*button, type);
    button->SetSelectedEvent([this, type] { OnLogFilterSelect(type); });
  }
  for (const auto& [type, button] : _channels) {
    dress(*button, type);
    // The choice goes only to PlayerChatInput. The button of the present channel is dressed again
    // by showChannel(), when OnChangedChatTypeAction fires.
    button->SetSelectedEvent([this, type] {
      openChannels(false);
      PlayerChatInput::Instance()->setChatType(type);
    });
  }
  auto& log = textLog();
  log.OnChangedLogTotalCountAction.add(_listening, [this] { _isOld = true; });
  log.OnChangedDisplayLimitLogLineAction.add(
      _listening, [this] { SetLogLineLimit(textLog().CurrentDisplayLimitLogLine()); });
  if (auto menus = existing<UIHierarchyManager>())
    menus->OnChangedScriptManagerExeFlagAction.add(
        _listening, [this](bool runs) { _area->object().setActive(!runs); });
}

void TextLogDisplay::onStart() {
  if (auto chat = existing<PlayerChatInput>())
    chat->OnChangedChatTypeAction.add(_listening, [this] { showChannel(); });
  onMenusChange(_listening, [this] { showPartner(); });  // one of them has the option
  onChange(CHANGE_FLAG::GROUP_CHAT).add(_listening, [this] { showPartner(); });
  showChannel();
  // The callback from onCreate hears only of later changes, so the state at the start is read
  // here.
  _area->object().setActive(!callIfSet(uiSurroundings().scriptRunning));
  textLog().setCurrentDisplayLimitLogLine(options().GameMainTextLogRowCount);
}

void TextLogDisplay::showChannel() {
  const auto chat = existing<PlayerChatInput>();
  if (chat) dress(*_channel, chat->ChatType());
  openChannels(false);
  showPartner();
}

void TextLogDisplay::showPartner() {
  const auto chat = existing<PlayerChatInput>();
  // Without a chat input the type counts as MSG_SAY, which has no partner. Only a tell or a group
  // chat fills the name: a partner called Mia gives "To:Mia", and an empty name gives an empty
  // text even with the option on.
  const int32 type = chat ? chat->ChatType() : MSG_SAY;
  std::string partner;
  if (type == MSG_TELL) partner = knownPlayer(chat->TellTargetUUID()).name;
  if (type == MSG_GROUP) partner = customer().part<ChatRoom>().about.title;
  const bool isShown = options().ChatToNameDispFlag == Options::SETTING_ON && !partner.empty();
  _partner(isShown ? "To:" + partner : "");
  _partnerColor(Color::argb(GetColorCode(type)));
}

void TextLogDisplay::OnChatTypeSelectOepnOrClose() { openChannels(!_channelList->touchable); }

void TextLogDisplay::openChannels(bool open) {
  _channelList->show(open);
  // The back key has an answer only while the list is open, so that it is free for others once the
  // list is closed.
  _backKey->answer = open ? Callback([this] { openChannels(false); }) : nullptr;
}

void TextLogDisplay::closeChannelsAtATouch() {
  const auto touched = selectedObject();
  // A touch within the channel group is left to its own buttons; closing here as well would undo
  // what the opening button does.
  const bool isElsewhere = touched && !touched->isBelow(_channelGroup->object());
  if (_channelList->touchable && isElsewhere && input().fingersDown() > 0) openChannels(false);
}

void TextLogDisplay::SetLogLineLimit(int32 lines) {
  constexpr float kHighest = 880, kLarge = 960;
  // Has to be read before _lineCount changes, as both modes are told from that number. Going from
  // unfolded to folded brings back the usual filter and the newest lines.
  const bool wasLarge = IsDisplayLogLineLimit();
  _lineCount = lines;
  if (wasLarge && !IsDisplayLogLineLimit()) OnLogFilterSelect(_usualFilter);
  const float height = float(lines) * kLine;
  const float highest = std::max(height, IsDisplayLogLineLimit() ? kLarge : kHighest);
  _window->setHeight(std::clamp(height + _stretch, height, highest));
  const auto menus = existing<UIHierarchyManager>();
  _isLarge(IsDisplayLogLineLimit());
  _coversMenu(IsDisplayLogLineLimit() && menus && menus->GetMenuHierarchyCount() > 0);
  _hasLog(lines > 0);
  stand(height);
}

void TextLogDisplay::stand(float height) {
  const auto menus = existing<UIHierarchyManager>();
  const auto menu = menus ? menus->GetTopMenuHierarchy() : nullptr;
  const auto place = menu ? menu->object().findBelow<TextLogPlace>() : nullptr;
  _menuPlace = place && rectOf(*place).size().y >= height ? place : nullptr;
  if (_menuPlace) return standInMenu();
  // All its lines take the whole height below the header
  _window->setPosition({_ownPlace.x, IsDisplayLogLineLimit() ? 0 : _ownPlace.y});
  rectOf(*_channelGroup).setPosition({_ownPlace.x, _window->edgeMax().y});
}

void TextLogDisplay::standInMenu() {
  const auto& sheet = rectOf(*_window->object().parent());
  const Rect area = sheet.area();
  // The corner is taken into the parent's own coordinates and then counted from the start of its
  // area: a local x of -600 in an area that starts at -640 gives 40.
  _window->setPosition(sheet.toLocal(rectOf(*_menuPlace).corners()[0]) - Vector2{area.x, area.y});
}

/// The menu fits itself to the screen, which may change.
void TextLogDisplay::onLateStep() {
  if (_menuPlace) standInMenu();
}

void TextLogDisplay::OnLogFilterSelect(int32 type) {
  _filter = type;
  _scrolled = 0;
  _isOld = true;
}

void TextLogDisplay::showUsually(int32 type) {
  _usualFilter = type;
  OnLogFilterSelect(type);
}

/// Over the field a finger only stretches it; a menu may want all of it. It always folds again.
void TextLogDisplay::OnLogAreaSelect() {
  const auto menus = existing<UIHierarchyManager>();
  const bool hasMenu = menus && menus->GetMenuHierarchyCount() > 0;
  const bool isWanted = hasMenu && menus->GetTopMenuHierarchyTextLogHistoryModeFlag();
  const bool wasLarge = IsDisplayLogLineLimit();
  // With a menu open, unfolding needs that menu's history flag; with none, it needs the open menu
  // list. A log that is already unfolded skips this test.
  if (!wasLarge && !isWanted && (hasMenu || !isMenuListOpen())) return;
  SetLogLineLimit(wasLarge ? textLog().CurrentDisplayLimitLogLine() : TextLog::LINE_LIMIT);
  _isOld = true;
  if (isMenuListOpen()) OnChangedTextLogModeAction();
}

void TextLogDisplay::followFinger() {
  const float dragged = _area->DragValue().y;
  // The drag is divided by the canvas scale to get layout units: 90 at a scale of 1.5 is 60.
  const float way = dragged != 0 ? dragged / canvasOf(object())->scale() : 0;
  if (!IsDisplayLogLineLimit()) {
    const float stretch = isFieldOpen() ? way : 0;
    // The exchange stores the new stretch and compares the old one, so the window is laid out
    // again only when the finger has moved. A drag of 0 brings the stretch back to 0.
    if (std::exchange(_stretch, stretch) != stretch)
      SetLogLineLimit(textLog().CurrentDisplayLimitLogLine());
  } else if (const auto lines = int32(way / kLine); lines != 0) {
    // Less than one line rounds to 0 and leaves the drag to grow. A positive drag goes towards the
    // newest lines; rebuild() holds the result within range.
    _scrolled -= lines;
    _area->ResetDraggingValue();
    _isOld = true;
  }
}

void TextLogDisplay::choose() {
  _chosen.clear();
  // When the room is also the usual filter, every line of the group list passes, whatever its
  // type. Chosen only for the moment, MSG_GROUP lets through lines of that very type.
  const bool isInRoom = _filter == MSG_GROUP && _usualFilter == MSG_GROUP;
  const auto take = [&](const auto& lines) {
    for (const TextLogData& line : lines) {
      // While folded, the notice above the lines already carries the game master's words.
      const bool isElsewhere = line.m_type == MSG_GM && !IsDisplayLogLineLimit();
      const bool passes = _filter == MSG_ALL || _filter == line.m_type || isInRoom;
      if (passes && !isElsewhere) _chosen.push_back(&line);
    }
  };
  if (_filter == MSG_NPC)
    take(textLog().GetNpcLogList());
  else if (_filter == MSG_GROUP)
    take(textLog().GetGroupChatLogList());
  else
    take(textLog().GetLogList());
  if (!_chosen.empty() || !IsDisplayLogLineLimit()) return;  // only who looks for words reads that
  _nothing = {.m_type = MSG_ERROR, .m_str = getRString("text_log_empty")};
  // _chosen holds pointers, so this line has to be a member to outlive the call; place() still
  // reads it.
  _chosen.push_back(&_nothing);
}

/// What is shown already keeps its elements, so that only new lines are laid out.
void TextLogDisplay::place(std::span<const TextLogData* const> lines) {
  std::array<TextLogDisplayElement*, TextLog::LINE_LIMIT> shown{};
  for (auto& element : _elements) element->isUsed = false;
  // The first pass keeps elements that already show one of the lines, the second gives the free
  // ones to the rest. In a single pass a new line could overwrite an element that a later line
  // still needs. isUsed keeps two equal lines from sharing one element.
  for (const bool isNew : {false, true})
    for (size_t i = 0; i < lines.size(); ++i) {
      if (shown[i]) continue;
      const auto found = std::ranges::find_if(_elements, [&](auto& element) {
        return !element->isUsed && (isNew || element->shows(*lines[i]));
      });
      if (found == _elements.end()) continue;
      if (isNew) (*found)->Set(*lines[i]);
      shown[i] = found->get();
      shown[i]->isUsed = true;
      // The last line is the newest and stands at 0. Of three lines, the first is two line heights
      // up.
      rectOf(*shown[i]).setPosition({0, float(lines.size() - 1 - i) * kLine});
    }
  for (auto& element : _elements) element->object().setActive(element->isUsed);
}

void TextLogDisplay::rebuild() {
  _isOld = false;
  const auto& gameMaster = textLog().GetGMLog();
  const bool hasGmMessage = gameMaster && !IsDisplayLogLineLimit();
  _hasGmMessage(hasGmMessage);
  if (hasGmMessage) _gmMessage(beginning(gameMaster->m_playerName + gameMaster->m_str));

  choose();
  const auto count = int32(_chosen.size()), farthest = std::max(count - TextLog::LINE_LIMIT, 0);
  _scrolled = std::clamp(_scrolled, 0, farthest);
  const int32 first = farthest - _scrolled, end = std::min(first + TextLog::LINE_LIMIT, count);
  // At least 1, so that an empty log doesn't divide by zero.
  const auto all = float(std::max(count, 1));
  _scrollBar->show(float(first) / all, float(end - first) / all);
  place(std::span(_chosen).subspan(size_t(first), size_t(end - first)));
}

void TextLogDisplay::onStep() {
  // Comes before the rebuild, so that a drag shows in the same step.
  followFinger();
  _channelGroup->show(existing<PlayerChatInput>() && isFieldOpen() && !isTutorialMenuMode());
  closeChannelsAtATouch();
  if (_isOld) rebuild();
  _scriptTimer(IsDisplayLogLineLimit() ? "" : textLog().scriptTimer);
}

}  // namespace morva
