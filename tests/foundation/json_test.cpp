/*
 * Checks the JSON reader on one answer that mixes all kinds of values and on a row of damaged
 * ones. A good text must hold an object, and a damaged one gives no value at all rather than a
 * partial one.
 */
#include "foundation/json.h"

namespace morva {
namespace {

TEST(Json, readsWhatAServiceAnswers) {
  // Letters around the outer braces are skipped, and the later of two equal keys wins.
  auto json =
      parseJson(R"(ab{ "a" : [1, 2.5,-3e2 ],"b":null, "c":"x\n\"\u3042\ud83d\ude00", "d":{"e":true},
                            "a2":1, "a2":2}cd)");
  ASSERT_TRUE(json);
  const auto& list = *(*json)["a"].as<Json::List>();
  ASSERT_EQ(list.size(), 3);
  EXPECT_EQ(*list[1].as<double>(), 2.5);
  EXPECT_EQ(*list[2].as<double>(), -300);
  EXPECT_TRUE((*json)["b"].as<std::nullptr_t>());
  EXPECT_EQ(*(*json)["c"].as<std::string>(), "x\n\"あ😀");
  EXPECT_TRUE(*(*json)["d"]["e"].as<bool>());
  EXPECT_EQ(*(*json)["a2"].as<double>(), 2);
  // A missing key reads as null, and so does looking further into it, so callers may chain
  // lookups.
  EXPECT_TRUE((*json)["none"]["deeper"].as<std::nullptr_t>());
  EXPECT_TRUE(parseJson("{}"));
}

TEST(Json, givesNoneForWhatIsDamaged) {
  // Nesting this deep must be refused without using up the stack.
  const std::string deep = "{\"a\":" + std::string(100'000, '[');
  for (std::string_view text :
       {"", "[1,2]", "{", "{\"a\":1", "{\"a\":1,}", "{\"a\":[1,]}", "{\"a\" 1}", "{a:1}",
        "{\"a\":1-2}", "{\"a\":}", "{\"a\":tru}", "{\"a\":\"\\x\"}", "{\"a\":\"\\u12\"}",
        "{\"a\":\"\n\"}", deep.c_str()})
    EXPECT_FALSE(parseJson(text)) << text.substr(0, 40);
}

}  // namespace
}  // namespace morva
