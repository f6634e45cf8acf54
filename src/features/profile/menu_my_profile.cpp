// The player's own profile card. One aspect at a time is changed in a copy and sent; what the
// server made of it is read anew and shown.
#include "characters/chara_profile_view.h"
#include "characters/motions.h"
#include "foundation/game_colors.h"
#include "foundation/lines.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "net/requests/profile.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "text/banned_words.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/undisturbed.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_field.h"
#include "ui/windows/window_input_number.h"

namespace morva {
namespace {

using Config = CharaProfileAppendPacket::Config;
using Layer = ProfileCard::Layer;

constexpr const char* kCard = "chara_profile_title_main"_text;

// ---- What can be changed

/// In whole steps.
struct Adjustable {
  const char* name;
  // Both ends are allowed; set() clamps to them.
  int32 least, most;
  // Both work in the steps of least and most, not in the units of the card. Colours of the base
  // and the words ignore the layer.
  int32 (*get)(const ProfileCard& card, size_t layer);
  void (*set)(ProfileCard& card, size_t layer, int32 value);
  bool isRound = false;  // beyond one end comes the other
  // Shown with one decimal and typed without: a value of 1500 reads 150.0 and is typed as 150.
  bool isInTenths = false;
};

/// Of a colour word; of the base, whose colour is kept otherwise, of the word that it makes.
template <auto word, int32 shift>
constexpr Adjustable part(const char* name) {
  return {name, 0, 255,
          [](const ProfileCard& card, size_t) { return int32(card.*word >> shift & 255); },
          [](ProfileCard& card, size_t, int32 value) {
            // Clears the one byte and puts the new one there, leaving the others alone: with shift
            // 8, the word 0xFF102030 and the value 64 give 0xFF104030. A value above 255 would
            // spill into the next byte, which the clamp in MenuMyProfile::set() prevents.
            card.*word = (card.*word & ~(255u << shift)) | uint32(value) << shift;
          }};
}
template <float Vector3::* shift, int32 steps, int32 most>
constexpr Adjustable tint(const char* name) {
  return {name, -most, most,
          [](const ProfileCard& card, size_t layer) {
            // The card holds fractions and the list whole steps: a hue shift of -0.25 is -90 of
            // 360. Rounded rather than cut, since a fraction such as 0.29 has no exact float and
            // could otherwise lose a step.
            return toWhole<int32>(std::round(card.layers[layer].hsv.*shift * steps));
          },
          [](ProfileCard& card, size_t layer, int32 value) {
            card.layers[layer].hsv.*shift = float(value) / steps;
          }};
}
template <int32 Layer::* member>
int32 placeOf(const ProfileCard& card, size_t layer) {
  return card.layers[layer].*member;
}
template <int32 Layer::* member>
void setPlace(ProfileCard& card, size_t layer, int32 value) {
  card.layers[layer].*member = value;
}

constexpr Adjustable kBase[] = {part<&ProfileCard::baseColor, 16>("color_red"_text),
                                part<&ProfileCard::baseColor, 8>("color_green"_text),
                                part<&ProfileCard::baseColor, 0>("color_blue"_text)};
constexpr Adjustable kFonts[] = {
    part<&ProfileCard::fontColor, 16>("chara_profile_font_red"_text),
    part<&ProfileCard::fontColor, 8>("chara_profile_font_green"_text),
    part<&ProfileCard::fontColor, 0>("chara_profile_font_blue"_text),
    part<&ProfileCard::shadowColor, 16>("chara_profile_back_red"_text),
    part<&ProfileCard::shadowColor, 8>("chara_profile_back_green"_text),
    part<&ProfileCard::shadowColor, 0>("chara_profile_back_blue"_text)};
// The colours of the words must stay the first three of kFonts, since showValues() offers only
// these when there is no shadow.
constexpr size_t kOfWords = 3;
/// Those of a frame, and with the rest those of a stamp.
constexpr Adjustable kPicture[] = {
    tint<&Vector3::x, 360, 180>("color_hue"_text),
    tint<&Vector3::y, 100, 100>("color_saturation"_text),
    tint<&Vector3::z, 100, 100>("color_value"_text),
    {"chara_profile_x"_text, -256, 1280, placeOf<&Layer::x>, setPlace<&Layer::x>},
    {"chara_profile_y"_text, -256, 768, placeOf<&Layer::y>, setPlace<&Layer::y>},
    {.name = "chara_profile_scale"_text,
     .least = 100,
     .most = 3000,
     .get =
         [](const ProfileCard& card, size_t layer) {
           // In thousandths, so the range from 100 to 3000 means a scale from 0.1 to 3, shown as
           // 10.0 to 300.0.
           return toWhole<int32>(std::round(card.layers[layer].scale * 1000));
         },
     .set = [](ProfileCard& card, size_t layer,
               int32 value) { card.layers[layer].scale = float(value) / 1000; },
     .isInTenths = true},
    {"chara_profile_angle"_text, 0, 359, placeOf<&Layer::angle>, setPlace<&Layer::angle>,
     /*isRound=*/true},
};
// A frame gets only the three tints, so these must stay at the head of kPicture.
constexpr size_t kOfFrames = 3;

// Masks within ProfileCard::config. showSwitches() flips them, and shows these as checked while
// the bit is clear.
constexpr std::pair<int32, const char*> kHideable[] = {
    {Config::HIDE_JOB, "job"_text},
    {Config::HIDE_GUILD, "guild"_text},
    {Config::HIDE_MESSAGE, "chara_profile_title_message"_text},
    {Config::HIDE_LAST_LOGIN, "chara_profile_last_login"_text},
    {Config::HIDE_FIGURE, "chara_profile_title_avatar"_text},
};

constexpr std::pair<int32, const char*> kShadow[] = {
    {Config::USE_BACK_FONT_COLOR, "chara_profile_back"_text}};

/// Where the figure's things are worn, by the last four bits of their types or by the whole type.
struct Wearing {
  const char* name;
  int32 ProfileCard::Look::* member;
  // choicesOf() joins the items of both. Hat and accessory name the same types and so offer the
  // same items; for the motion they aren't read.
  int32 types[2];
} constexpr kWearing[] = {
    {"equip_weapon"_text, &ProfileCard::Look::weapon, {3, 8}},
    {"equip_body"_text, &ProfileCard::Look::body, {ItemDB::TYPE_BODY, ItemDB::TYPE_ISLAND_BODY}},
    {"equip_append"_text,
     &ProfileCard::Look::hat,
     {ItemDB::TYPE_APPEND, ItemDB::TYPE_ISLAND_APPEND}},
    {"equip_accessories"_text,
     &ProfileCard::Look::add,
     {ItemDB::TYPE_APPEND, ItemDB::TYPE_ISLAND_APPEND}},
    {"emotion"_text, &ProfileCard::Look::motion, {}},
};

/// An item or a pose, as the card names it.
struct Choice {
  int32 id;
  std::string name;
};

std::vector<Choice> poses() {
  std::vector<Choice> all;
  // The id is the size of the list before the pose is added, so these get 0 to 4. They must
  // therefore come before the emotions.
  for (const char* name : {"chara_profile_def_motion_0"_text, "chara_profile_def_motion_1"_text,
                           "chara_profile_def_motion_2"_text, "chara_profile_def_motion_3"_text,
                           "chara_profile_def_motion_4"_text})
    all.push_back({int32(all.size()), getRString(name)});
  const auto& emotions = motionManager().emotions;
  for (const auto& emotion : emotions.emotionList) {
    const int32 id = emotion->shortcutEmotionID;
    // Negative ids are left out. The kEmotion bit keeps emotion 0 apart from default pose 0, and
    // that emotion is named by a text of its own.
    if (id >= 0 && emotions.CheckIsShortcutEmotionUseable(id))
      all.push_back({id | ProfileCard::Look::kEmotion,
                     id ? emotion->shortcutName : getRString("chara_profile_motion_sit"_text)});
  }
  return all;
}

std::vector<Choice> choicesOf(const Wearing& wearing) {
  if (wearing.member == &ProfileCard::Look::motion) return poses();
  std::vector<Choice> all;
  // An item that lies in the bag several times is offered once, where it is first met.
  for (const int32 type : wearing.types)
    for (const auto& item : customer().part<ItemBag>().getItemData(type))
      if (!std::ranges::count(all, item->id, &Choice::id))
        all.push_back({item->id, item->getName()});
  return all;
}

// ---- The pages

enum ProfilePage {
  // The values index kProfilePages, so both must keep the same order. color() goes to the next
  // page by adding 1, so each colour page must directly follow the page of its pictures.
  MAIN,
  FIGURE,
  PICTURE,
  BASE_COLOR,
  FRAME,
  FRAME_COLOR,
  STAMP_A,
  STAMP_A_COLOR,
  STAMP_B,
  STAMP_B_COLOR,
  FONT_COLOR,
  HIDDEN,
  LARGE
};
// In the order of _panels, of which show() shows the one that the page's row names.
enum Panel { BUTTONS, LOOKS, PARTS, PICTURES, VALUES, SWITCHES, NO_PANEL, kPanels };

/// Else the server keeps no shadow of the words.
bool hasShadow() { return featureConfig().isUseCharaProfileAppend == 1; }

Settling<ResultPacket> sendLayers(ProfileCard card, CancelToken token) {
  // With a shadow, its colour and the whole config go in the same packet. That is how the switch
  // of the font page, a bit of the config, reaches the server.
  const auto layers = NativeConnection::layersOf(card);
  if (!hasShadow()) return RequestCharaProfileUpdate(layers, std::move(token));
  return RequestCharaProfileUpdate(
      UpdateProfileCardLayerAppendPacket{layers, int32(card.shadowColor), card.config},
      std::move(token));
}
Settling<ResultPacket> sendLook(ProfileCard card, CancelToken token) {
  // Bound by position, not by name: the members of Look must stay in this order, or things would
  // be sent in the wrong places.
  const auto [weapon, body, hat, add, motion] = card.look;
  return RequestCharaProfileUpdate(UpdateProfileAvatarPacket{weapon, body, hat, add, motion},
                                   std::move(token));
}
Settling<ResultPacket> sendConfig(ProfileCard card, CancelToken token) {
  return RequestCharaProfileUpdate(UpdateCharaProfileConfig{card.config}, std::move(token));
}

struct PageRow {
  const char* title;
  Panel panel;
  // Where goBack() leads; MAIN itself closes the menu instead.
  ProfilePage back = MAIN;
  CharaProfileView::Display card = CharaProfileView::All;
  size_t layer = ProfileCard::BASE;
  std::span<const Adjustable> values = {};
  // How save() sends the page. Only the figure and the switches have packets of their own; the
  // other pages change layers or colours.
  Settling<ResultPacket> (*save)(ProfileCard card, CancelToken token) = sendLayers;
};
// One row for each ProfilePage, in the same order, since row() looks them up by number.
const PageRow kProfilePages[] = {
    {kCard, BUTTONS},
    {.title = "chara_profile_title_avatar"_text,
     .panel = LOOKS,
     .card = CharaProfileView::FigureOnly,
     .save = sendLook},
    {"chara_profile_title_card"_text, PARTS},
    {"chara_profile_base"_text, VALUES, PICTURE, CharaProfileView::LayersOnly, ProfileCard::BASE,
     kBase},
    {"chara_profile_frame"_text, PICTURES, PICTURE, CharaProfileView::LayersOnly,
     ProfileCard::FRAME},
    {"chara_profile_frame"_text, VALUES, FRAME, CharaProfileView::LayersOnly, ProfileCard::FRAME,
     std::span(kPicture).first(kOfFrames)},
    {"chara_profile_icon_a"_text, PICTURES, PICTURE, CharaProfileView::LayersOnly,
     ProfileCard::POINT_A},
    {"chara_profile_icon_a"_text, VALUES, STAMP_A, CharaProfileView::LayersOnly,
     ProfileCard::POINT_A, kPicture},
    {"chara_profile_icon_b"_text, PICTURES, PICTURE, CharaProfileView::LayersOnly,
     ProfileCard::POINT_B},
    {"chara_profile_icon_b"_text, VALUES, STAMP_B, CharaProfileView::LayersOnly,
     ProfileCard::POINT_B, kPicture},
    {"chara_profile_font"_text, VALUES, PICTURE, CharaProfileView::TextOnly, ProfileCard::BASE,
     kFonts},
    {.title = "chara_profile_edit_config"_text, .panel = SWITCHES, .save = sendConfig},
    {"", NO_PANEL},
};

/// A change of the card: from what the server had, and with what else was under way.
struct CardChange {
  // underway is what an earlier change has already asked for, or the same as before when there is
  // none.
  ProfileCard before, underway, wish;
};

/// Whether something that was to be changed is still as it was before. What else was under way is
/// told of by itself.
bool lacksChange(const ProfileCard& now, const CardChange& change) {
  const auto& [before, underway, wish] = change;
  const auto isLeft = [&](auto member) {
    // Takes message A before and B as the wish. If the card still says A, the change is lacking;
    // if it says B or anything else, it isn't. If B was already under way, the earlier change
    // answers for it and this one stays silent.
    return wish.*member != before.*member && wish.*member != underway.*member &&
           now.*member == before.*member;
  };
  return isLeft(&ProfileCard::message) || isLeft(&ProfileCard::layers) ||
         isLeft(&ProfileCard::baseColor) || isLeft(&ProfileCard::look) ||
         isLeft(&ProfileCard::fontColor) || isLeft(&ProfileCard::shadowColor) ||
         isLeft(&ProfileCard::config);
}

/// For who has gone on. The answer itself doesn't tell a yes from a no.
Task<> logChange(CardChange change) {
  // Asked with an empty token instead of whileAlive(), since the menu may be gone by now. The
  // change is a copy for the same reason. Without an answer nothing is logged.
  if (const auto told = co_await RequestCharaProfileAppend(customer().loginAvatarUuid, {}))
    logDeed(kCard, !lacksChange(NativeConnection::profileCard(*told), change));
}

class MenuMyProfile : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    readPictures();
    // Without a card there is nothing to edit, so the menu closes itself before any page is shown.
    if (!co_await read()) {
      Destory();
      co_return false;
    }
    // True while a page other than MAIN holds something that hasn't been asked for.
    _editing.emplace(object(), [this] { return _page != MAIN && _card != _wished; });
    // Compared with _left too, so that on a colour page the picture brought along from the page
    // before doesn't count as begun; only what is changed there does.
    _begun.emplace(object(), [this] { return _card != _wished && _card != _left; });
    show(MAIN);
    co_return co_await UIHierarchyMenu::InitializeAsync();
  }

