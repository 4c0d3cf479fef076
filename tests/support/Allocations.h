#pragma once

/// Counts how often this thread has called `operator new` since this object was made.
class Allocations {
 public:
    Allocations() : _before(All) {}
    int Count() const { return All - _before; }

    static thread_local int All;  // others work beside the game

 private:
    int _before;
};
