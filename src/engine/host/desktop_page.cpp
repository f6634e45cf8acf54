/*
 * Boils a web page down to its words and shows them on a sheet above the game. The setters only
 * store their value and call update(), which builds the scene objects anew from the stored text,
 * rectangle and visibility.
 */
#include "engine/host/desktop_page.h"

#include "engine/app/application.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/picture.h"

namespace morva {
namespace {

constexpr int32 kAboveAll = 1000;

std::string_view nameOf(std::string_view tag) {
  // Opening and closing tags share a name: "/p" gives "p", "br/" gives "br", and "a href=x" gives
  // "a".
  if (tag.starts_with('/')) tag.remove_prefix(1);
  return tag.substr(0, tag.find_first_of(" />\n\t"));
}

}  // namespace

// Walks from tag to tag. In "<title>T</title><p>Hi</p>" the title hides T until its closing tag,
// both p tags add a line end, and the leading one is cut: "Hi" and a line end remain.
std::string pageText(std::string_view html) {
  std::string text;
  bool hidden = false;
  for (size_t at = 0; at < html.size();) {
    size_t open = std::min(html.find('<', at), html.size());
    if (!hidden) text += html.substr(at, open - at);
    // A tag without its end swallows the rest, and the loop stops.
    size_t close = std::min(html.find('>', open), html.size());
    if (open < html.size()) {
      auto tag = html.substr(open + 1, close - open - 1);
      auto name = nameOf(tag);
      if (name == "title" || name == "style" || name == "script") hidden = !tag.starts_with('/');
      if (name == "p" || name == "br" || name == "h1" || name == "h2" || name == "li") text += '\n';
    }
    at = close + 1;
  }
  // When only blanks were found, the search gives npos and the whole text goes.
  text.erase(0, text.find_first_not_of(" \n"));
  return text;
}

DesktopPage::~DesktopPage() {
  if (_canvas) destroyNow(_canvas);
}

void DesktopPage::show(std::string text) {
  _text = std::move(text);
  update();
}
void DesktopPage::setRect(Rect rect) {
  _rect = rect;
  update();
}
void DesktopPage::setVisible(bool visible) {
  _visible = visible;
  update();
}

void DesktopPage::update() {
  if (_canvas) destroyNow(_canvas);
  // Hiding keeps the text and the rectangle, so showing the page again needs neither.
  if (!_visible) return;
  const auto screen = application().screenSize();
  _canvas = SceneObject::create("page");
  auto& canvas = _canvas->add<Canvas>();
  canvas.referenceSize = screen;
  canvas.sortingLayer = kAboveAll;

  auto& sheet = SceneObject::create("sheet", _canvas.get());
  auto& area = rectOf(sheet);
  area.setAnchors({0, 1}, {0, 1});
  area.setPivot({0, 1});
  // The rectangle counts downwards from the top and the scene upwards, so y = 100 becomes -100
  // below the top left anchor.
  area.setPosition({_rect.x, -_rect.y});
  area.setSize(_rect.size());
  sheet.add<Picture>().color = {0.97f, 0.96f, 0.93f, 1};

  auto& label = SceneObject::create("text", &sheet).add<Label>();
  // Sizes follow the screen's height: at 840 pixels the margin is 28 and the letters are 30.
  const float margin = screen.y / 30;
  rectOf(label).setEdges({margin, margin}, {-margin, -margin});
  label.text = _text;
  label.rich = false;
  label.color = {0.15f, 0.17f, 0.2f, 1};
  label.align = TextAlign::TopLeft;
  label.fontSize = screen.y / 28;
  label.lineSpacing = 1.2f;
}

}  // namespace morva