  void goBack() {
    if (_page == MAIN) return Destory();
    // show() starts again from _wished, so unsaved changes are dropped, except a picture chosen
    // for the same layer.
    show(row().back);
  }
  /// For the template's buttons: a ProfilePage.
  void open(int32 page) { show(ProfilePage(page)); }
  /// From the pictures to the colours of the chosen one. The first one of each kind has none.
  void color() {
    // So it is saved at once. While no picture has just been chosen, _picture is kNone and the
    // colour page opens for the one that the card already has.
    if (_picture == firstPicture()) return void(save());
    show(ProfilePage(_page + 1));
  }

  Task<> save() {
    // Comparing with _saved alone wouldn't do: while another change is under way, going back to
    // the old state must be sent as well, or the earlier wish would stand.
    if (_card == _saved && _wished == _saved) co_return show(MAIN);
    co_await change(row().save(_card, whileAlive()), _card);
  }

  Task<> write() {
    const auto text = co_await ask<WindowInputField>(
        {.Title = "chara_profile_title_message",
         .CallBack = {},
         .EnterButtonText = "determine",
         .CancelButtonText = "selectct_cancel",
         .CharacterLimit = ProfileCard::kMessageLength,
         .InitInputText = _wished.message,
         .KeptAs = "card",
         .CancelCallBackPattern = WindowInputField::eCancelCallBackStringPattern::StringNull},
        object());
    if (!text) co_return;
    // Copied after the wait, so that a change made while the window was open isn't undone by an
    // older card.
    auto wish = _wished;
    // The converted text goes both to the server and into the wish, so change() compares the card
    // with what was really sent.
    wish.message = convertNGWordStr(*text);
    co_await change(
        RequestCharaProfileUpdate(UpdateCharaProfileMessage{wish.message}, whileAlive()), wish);
  }

