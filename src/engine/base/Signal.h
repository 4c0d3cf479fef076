#pragma once

#include <memory>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/base/Log.h"

namespace engine {

/// A public callback field that many can subscribe to. Handlers run in the order of their subscription; those
/// added or removed while it is being raised are not called in that raise. The same handler can be added
/// twice, removing an absent one does nothing, and a subscription ends with its owner. Copying a record
/// copies no subscribers.
template <class... Args>
class Signal {
 public:
    Signal() = default;
    Signal(const Signal&) {}
    Signal& operator=(const Signal&) { return *this; }

    void Add(Callback<Args...> handler) {
        if (!_list) _list = std::make_shared<List>();
        auto& entries = _list->Entries;
        // What is seldom raised would otherwise gather the subscriptions of all who ever came and went.
        if (entries.size() == entries.capacity()) _list->DropEnded();
        entries.push_back(std::move(handler));
    }
    template <class Object, class Function>
    void Add(Object* owner, Function function) {
        Add(Callback<Args...>(owner, std::move(function)));
    }

    /// Takes off the latest subscription of this handler.
    void Remove(const Callback<Args...>& handler) {
        if (!_list) return;
        auto& entries = _list->Entries;
        for (std::size_t i = entries.size(); i-- > 0;) {
            if (!(entries[i] == handler) || !entries[i]) continue;
            if (_list->Raising) {
                entries[i] = {};  // its place stays until nobody walks the list
            } else {
                entries.erase(entries.begin() + i);
            }
            return;
        }
    }
    template <class Object, class Function>
    void Remove(Object* owner, Function function) {
        Remove(Callback<Args...>(owner, std::move(function)));
    }

    void Clear() {
        if (!_list) return;
        for (auto& entry : _list->Entries) entry = {};
    }

    bool HasHandlers() const {
        if (!_list) return false;
        for (auto& entry : _list->Entries) {
            if (entry) return true;
        }
        return false;
    }

    /// An exception of a handler is logged, and the next handler is called.
    void Raise(Args... args) const { TryRaise(args...); }
    /// As `Raise`; false when there was an exception.
    bool TryRaise(Args... args) const {
        bool allWent = true;
        Walk([&](const Callback<Args...>& handler) {
            try {
                handler(args...);
            } catch (...) {
                LogCurrentException("Signal");
                allWent = false;
            }
        });
        return allWent;
    }

 private:
    struct List {
        std::vector<Callback<Args...>> Entries;
        int Raising = 0;

        void DropEnded() {
            if (Raising == 0) std::erase_if(Entries, [](auto& entry) { return !entry; });
        }
    };

    template <class Call>
    void Walk(Call call) const {
        // The signal itself may be destroyed by one of its handlers, the list may not.
        std::shared_ptr<List> list = _list;
        if (!list) return;
        struct Raise {
            List& list;
            explicit Raise(List& list) : list(list) { ++list.Raising; }
            ~Raise() {
                --list.Raising;
                list.DropEnded();
            }
        } raise(*list);
        for (std::size_t i = 0, count = list->Entries.size(); i < count; ++i) {
            // A copy, because the list may grow under the call.
            if (Callback<Args...> handler = list->Entries[i]) call(handler);
        }
    }

    std::shared_ptr<List> _list;
};

}  // namespace engine
