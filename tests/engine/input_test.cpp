#include "engine/input/input.h"

#include <SDL.h>

#include "engine/input/window_events.h"

namespace morva {
namespace {

std::string phases() {
  std::string text;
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
  EXPECT_EQ(input().touches()[1].moved, (Vector2{20, 0}));
  EXPECT_EQ(input().fingersDown(), 1);
  input().cancelTouches();
  EXPECT_EQ(nextFrame(), "C");
  EXPECT_EQ(nextFrame(), "");
}

TEST(Input, aKeyIsPressedForOneFrame) {
  input().key(Key::Back, true);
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
    EXPECT_EQ(input().pressed(Key::Back), !isTyped) << "words aren't lost so easily";
    input().key(Key::Back, false);
    input().beginFrame();
  }
}

TEST(TextEntry, editsWholeCharacters) {
  auto entry = input().type({.text = "a\xE3\x81\x82"});
  input().text("\xE3\x81\x84\n\x01x");
  EXPECT_EQ(entry->text(), "a\xE3\x81\x82\xE3\x81\x84x");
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
  SDL_Event finger{.tfinger = {.type = SDL_FINGERDOWN, .touchId = 1, .fingerId = 3, .y = 1}};
  SDL_PushEvent(&finger);
  takeWindowEvents();
  input().beginFrame();
  EXPECT_TRUE(input().pressed(Key::Back));
  ASSERT_EQ(phases(), "B");
  EXPECT_EQ(input().touches()[0].position, Vector2());
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

}  // namespace
}  // namespace morva
