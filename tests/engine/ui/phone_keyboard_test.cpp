/*
 * Tests an input field against a phone's keyboard, which sends backspaces and text without knowing
 * what the field refused. Three SDL functions are defined here; they answer from the global phone
 * and note the field's rectangle in it. The fixture taps the field first and shows the keyboard
 * after that. write() then sends its events through SDL's queue and steps one frame for all of
 * them.
 */
#include <SDL.h>

#include "engine/ui/input_field.h"
#include "tests/engine/ui/screen.h"

namespace {

/// What the library says of a phone's keyboard, and was told for it.
struct {
  bool shown = false;
  SDL_Rect field{};
} phone;

}  // namespace

// In place of the library's own: a desktop has no such keyboard.
extern "C" {
SDL_Window* SDL_GetKeyboardFocus() {
  // Serves only as a pointer that isn't null; there is no window behind it.
  return phone.shown ? reinterpret_cast<SDL_Window*>(&phone) : nullptr;
}
SDL_bool SDL_IsScreenKeyboardShown(SDL_Window*) { return phone.shown ? SDL_TRUE : SDL_FALSE; }
void SDL_SetTextInputRect(const SDL_Rect* rect) { phone.field = *rect; }
}

namespace morva {
namespace {

struct PhoneKeyboardTest : testing::Test {
  PhoneKeyboardTest() {
    EXPECT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0) << SDL_GetError();
    field.endEdit.add([this](const std::string& text) { ended = text; });
    field.submit.add([this](const std::string&) { isSubmitted = true; });
    // The field reaches from 100 to 180 above the lower edge, so this is its middle.
    screen.tap({960, 140});
    phone.shown = true;
    stepFrame();
  }
  ~PhoneKeyboardTest() override {
    // phone is global and would still be shown in the next test.
    phone = {};
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }

  /// What such a keyboard sends when it writes the end of the text anew.
  void write(int backspaces, const std::string& text) {
    for (int i = 0; i < backspaces; ++i) press(SDLK_BACKSPACE);
    // Plain ASCII gets key events besides the text. The bytes of other characters are negative
    // where char is signed, and get none.
    for (const char letter : text)
      if (letter > 0) press(letter == '\n' ? SDLK_RETURN : letter);
    SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
    text.copy(event.text.text, sizeof event.text.text - 1);
    if (!text.empty()) SDL_PushEvent(&event);
    stepFrame();
  }
  void press(SDL_Keycode key) {
    for (const auto type : {SDL_KEYDOWN, SDL_KEYUP}) {
      SDL_Event event{.key = {.type = type, .keysym = {.sym = key}}};
      SDL_PushEvent(&event);
    }
  }

  // The order of these members matters: the canvas is made by the screen, and the field is found
  // in the canvas.
  Screen screen;
  SceneObject& canvas = screen.show(R"(
    <Canvas>
      <Picture id="f" class="InputField" label="#l" characterLimit="6" anchor="bottom" pos="0,100"
          size="400,80">
        <Label id="l"/>
      </Picture>
    </Canvas>)");
  InputField& field = *canvas.below("f")->find<InputField>();
  std::string ended = "not at all";
  bool isSubmitted = false;
};

TEST_F(PhoneKeyboardTest, liesOverNoFieldThatIsTypedInto) {
  const auto& [x, y, width, height] = phone.field;
  // SDL counts y from the top, so the upper edge at 180 becomes 1080 - 180.
  EXPECT_EQ(std::tuple(x, y, width, height), std::tuple(760, 1080 - 180, 400, 80));
}

TEST_F(PhoneKeyboardTest, takesBackOnlyWhatItWrote) {
  write(0, "しろい");
  // This makes eight characters in all, but the field holds six and refuses the last two.
  for (const char* kana : {"ね", "こ", "の", "こ", "の"}) write(0, kana);
  EXPECT_EQ(field.text, "しろいねこの");
  // Two of the five backspaces stand for refused characters, so only three take something away.
  write(5, "猫の子");
  EXPECT_EQ(field.text, "しろい猫の子");
  write(0, "です");
  // A backspace without new text takes what is seen, here 子, although です was refused just before.
  write(1, "");
  EXPECT_EQ(field.text, "しろい猫の") << "who takes a letter away sees it go";
  write(0, "め"), write(1, "目");
  EXPECT_EQ(field.text, "しろい猫の目");
  write(8, "くろいねこ");
  EXPECT_EQ(field.text, "くろいねこ");
}

TEST_F(PhoneKeyboardTest, mayWriteMoreThanThereIsRoomFor) {
  field.filters.push_back([](char32_t typed) { return typed == ' ' ? U'\u00A0' : typed; });
  write(0, "しろいねこのこ"), write(7, "犬");
  EXPECT_EQ(field.text, "犬");
  write(0, "とねこのこら");
  for (int i = 0; i < 3; ++i) write(1, "");
  // The three backspaces have left 犬とね. The two sent here must take the replaced blank and め, and
  // nothing before them.
  write(0, " "), write(0, "め"), write(2, "目");
  EXPECT_EQ(field.text, "犬とね目") << "a replaced blank isn't refused";
}

TEST_F(PhoneKeyboardTest, pastesSeveralLines) {
  write(0, "a");
  // The line break comes as a Return key along with the text and is dropped. The field goes on
  // being edited, as the single Return below can still submit.
  write(0, "b\nc");
  EXPECT_EQ(field.text, "abc");
  press(SDLK_RETURN);
  stepFrame();
  EXPECT_TRUE(isSubmitted);
}

TEST_F(PhoneKeyboardTest, isHiddenByWhoMeansWhatStandsThere) {
  write(0, "50");
  // SDL now reports neither focus nor keyboard, which ends editing and keeps the text.
  phone.shown = false;
  stepFrame();
  EXPECT_EQ(ended, "50");
  EXPECT_FALSE(field.cancelled() || isSubmitted);
}

}  // namespace
}  // namespace morva
