#pragma once

#include <utility>

namespace engine {

/// Does something when the block ends, however it ends. In a routine it also runs when the routine is
/// stopped, before the object is freed: `Finally allowInput = [this] { _input->ActivateInput(); };`
template <class Function>
class Finally {
 public:
    Finally(Function function) : _function(std::move(function)) {}
    Finally(const Finally&) = delete;
    Finally& operator=(const Finally&) = delete;
    ~Finally() { _function(); }

 private:
    Function _function;
};

}  // namespace engine
