/*
 * Steps the new mail icon through rolling in, blinking and hiding by frames of chosen length, then
 * shows that hasNews keeps it up until the news is gone.
 */
#include "features/mail/new_mail_anim.h"
#include "state/customer.h"
#include "state/mail.h"
#include "tests/foundation/frames.h"

namespace morva {
namespace {

struct Mail : Frames {};

TEST_F(Mail, theLetterOfNewMailRollsInBlinksAndGoesWithTheNews) {
  auto& icon = SceneObject::create("letter").add<Picture>();
  auto& mail = SceneObject::create("mail").add<NewMailAnim>();
  mail.mailIcon = icon;
  mail.flashMax = 1;
  icon.object().setActive(false);
  mail.AnimIcon();
  mail.AnimIcon();
  frames(1, 0.5);
  EXPECT_NEAR(icon.rect().position().x, 721, 2);
  frames(1, 2);
  EXPECT_EQ(icon.rect().position().x, 0);
  frames(1, 0.25);
  EXPECT_EQ(icon.color->a, 0.75f);
  // Alpha moves by a quarter in each frame: 0.75, 0.5, 0.75, 1, 0.75. Four frames are one whole
  // blink, so the value is the same again.
  frames(4, 0.25);
  EXPECT_EQ(icon.color->a, 0.75f) << "it comes back from the half";
  frames(4, 0.25);
  EXPECT_FALSE(icon.object().active());
  auto& hasNews = customer().part<Mailbox>().hasNews;
  hasNews = true;
  mail.AnimIcon();
  EXPECT_TRUE(icon.object().active());
  frames(20, 0.25);
  EXPECT_TRUE(icon.object().active()) << "nobody has looked into the mailbox";
  hasNews = false;
  EXPECT_FALSE(icon.object().active());
}

}  // namespace
}  // namespace morva
