/*
 * Paints the names, gauges and online marks of all plates in one layer. Plates enter a shared list
 * when they are built and leave it when destroyed; SetDrawParameter() fills in what they show.
 * While one is visible the layer is repainted each frame: plates are projected, ordered by
 * importance, lifted clear of those already placed, and painted.
 */
#include "presentation/overlay/name_plate.h"

#include <ranges>

#include "bridge/options.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/object/scene.h"
#include "foundation/ground_plane.h"
#include "foundation/localized_text.h"
#include "presentation/overlay/number_display.h"
#include "text/game_master_name.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

constexpr float kNameSize = 30, kSmallSize = 22, kGaugeWidth = 130;
constexpr Color kGold{1, 1, 0}, kFull{.36f, .85f, .42f}, kEmpty{.08f, .1f, .14f, .8f};

/// By the number that the server says.
constexpr struct Status {
  const char* key;
  uint32 color;  // of its mark
} kStatuses[] = {
    {"online_status_none"_text, 0},           {"online_status_party"_text, 0xFF28B4FA},
    {"online_status_busy"_text, 0xFFFF5A5A},  {"online_status_away"_text, 0xFFB4B4B4},
    {"online_status_guild"_text, 0xFF28DC6E}, {"online_status_group"_text, 0xFFFFDC50},
    {"online_status_coop"_text, 0xFFFF9632},  {"online_status_friend"_text, 0xFFC882FF},
};

void print(PrintedText& printed, std::string_view text, float size) {
  // The size isn't compared, so each text has to keep one size, as it does with the callers here.
  if (printed.text() != text) printed = PrintedText(text, size);
}

Global<std::vector<NamePlate*>> plates;

}  // namespace

/// The layer that paints them all.
class NamePlates : public Component {
 public:
  MEMBERS(NamePlates, Component)

 protected:
  void onCreate() override {
    _layer =
        OverlayLayer::create(object(), OverlayLayer::NAME_PLATES, [](auto& painter, auto& view) {
          if (const auto shown = NumberDisplay::shownNow(); !shown.all || !shown.names) return;
          paintAll(painter, view);
        });
  }
  /// A plate moves on the screen whenever the camera does.
  void onLateStep() override {
    const bool hasVisible = std::ranges::any_of(*plates, &NamePlate::isVisible);
    // Changed once more after the last plate has gone, or its picture would stay.
    if (hasVisible || _hadVisible) _layer->changed();
    _hadVisible = hasVisible;
  }

 private:
  /// Who matters to the player comes first, then who is nearer: whose name would cover theirs
  /// stands above it, and without room there fades.
  static void paintAll(const Painter& painter, const OverlayView& view) {
    constexpr float kHighest = 150, kPace = 8;
    constexpr size_t kCrowd = 12;  // among fewer, one may cover another
    struct Shown {
      NamePlate* plate;
      Vector2 at;
      float distance;
    };
    std::vector<Shown> shown;
    // A hidden plate starts again from nothing and fades in when it returns; one that is only off
    // the screen keeps its lift and opacity.
    for (auto* plate : *plates)
      if (!plate->_visible)
        plate->_lift = plate->_opacity = 0;
      else if (const auto at = view.at(plate->_place))
        // Two that are about as far don't change places all the time.
        shown.push_back(
            {plate, *at,
             MagnitudeXZ(fieldCamera().getEye(), plate->_place) + (plate->_lift > 0 ? 1.f : 0.f)});
    // False sorts before true, so those that come first lead. The 1 added above holds a lifted
    // plate back: it passes one at distance 10 only when it is nearer than 9.
    std::ranges::stable_sort(shown, {}, [](const Shown& one) {
      return std::pair(!one.plate->_comesFirst, one.distance);
    });
    std::vector<Rect> taken;
    // At 60 frames a second this is .13 of the remaining way; the cap keeps a frame longer than
    // 1/8 second from overshooting.
    const float part = std::min(1.f, kPace * float(clock().frameSeconds()));
    for (auto& [plate, at, distance] : shown) {
      const Rect own = plate->around(at);
      float lift = 0;
      // Each turn goes 1 above the plate in the way and looks again, since another may be there.
      // With own.y at 100 and a top at 140 the lift is 41. It grows every time, so the search
      // ends.
      for (bool isFree = false; !isFree && lift <= kHighest;) {
        const Rect lifted{own.x, own.y + lift, own.width, own.height};
        const auto other = std::ranges::find_if(taken, [&](const Rect& one) {
          return one.x < lifted.right() && lifted.x < one.right() && one.y < lifted.top() &&
                 lifted.y < one.top();
        });
        isFree = other == taken.end();
        if (!isFree) lift = other->top() - own.y + 1;
      }
      // Among fewer than 12 the plate goes back to its own place and may cover others; in a crowd
      // it takes no room and fades out.
      if (lift > kHighest && shown.size() < kCrowd) lift = 0;
      const bool hasRoom = lift <= kHighest;
      // The goal is reserved, not the eased place, so that others don't shift while this one
      // glides.
      if (hasRoom) taken.push_back({own.x, own.y + lift, own.width, own.height});
      plate->_opacity += (float(hasRoom) - plate->_opacity) * part;
      if (hasRoom) plate->_lift += (lift - plate->_lift) * part;
      // Easing alone never quite gets to 0, and a lift above 0 would go on counting in the order.
      if (lift == 0 && plate->_lift < 1) plate->_lift = 0;
    }
    // Backwards, so that the most important is painted last and lies on top.
    for (auto& [plate, at, distance] : std::views::reverse(shown)) {
      Painter faded = painter;
      faded.opacity *= plate->_opacity;
      if (plate->_opacity > .02f) plate->paint(faded, at + Vector2{0, plate->_lift});
    }
  }

