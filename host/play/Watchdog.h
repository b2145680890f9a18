// Turns an endless loop into a crash, whose stack tells where it was.
#pragma once

namespace host {

/// The program aborts once it has used so much more processor time, however long that takes on a busy
/// machine. Each call starts anew; 0 calls it off.
void abortAfterProcessorSeconds(int seconds);

}  // namespace host
