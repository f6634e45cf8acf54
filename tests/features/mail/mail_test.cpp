// A person gets letters, takes what comes with them, and writes back.
#include "features/mail/mail.h"

#include "features/mail/window_received_mail.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "net/packets/mail.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/mail.h"
#include "state/party.h"
#include "tests/in_game.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

using sample::Mishap;

// kHerb is the item that herbs() counts in the bag, kDina the number under which a new friend is
// looked up.
constexpr int32 kHerb = 1, kDina = 2005;

// A test starts as Tobin with the post menu already made, so its taps can go straight to a letter
// or a button.
struct Post : InGame {
  Post() {
    enter("Tobin");
    result(MenuCreater::CreateMenuAsync("UI_Menu_MailPost"));
  }
  static int32 herbs() { return customer().part<ItemBag>().getItemAllSlotNum(kHerb); }
  /// The second tap opens it.
  void read(const std::string& title) { tap(title, "open"); }
  // Waits, as such lines come some frames after the tap. The lambda copies the view but not its
  // text, which has to outlive the call, as literals do.
  static bool says(std::string_view text) {
    return until([=] { return isLogged(text); }, 5);
  }
  void fillIn() {
    tap("choosesReceiver", "friends", "Ada", "body");
    driver.type("For you");
  }
  // The mishap has to be set before the tap, as it settles how PI_MailWrite is answered. A Late
  // letter is let through by setting None afterwards.
  void send(Mishap answer) {
    world.willow.mishap(PI_MailWrite, answer);
    tap("send", "yes");
  }
};

TEST_F(Post, aGiftIsTakenOnce) {
  const int32 had = herbs();
  read("森のおみやげ");
  tap("take", "yes");
  EXPECT_TRUE(until([&] { return herbs() == had + 5; }, 5));
  EXPECT_TRUE(says("添えられた品を受け取りました。"));
  // The letter is still in the list after its gift is gone; opened again, it says that the gift
  // has been taken.
  read("森のおみやげ");
  EXPECT_TRUE(shows("受け取り済み", 5));
}

TEST_F(Post, anInvitationIsAnsweredAndGoes) {
  read("手紙：Dina");
  tap("accept", "yes");
  EXPECT_TRUE(until([] { return customer().part<Friends>().find(kDina); }, 5));
  // Unlike a letter with a gift, an answered invitation leaves the list. Friend and list are
  // awaited apart, so neither has to change first.
  EXPECT_TRUE(until([] { return !sees("手紙：Dina"); }, 5));
}

TEST_F(Post, theWorldsOwnMailTellsHowLongItHolds) {
  read("三日かぎりの贈り物");
  EXPECT_TRUE(shows("をどうぞ。", 5));
  // Three days are 72 hours. If a minute turns before this look, 71 hours and 59 minutes are left.
  EXPECT_TRUE(sees("あと72時間0分") || sees("あと71時間59分"));
}

TEST_F(Post, whatTheServerWritesItselfIsReadAsItStands) {
  constexpr int8 kBonus = 12;
  const auto text = [](int32 from) {
    return Mail({.title = {.fromavataruuid = from, .type = kBonus}, .body = "Thank you"}).text();
  };
  // Type and body are the same in both letters, so the sender alone decides: from -77 the body is
  // shown unchanged, from 0 other words take its place.
  EXPECT_EQ(text(-77), "Thank you");
  EXPECT_NE(text(0), "Thank you") << "a bonus has words of its own";
}

TEST_F(Post, whoeverWroteItCanBeReported) {
  // Six kana of three bytes each make 18 bytes in UTF-8, more than the 15 that libstdc++, for one,
  // keeps inside the string itself.
  const std::string name = "さくらもちこ";  // too long for a text to hold in place
  auto titles = customer().part<Mailbox>().titles.value();
  for (auto& title : titles) title.name = name;
  customer().part<Mailbox>().titles = titles;
  tap("ようこそ", "report");
  const auto isName = [&](const ShownThing& thing) {
    return thing.id == "name" && thing.text.starts_with(name);
  };
  EXPECT_TRUE(until([&] { return std::ranges::any_of(Driver::shown(), isName); }, 5));
}

