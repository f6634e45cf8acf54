/*
 * Downloads archives from the sample world's web server and checks what lies in the data folder
 * afterwards, above all when an answer is cut, damaged, refused or held back. Tests call start()
 * first, since it learns what the server has; the missing files, their sizes and the downloads
 * build on that. A path given to world.web.on() overrides the usual answer, and an archive counts
 * as there once ExistsNewestZip() says so.
 */
#include "bridge/download.h"

#include "bridge/background_download.h"
#include "gfx/archives/native_unzip.h"
#include "sampleworld/models/archive.h"
#include "state/resource_files.h"
#include "tests/play.h"

namespace morva {
namespace {

using namespace NativeConnection;

struct Download : Play {
  bool start() { return result(DownloadAlwaysUpdatedResourceAsync()); }
};

TEST_F(Download, fetchesWhatIsMissingOnce) {
  ASSERT_TRUE(start());
  auto missing = getUnknownResourceFiles();
  EXPECT_THAT(missing, testing::Contains("avatar/motion.zip"));
  int64 size = getDownLoadSize(missing);
  EXPECT_GT(size, 100'000);
  EXPECT_TRUE(result(DownloadFilesAsync(missing)));
  // What was announced beforehand and what was really fetched must agree to the byte.
  EXPECT_EQ(DownloadSize(), size);
  EXPECT_EQ(getDownLoadSize(getUnknownResourceFiles()), 0);

  world.renew("bgm/0");
  // The versions learnt earlier are dropped, so that the next start() has to learn of the renewed
  // archive.
  NativeUnzip::serverVersions().clear();
  ASSERT_TRUE(start());
  missing = getUnknownResourceFiles();
  EXPECT_THAT(missing, testing::Contains("bgm/0.zip"));
  EXPECT_TRUE(result(DownloadFilesAsync(missing)));
  EXPECT_EQ(getDownLoadSize(getUnknownResourceFiles()), 0);
}

TEST_F(Download, aCutOrForeignFileLeavesTheOldOne) {
  ExpectError mishaps("");
  ASSERT_TRUE(start());
  ASSERT_TRUE(result(DownLoadFileAsync("bgm/0.zip")));
  sample::writeArchive(dataFolder().root() / "foreign.zip", {{"info.dat", Bytes(9, 'x')}},
                       "another password");
  // A whole answer that can't be opened, be it for its password or its form, is damaged; a cut one
  // or an error status is a failed transfer.
  const std::pair<sample::WebAnswer, HttpState> cases[] = {
      {{.body = dataFolder().readText("foreign.zip")}, HTTP_STATE_DAMAGED},
      {{.body = "no archive"}, HTTP_STATE_DAMAGED},
      {{.body = "half an archive", .fault = sample::WebAnswer::Cut}, HTTP_STATE_FAIL},
      {{.status = 500}, HTTP_STATE_FAIL}};
  for (const auto& [answer, state] : cases) {
    world.web.on("/release/bgm/0.zip", answer);
    EXPECT_FALSE(result(DownloadFilesAsync({"bgm/0.zip"})));
    EXPECT_EQ(httpState(), state);
    // The copy fetched at the start must outlive each failure, and no half file may stay behind in
    // "arriving".
    EXPECT_TRUE(NativeUnzip::ExistsNewestZip("bgm/0.zip"));
    EXPECT_TRUE(dataFolder().list("arriving").empty());
  }
}

/// A phone goes from one network to another, or from the last one into a tunnel.
TEST_F(Download, asksAgainForWhatWasCutButNotForEver) {
  using sample::WebAnswer;
  ExpectError mishaps("");
  ASSERT_TRUE(start());
  const auto whole = worldFolder().readText("archives/bgm/0.zip");
  // The counter lives in the lambda: the first two requests are cut, the third gets the whole
  // file. DownloadSize() then equals one whole file, so the cut attempts add nothing to it.
  world.web.on("/release/bgm/0.zip", [&, cuts = 2](const sample::WebRequest&) mutable {
    return WebAnswer{.body = whole, .fault = cuts-- > 0 ? WebAnswer::Cut : WebAnswer::None};
  });
  EXPECT_TRUE(result(DownloadFilesAsync({"bgm/0.zip"})));
  EXPECT_EQ(DownloadSize(), int64(whole.size()));

  std::vector<std::string> many;
  for (int i = 1; i <= 40; ++i) many.push_back(fmt::format("{}.zip", i));
  // None of the forty requests gets its answer, so the list has to give up by itself, and within
  // the time that until() allows.
  world.web.on("/release/", {.fault = WebAnswer::Held});
  auto downloads = StartHttpConnection(many, false);
  ASSERT_TRUE(until([&] { return downloads.done(); }, 200));
  EXPECT_FALSE(downloads.result());
}

/// As on a full disk: coming again would only cost the player more.
TEST_F(Download, whatCannotBeKeptIsAskedForOnce) {
  ExpectError mishaps("");
  ASSERT_TRUE(start());
  std::filesystem::remove_all(dataFolder().path("arriving"));
  // A plain file now has the name of the folder for arriving pieces, so nothing can be written
  // there, though the server answers well.
  dataFolder().writeText("arriving", "no folder");
  EXPECT_FALSE(result(DownLoadFileAsync("bgm/0.zip")));
  EXPECT_EQ(
      std::ranges::count(world.web.requests(), "/release/bgm/0.zip", &sample::WebRequest::path), 1);
}

TEST_F(Download, aFileThatChangesOnItsWayIsNotTaken) {
  ASSERT_TRUE(start());
  auto file = worldFolder().readText("archives/bgm/0.zip");
  // One flipped bit leaves the length as it was, so only a check of the contents can tell.
  file[file.size() / 2] ^= 1;  // within the tune
  world.web.on("/release/bgm/0.zip", sample::WebAnswer{.body = file});
  EXPECT_FALSE(result(DownLoadFileAsync("bgm/0.zip")));
  EXPECT_FALSE(dataFolder().has("bgm/0.zip"));
}

TEST_F(Download, abandonedPiecesGoInTheEnd) {
  using std::filesystem::file_time_type;
  for (const char* name : {"arriving/old", "arriving/new"}) dataFolder().writeText(name, "half");
  // Set back by two hours, this piece is cleared away by start(), while the one written just now
  // stays.
  std::filesystem::last_write_time(dataFolder().path("arriving/old"),
                                   file_time_type::clock::now() - std::chrono::hours(2));
  ASSERT_TRUE(start());
  EXPECT_THAT(dataFolder().list("arriving"), testing::ElementsAre("new"));
}

TEST_F(Download, aNameThatLeadsElsewhereEndsNothingElse) {
  ExpectError mishaps("");
  ASSERT_TRUE(start());
  // The first name would land beside the data folder. It makes the result false, but se.zip after
  // it is still fetched.
  EXPECT_FALSE(result(StartHttpConnection({"../se.zip", "se.zip"}, false)));
  EXPECT_TRUE(NativeUnzip::ExistsNewestZip("se.zip"));
  EXPECT_FALSE(std::filesystem::exists(dataFolder().root().parent_path() / "se.zip"));
}

TEST_F(Download, oneListAtATime) {
  ExpectError mishaps("");
  ASSERT_TRUE(start());
  auto first = DownloadFilesAsync({"bin.zip", "se.zip"});
  // While the first list is under way, StartHttpConnection gives up, whereas DownloadFilesAsync
  // waits for its turn: the two calls below succeed.
  EXPECT_FALSE(result(StartHttpConnection({"bin.zip"}, true)));
  auto second = DownloadFilesAsync({"bin.zip"}), third = DownloadFilesAsync({"bgm/0.zip"});
  EXPECT_TRUE(result(std::move(first)));
  EXPECT_TRUE(result(std::move(second)));
  EXPECT_TRUE(result(std::move(third)));
  EXPECT_TRUE(NativeUnzip::ExistsNewestZip("se.zip"));
}

/// Who changes the area waits for it, whether they need it or not.
TEST_F(Download, aBackgroundDownloadDoesntInsist) {
  ExpectError mishaps("");
  ASSERT_TRUE(start());
  world.web.on("/release/se.zip", {.fault = sample::WebAnswer::Refused});
  auto& background = SceneObject::create("background").add<BackGroundResourcesDownload>();
  background.downloadResources("", "/se.zip");
  const auto isAsked = [&] {
    return std::ranges::count(world.web.requests(), "/release/se.zip", &sample::WebRequest::path) >
           0;
  };
  ASSERT_TRUE(until(isAsked, 1));
  // One refusal is enough to end it: had it kept asking as the other downloads do, it would hold
  // up whoever waits for isDownload().
  EXPECT_TRUE(until([&] { return !background.isDownload(); }, 1));
}

TEST_F(Download, backgroundDownloadsWaitForEachOther) {
  ASSERT_TRUE(start());
  auto& background = SceneObject::create("background").add<BackGroundResourcesDownload>();
  auto wish = [&](const char* archive) { background.downloadResources("", archive); };
  auto idle = [&] { return !background.isDownload(); };
  wish("/se.zip"), wish("/bgm/0.zip");
  EXPECT_TRUE(until([] { return NativeUnzip::ExistsNewestZip("bgm/0.zip"); }));
  EXPECT_TRUE(NativeUnzip::ExistsNewestZip("se.zip"));

  EXPECT_TRUE(until(idle));
  // The frame between the wishes lets the first download begin, so that only bin.zip is still
  // waiting when the list is cleared.
  wish("/avatar/motion.zip"), frames(1), wish("/bin.zip");
  EXPECT_FALSE(idle());
  background.clearDownloadFile();
  EXPECT_TRUE(until(idle));
  // Another frame gives a forgotten wish the chance to start; bin.zip must not come.
  frames(1);
  EXPECT_TRUE(idle() && !dataFolder().has("bin.zip"));
}

}  // namespace
}  // namespace morva
