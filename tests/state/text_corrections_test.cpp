/*
 * Serves corrections for the game's texts and checks which wording a text shows after the next
 * start.
 */
#include "state/text_corrections.h"

#include "foundation/localized_text.h"
#include "tests/play.h"

namespace morva {
namespace {

struct TextCorrections : Play {
  std::string readFrom(const sample::WebAnswer& answer) {
    world.web.on("/release/updatestr.xml", answer);
    // The language has to be loaded anew before the corrections are read, or those of the last
    // call would still show.
    RegionManager::ChangeLanguage();  // the next start
    result(readTextCorrections());
    return getRString("chara_id_format", 3);
  }
};

TEST_F(TextCorrections, holdUntilTheServerSaysOtherwise) {
  const std::string good = "<r><string name='chara_id_format'>#{0}</string></r>";
  EXPECT_EQ(readFrom({.body = good}), "#3");
  ExpectError damaged("updatestr.xml: ");
  // Cut within the closing tag of the string.
  EXPECT_EQ(readFrom({.body = good.substr(0, 40)}), "#3") << "the last good ones";
  EXPECT_EQ(readFrom({.fault = sample::WebAnswer::Refused}), "#3");
  // These answers say that there are no corrections. The kept ones are dropped for good, so a
  // refused request afterwards doesn't bring them back.
  for (const sample::WebAnswer& none : {sample::WebAnswer{.status = 404},
                                        {.body = "\n"},
                                        {.body = "\uFEFF<?xml version='1.0'?>\n<!-- none -->\n"}}) {
    readFrom({.body = good});
    EXPECT_EQ(readFrom(none), "ID:3") << none.body;
    EXPECT_EQ(readFrom({.fault = sample::WebAnswer::Refused}), "ID:3") << none.body;
  }
}

}  // namespace
}  // namespace morva
