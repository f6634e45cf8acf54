/*
 * Packs small encrypted archives into the data folder and reads them back through NativeUnzip,
 * which finds them by their path in that folder. The fixture sets a short and a long password;
 * pack locks with the short one unless told otherwise, and text turns what was read into a string
 * that can be compared. The tests replace archives while they are in use, damage them, lock them
 * with other passwords and ciphers, and compare the versions in their info.dat with those of the
 * server. Errors that a test provokes are announced first with ExpectError.
 */
#include <zip.h>

#include <atomic>
#include <thread>

#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "gfx/archives/native_unzip.h"

namespace morva {
namespace {

using Entries = std::vector<std::pair<std::string, std::string>>;

// The old file is removed first, since ZIP_CREATE would otherwise open it and add to it. libzip
// takes the texts without copying them and reads them in zip_close, so the entries must live until
// then. A time of 0 leaves the entry's time to libzip. A failed ASSERT leaves this function but
// not the test that called it.
void pack(const std::string& name, const Entries& entries, const char* password = "short",
          time_t time = 0) {
  auto path = dataFolder().path(name);
  std::filesystem::create_directories(path.parent_path());
  std::filesystem::remove(path);
  zip_t* archive = zip_open(path.c_str(), ZIP_CREATE, nullptr);
  for (auto& [entry, text] : entries) {
    auto* source = zip_source_buffer(archive, text.data(), text.size(), 0);
    auto place = zip_file_add(archive, entry.c_str(), source, 0);
    if (time) zip_file_set_mtime(archive, zip_uint64_t(place), time, 0);
    zip_file_set_encryption(archive, zip_uint64_t(place), ZIP_EM_TRAD_PKWARE, password);
  }
  ASSERT_EQ(zip_close(archive), 0);
}

// A missing entry becomes "none", so that it differs from an empty one, which gives "".
std::string text(const NativeUnzip::Content& content) {
  return content ? std::string(content->begin(), content->end()) : "none";
}

struct Archives : testing::Test {
  Archives() {
    settings().set("ZIP_PASSWORD", "short");
    settings().set("ZIP_LONG_PASSWORD", "long");
  }
};

// Names are found whatever their case, and a slash in front of the path does no harm. A second
// read gives the very same content, not an equal copy; once the archive is replaced, the next read
// brings the new text without a call of forget.
TEST_F(Archives, entriesAreReadUntilTheArchiveIsReplaced) {
  pack("normal/field_1.zip", {
                                 {"Sky.BMP", "blue"},
                                 {"empty", ""},
                             });
  auto first = NativeUnzip::getZipedFile("normal/field_1.zip", "sky.bmp");
  EXPECT_EQ(text(first), "blue");
  EXPECT_EQ(NativeUnzip::getZipedFile("normal/field_1.zip", "sky.bmp"), first);
  EXPECT_EQ(text(NativeUnzip::getZipedFile("/normal/field_1.zip", "empty")), "");
  pack("normal/field_1.zip", {{"sky.bmp", "red now"}});
  EXPECT_EQ(text(NativeUnzip::getZipedFile("normal/field_1.zip", "sky.bmp")), "red now");
  EXPECT_EQ(text(first), "blue") << "who still reads the old one keeps it";
}

TEST_F(Archives, areReadByManyThreadsWhileNewOnesCome) {
  std::atomic<int> newest = 0;
  // The archive is written under another name and then renamed over the old one, so that a reader
  // doesn't meet a half-written file. The version is announced last: whoever sees 42 in newest may
  // demand at least 42 from the archive.
  const auto bring = [&](int version) {
    pack("new.zip", {{"version", std::to_string(version)}});
    std::filesystem::rename(dataFolder().path("new.zip"), dataFolder().path("a.zip"));
    NativeUnzip::forget("a.zip");
    newest = version;
  };
  bring(10);
  std::atomic<int> wrong = 0;
  std::vector<std::thread> readers;
  for (int i = 0; i < 4; ++i)
    readers.emplace_back([&] {
      // Versions have two digits from 10 to 99, so comparing them as strings orders them as
      // numbers. "none" sorts behind the digits and needs a check of its own. The version is taken
      // before the read, because a newer archive may come between the two.
      do {
        const auto least = std::to_string(newest);
        const auto found = text(NativeUnzip::getZipedFile("a.zip", "version"));
        wrong += found < least || found == "none";
      } while (newest < 99);
    });
  for (int version = 11; version <= 99; ++version) bring(version);
  for (auto& reader : readers) reader.join();
  EXPECT_EQ(wrong, 0);
}

TEST_F(Archives, whatIsMissingOrDamagedIsNoneAndDamageLoggedOnce) {
  EXPECT_EQ(text(NativeUnzip::getZipedFile("no.zip", "a")), "none");
  // Each of these expects an error with its text; damaged also counts how often it came.
  ExpectError outside("leads elsewhere: ../../etc/passwd"), damaged("a.zip: "),
      noArchive("b.zip: ");
  EXPECT_EQ(text(NativeUnzip::getZipedFile("../../etc/passwd", "a")), "none");
  // The entry is locked with neither of the two known passwords. Three reads of it and one of an
  // entry that isn't there log a single error for a.zip.
  pack("a.zip", {{"a", "secret"}}, "another");
  for (int i = 0; i < 3; ++i) EXPECT_EQ(text(NativeUnzip::getZipedFile("a.zip", "a")), "none");
  EXPECT_EQ(text(NativeUnzip::getZipedFile("a.zip", "b")), "none");
  EXPECT_EQ(damaged.count(), 1);
  dataFolder().writeText("b.zip", "this is no archive");
  EXPECT_EQ(text(NativeUnzip::getZipedFile("b.zip", "b")), "none");
  EXPECT_TRUE(NativeUnzip::getZipFilesName("b.zip").empty());
}

// Without a ZIP_NAME in its info.dat an archive still counts as whole, but it can't be found among
// the newest, and the log names the missing key.
TEST_F(Archives, needANameOnlyToBeCompared) {
  pack("bare.zip", {{"info.dat", "RESOURCE_VERSION=1"}});
  EXPECT_TRUE(NativeUnzip::isWhole("bare.zip"));
  std::string log;
  LogListener ear([&](const LogLine& line) { log += line.text; });
  EXPECT_FALSE(NativeUnzip::ExistsNewestZip("bare.zip"));
  EXPECT_THAT(log, testing::HasSubstr("ZIP_NAME"));
}

// The same entry is asked for twice: the failure with the short password must not be remembered as
// the answer for the long one.
TEST_F(Archives, aWrongPasswordDoesNotSpoilTheRightOne) {
  ExpectError wrong("the password is wrong");
  pack("a.zip", {{"a", "secret"}}, "long");
  EXPECT_EQ(text(NativeUnzip::getZipedFile("a.zip", "a")), "none");
  EXPECT_EQ(text(NativeUnzip::getZipedFile("a.zip", "a", NativeUnzip::LONG_PASSWORD)), "secret");
}

TEST_F(Archives, opensWhat7ZipLocks) {
  ExpectError wrongOrDamaged("the password is wrong");
  const std::string twice = "twice and twice and twice and twice and twice and twice and twice";
  dataFolder().writeText("short", "a b");
  dataFolder().writeText("long", twice);
  dataFolder().writeText("empty", "");
  // The last cipher carries a further switch for 7z, which also ends up in the archive's name; the
  // quotes in the command keep that name with its space together.
  for (std::string cipher : {"ZipCrypto", "AES128", "AES192", "AES256", "AES256 -mm=BZip2"}) {
    const auto command =
        fmt::format("cd '{}' && 7z a -tzip -mem={} -pshort '{}.zip' short long empty",
                    dataFolder().root().string(), cipher, cipher);
    ASSERT_EQ(std::system((command + " >/dev/null").c_str()), 0);
    const auto content = [&](const char* entry, int32 flag = NativeUnzip::SHORT_PASSWORD) {
      return text(NativeUnzip::getZipedFile(cipher + ".zip", entry, flag));
    };
    // The wrong password goes first, so that the right one has to work after a failure.
    EXPECT_EQ(content("long", NativeUnzip::LONG_PASSWORD), "none") << cipher;
    EXPECT_EQ(content("long"), twice) << cipher;
    EXPECT_EQ(content("short"), "a b") << cipher;
    EXPECT_EQ(content("empty"), "") << cipher;
  }
  auto damaged = dataFolder().read("AES256.zip");
  const auto name = asText(damaged).find("long");
  // Behind the name come 11 bytes of the AES field, then 16 of salt and 2 of password check, so
  // this flips a bit in the second encrypted byte. The password still fits, and the damage has to
  // be noticed in the data itself.
  damaged[name + std::strlen("long") + 11 + 18 + 1] ^= 1;  // behind a header, a salt and a check
  dataFolder().write("damaged.zip", damaged);
  EXPECT_EQ(text(NativeUnzip::getZipedFile("damaged.zip", "long")), "none");
}

// A zip keeps local time without its zone. Packed under UTC, the entry says 02:30, an hour that
// Central European clocks skip on that day, when they go from 2:00 to 3:00. The password check of
// the old zip encryption may rest on this time, so reading must not shift it.
TEST_F(Archives, opensWhatWasPackedInAnHourThatASummerSkips) {
  // The value is copied, since setenv may overwrite what getenv points to. It is put back at the
  // end because the zone belongs to the whole process; a TZ that was empty is removed.
  const std::string before = std::getenv("TZ") ? std::getenv("TZ") : "";
  const auto live = [](const char* zone) { setenv("TZ", zone, 1), tzset(); };
  live("UTC");
  pack("a.zip", {{"a", "half past two"}}, "short", 1774751400);  // on March 29, 2026
  live("CET-1CEST,M3.5.0,M10.5.0/3");
  EXPECT_EQ(text(NativeUnzip::getZipedFile("a.zip", "a")), "half past two");
  before.empty() ? void(unsetenv("TZ")) : live(before.c_str());
  tzset();
}

TEST_F(Archives, versionsAreComparedWithTheServers) {
  // The versions that the server names are shared state, which the check below compares with each
  // info.dat.
  NativeUnzip::serverVersions() = {
      {"bin", "7"},
      {"old", "2"},
  };
  // Lines may end in \r\n or \n. A line with two equals signs gives no value, and "B =1" is not
  // found as B, because the space belongs to the key.
  pack("bin.zip", {{"info.dat", "ZIP_NAME=bin\r\nRESOURCE_VERSION=7\r\nA=b=c\r\nB =1"}});
  pack("old.zip", {{"info.dat", "ZIP_NAME=old\nRESOURCE_VERSION=1"}});
  pack("new.zip", {{"info.dat", "ZIP_NAME=new\nRESOURCE_VERSION=1"}});
  pack("bare.zip", {{"other", ""}});
  // Listed in the order asked: old.zip has version 1 where the server has 2, the server doesn't
  // know new.zip, bare.zip has no info.dat and no.zip doesn't exist. Only bin.zip matches.
  EXPECT_EQ(NativeUnzip::CheckZipVersion({"bin.zip", "old.zip", "new.zip", "bare.zip", "no.zip"}),
            (std::vector<std::string>{"old.zip", "new.zip", "bare.zip", "no.zip"}));
  EXPECT_EQ(NativeUnzip::getAppData("bin.zip", "A"), std::nullopt);
  EXPECT_EQ(NativeUnzip::getAppData("bin.zip", "B"), std::nullopt);

  // The answer is 1 as long as there is no app.zip. Afterwards a version must equal one of those
  // between the semicolons: 1.1 gives 0, but 1, a mere beginning of 1.0, gives 1.
  EXPECT_EQ(NativeUnzip::checkAppVersion("1.0"), 1);
  pack("app.zip", {{"info.dat", "APPLICATION_VERSION=1.0;1.1"}});
  EXPECT_EQ(NativeUnzip::checkAppVersion("1.1"), 0);
  EXPECT_EQ(NativeUnzip::checkAppVersion("1"), 1);
}

}  // namespace
}  // namespace morva
