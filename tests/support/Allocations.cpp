#include "support/Allocations.h"

#include <cstdlib>
#include <new>

int Allocations::All = 0;

// These replace the standard ones in the whole test program.
void* operator new(std::size_t size) {
    ++Allocations::All;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}
void* operator new[](std::size_t size) {
    return operator new(size);
}
void operator delete[](void* memory) noexcept {
    std::free(memory);
}
void operator delete[](void* memory, std::size_t) noexcept {
    std::free(memory);
}
