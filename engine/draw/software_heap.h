#pragma once

namespace engine {

/// A software renderer asks for the same large blocks every frame. Giving them back to the system in between costs
/// more than drawing does. Its textures lie in our heap too, and the first touch of an atlas page's memory can take as
/// long as two frames. So the heap is kept ahead of need, and another thread has the system hand over what it has grown
/// by.
void keepMemoryReady();

}  // namespace engine
