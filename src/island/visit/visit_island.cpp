/*
 * Leads from a chosen island to a login there. First comes the password or a yes, then
 * mayCloseIsland() for the player's own island, and only then is the wish made up. From the field
 * it is handed to goToIslandOf(), which changes servers; elsewhere islandLogin() is awaited here
 * and a failure is told over the window.
 */
#include "island/visit/visit_island.h"

#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "island/visit/enter.h"
#include "text/typed_text.h"
#include "ui/until_answered.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_field.h"

namespace morva {

std::string islandTitle(const std::string& title, const std::string& owner) {
  return title.empty() ? getRString("format_who_island"_text, owner) : title;
}

// Takes the packet by value, since the coroutine goes on after its caller has returned.
Task<> visitIsland(OtherIslandStatusPacket island, Ref<SceneObject> window, CancelToken token) {
  constexpr int32 kLongestPassword = 4;
  std::string password;
  if (island.asksPassword()) {
    const auto typed =
        co_await ask<WindowInputField>({.Title = "imput_password"_text,
                                        .Message = "island_password_max_num_four"_text,
                                        .Placeholder = "group_input_pass"_text,
                                        .EnterButtonText = "determined",
                                        .CancelButtonText = "cancel",
                                        .CharacterLimit = kLongestPassword},
                                       window);
    password = Trim2(typed.value_or(""), TRIM_CHAT);  // phones' keyboards add a blank to words
    // A cancelled window gives no value and blanks are trimmed away, so both end here without a
    // word.
    if (password.empty()) co_return;
  } else if (!co_await agrees(
                 asTyped(getRString("format_oter_island_login_check"_text, island.avatarname)),
                 window, "island")) {
    co_return;
  }
  if (!co_await NativeConnection::mayCloseIsland(window)) co_return;
  const NativeConnection::IslandLogin wish{.avatar = island.avataruuid,
                                           .mode = NativeConnection::LOGIN_MODE_INVIT,
                                           .pass = password,
                                           .customer = island.customeruuid};
  if (SceneController::Instance()->CurrentScene == eScene::Game)
    co_return NativeConnection::goToIslandOf(wish);
  // Begins only after the questions, which the player must still be able to answer.
  const UntilAnswered block;
  NativeConnection::tellWhyNot(co_await NativeConnection::islandLogin(wish, token), window);
}

}  // namespace morva
