#pragma once
#include <array>
#include <cstring>
#include <functional>
#include <type_traits>
#include <typeindex>

#include "runtime/core/Owner.h"

// What to call later, and for whom: {this, &Window::onClose} or {this, [this] { … }}.
// It keeps its object alive and does nothing once that object has ended. The function takes all arguments or none.
template <class... Arguments>
class CallbackWith {
public:
    CallbackWith() = default;

    template <class T, class Function>
    CallbackWith(T* object, Function function) : CallbackWith(refTo(object), std::move(function)) {}

    template <class T, class Function>
    CallbackWith(const Ref<T>& object, Function function) {
        if constexpr (std::is_member_function_pointer_v<Function>) {
            target = known(object, function, bind(function, object.get()));
        } else {
            target = known(object, function, bind(function));
        }
    }

    // Calls `between`, but compares equal to {object, method}: a list finds and removes it by that.
    template <class T, class Method, class Between>
    CallbackWith(const Ref<T>& object, Method method, Between between) : target(known(object, method, std::move(between))) {}

    // Safe also when the call destroys this callback.
    void operator()(Arguments... arguments) const {
        const auto kept = target;
        if (kept && !kept->object->hasEnded()) kept->call(arguments...);
    }

    // False when it is empty or its object has ended.
    explicit operator bool() const { return target && !target->object->hasEnded(); }

    // The same method, or the same lambda in the source, of the same object.
    bool operator==(const CallbackWith& other) const {
        if (!target || !other.target) return target == other.target;
        return target->identity == other.target->identity && target->type == other.target->type && target->method == other.target->method;
    }

    bool isFor(const Owner* object) const { return target && target->object.get() == object; }

private:
    struct Target {
        Ref<Owner> object;
        const void* identity;
        std::type_index type;
        std::array<char, 16> method;
        std::function<void(Arguments...)> call;
    };

    template <class T, class Function>
    static Ref<const Target> known(const Ref<T>& object, Function function, std::function<void(Arguments...)> call) {
        auto made = std::make_shared<Target>(Target{object, object.get(), typeid(Function), {}, std::move(call)});
        if constexpr (std::is_member_function_pointer_v<Function>) std::memcpy(made->method.data(), &function, sizeof function);
        return made;
    }

    // `self` is the object of a method, nothing for a lambda.
    template <class Function, class... Self>
    static std::function<void(Arguments...)> bind(Function function, Self... self) {
        if constexpr (std::is_invocable_v<Function&, Self..., Arguments...>) {
            return [=](Arguments... arguments) mutable { std::invoke(function, self..., arguments...); };
        } else {
            static_assert(std::is_invocable_v<Function&, Self...>, "the function takes other arguments than are offered");
            return [=](Arguments...) mutable { std::invoke(function, self...); };
        }
    }

    Ref<const Target> target;
};

using Callback = CallbackWith<>;