  void turnWearing(int32 way) {
    constexpr int32 kCount = int32(std::size(kWearing));
    // Goes round both ways: from the first of five, a step of -1 gives (0 - 1 + 5) % 5 = 4, the
    // last.
    _wearing = (_wearing + way + kCount) % kCount;
    showPanel();
    _looks->toStart();
  }

  MEMBERS(MenuMyProfile, UIHierarchyMenu, _view, _place, _panels, _looks, _pictureList, _values,
          _switches, _shadow, _title, _wearingName, _showsSave, _showsShadow, goBack, open, color,
          save, write, turnWearing)

 private:
  const PageRow& row() const { return kProfilePages[_page]; }
  // Relies on the order of the layers: both stamps come after the base and the frame.
  bool isStamp() const { return row().layer >= ProfileCard::POINT_A; }
  // Frames count from 0, stamps from the number that the config file gives.
  int32 firstPicture() const { return isStamp() ? _firstStamp : 0; }

  void readPictures() {
    const std::map<std::string_view, int32*> known{
        {"FRAME_MAX", &_frames}, {"POINT_MAX", &_stamps}, {"START_POINT_NUM", &_firstStamp}};
    const auto file = NativeUnzip::getZipedFile("profile_card.zip", "profile_card/config.dat");
    // Without the file the counts stay 0 and the picture lists are empty. Unknown keys and values
    // that aren't numbers are passed over below.
    if (!file) return;
    for (const auto& [key, text] : settingsOf(fileText(*file)))
      if (const auto value = parseInt(text); value && known.contains(key)) *known.at(key) = *value;
  }

