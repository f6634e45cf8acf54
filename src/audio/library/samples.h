// Decoded samples, of which a tune has ten million.
#pragma once
#include <sys/mman.h>

#include <cstddef>
#include <new>
#include <vector>

#include "engine/base/types.h"

namespace morva {

/// Has the system bring in memory by large pages. By small ones, that takes half as long as
/// decoding what goes there.
template <class T>
struct LargePages {
  using value_type = T;
  static constexpr size_t kPage = size_t(2) << 20;

  T* allocate(size_t count) {
    size_t size = count * sizeof(T);
    void* memory = ::operator new(size, alignment(size));
    if (size >= kPage) madvise(memory, size, MADV_HUGEPAGE);
    return static_cast<T*>(memory);
  }
  void deallocate(T* memory, size_t count) {
    ::operator delete(memory, alignment(count * sizeof(T)));
  }
  bool operator==(const LargePages&) const { return true; }

 private:
  static std::align_val_t alignment(size_t size) {
    return std::align_val_t(size < kPage ? alignof(std::max_align_t) : kPage);
  }
};

using Samples = std::vector<int16, LargePages<int16>>;

}  // namespace morva