  Ref<OverlayLayer> _layer;
  bool _hadVisible = false;
};
namespace {
const auto placedNamePlates = inScenes<NamePlates>("Game", "Island", "EffectStage");
}

NamePlate::NamePlate() : _name("", kNameSize), _second("", kSmallSize), _online("", kSmallSize) {
  plates->push_back(this);
}

NamePlate::~NamePlate() {
  if (auto* all = plates.existing()) std::erase(*all, this);
}

void NamePlate::SetVisible(bool visible) { _visible = visible; }

void NamePlate::SetDrawParameter(Vector3 place, const Parameters& now) {
  enum : int32 { DRAW_ALL, DRAW_ICON, DRAW_OFF };
  _visible = true;
  _place = place;
  // Has to come before print(), which overwrites the old name.
  if (_name.text() != now.name) _isGameMaster = isGameMasterName(now.name);
  print(_name, now.name, kNameSize);
  print(_second, now.second, kSmallSize);
  _color = Color::argb(now.color), _secondColor = Color::argb(now.secondColor);
  _hasBackPlate = now.hasBackPlate, _hasBigGauge = now.hasBigGauge;
  _comesFirst = now.comesFirst || _isGameMaster;
  _hp = now.hp;
  const int32 shown = now.online ? int32(options().OnlineStatusFieldDisp) : int32(DRAW_OFF);
  // 0 and numbers outside the table count as no status, which keeps the index within kStatuses.
  const bool isKnown = now.online > 0 && now.online < int32(std::size(kStatuses));
  const auto status = int16(shown == DRAW_OFF || !isKnown ? 0 : now.online);
  // Besides a new status this catches a changed option: words that are wanted but missing, or
  // there but not wanted.
  if (status != _status || (shown == DRAW_ALL) == _online.text().empty())
    print(_online, status && shown == DRAW_ALL ? getRString(kStatuses[status].key) : "",
          kSmallSize);
  _status = status;
}

// `at` is on the name's line and y goes up. With a gauge and no second line the plate reaches 41
// down and 17 up, 58 in all, or 90 with a status. Whoever moves something in paint() has to adapt
// these numbers.
Rect NamePlate::around(Vector2 at) const {
  constexpr float kUp = 17, kDown = 17, kGauge = 24, kSecond = 24, kOnline = 32;
  const float gauge = _hp < 0 ? 0 : kGaugeWidth + 4;
  const float width = std::max({_name.width(), _second.width(), _online.width(), gauge});
  const float below = kDown + (_hp < 0 ? 0 : kGauge) + (_second.text().empty() ? 0 : kSecond);
  return {at.x - width / 2, at.y - below, width, below + kUp + (_status ? kOnline : 0)};
}

void NamePlate::paint(const Painter& painter, Vector2 at) {
  constexpr float kGaugeHeight = 8, kMark = 12;
  const float alpha = _color.a;
  const Color white{1, 1, 1, alpha}, black{0, 0, 0, alpha};
  if (_isGameMaster)
    _name.paint(painter, at, {kGold});
  else
    _name.paint(painter, at, {_hasBackPlate ? white : _color, _hasBackPlate ? _color : black});

  // Below 0 there is no gauge; 128 of 255 fills about 65 of its 130. Its top stays 22 under the
  // name, so a big one grows downwards and pushes the second line from 46 to 54.
  const float gauge = _hp < 0 ? 0 : kGaugeHeight * (_hasBigGauge ? 2 : 1);
  if (gauge > 0) {
    const Rect whole{at.x - kGaugeWidth / 2, at.y - 22 - gauge, kGaugeWidth, gauge};
    Rect full = whole;
    full.width *= std::clamp(float(_hp) / 255, 0.f, 1.f);
    paintRect(painter, {whole.x - 2, whole.y - 2, whole.width + 4, whole.height + 4}, kEmpty);
    paintRect(painter, full, kFull);
  }
  if (!_second.text().empty())
    _second.paint(painter, at - Vector2{0, 38 + gauge}, {_secondColor.withAlpha(alpha)});
  if (!_status) return;
  const Vector2 above = at + Vector2{0, 34};
  const float left = above.x - _online.width() / 2 - kMark;
  const Color mark = Color::argb(kStatuses[_status].color);
  paintRect(painter, {left - kMark / 2, above.y - kMark / 2, kMark, kMark}, mark.withAlpha(alpha));
  if (!_online.text().empty()) _online.paint(painter, above, {white});
}

}  // namespace morva