  /// Each change sends the whole, so those that are under way go along. Whether it is done is read
  /// off the card.
  Task<> change(Settling<ResultPacket> question, ProfileCard wish) {
    // Must be taken before _wished is replaced. When the same wish is sent again, _saved stands in
    // for what is under way; otherwise lacksChange() would leave every part to the earlier request
    // and a refusal would go untold.
    const CardChange asked{_saved, _wished == wish ? _saved : _wished, wish};
    _wished = wish;
    const auto answer = co_await awaited(std::move(question).tellsIfLate(
        [](const ResultPacket&, const CardChange& late) { logChange(late); }, asked));
    // Read after a refusal too: it sets _wished back to what the server has, so a refused wish
    // doesn't come back on the next page.
    const bool isKnown = co_await read();
    // If the card can't be read, the outcome is unknown and nothing is said. A late answer is left
    // to logChange().
    if (!answer.isLate && isKnown && lacksChange(_saved, asked))
      tellWords({getRString("deed_refused"_text, getRString(kCard)), /*isGood=*/false}, object());
    // After a late answer the player may be at work on another page, and show() would throw those
    // changes away. MAIN has none to lose and is drawn anew.
    if (!answer.isLate || _page == MAIN) show(MAIN);
  }

  /// The card as the server has it now. False, and it stays, when nobody tells.
  Task<bool> read() {
    const auto answer =
        co_await awaited(RequestCharaProfileAppend(customer().loginAvatarUuid, whileAlive()));
    // Both are set together, so right after a reading nothing counts as under way.
    if (answer) _saved = _wished = NativeConnection::profileCard(*answer);
    co_return bool(answer);
  }

