// Makes the sample world's archives while the program is built: build_archives FOLDER
#include <cstdio>
#include <exception>

#include "sampleworld/contents/archives.h"

int main(int count, char** words) try {
  if (count != 2) return std::fputs("usage: build_archives FOLDER\n", stderr), 2;
  morva::sample::buildArchives(words[1], {});
  return 0;
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
