/*
 * Each font file is opened twice, by FreeType for drawing and by HarfBuzz for shaping, and one
 * index stands for both. Text is first given its fonts by fontFor and shaped with shaper; the
 * glyph ids that result are then drawn by picture, which keeps them by font, size and outline. The
 * pictures lie in the shared atlas, so forgetLetters has to drop entries together with the strips
 * that the atlas empties.
 */
#include "engine/ui/text/fonts.h"

#include <ft2build.h>
#include <hb-ot.h>
#include <unicode/uchar.h>

#include <filesystem>
#include <stdexcept>

#include "engine/base/global.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

namespace morva {
namespace {

Global<Fonts> theFonts;

/// In the order in which they are asked for a character.
constexpr std::string_view kFontFiles[] = {"Loma.otf", "MTLc3m.ttf", "DejaVuSans.ttf"};

/// Beside the game's files, else where the system keeps its fonts.
std::filesystem::path fontFile(std::string_view name) {
  namespace fs = std::filesystem;
  for (const fs::path& folder :
       {assets().root() / "fonts", fs::path(settings().text("FONT_FOLDER", "/usr/share/fonts"))}) {
    // With an error code, a folder that doesn't exist yields no entries instead of throwing, and
    // the search goes on to the next one.
    std::error_code none;
    for (auto& entry : fs::recursive_directory_iterator(folder, none))
      if (entry.path().filename() == name) return entry.path();
  }
  throw std::runtime_error("the font " + std::string(name) + " is missing");
}

// Marks a character that no font has been sought for yet; it must stay apart from every index into
// the fonts.
constexpr uint8 kUnknown = 255;

}  // namespace

Fonts& fonts() { return *theFonts; }

struct Fonts::Library {
  struct Font {
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    int pixels = 0;
  };
  FT_Library types = nullptr;
  FT_Stroker stroker = nullptr;
  std::vector<Font> fonts;
  std::vector<uint8> fontOf = std::vector<uint8>(0x10000, kUnknown);
  struct Letter {
    GlyphPicture picture;
    uint32 shown = 0;  // the atlas' age when somebody last asked for it
  };
  std::unordered_map<uint64, Letter> letters;

