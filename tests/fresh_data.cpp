// Every test finds an empty data folder of its own, and no other test's shared state.
#include <cstdlib>
#include <filesystem>

#include "engine/base/global.h"

namespace morva {
namespace {

class FreshData : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    std::string name = (std::filesystem::temp_directory_path() / "morva-test-XXXXXX").string();
    if (!mkdtemp(name.data())) throw std::system_error(errno, std::generic_category(), name);
    _folder = name;
    const auto data = _folder / "files";  // as a phone calls it; tests may use what is around it
    std::filesystem::create_directory(data);
    setenv("MORVA_DATA", data.c_str(), 1);
  }
  void OnTestEnd(const testing::TestInfo&) override {
    resetGlobals();
    std::filesystem::remove_all(_folder);
  }
  std::filesystem::path _folder;
};

const bool listening = [] {
  testing::UnitTest::GetInstance()->listeners().Append(new FreshData);
  return true;
}();

}  // namespace
}  // namespace morva
