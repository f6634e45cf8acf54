// Somebody who plays already: a test of a feature begins where the feature does.
#pragma once
#include <ranges>

#include "characters/player.h"
#include "scenes/enter_at_once.h"
#include "tests/somebody.h"
#include "ui/log/text_log.h"
#include "world/area/warp.h"

namespace morva {

/// In the sample world's first world, Willow.
struct InGame : testing::Test, Somebody {
  InGame() { sample::copyArchives(dataFolder().root()); }

  void enter(const std::string& character = "") { result(enterAtOnce(character)); }
  /// Nothing covers the field, and it goes on.
  static bool plays() {
    const auto player = Player::Instance();
    return activeScene() == "Game" && player && player->isLoginGame && !isWarpExe() &&
           std::ranges::count(Driver::shown(), "UI_FadeScreen", &ShownThing::id) == 0;
  }
  /// Whether the text log, from that line on, has this in it. It cuts long lines.
  static bool isLogged(std::string_view text, size_t from = 0) {
    std::string lines;
    for (const auto& line : textLog().GetLogList() | std::views::drop(from)) lines += line.m_str;
    return lines.find(text) != lines.npos;
  }
  /// "UI_Menu_Mail", say.
  void open(const std::string& menu, const std::string& character = "") {
    result(openAtOnce(menu, character));
  }
};

}  // namespace morva
