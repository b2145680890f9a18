// In a virtual machine the first touch of fresh memory costs more than decoding the picture that goes there.
#pragma once

namespace host {

/// Makes the heap keep what is freed, and has its first part touched in the background while the game starts.
void warmTheHeap();

}  // namespace host
