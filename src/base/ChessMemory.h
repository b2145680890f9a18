// Blocks for file contents, handed from owner to owner as plain pointers.
#pragma once
#include <cstddef>
#include <memory>

/// Zero-filled; the size is rounded up to a multiple of 8. Release with ChessFree.
void* ChessAlloc(size_t size);

/// Returns null, to be written back into the pointer.
std::nullptr_t ChessFree(void* block);

struct ChessDeleter {
    void operator()(void* block) const { ChessFree(block); }
};

/// Owns a block from ChessAlloc or from a file read.
using ChessBlock = std::unique_ptr<char, ChessDeleter>;