  /// Each page begins with the card as it is, or is about to be. A chosen picture stays as long as
  /// its layer does.
  void show(ProfilePage page) {
    const auto picture = std::exchange(_picture, kNone);
    // row() is still the old page here, so this must come before _page is set. From FRAME to
    // FRAME_COLOR the layer is the same and the picture stays; from FRAME to PICTURE, whose layer
    // is BASE, it goes.
    const bool isChosen = picture != kNone && kProfilePages[page].layer == row().layer;
    _page = page;
    _card = _wished;
    // Only now, since place() writes into _card at the layer of the new page. It also sets
    // _picture again, which was cleared above.
    if (isChosen) place(picture);
    // On a picture page the chosen picture itself still counts as a change, so there _left leaves
    // it out.
    _left = isChosen && row().panel != PICTURES ? _card : _wished;
    for (size_t panel = 0; panel < _panels.size(); ++panel)
      _panels[panel]->show(panel == size_t(row().panel));
    _title(row().title);
    _showsShadow(page == FONT_COLOR && hasShadow());
    // The picture pages have no such button: from there color() either goes on to the colours or
    // saves.
    _showsSave(row().panel == LOOKS || row().panel == VALUES || row().panel == SWITCHES);
    _place->object().setLocalScale(page == LARGE ? Vector3{1.6f, 1.6f, 1} : Vector3{1, 1, 1});
    showPanel();
    if (page == PICTURE) _pictureList->toStart(), _values->toStart();
  }

