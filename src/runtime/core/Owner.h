#pragma once
#include <memory>
#include <utility>

// A reference that keeps what it points at alive.
template <class T>
using Ref = std::shared_ptr<T>;

// Base class of every object that callbacks reach. A waiting callback keeps its object alive; after end() it does nothing.
class Owner : public std::enable_shared_from_this<Owner> {
public:
    Owner() = default;
    Owner(const Owner&) = delete;
    Owner& operator=(const Owner&) = delete;
    virtual ~Owner() = default;

    // Called by destroy(): from now on no callback reaches this object.
    void end() { over = true; }
    bool hasEnded() const { return over; }

private:
    bool over = false;
};

// Constructs an object, then calls its build(), if it has one. Callbacks to the object can be created there, but not in its constructor.
template <class T, class... Arguments>
Ref<T> make(Arguments&&... arguments) {
    auto made = std::make_shared<T>(std::forward<Arguments>(arguments)...);
    if constexpr (requires { made->build(); }) made->build();
    return made;
}

// A reference to an object from inside its own methods, also as one of its interfaces.
template <class T>
Ref<T> refTo(T* self) {
    return Ref<T>(self->shared_from_this(), self);
}

// The only object of a service: created at first use and never freed, so that it outlives all its callers.
template <class T>
T& single() {
    static const auto* const one = new Ref<T>(std::make_shared<T>());
    return **one;
}
