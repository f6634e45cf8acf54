// What a fallen player sees: words, a tip, and what there is to choose.
#pragma once
#include "engine/ui/opacity_group.h"
#include "ui/in_app/in_app_create.h"
#include "ui/widgets/button_expansion.h"
#include "ui/widgets/translate_text.h"

namespace morva {

class DeadMenuUI : public Component {
 public:
  static constexpr const char* TemplateName = "UI_InApp_DeadMenu";
  static constexpr int32 TO_TOWN = -1;

  struct Page {
    std::string message;
    /// Keys; as many as there are places at most. Each place is the same on all pages: who taps
    /// on hits what leads back, if that comes first.
    std::vector<std::string> buttons;
    bool offersTown = true;
    bool showsTip = false;
    std::optional<int32> back = {};  // the button that the phone's back key stands for
  };
  /// The button's place, or TO_TOWN.
  Task<int32> choose(Page page, CancelToken token);
  void show(const Page& page);
  void SetMessage(const std::string& text) { _message->SetText(text); }
  void SetTipsText(const std::string& tip);
  void hide() { _group->show(false); }

  void onCreate() override;

  MEMBERS(DeadMenuUI, Component, _group, _message, _tipsPanel, _tips, _buttons, _gaps, _toTown,
          _refusals, _chat, OnSelectButtonToTown, OnSelectButtonChat)

 private:
  void OnSelectButtonToTown() { _chosen = TO_TOWN; }
  void OnSelectButtonChat();

  Ref<OpacityGroup> _group, _tipsPanel;
  Ref<TranslateText> _message, _tips;
  std::vector<Ref<ButtonExpansion>> _buttons;
  /// In the same places: the second of two quick taps isn't for what has come up there.
  std::vector<Ref<ButtonExpansion>> _refusals;
  std::vector<Ref<SceneObject>> _gaps;  // in the places of those that aren't used
  Ref<ButtonExpansion> _toTown, _chat;
  bool _showsTip = false, _hasTip = false;
  std::optional<int32> _chosen;
  Ref<BackKeyAnswer> _backKey;
};

}  // namespace morva
