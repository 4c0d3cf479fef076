#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/base/Owner.h"

namespace engine {

/// Something to call later, together with its owner:
///
///     {this, &PopupShop::Buy}
///     {this, [this, i] { Buy(i); }}
///
/// Once the owner is destroyed, calling it does nothing. What is called may leave out all the arguments. Two
/// callbacks are equal when they name the same method of the same object, or are copies of one another.
template <class... Args>
class Callback {
 public:
    Callback() = default;
    template <class Object, class Function>
    Callback(Object* owner, Function function)
        : _body(std::make_shared<Bound<Object, Function>>(owner, std::move(function))) {}

    void operator()(Args... args) const {
        // The copy keeps the function alive when it drops its own last holder.
        if (std::shared_ptr<Body> body = _body; body && !body->OwnerLife.Over()) body->Call(args...);
    }

    explicit operator bool() const { return _body && !_body->OwnerLife.Over(); }
    bool operator==(const Callback& o) const {
        return _body == o._body || (_body && o._body && _body->Equals(*o._body));
    }

 private:
    struct Body {
        explicit Body(const Life& life) : OwnerLife(life) {}
        virtual ~Body() = default;
        virtual void Call(Args... args) = 0;
        virtual bool Equals(const Body& o) const = 0;
        Life OwnerLife;
    };

    template <class Object, class Function>
    struct Bound final : Body {
        Bound(Object* owner, Function function)
            : Body(owner->LifeOf()), Target(owner), What(std::move(function)) {}

        void Call(Args... args) override {
            auto keep = Target->weak_from_this().lock();
            constexpr bool IsMethod = std::is_member_function_pointer_v<Function>;
            if constexpr (IsMethod && std::is_invocable_v<Function, Object&, Args...>) {
                std::invoke(What, *Target, args...);
            } else if constexpr (IsMethod && std::is_invocable_v<Function, Object&>) {
                std::invoke(What, *Target);
            } else if constexpr (std::is_invocable_v<Function&, Args...>) {
                What(args...);
            } else if constexpr (std::is_invocable_v<Function&>) {
                What();
            } else {
                static_assert(!sizeof(Function),
                              "It takes other arguments than this callback is called with");
            }
        }

        bool Equals(const Body& o) const override {
            auto* other = dynamic_cast<const Bound*>(&o);
            if (!other || other->Target != Target) return false;
            if constexpr (std::is_member_function_pointer_v<Function>) return other->What == What;
            return false;
        }

        Object* Target;
        Function What;
    };

    std::shared_ptr<Body> _body;
};

}  // namespace engine