/// Who is neither near nor known.
TEST_F(Post, aStrangerIsAnsweredByName) {
  // The letter is made by hand and put straight into its window, so its sender needs no entry in
  // the mailbox or among the friends.
  const Mail letter(
      TitlePacket{.fromavataruuid = 4711, .name = "Yuki", .sendtime = "20240131 145800"});
  CreateWindow<WindowReceivedMail>({.MailTitle = letter}, {});
  tap("reply");
  const auto isTheirs = [](const ShownThing& thing) {
    return thing.id == "receiver" && thing.text.starts_with("Yuki");
  };
  EXPECT_TRUE(until([&] { return std::ranges::any_of(Driver::shown(), isTheirs); }, 5));
}

TEST_F(Post, severalAreDeletedTogether) {
  tap("ようこそ");  // chosen before counts for nothing
  // Both letters go with a single "remove". Dina's, which isn't tapped, has to stay.
  tap("mark", "ようこそ", "ようこそ", "森のおみやげ", "森のおみやげ", "remove", "yes");
  EXPECT_TRUE(says("手紙を削除しました。"));
  EXPECT_FALSE(sees("ようこそ") || sees("森のおみやげ"));
  EXPECT_TRUE(sees("手紙：Dina"));
}

TEST_F(Post, theirMarksOutlastAnInvitation) {
  tap("mark", "ようこそ", "ようこそ");
  world.obey("pester Greta 1");
  // Long enough for Greta's invitation to cover the list, were it not held back while letters are
  // being marked.
  frames(120);
  ASSERT_TRUE(sees("ようこそ"));
  // The second tap on "mark" ends the marking, and the invitation that has waited comes up.
  tap("mark");
  EXPECT_TRUE(shows(getRString("invite_friend"), 10));
}

TEST_F(Post, marksGoWithTheirLetters) {
  tap("mark", "ようこそ", "ようこそ");
  // The letter goes only after the player has been told of the delay, so its mark has to be
  // cleared by the late answer. A mark left behind would go on holding Greta's invitation back.
  world.willow.mishap(PI_MailErase, Mishap::Late);
  tap("remove", "yes");
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています"); }, 20));
  world.willow.mishap(PI_MailErase, Mishap::None);
  ASSERT_TRUE(until([] { return !sees("ようこそ"); }, 5));
  world.obey("pester Greta 1");
  EXPECT_TRUE(shows(getRString("invite_friend"), 10)) << "nothing is begun any more";
}

/// As the back key does.
TEST_F(Post, cancelAsksBeforeWordsAreThrownAway) {
  tap("ようこそ");
  // Both windows are opened from the same chosen letter. The second pass works only if the first
  // window has really gone.
  for (const auto& [opens, field] : {std::pair{"write", "body"}, {"report", "comment"}}) {
    tap(opens, field);
    driver.type("Half");
    tap("cancel");
    EXPECT_TRUE(shows("失われます", 5)) << opens;
    tap("はい");
    EXPECT_TRUE(until([] { return !sees("Half"); }, 5)) << opens;
  }
}

TEST_F(Post, aLetterWithAGiftReachesItsReader) {
  const int32 had = herbs();
  tap("write", "send");
  ASSERT_TRUE(shows("宛先と本文を入力してください。", 5));
  tap("閉じる"), fillIn();
  // The refusal comes first, so that a window which reports success without looking at the answer
  // is found out.
  send(Mishap::Refused);
  ASSERT_TRUE(shows("宛先が見つかりません。", 5)) << "it isn't said to be sent";
  // Receiver and words have outlasted the refusal, so the letter is sent again without fillIn().
  tap("OK"), send(Mishap::None);
  EXPECT_TRUE(says("送りました。"));
  EXPECT_EQ(herbs(), had);
}

TEST_F(Post, aLetterIsSentOnceHoweverLate) {
  tap("write"), fillIn();
  send(Mishap::Late);
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています"); }, 20));
  frames(10);
  // While the first answer is out, another tap must not even ask for a "yes"; it only tells the
  // player to wait.
  tap("send"), frames(10);
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees("はい"));
  world.willow.mishap(PI_MailWrite, Mishap::None);
  EXPECT_TRUE(says("送りました。"));
}

