/*
 * Waits for a text that nobody shows, before and after quitting; both waits must end in a
 * DriverError.
 */
#include "engine/drive/driver.h"

#include "engine/base/clock.h"

namespace morva {
namespace {

TEST(Driver, waitsForNothingOnceTheGameHasEnded) {
  clock().stop();
  Driver driver;
  EXPECT_THROW(driver.until("a text", 0.2), DriverError);
  driver.command("quit");
  EXPECT_THROW(driver.command("until \"a text\" 5"), DriverError);
}

}  // namespace
}  // namespace morva