  uint8 find(char32_t character) const {
    for (size_t i = 0; i < fonts.size(); ++i)
      if (FT_Get_Char_Index(fonts[i].face, character)) return uint8(i);
    // When no font has the character, the first one serves and shows its glyph for missing
    // characters.
    return 0;
  }
  GlyphPicture draw(Font& font, uint32 glyph, int pixels, int outline);
};

Fonts::Fonts() : _library(std::make_unique<Library>()) {
  FT_Init_FreeType(&_library->types);
  FT_Stroker_New(_library->types, &_library->stroker);
  for (auto name : kFontFiles) {
    const std::string file = fontFile(name);
    auto& font = _library->fonts.emplace_back();
    if (FT_New_Face(_library->types, file.c_str(), 0, &font.face))
      throw std::runtime_error("the font " + file + " can't be read");
    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    hb_face_t* face = hb_face_create(blob, 0);
    font.shaper = hb_font_create(face);
    // At this scale a length of 65536 is one font size, so dividing by it gives the parts of the
    // font size that the layout works with.
    hb_font_set_scale(font.shaper, 65536, 65536);
    // The font holds its own reference to the face, and the face to the blob; only the references
    // taken here are given up.
    hb_face_destroy(face);
    hb_blob_destroy(blob);
  }
}

Fonts::~Fonts() {
  for (auto& font : _library->fonts) hb_font_destroy(font.shaper);
  FT_Stroker_Done(_library->stroker);
  // This also frees the faces that were opened with the library, so they aren't closed one by one.
  FT_Done_FreeType(_library->types);
}

uint8 Fonts::fontFor(char32_t character, uint8 previous) {
  if (character >= 0x10000) return _library->find(character);
  uint8& known = _library->fontOf[character];
  if (known == kUnknown) known = _library->find(character);
  // The combining marks begin at 0x300, so plain letters skip the look at their category.
  if (character < 0x300 || known == previous) return known;
  constexpr auto kMarks = U_GC_M_MASK | U_GC_CF_MASK;
  // A mark in another font than its base would be shaped in another run and lose its place on the
  // base. Format characters such as joiners stay for the same reason.
  return U_GET_GC_MASK(UChar32(character)) & kMarks ? previous : known;
}

hb_font_t* Fonts::shaper(uint8 font) const { return _library->fonts[font].shaper; }

Vector2 Fonts::inkHeights(uint8 font, uint32 glyph) const {
  hb_glyph_extents_t box{};
  hb_font_get_glyph_extents(shaper(font), glyph, &box);
  return {float(box.y_bearing + box.height) / 65536, float(box.y_bearing) / 65536};
}

const GlyphPicture& Fonts::picture(uint8 font, uint32 glyph, int pixels, int outline) {
  // Glyph, font, outline and size have bits of their own: from bit 32, 24, 16 and 0.
  uint64 key = uint64(glyph) << 32 | uint64(font) << 24 | uint64(outline & 255) << 16 |
               uint64(pixels & 0xFFFF);
  auto [found, isNew] = _library->letters.try_emplace(key);
  auto& letter = found->second;
  if (isNew) letter.picture = _library->draw(_library->fonts[font], glyph, pixels, outline);
  // Set at each request, not just the first, as forgetLetters tells by it which letters are in
  // use. The returned reference outlasts further insertions, but not the erasing there.
  letter.shown = atlas().age();
  return letter.picture;
}

void Fonts::forgetLetters() {
  // Counts for each strip the letters that were asked for in the atlas' present age.
  std::vector<int> uses(size_t(atlas().strips()));
  for (auto& [key, letter] : _library->letters)
    if (const int strip = letter.picture.place.strip; strip >= 0)
      uses[size_t(strip)] += letter.shown == atlas().age();
  atlas().makeRoom(uses);
  // Only after makeRoom is it known which strips are empty; a letter left pointing into one would
  // show whatever is drawn there next. Letters without a strip go too, and are made again when
  // asked for.
  std::erase_if(_library->letters, [](auto& one) {
    const int strip = one.second.picture.place.strip;
    return strip < 0 || atlas().isEmpty(strip);
  });
}

GlyphPicture Fonts::Library::draw(Font& font, uint32 id, int pixels, int outline) {
  if (font.pixels != pixels) FT_Set_Pixel_Sizes(font.face, 0, FT_UInt(font.pixels = pixels));
  FT_Glyph glyph;
  if (FT_Load_Glyph(font.face, id, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) ||
      FT_Get_Glyph(font.face->glyph, &glyph))
    return {};
  if (outline > 0) {
    // FreeType counts in 64ths of a pixel, and the radius reaches to either side of the contour.
    FT_Stroker_Set(stroker, outline * 64, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Glyph_Stroke(&glyph, stroker, 1);
  }
  GlyphPicture result;
  // On success the bitmap takes the outline's place in glyph, so the one FT_Done_Glyph below
  // serves both outcomes.
  if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, 1)) {
    auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
    auto& bitmap = drawn->bitmap;
    const int width = int(bitmap.width), height = int(bitmap.rows);
    if (width > 0 && height > 0) {
      // The picture is white and only its alpha holds the coverage, so that a quad's colour can
      // tint it.
      Image image(width, height, Color{1, 1, 1, 0});
      for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) image.at(x, y)[3] = bitmap.buffer[y * bitmap.pitch + x];
      result = {atlas().addLetter(image),
                {float(drawn->left), float(drawn->top - height), float(width), float(height)}};
    }
  }
  FT_Done_Glyph(glyph);
  return result;
}

}  // namespace morva
