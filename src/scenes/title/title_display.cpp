/*
 * Draws the title picture by one frame counter, m_TitleCount. onCreate settles the style, onEnable
 * resets the counter and loads that style's textures, and onStep counts up and works out filter,
 * lights and logo from the number. ShowLogo and FinishTimeCount only move the counter, so their
 * effect appears with the next step.
 */
#include "scenes/title/title_display.h"

#include "engine/object/world.h"
#include "foundation/local_time.h"
#include "foundation/setting.h"
#include "state/settings/feature_config.h"

namespace morva {

void TitleDisplay::Show(bool shown) {
  auto display = findAny<TitleDisplay>(true);
  if (!display) return;
  display->object().setActive(shown);
  if (shown) return;
  for (auto& image : {display->mainImage, display->logoImage, display->logoEffectImage})
    image->texture = nullptr;  // they are large; shown again, it reads them anew
}

void TitleDisplay::readPictures() {
  for (const char* name : {"title", "title_logo", "title_glow"}) Texture::load(name);
}

void TitleDisplay::onCreate() {
  object().setPersistent();
  featureConfig().InitTitleFlag(Setting::GetAppLanguage());
  _glows = featureConfig().isUseTitleDisplayEP7 == 1;
  logoEffectImage->object().setActive(_glows);
  for (auto& light : moveAlphaTexture) light->object().setActive(!_glows);
}

void TitleDisplay::onEnable() {
  m_TitleCount = 0;
  mainImage->texture = Texture::load(_glows ? "title" : "title_classic");
  logoImage->texture = Texture::load(_glows ? "title_logo" : "title_classic_logo");
  if (_glows) logoEffectImage->texture = Texture::load("title_glow");
  // At count 0 this makes the logo transparent, so a display shown again doesn't start with the
  // old one in sight.
  fadeLogo();
}

void TitleDisplay::onStep() {
  ++m_TitleCount;
  timeText->text = formatTime(localNow(), "HH:mm");
  fitBackground();
  moveLights();
  fadeLogo();
  // Opaque at 0 and gone at 255; at frame 51 it is 204 / 255 = 0.8.
  filter->setAlpha(std::clamp((255 - m_TitleCount) / 255, 0.f, 1.f));
  // The program's first frame is dark, and has enough to do without this large picture.
  mainImage->setAlpha(m_TitleCount > 1 ? 1 : 0);
}

/// Fills the screen whatever its shape: what doesn't fit is cut off.
void TitleDisplay::fitBackground() {
  const Vector2 size = rectOf(*mainImage).size();
  const Texture& texture = **mainImage->texture;
  const float wanted = size.x / size.y, given = float(texture.width()) / float(texture.height());
  // At least one of the two is 1. A 2:1 screen and a 3:2 picture give x 1 and y 0.75, so an eighth
  // is cut off above and below.
  const Vector2 part{std::min(wanted / given, 1.f), std::min(given / wanted, 1.f)};
  mainImage->part = {(1 - part.x) / 2, (1 - part.y) / 2, part.x, part.y};
}

void TitleDisplay::moveLights() const {
  const float turn = radians(m_TitleCount);
  for (float place = 0; auto& light : moveAlphaTexture) {
    light->setAlpha(std::cos(turn) * 0.5f + 0.65f);
    auto& rect = rectOf(*light);
    rect.setPosition({rect.position().x, std::trunc(std::cos(turn + 45 * place++) * 10)});
  }
}

void TitleDisplay::fadeLogo() const {
  const float since = m_TitleCount - kLogoBegins;
  if (!_glows) {
    logoImage->setAlpha(std::clamp(since / 255, 0.f, 1.f));
    return;
  }
  constexpr float kBrightest = 200 / 255.f;
  // Counted from frame 200: the glow peaks at 260, then gives way to the logo until 360. At 310
  // falling is 0.5, so the logo has alpha 0.5 and the glow half of kBrightest.
  const float rising = since / 60, falling = (since - 60) / 100;
  logoEffectImage->setAlpha(kBrightest * std::clamp(std::min(rising, 1 - falling), 0.f, 1.f));
  logoImage->setAlpha(std::clamp(falling, 0.f, 1.f));
}

}  // namespace morva
