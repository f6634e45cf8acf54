#include "presentation/overlay/speech_bubble.h"

#include "engine/base/global.h"
#include "engine/object/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "foundation/text.h"
#include "presentation/overlay/number_display.h"
#include "ui/ui_resources_loader.h"

namespace morva {
namespace {

constexpr char32_t kFirstWord = U'Ⓐ';
constexpr int32 kWords = 25;
constexpr std::string_view kGap = "　";  // as long as such a word, also in bytes
constexpr float kHeight = 3;             // over whoever speaks

Global<std::function<std::shared_ptr<Sprite>(int32)>> thePictures;

std::string wordOf(int32 number) {
  const char16_t unit = char16_t(kFirstWord + char32_t(number));
  return toUtf8({&unit, 1});
}

}  // namespace

std::function<std::shared_ptr<Sprite>(int32)>& MessagePlate::pictures() { return *thePictures; }

MessagePlate& MessagePlate::create() {
  auto bubble = UIResourcesLoader::create("UI_SpeechBubble");
  bubble->setActive(false);
  return *bubble->find<MessagePlate>();
}

bool MessagePlate::SetDrawParameter(const std::vector<std::string>& lines) {
  std::string text;
  for (auto& line : lines) text += (text.empty() ? "" : "\n") + line;
  if (text.empty()) return false;
  struct Found {
    int32 number;
    uint32 at;
  };
  std::vector<Found> found;
  for (int32 number = 0; number < kWords && found.size() < _icons.size(); ++number) {
    const auto word = wordOf(number);
    const size_t at = text.find(word);
    if (at == text.npos) continue;
    found.push_back({number + 1, uint32(at)});
    text = replaced(text, word, kGap);
  }
  _text->text = text;
  layoutNow(object());
  for (size_t i = 0; i < _icons.size(); ++i) {
    auto& icon = *_icons[i];
    const bool hasPicture = i < found.size() && pictures();
    icon.object().setActive(hasPicture);
    if (!hasPicture) continue;
    const Rect box = _text->characterBox(found[i].at);
    icon.sprite = pictures()(found[i].number);
    icon.rect().setSize(box.size());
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
