#pragma once

#include <utility>

#include "engine/base/Log.h"

namespace engine {

/// Does something when the block ends, however it ends. In a routine it also runs when the routine is
/// stopped, before the object is freed: `Finally allowInput = [this] { _input->ActivateInput(); };`
/// An exception in it is logged: it may run while another one is under way.
template <class Function>
class Finally {
 public:
    Finally(Function function) : _function(std::move(function)) {}
    Finally(const Finally&) = delete;
    Finally& operator=(const Finally&) = delete;
    ~Finally() {
        try {
            _function();
        } catch (...) {
            LogCurrentException("Finally");
        }
    }

 private:
    Function _function;
};

}  // namespace engine
