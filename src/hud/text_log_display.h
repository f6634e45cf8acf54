// The window of the message log: its newest lines over the field, and all of them at a tap while
// the list of menus is open.
#pragma once
#include <span>

#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "engine/ui/opacity_group.h"
#include "engine/ui/scroll_view.h"
#include "ui/in_app/in_app_create.h"
#include "ui/log/text_log.h"
#include "ui/log/text_log_place.h"
#include "ui/output.h"
#include "ui/touch_values.h"
#include "ui/widgets/button_expansion.h"

namespace morva {

/// One line. Who said it stands before the first one of a message, and can be tapped.
class TextLogDisplayElement : public Component {
 public:
  void Set(const TextLogData& line);
  bool shows(const TextLogData& line) const;
  void OnNameSelect();

  bool isUsed = false;  // in the view that is being made

  MEMBERS(TextLogDisplayElement, Component, _name, _message, OnNameSelect)

 private:
  Ref<Label> _name, _message;
  TextLogData _line{.m_type = -1};
};

class TextLogDisplay : public Singleton<TextLogDisplay> {
 public:
  /// So many lines are shown now.
  int32 currentDisplayLogLine() const { return _lineCount; }
  bool IsDisplayLogLineLimit() const { return _lineCount == TextLog::LINE_LIMIT; }
  CallbackList<> OnChangedTextLogModeAction;  // a tap made it large, or small again

  /// Only lines of that type, from the newest on. MSG_ALL is all of them, MSG_NPC what people of
  /// the story said.
  void OnLogFilterSelect(int32 type);
  /// The same for as long as nobody chooses others: a tap that makes it small again comes back to
  /// them. For MSG_GROUP that is also what comes of one's deeds in the room.
  void showUsually(int32 type);
  void OnLogAreaSelect();

  /// Shows to whom the player can speak, or hides it again.
  void OnChatTypeSelectOepnOrClose();

  /// In templates: <_filters chatType="3" buttonEx="#tell"/>
  struct ChatTypeButton {
    int32 chatType = MSG_ALL;
    Ref<ButtonExpansion> buttonEx;
    FIELDS(ChatTypeButton, chatType, buttonEx)
  };

  MEMBERS(TextLogDisplay, Singleton<TextLogDisplay>, _window, _line, _area, _scrollBar, _filters,
          _channels, _channel, _channelGroup, _channelList, _partner, _partnerColor,
          OnChatTypeSelectOepnOrClose, _hasLog, _isLarge, _coversMenu, _hasGmMessage, _gmMessage,
          _scriptTimer, OnLogAreaSelect)

 protected:
  void onCreate() override;
  void onStart() override;
  void onStep() override;
  void onLateStep() override;

 private:
  void SetLogLineLimit(int32 lines);
  void stand(float height);
  void standInMenu();
  void showChannel();
  void showPartner();
  void openChannels(bool open);
  void closeChannelsAtATouch();
  void followFinger();
  void choose();
  void rebuild();
  void place(std::span<const TextLogData* const> lines);

  Ref<UIRect> _window;  // as high as its lines
  Ref<TextLogDisplayElement> _line;
  Ref<DragMoveValueFunction> _area;
  Ref<ScrollBar> _scrollBar;
  std::vector<ChatTypeButton> _filters, _channels;
  Ref<ButtonExpansion> _channel;  // the present one
  Ref<OpacityGroup> _channelGroup, _channelList;
  Ref<BackKeyAnswer> _backKey;  // closes the list
  Output<bool> _hasLog, _isLarge, _coversMenu, _hasGmMessage;
  Output<std::string> _partner;  // who alone hears the player
  Output<Color> _partnerColor;
  Output<std::string> _gmMessage, _scriptTimer;

  std::vector<Ref<TextLogDisplayElement>> _elements;
  std::vector<const TextLogData*> _chosen;  // that pass the filter, while the view is being made
  TextLogData _nothing;                     // says that there is none
  bool _isOld = true;
  int32 _filter = MSG_ALL, _usualFilter = MSG_ALL, _lineCount = 0;
  int32 _scrolled = 0;  // lines, back from the newest
  float _stretch = 0;   // by a finger
  Vector2 _ownPlace;
  Ref<TextLogPlace> _menuPlace;  // where it stands now, if a menu lets it
};

}  // namespace morva
