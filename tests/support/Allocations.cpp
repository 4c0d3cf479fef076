#include "support/Allocations.h"

#include <cstdlib>
#include <new>

thread_local int Allocations::All = 0;

// These replace the standard ones in the whole test program. All forms are here, because the address
// sanitizer has its own for those left out, and they do not go together.
void* operator new(std::size_t size, const std::nothrow_t&) noexcept {
    ++Allocations::All;
    return std::malloc(size);
}
void* operator new(std::size_t size) {
    if (void* memory = operator new(size, std::nothrow)) return memory;
    throw std::bad_alloc();
}
void* operator new[](std::size_t size, const std::nothrow_t&) noexcept {
    return operator new(size, std::nothrow);
}
void* operator new[](std::size_t size) { return operator new(size); }

void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }
void operator delete[](void* memory) noexcept { std::free(memory); }
void operator delete[](void* memory, std::size_t) noexcept { std::free(memory); }
