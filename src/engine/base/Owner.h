#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {

/// The part of an object that outlives it and says whether it is still there. Single-threaded, like the game.
class Life {
 public:
    Life() : _state(new State) {}
    Life(const Life& o) : _state(o._state) { ++_state->Holders; }
    Life& operator=(Life o) { return std::swap(_state, o._state), *this; }
    ~Life() {
        if (--_state->Holders == 0) delete _state;
    }

    /// Stands for nothing; shared by all empty references.
    static const Life& None() {
        static const Life none;
        return none;
    }

    bool Over() const { return _state->Over; }
    void End() { _state->Over = true; }
    /// How many routines run on the object or are members of it; lets the others skip the search for them.
    int& Routines() const { return _state->Routines; }
    bool operator==(const Life& o) const { return _state == o._state; }

 private:
    struct State {
        std::uint32_t Holders = 1;
        int Routines = 0;
        bool Over = false;
    };
    State* _state;
};

/// Whatever callbacks and routines can belong to. Scene objects and components are owners; a plain class
/// becomes one by deriving from it. Once the owner is destroyed its callbacks do nothing, `Ref`s to it read
/// as none and its routines have ended. A copy is an owner of its own.
class Owner : public std::enable_shared_from_this<Owner> {
 public:
    Owner() = default;
    Owner(const Owner&) : std::enable_shared_from_this<Owner>() {}
    Owner& operator=(const Owner&) { return *this; }
    virtual ~Owner() { _life.End(); }

    const Life& LifeOf() const { return _life; }

 private:
    Life _life;
};

[[noreturn]] void ThrowEmptyReference(std::string_view type);

/// The name of a type as it is written in the code; works for classes that are only declared.
template <class T>
constexpr std::string_view TypeName() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("T = ") + 4);
    return text.substr(0, text.size() - 1);
}

/// A weak reference to a scene object, a component (by class or interface) or any other owner: it reads as
/// none once the object is destroyed. Using it then throws, which ends the call that did so and not the game.
template <class T>
class Ref {
 public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) { Set(target); }
    Ref(T& target) { Set(&target); }
    template <class U>
    requires(!std::is_same_v<T, U> && std::is_convertible_v<U*, T*>) Ref(const Ref<U>& o) { Set(o.Get()); }

    T* Get() const { return _target && !_life.Over() ? _target : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* target = Get()) return *target;
        ThrowEmptyReference(TypeName<T>());
    }
    explicit operator bool() const { return Get() != nullptr; }
    bool operator==(const Ref& o) const { return Get() == o.Get(); }
    bool operator==(const T* o) const { return Get() == o; }
    bool operator==(std::nullptr_t) const { return Get() == nullptr; }

 private:
    void Set(T* target) {
        if (!target) return;
        _target = target;
        if constexpr (std::is_base_of_v<Owner, std::remove_const_t<T>>) {
            _life = target->LifeOf();
        } else {
            _life = dynamic_cast<const Owner&>(*target).LifeOf();
        }
    }

    Life _life = Life::None();
    T* _target = nullptr;
};

/// A reference that content may leave open.
template <class T>
class Optional : public Ref<T> {
 public:
    using Ref<T>::Ref;
};

}  // namespace engine
