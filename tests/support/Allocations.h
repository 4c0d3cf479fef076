#pragma once

/// Counts how often `operator new` was called since this object was made.
class Allocations {
 public:
    Allocations() : _before(All) {}
    int Count() const { return All - _before; }

    static int All;

 private:
    int _before;
};