  void place(int32 picture) {
    constexpr int32 kMiddle = 256, kRight = 768;
    _picture = picture;
    // Replaces the whole layer, so tint, scale and angle fall back to their defaults. A first
    // stamp starts at (256, 256), a second at (768, 256), a frame at (0, 0).
    _card.layers[row().layer] = {
        .picture = picture,
        .x = isStamp() ? row().layer == ProfileCard::POINT_A ? kMiddle : kRight : 0,
        .y = isStamp() ? kMiddle : 0};
  }

  void showPanel() {
    _view->show(_card, row().card);
    if (row().panel == LOOKS) showLooks();
    if (row().panel == PICTURES) showPictures();
    if (row().panel == VALUES) showValues();
    // Both lists are filled whatever the page is; show() decides what can be seen.
    showSwitches(*_switches, kHideable, false);
    showSwitches(*_shadow, kShadow, true);
  }

  void showLooks() {
    // Refers to a row of a static table, so the callbacks below may go on using it after this
    // method has returned.
    const auto& wearing = kWearing[_wearing];
    _wearingName(wearing.name);
    _looks->show(choicesOf(wearing), {column(&Choice::name), column([&](const Choice& one) {
                                        return one.id == _card.look.*wearing.member;
                                      })},
                 [&](const Choice& one) {
                   // Changes only the copy, so what was picked for one place stays while the
                   // player turns to the next, until save() sends the whole look.
                   _card.look.*wearing.member = one.id;
                   _view->show(_card, row().card);
                 });
  }

  void showPictures() {
    const auto picture = [this](int32 id) {
      auto& known = _known[id];
      // Kept for as long as the menu lives. A picture that isn't found stays null and is looked
      // for again the next time.
      if (!known) known = CharaProfileView::picture(id);
      return known;
    };
    const auto isThere = [=](int32 id) { return bool(picture(id)); };
    // With a first stamp of 100 and three stamps these are 100, 101 and 102; numbers without a
    // picture are filtered out below.
    const auto ids =
        std::views::iota(firstPicture(), firstPicture() + (isStamp() ? _stamps : _frames));
    // Frames and stamps have a column each, and the one that doesn't fit the page gets null.
    _pictureList->show(ids | std::views::filter(isThere),
                       {column([=, this](int32 id) { return isStamp() ? nullptr : picture(id); }),
                        column([=, this](int32 id) { return isStamp() ? picture(id) : nullptr; }),
                        column([this](int32) { return Color::argb(_card.baseColor); }),
                        column([this](int32 id) { return id == _picture; })},
                       [this](int32 id) {
                         place(id);
                         _view->show(_card, row().card);
                       });
  }

