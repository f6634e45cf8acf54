// Gives a member another rank, and rights that go with it.
#pragma once
#include "ui/list/list_scroll.h"
#include "ui/widgets/button_expansion.h"
#include "ui/window_creater.h"

namespace morva {

/// What a member is to be from now on.
struct GuildRights {
  int8 rank = 0;       // MemberPacket::GuildAuthority
  int32 withheld = 0;  // EXTEND_AUTHORITY that the rank allows, and the member is denied
  bool operator==(const GuildRights&) const = default;
};

/// Without a change it closes and answers nothing.
class WindowGuildAuthoritySetting : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GuildAuthoritySetting";
  struct WindowTransmitData {
    int32 Member = 0;
    std::function<void(GuildRights)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data) { _data = data; }
  Task<bool> InitializeAsync() override;
  /// Rights begin anew with each choice of a rank.
  void chooseRank(int32 rank);
  void OnSelectButtonDetermine() { determine(); }

  MEMBERS(WindowGuildAuthoritySetting, UIHierarchyWindow, _name, _rank, _ranks, _rights, chooseRank,
          OnSelectButtonDetermine)

 private:
  Task<> determine();
  void show();

  UIEvent<std::string> _name, _rank;
  std::vector<Ref<ButtonExpansion>> _ranks;  // the lowest first
  Ref<ListScroll> _rights;
  WindowTransmitData _data;
  GuildRights _old, _new;
};

}  // namespace morva
