/*
 * Touches and keys are queued and show up with the next beginFrame(), which spreads quick ones
 * over several frames so that none is missed. Text goes to the current entry at once, while the
 * Back key acts on it with the frame. The last test pushes SDL events, which takeWindowEvents()
 * turns into the same input.
 */
#include "engine/input/input.h"

#include <SDL.h>

#include "engine/input/window_events.h"

namespace morva {
namespace {

std::string phases() {
  std::string text;
  // The phase is an index into these letters, so their order must be that of the enum.
  for (auto& touch : input().touches()) text += "BHEC"[touch.phase];
  return text;
}
std::string nextFrame() {
  input().beginFrame();
  return phases();
}

TEST(Input, noTapIsTooQuick) {
  input().tap({1, 1});
  input().tap({5, 5});
  input().touch(0, Touch::Began, {7, 7});
  input().touch(0, Touch::Held, {9, 7});
  std::string seen;
  for (int i = 0; i < 6; ++i) seen += nextFrame() + " ";
  // Each tap takes two frames, so the finger that came third begins in the fifth and moves in the
  // sixth.
  EXPECT_EQ(seen, "B E B E B H ");
  EXPECT_EQ(input().touches()[0].position, (Vector2{9, 7}));
  EXPECT_EQ(input().touches()[0].start, (Vector2{7, 7}));
}

TEST(Input, eachFingerIsItsOwn) {
  input().touch(1, Touch::Began, {0, 0});
  input().touch(2, Touch::Began, {10, 0});
  EXPECT_EQ(nextFrame(), "BB");
  input().touch(2, Touch::Held, {20, 0});
  input().touch(2, Touch::Held, {30, 0});
  input().touch(1, Touch::Ended, {0, 0});
  EXPECT_EQ(nextFrame(), "EH");
  // Both moves fall into one frame and add up: from 10 by way of 20 to 30.
  EXPECT_EQ(input().touches()[1].moved, (Vector2{20, 0}));
  EXPECT_EQ(input().fingersDown(), 1);
  input().cancelTouches();
  EXPECT_EQ(nextFrame(), "C");
  EXPECT_EQ(nextFrame(), "");
}

TEST(Input, aKeyIsPressedForOneFrame) {
  input().key(Key::Back, true);
  // Let go before the frame begins, yet the press is still seen once.
  input().key(Key::Back, false);
  input().beginFrame();
  EXPECT_TRUE(input().pressed(Key::Back));
  input().beginFrame();
  EXPECT_FALSE(input().pressed(Key::Back) || input().down(Key::Back));
}

/// On a desktop no keyboard shows that a field waits for words.
TEST(TextEntry, endsWithTheBackKeyThatLeavesIt) {
  for (const bool isTyped : {false, true}) {
    auto entry = input().type({.text = "as it was"});
    if (isTyped) input().text("!");
    input().key(Key::Back, true);
    input().beginFrame();
    EXPECT_EQ(entry->state(), TextEntry::State::Cancelled);
    // With nothing typed, Back also reaches the game; after typing, it only ends the entry.
    EXPECT_EQ(input().pressed(Key::Back), !isTyped) << "words aren't lost so easily";
    input().key(Key::Back, false);
    input().beginFrame();
  }
}

TEST(TextEntry, editsWholeCharacters) {
  auto entry = input().type({.text = "a\xE3\x81\x82"});
  // A single line drops the line break and the control character.
  input().text("\xE3\x81\x84\n\x01x");
  EXPECT_EQ(entry->text(), "a\xE3\x81\x82\xE3\x81\x84x");
  // From the end: step before the x, remove the second kana, step before the first, remove that
  // too. Each removal takes all three bytes.
  for (Key key : {Key::Left, Key::Backspace, Key::Left, Key::Delete}) input().key(key, true);
  EXPECT_EQ(entry->text(), "ax");
  input().key(Key::Enter, true);
  EXPECT_EQ(entry->state(), TextEntry::State::Done);
  input().text("nobody listens");
  EXPECT_EQ(entry->text(), "ax");

  auto lines = input().type({.severalLines = true});
  input().text("a\nb");
  input().key(Key::Enter, true);
  EXPECT_EQ(lines->text(), "a\nb\n");
  input().key(Key::Back, true);
  input().beginFrame();
  EXPECT_EQ(lines->state(), TextEntry::State::Cancelled);
  EXPECT_FALSE(input().pressed(Key::Back));
}

TEST(WindowEvents, reachTheGame) {
  ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0) << SDL_GetError();
  SDL_Event key{.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_ESCAPE}}};
  SDL_PushEvent(&key);
  // SDL counts y from the top, so 1 is the lower edge, where the game has its 0.
  SDL_Event finger{.tfinger = {.type = SDL_FINGERDOWN, .touchId = 1, .fingerId = 3, .y = 1}};
  SDL_PushEvent(&finger);
  takeWindowEvents();
  input().beginFrame();
  EXPECT_TRUE(input().pressed(Key::Back));
  ASSERT_EQ(phases(), "B");
  EXPECT_EQ(input().touches()[0].position, Vector2());
  SDL_Event hidden{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_HIDDEN}};
  SDL_PushEvent(&hidden);
  takeWindowEvents();
  EXPECT_EQ(nextFrame(), "C") << "nobody hears where the mouse lets go";

  auto title = input().type();
  // Twelve characters of three bytes make 36, more than the 32 an SDL_TEXTINPUT event holds, so
  // the word is committed below as 30 and 6.
  const std::string word =
      "\u304D\u3087\u3046\u306F\u3044\u3044\u3066\u3093\u304D\u3067\u3059\u306D";
  // Whoever takes this event must free its text, so it needs a copy made by SDL.
  SDL_Event composed{.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup(word.c_str())}};
  SDL_PushEvent(&composed);
  SDL_Event away{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}};
  SDL_PushEvent(&away);
  takeWindowEvents();
  EXPECT_EQ(title->text(), word) << "it stays when another window comes to the front";

  title->finish();
  input().beginFrame();
  // A key and a touch in between must not make the late word count as new.
  SDL_PushEvent(&key);
  SDL_PushEvent(&finger);
  takeWindowEvents();
  auto body = input().type();
  for (const std::string& piece : {word.substr(0, 30), word.substr(30), std::string("x")}) {
    SDL_Event committed{.text = {.type = SDL_TEXTINPUT}};
    piece.copy(committed.text.text, piece.size());
    SDL_PushEvent(&committed);
  }
  takeWindowEvents();
  EXPECT_EQ(body->text(), "x") << "the title has the word already, however late it comes";
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

}  // namespace
}  // namespace morva
