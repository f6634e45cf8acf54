// Fishing: cast after cast, until a fish is landed or the player has enough.
#pragma once
#include "engine/ui/clips.h"
#include "island/fishing/bite.h"
#include "island/fishing/fishing_picture.h"
#include "island/fishing/tackle.h"
#include "net/requests/fishing.h"
#include "ui/paged_menu.h"
#include "ui/undisturbed.h"

namespace morva {

class MenuIslandFishingGame : public PagedMenu {
 public:
  static constexpr const char* TemplateName = "UI_Menu_IslandFishingGame";
  Task<bool> InitializeAsync() override;
  /// The player has enough. What is on the line is let go.
  Task<> leave();
  /// The phone's key. A landed fish isn't let go by that alone.
  Task<> back();

  // For its pages
  GraftFishingStartPacketResultUnit hooked;
  FishingOdds odds;  // of getting it
  Catch caught;
  bool hasCatch = false;  // landed, and the server hasn't been asked to sell or keep it
  enum CatchResult : int32 { REFUSED, DONE };
  /// How the page ended.
  void end(int32 result) {
    if (!_result) _result = result;
  }
  /// Its page stands still until the player sees it, and once it has ended.
  bool isStill() const { return _isCovered || _result; }

  MEMBERS(MenuIslandFishingGame, PagedMenu, _cutIn, _clips, leave, back)

 private:
  enum class Cast { AGAIN, OVER };

  Task<> play();
  Task<bool> prepare(CancelToken token);
  Cast fail(const char* message);
  Task<Cast> cast(CancelToken token);
  Task<Cast> lose(const char* message, CancelToken token);
  Task<int32> played(const char* page, CancelToken token, const char* opening = nullptr);
  Task<> shown(const char* clip, CancelToken token);
  Task<> showCutIn(const char* picture, CancelToken token);

  Ref<FishingPicture> _cutIn;
  Ref<Clips> _clips;
  CancelSource _playing{true};
  FishingOutfit _outfit;
  std::optional<int32> _result;
  bool _isOnLine = false, _isLeaving = false, _isCovered = false;
  std::optional<Undisturbed> _undisturbed;
};

/// After `delay` milliseconds.
void playSound(int32 id, int32 delay = 0);

/// Before the island, where the player can fish. False, and the player reads why, when they can't.
bool startFishing();

}  // namespace morva
