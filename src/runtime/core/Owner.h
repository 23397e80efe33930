#pragma once
#include <memory>
#include <utility>

// A reference that keeps what it points at alive.
template <class T>
using Ref = std::shared_ptr<T>;

// Whoever can be called back later: by a tween, a timer, a button, the event bus, a server's reply.
// Whoever waits stays alive; whoever has ended hears nothing more.
class Owner : public std::enable_shared_from_this<Owner> {
public:
    Owner() = default;
    Owner(const Owner&) = delete;
    Owner& operator=(const Owner&) = delete;
    virtual ~Owner() = default;

    // From now on no callback reaches this object: the last act of every destroy().
    void end() { over = true; }
    bool hasEnded() const { return over; }

private:
    bool over = false;
};

// Makes a thing and starts it. A constructor neither waits nor calls out: that is the work of build().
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

// The one object of a service: made at first use, never freed, so that it outlives whoever calls it last.
template <class T>
T& single() {
    static const auto* const one = new Ref<T>(std::make_shared<T>());
    return **one;
}