  void showValues() {
    const auto value = [this](const Adjustable& one) { return one.get(_card, row().layer); };
    const auto number = [=](const Adjustable& one) {
      return one.isInTenths ? fmt::format("{:.1f}", value(one) / 10.) : std::to_string(value(one));
    };
    const bool isWithoutShadow = _page == FONT_COLOR && !hasShadow();
    _values->show(isWithoutShadow ? row().values.first(kOfWords) : row().values,
                  {column(&Adjustable::name), column(number), column([=](const Adjustable& one) {
                     // How far along the range the value is: a hue of 0 between -180 and 180 gives
                     // 180 / 360 = 0.5.
                     return float(value(one) - one.least) / float(one.most - one.least);
                   })},
                  [=, this](const Adjustable& one, ListChoice steps) {
                    // An action of 0 asks for a number; any other is the count of steps to add,
                    // with its sign.
                    if (steps.action == 0) return void(typeValue(one));
                    // An angle of 359 plus 1 becomes (360 + 360) % 360 = 0, and 0 minus 1 becomes
                    // 359. The wrap leaves least out, so what is round must start at 0.
                    const int32 wish = value(one) + steps.action, span = one.most - one.least + 1;
                    set(one, one.isRound ? (wish + span) % span : wish);
                  });
  }
  void set(const Adjustable& one, int32 value) {
    // What isn't round stops at its ends here; a typed value is held to them too.
    one.set(_card, row().layer, std::clamp(value, one.least, one.most));
    _view->show(_card, row().card);
  }
  /// In whole numbers, also what goes in tenths.
  Task<> typeValue(Adjustable one) {
    // The scale from 100 to 3000 is asked for as 10 to 300, and a typed 150 is set as 1500.
    const int32 unit = one.isInTenths ? 10 : 1;
    const int32 typed =
        co_await ask<WindowInputNumber>({.WindowTitle = one.name,
                                         .Current = one.get(_card, row().layer) / unit,
                                         .Min = one.least / unit,
                                         .Max = one.most / unit},
                                        object());
    set(one, typed * unit);
    // The list's callback returned long before the number was typed, so the row is refreshed here.
    _values->refresh();
  }

  using Bits = std::span<const std::pair<int32, const char*>>;
  /// What hides something is checked while it doesn't.
  void showSwitches(ListScroll& list, Bits bits, bool isCheckedWhenSet) {
    list.show(bits, {column([](auto& bit) { return bit.second; }), column([=, this](auto& bit) {
                       // With HIDE_JOB clear and isCheckedWhenSet false, both sides are false and
                       // the job is checked, that is, shown. The shadow passes true and is checked
                       // when its bit is set.
                       return bool(_card.config & bit.first) == isCheckedWhenSet;
                     })},
              [this](auto& bit) {
                _card.config ^= bit.first;
                _view->show(_card, row().card);
              });
  }

  // Not 0, which is the first frame.
  static constexpr int32 kNone = -1;

  Ref<CharaProfileView> _view;
  Ref<UIRect> _place;
  std::vector<Ref<OpacityGroup>> _panels;  // in the order of Panel
  Ref<ListScroll> _looks, _pictureList, _values, _switches, _shadow;
  UIEvent<std::string> _title, _wearingName;
  UIEvent<bool> _showsSave, _showsShadow;

  ProfileCard _saved, _wished;  // as the server has it, and with what it has been asked for
  ProfileCard _card;            // with what is being changed
  ProfileCard _left;            // what stays on the way back
  std::optional<Undisturbed> _editing;
  std::optional<Draft> _begun;
  ProfilePage _page = MAIN;
  int32 _wearing = 0;
  int32 _picture = kNone;                           // that was just chosen
  int32 _frames = 0, _stamps = 0, _firstStamp = 0;  // how many pictures there are
  std::map<int32, std::shared_ptr<Texture>> _known;
};

// Nothing here reads the variable; it exists for the call in its initialiser, which runs at static
// initialisation.
const auto inMenus = menuRows({{59, COMMUNITY_LIST, "chara_profile"_text, "UI_Menu_MyProfile",
                                MenuRow::ALL, &FeatureConfig::isUseCharaProfile}});

}  // namespace
}  // namespace morva
