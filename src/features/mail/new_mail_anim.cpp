/*
 * Rolls the mail icon in from startX to 0, blinks it, and then leaves it to rest(), which shows it
 * only while the mailbox has news. _running is set for the whole animation, so neither a second
 * start nor a change of news disturbs it.
 */
#include "features/mail/new_mail_anim.h"

#include "engine/object/existing.h"
#include "engine/task/waits.h"
#include "state/customer.h"
#include "state/mail.h"
#include "ui/menu_creater.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {

void NewMailAnim::AnimIcon() {
  if (std::exchange(_running, true)) return;
  animate();
}

void NewMailAnim::onStart() {
  customer().part<Mailbox>().hasNews.watch(_listening, [this](bool) { rest(); });
}

void NewMailAnim::openMails() {
  const auto menus = existing<UIHierarchyManager>();
  if (!menus || menus->GetAllHierarchyCount() == 0)
    MenuCreater::CreateMenuAsync("UI_Menu_MailPost");
}

Task<> NewMailAnim::animate() {
  auto alive = whileAlive();
  mailIcon->object().setActive(true);
  mailIcon->color = {};
  for (float time = 0; time < totalTime; co_await nextFrame(alive)) {
    time = std::min(time + clock().frameSeconds(), totalTime);
    float x = startX * (totalTime - time) / totalTime;
    mailIcon->rect().setPosition({x, mailIcon->rect().position().y});
    mailIcon->object().setLocalRotation(
        Quaternion::about({0, 0, 1}, float(toWhole<int32>(x) % 360)));
  }
  // Two passes make one flash, 40 for a flashMax of 20: even ones fade from 1 to 0, odd ones climb
  // from 0.5 to 1 and stay there.
  for (int32 flash = 0; flash < flashMax * 2; ++flash)
    for (float time = 0; time < flashTime; co_await nextFrame(alive)) {
      time += clock().frameSeconds();
      mailIcon->setAlpha(flash % 2 ? std::min(time + 0.5f, 1.f) : std::max(1 - time, 0.f));
    }
  // Must come before rest(), which returns at once while this is set.
  _running = false;
  rest();
}

/// Without blinking.
void NewMailAnim::rest() {
  if (_running) return;
  mailIcon->setAlpha(1);
  mailIcon->object().setActive(customer().part<Mailbox>().hasNews);
}

}  // namespace morva
