/*
 * Allocates zeroed blocks in units of 8 bytes: 9 becomes 16.
 */
#include "base/ChessMemory.h"

#include <cstdlib>

void* ChessAlloc(size_t size) {
    return std::calloc(size / 8 + (size % 8 != 0), 8);
}

std::nullptr_t ChessFree(void* block) {
    std::free(block);
    return nullptr;
}
