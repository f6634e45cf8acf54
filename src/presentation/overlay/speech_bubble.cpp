/*
 * Fills a bubble with text and up to as many pictures as it has icon elements, then places it over
 * a speaker. SetDrawParameter comes first and leaves the bubble hidden; Draw, called in each
 * frame, shows and moves it.
 */
#include "presentation/overlay/speech_bubble.h"

#include "engine/object/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/sprite.h"
#include "foundation/text.h"
#include "presentation/overlay/number_display.h"
#include "ui/ui_resources_loader.h"

namespace morva {
namespace {

constexpr std::string_view kGap = "　";  // as long as such a word, also in bytes
constexpr float kHeight = 3;             // over whoever speaks

}  // namespace

// 1 gives Ⓐ and 25 gives Ⓨ.
std::string MessagePlate::wordOf(int32 icon) {
  const char16_t letter = char16_t(u'Ⓐ' + icon - 1);
  return toUtf8({&letter, 1});
}

MessagePlate& MessagePlate::create() {
  auto bubble = UIResourcesLoader::create("UI_SpeechBubble");
  bubble->setActive(false);
  return *bubble->find<MessagePlate>();
}

// After false the caller must not go on to Draw(), which would show the bubble regardless of its
// text.
bool MessagePlate::SetDrawParameter(const std::vector<std::string>& lines) {
  NonActive();
  std::string text;
  for (auto& line : lines) text += (text.empty() ? "" : "\n") + line;
  if (text.empty()) return false;
  struct Found {
    int32 number;
    uint32 at;
  };
  std::vector<Found> found;
  for (int32 number = 1; number <= kIcons && found.size() < _icons.size(); ++number) {
    const auto word = wordOf(number);
    const size_t at = text.find(word);
    if (at == text.npos) continue;
    found.push_back({number, uint32(at)});
    // Letter and gap both take three bytes in UTF-8, so places found earlier stay right.
    text = replaced(text, word, kGap);
  }
  _text->text = text;
  // The boxes of the characters are read below, so the new text must be laid out first.
  layoutNow(object());
  for (size_t i = 0; i < _icons.size(); ++i) {
    auto& icon = *_icons[i];
    icon.object().setActive(i < found.size());
    if (i >= found.size()) continue;
    const Rect box = _text->characterBox(found[i].at);
    icon.sprite = Sprite::load(fmt::format("icons/mascot_{:02}", found[i].number));
    icon.rect().setSize(box.size());
    // The picture's position counts from the middle of the label.
    icon.rect().setPosition(box.center() - _text->rect().area().center());
  }
  return true;
}

void MessagePlate::Draw(Vector3 place) {
  const auto shown = NumberDisplay::shownNow();
  const auto at = ToScreen(place + Vector3{0, kHeight, 0});
  object().setActive(at && shown.all && shown.bubbles);
  if (at) _sheet->setPosition(*at);
}

}  // namespace morva
