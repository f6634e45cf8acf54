// Relic crystals: what they are, what they are made of, and the glass that they lie on.
#include "sampleworld/contents/relics.h"

#include "engine/math/vector.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/contents/painted.h"
#include "sampleworld/models/picture.h"

namespace morva::sample {
namespace {

// Builds the data for a glass on which crystals lie: table rows for crystals and related items,
// and an archive with pictures, panels, bonuses and costs. glassArchive writes kPanels and
// kPanelBonuses into files, while glassPanels and bonusOfPanel answer callers from the same
// arrays, so the two sides agree. Bonuses are kept as script text, which addedBy reads back as
// numbers. Pictures are drawn from distances: sign strokes lines on a grid, cell shades a square
// by its depth.
const auto relicCrystalMaster =
    masterRows("RelicCrystalMaster",
               R"(CrystId|Name|Comment|Script|ItemId|EquipLimit|DestroyBonus
8061|■火花の結晶~■Spark crystal|武器の攻撃が強くなる。~Weapons strike harder.|"set bAtk+=3"|8061|0|20
8062|■ささやきの結晶~■Whisper crystal|魔法が強くなる。@グラスには一つだけ置ける。~Magic grows stronger.@Only one fits into a glass.|"set bMatk+=5"|8062|1|0)");

// The ids 8061 and 8062 are those of RelicCrystalMaster, and the scripts name them again in
// getRelic; change them all together.
const auto sealedCrystals = masterRows("ItemMaster", R"(ItemID|Name|Type|Mode|Comment|Script
8061|封印された火花~Sealed spark|128|64|中で何かが光っている。~Something shines inside.|genRandom shape,1/50,2/50;genRandom tint,0/50,3/50;getRelic 8061,shape,tint
8062|封印されたささやき~Sealed whisper|128|64|耳に当てると声がする。~Hold it to your ear: it speaks.|genRandom shape,2/100;genRandom tint,1/100;getRelic 8062,shape,tint
8039|無の元素~Element of nothing|5|64|何にも染まっていない。~Nothing has touched it.|
8040|火の元素~Element of fire|5|64|ほのかに温かい。~Slightly warm.|
8041|水の元素~Element of water|5|64|さわると冷たい。~Cold to the touch.|
8042|風の元素~Element of wind|5|64|手からすぐに逃げる。~Slips out of every hand.|
8043|地の元素~Element of earth|5|64|見た目より重い。~Heavier than it looks.|
8044|光の元素~Element of light|5|64|影を落とさない。~Casts no shadow.|
8045|闇の元素~Element of darkness|5|64|光を飲みこむ。~Swallows the light.|
8051|遠い日の記憶~Faded memory|5|64|だれのものか分からない。~Nobody knows whose it is.|
8071|やわらかな槌~Soft hammer|1|64|クリスタがきれいにくだける。~Breaks crystas cleanly.|
11581|虹のしずく~Rainbow drop|1|64|クリスタの色が変わる。~Changes a crysta's colour.|
11582|ゆらぎのしずく~Shifting drop|1|64|クリスタの形が変わる。~Changes a crysta's shape.|)");

// RelicCrystaSupportItem.dat names this text by its key, so both must change together.
const auto supportText = newTexts(
    "support_info|大成功しやすくなり、もらえるRPも増える。|"
    "A great success is likelier, and brings more RP.|สำเร็จยอดเยี่ยมง่ายขึ้นและได้ RP มากขึ้น");

// One row for each of the seven elements, 8039 to 8045, all with memory 8051 and the same two
// crystals; the third place holds 0.
const auto commonRelicCrystal =
    masterRows("CommonRelicCrystal",
               "NeedMissionID|ElementalItemID|MemoryItemID|GenerateRelicCrystaItemID1|"
               "GenerateRelicCrystaItemID2|GenerateRelicCrystaItemID3\n"
               "0|8039|8051|8061|8062|0\n0|8040|8051|8061|8062|0\n0|8041|8051|8061|8062|0\n"
               "0|8042|8051|8061|8062|0\n0|8043|8051|8061|8062|0\n0|8044|8051|8061|8062|0\n"
               "0|8045|8051|8061|8062|0");

const auto namedRelicCrystal =
    masterRows("NamedRelicCrystal",
               "NeedMissionID|ElementalItemID|MemoryItemID|GenerateRelicCrystaItemID\n"
               "0|8040|8051|8062");

const auto fadedMemories = masterRows(
    "FadedMemories", "ElementalItemID|GenerateRelicCrystaItemID\n8039|8061\n8039|8062\n8040|8062");

const auto glassSwitches = settingLines(SettingsFile::Game,
                                        "isUseRelicGlass=1\n"
                                        "isUseRelicGlassAllPickup=1\n"
                                        "isUseRelicConvertRate=1");

// ---- What the glass gives

constexpr GlassPanel kPanels[] = {{0, 7, 7, 0}, {0, 8, 7, 0}, {0, 7, 6, 1}, {0, 6, 8, 3},
                                  {1, 7, 7, 0}, {1, 7, 6, 0}, {1, 8, 6, 0}, {1, 6, 8, 3},
                                  {2, 7, 7, 1}, {2, 8, 7, 1}, {2, 8, 8, 3}};
// Panel colour and what it gives. Colour 2 has no entry, so bonusOfPanel gives 0 for it; none of
// kPanels has that colour.
constexpr std::pair<int32, const char*> kPanelBonuses[] = {
    {0, "set bAtk+=1"}, {1, "set bMatk+=1"}, {3, "set bDef+=1"}};

// Groups the panels by glass: "type 0", then lines such as "7,7,0" for x, y and colour. A panel
// whose glass isn't in the list below is left out.
std::string panelLines() {
  std::string lines;
  for (const int32 glass : {0, 1, 2}) {
    lines += fmt::format("type {}\n", glass);
    for (const auto& panel : kPanels)
      if (panel.glass == glass) lines += fmt::format("{},{},{}\n", panel.x, panel.y, panel.color);
  }
  return lines;
}

/// What a text such as "set bAtk+=3" adds to a value.
int32 addedBy(const std::string& text, Bonus value) {
  constexpr std::pair<std::string_view, Bonus> kNames[] = {
      {"bAtk+=", Bonus::bAtk}, {"bMatk+=", Bonus::bMatk}, {"bDef+=", Bonus::bDef}};
  // Searching for the name skips whatever stands before it. In "set bAtk+=3" the name starts at 4
  // and is 6 long, so atoi reads from 10 and gives 3. Only the first match counts, and a value
  // that the text doesn't raise gives 0.
  for (const auto& [name, raised] : kNames)
    if (const auto at = text.find(name); raised == value && at != text.npos)
      return std::atoi(text.c_str() + at + name.size());
  return 0;
}

// ---- Pictures

/// Lines on a grid of 16 by 16: "386BD4" goes from 3,8 to 6,11 and 13,4. Blanks part them.
struct Sign {
  const char *name, *lines;
} constexpr kSigns[] = {
    {"ok", "386BD4"},
    {"cancel", "44CC C44C"},
    {"operation", "3DA6 C2C6 A4E4"},
    {"rotation_left", "3573B5C99D4C 713175 3135"},
    {"rotation_right", "C58345396DBC 8185C5"},
    {"button_up", "3A85DA"},
    {"button_down", "368BD6"},
    {"button_left", "A358AD"},
    {"button_right", "63B86D"},
    {"auto", "9358B86D"},
    {"storage", "36D6DD3D36 5653A3A6"},
    {"button_all_pickup", "3A3DDDDA 8982 5582B5"},
    {"type_release", "47C7CD4D47 67648294"},
    {"type_equip", "82C68A4682 3DDD"},
    {"type_unpack_equip", "86CA8E4A86 5481B4"},
    {"type_expansion", "33D3DD3D33 858B 58B8"},
    {"type_conversion", "82C68A4682 2D4B EDCB 8C8E"},
    {"type_discoloration", "82C9AD6D4982"},
    {"type_transformation", "337378D8DD3D33"},
    {"type_re_seal", "47C7CD4D47 676482A4A7"},
    {"type_how_to_get", "5573A3B6888A 8C8D"},
    {"rod", "3D99 9995C2E4C799"},
    {"sword", "3DD3 488C"},
    {"unlockEffect1", "8585 5A5A BABA 8B8B"},
    {"unlockEffect2", "818F 1F8F 1881 81F8 F88F 8F18"},
};

// Finds the nearest point of the stretch by projecting onto it and clamping to its ends. The floor
// of .001 keeps a stretch without length, such as "8585", from dividing by 0: it becomes a dot.
float distanceTo(Vector2 point, Vector2 from, Vector2 to) {
  const Vector2 way = to - from;
  const float square = std::max(dot(way, way), .001f);
  return length(point - from - way * std::clamp(dot(point - from, way) / square, 0.f, 1.f));
}

// Takes the least distance to any stretch, in grid units. The text needs capital hex digits in
// pairs and single blanks between strokes.
float distanceTo(Vector2 point, std::string_view lines) {
  const auto corner = [&](size_t i) {
    const auto digit = [](char sign) { return float(sign < 'A' ? sign - '0' : sign - 'A' + 10); };
    return Vector2{digit(lines[i]), digit(lines[i + 1])};
  };
  // More than any distance on the grid, so a text without a stretch draws nothing.
  float nearest = 99;
  for (size_t i = 0; i + 3 < lines.size(); i += 2) {
    // At a blank a new stroke starts, with no line across the gap. In "44CC C44C", i is 2 when the
    // blank shows up at 4, and jumps to 5 to measure C,4 to 4,C. The check after it keeps a text
    // that ends early from being read past its end.
    if (lines[i + 2] == ' ') i += 3;
    if (i + 3 < lines.size())
      nearest = std::min(nearest, distanceTo(point, corner(i), corner(i + 2)));
  }
  return nearest;
}

Bytes sign(const char* lines) {
  constexpr int kSide = 64;
  return painted(kSide, kSide, [=](int x, int y) {
    const float away = distanceTo(Vector2{float(x), float(y)} * (16.f / kSide), lines);
    // A grid step is 4 pixels: the stroke is solid up to .55 from its line and gone at .8, which
    // leaves one soft pixel at the edge.
    return rgb(0xF2F5F9).withAlpha(std::clamp(3.2f - away * 4, 0.f, 1.f));
  });
}

/// How far a point of a cell is from its edge, from 0 to 1 in the middle.
template <class ColorAt>
Bytes cell(ColorAt colorAt) {
  constexpr int kSide = 64;
  return painted(kSide, kSide, [=](int x, int y) {
    const float across = float(std::min(x, kSide - 1 - x)),
                down = float(std::min(y, kSide - 1 - y));
    // The flag is true in the upper left half, so a picture can shade the two halves differently.
    return colorAt(std::min(across, down) / (kSide / 2), x + y < kSide);
  });
}

Archives glassArchive(const Keys& keys) {
  constexpr std::pair<const char*, uint32> kColors[] = {{"red", 0xD9483B},   {"blue", 0x3F7FD0},
                                                        {"green", 0x49A84F}, {"yellow", 0xE3B93C},
                                                        {"white", 0xDDE3EA}, {"black", 0x4A4658}};
  Entries files;
  const auto add = [&](const std::string& name, Bytes picture) {
    files["image/" + name + ".dat"] = std::move(picture);
  };
  for (const auto& [name, lines] : kSigns) add(name, sign(lines));
  for (const auto& [name, word] : kColors) {
    const Color color = rgb(word);
    add(std::string("crysta_") + name, cell([=](float depth, bool isUpper) {
          if (depth < .06f) return color * Color{.4f, .4f, .4f, 1};
          if (depth > .4f) return color;
          return isUpper ? lerp(color, Color{}, .35f) : color * Color{.7f, .7f, .7f, 1};
        }));
    // The outer two pixels stay clear, which leaves a gap between panels side by side.
    add(std::string("color_panel_") + name, cell([=](float depth, bool) {
          return color.withAlpha(depth < .06f ? 0 : depth < .2f ? .9f : .3f);
        }));
  }
  const auto frame = [](int width, int length) {  // as far as that from each corner
    constexpr int kSide = 256;
    return painted(kSide, kSide, [=](int x, int y) {
      const int across = std::min(x, kSide - 1 - x), down = std::min(y, kSide - 1 - y);
      const bool isThere = std::min(across, down) < width && std::max(across, down) < length;
      return rgb(0x8C6A43).withAlpha(isThere ? 1 : 0);
    });
  };
  // A length of 256 is more than any pixel's distance from a corner, so the line runs all round;
  // 24 leaves only brackets in the corners.
  add("Outer_frame", frame(1, 256));
  add("Decoration_frame", frame(3, 24));
  add("Inner_frame", frame(1, 256));
  add("lock",
      cell([](float depth, bool) { return rgb(0x10151F).withAlpha(depth < .04f ? 0 : .82f); }));
  add("not_put",
      cell([](float depth, bool) { return rgb(0xE0352B).withAlpha(depth < .14f ? .9f : .3f); }));

  std::string costs;
  for (int level = 0; level < 50; ++level) costs += std::to_string(level) + ",20\n";
  files["RelicCrystaReleasePoint.dat"] = bytes(costs);
  files["RelicCrystaShapeDefinition.dat"] = bytes(kCrystalShapes);
  std::string bonuses;
  for (const auto& [color, text] : kPanelBonuses) bonuses += fmt::format("{},{}\n", color, text);
  // Alone among these files this one is scrambled, so it needs the key.
  files["RelicColorMaster.bin"] = scrambled(bonuses, keys.scramble);
  files["RelicCrystaColorPanel.dat"] = bytes(panelLines());
  files["RelicCrystaSupportItem.dat"] = bytes("8071,20,support_info,50\n");
  return {{"relic.zip", files}};
}
const auto relicArchive = archives<glassArchive>();

}  // namespace

// The view stays valid, as the array lives as long as the program.
std::span<const GlassPanel> glassPanels() { return kPanels; }

int32 bonusOfCrystal(int32 crystal, Bonus value) {
  return addedBy(masterText("RelicCrystalMaster", crystal, "Script"), value);
}
// Colour 3 gives 1 for bDef and 0 for bAtk.
int32 bonusOfPanel(int32 color, Bonus value) {
  const auto* panel =
      std::ranges::find(kPanelBonuses, color, &std::pair<int32, const char*>::first);
  return panel == std::end(kPanelBonuses) ? 0 : addedBy(panel->second, value);
}
}  // namespace morva::sample