/// Its words stand there again, as if it weren't sent.
TEST_F(Post, aLetterMayHaveArrivedThoughTheLinkIsLost) {
  tap("write"), fillIn();
  send(Mishap::Silence);
  // Gives the letter time to leave before the link is cut; otherwise it couldn't have arrived.
  frames(30);
  // Has to stand before the cut, so that the error it brings is expected when it comes.
  const ExpectError cut("connection lost");
  world.obey("cut");
  ASSERT_TRUE(reaches("Reconnect"));
  ASSERT_TRUE(until([] { return plays(); }, 60));
  EXPECT_TRUE(says("もう届いているかもしれません"));
}

/// As this test does, which would hear of an error.
TEST_F(Post, theGameMayEndWhileALetterIsSent) {
  tap("write"), fillIn();
  send(Mishap::Silence);
  // Makes sure that the request is still open when the body ends. What is tested comes after it,
  // as the game is taken down around that request.
  EXPECT_TRUE(until([] { return clientSocket().Tcp().isUnderway(PI_MailWrite); }, 5));
}

/// Whatever becomes of an answer, the player can go on.
TEST_F(Post, answersGetLost) {
  const std::pair<Mishap, const char*> cases[] = {
      {Mishap::Silence, "時間がかかっています"},
      {Mishap::Refused, "手紙を削除できませんでした。"},
  };
  // Both cases run in one game on the same letter, so the second also shows that the silence of
  // the first blocks nothing.
  for (const auto& [mishap, said] : cases) {
    world.willow.mishap(PI_MailErase, mishap);
    tap("ようこそ", "remove", "yes");
    EXPECT_TRUE(until([&] { return isLogged(said); }, 20)) << said;
  }
}

TEST_F(Post, aLetterClosesHoweverLateItIsDeleted) {
  read("ようこそ");
  world.willow.mishap(PI_MailErase, Mishap::Late);
  tap("remove", "yes");
  ASSERT_TRUE(until([] { return isLogged("時間がかかっています"); }, 20));
  // The notice of the delay doesn't close the letter; that is left to the answer itself.
  EXPECT_TRUE(findAny<WindowReceivedMail>());
  world.willow.mishap(PI_MailErase, Mishap::None);
  EXPECT_TRUE(until([] { return !findAny<WindowReceivedMail>(); }, 5));
}

TEST(MailTime, isUniversalAndShownOnThePlayersClock) {
  // Japan is nine hours ahead of UTC: 15:05 on 31 January becomes 00:05 on 1 February. Blanks
  // around the text and missing seconds do no harm.
  EXPECT_EQ(mailTime("20240131 150500").GetDateTimeText("yyyyMMdd HHmm"), "20240201 0005");
  EXPECT_EQ(mailTime(" 20240131 1505\n").GetDateTimeText("yyyyMMdd HHmm"), "20240201 0005");
  Mail mail(TitlePacket{.sendtime = "20240131 145800", .type = Mail::PARTY_INVITE});
  // An invitation to a party holds for three minutes: sent at 14:58, it ends at 15:01 UTC, which
  // is 00:01 on the player's clock.
  EXPECT_EQ(mail.end().GetDateTimeText("yyyyMMdd HHmm"), "20240201 0001");
}

TEST(MailTitle, goesByItsType) {
  struct Case {
    int8 type;
    const char *given, *inList, *opened;
  };
  // Plain letters show their own title, with line breaks and blanks turned into no-break spaces,
  // or the sender's name if it is empty. Type 3 differs between list and window, 12 has fixed
  // words, and 16 and -1 fall outside the known types.
  for (const auto& [type, given, inList, opened] : std::initializer_list<Case>{
           {0, "hi", "hi", "hi"},
           {0, "to\nyou, too", "to\u00A0you,\u00A0too", "to\u00A0you,\u00A0too"},
           {0, "", "手紙：Ada", "手紙：Ada"},
           {3, "Gulls", "手紙：Ada", "ギルドの誘い：Ada"},
           {12, "hi", "ログインボーナス", "ログインボーナス"},
           {16, "hi", "DATA\u00A0ERROR", "DATA\u00A0ERROR"},
           {-1, "hi", "DATA\u00A0ERROR", "DATA\u00A0ERROR"}}) {
    const Mail mail(TitlePacket{.name = "Ada", .title = given, .type = type});
    // int() makes the message show a number, as a stream would print an int8 as a character.
    EXPECT_EQ(mail.title(true), inList) << int(type);
    EXPECT_EQ(mail.title(), opened) << int(type);
  }
}

}  // namespace
}  // namespace morva
