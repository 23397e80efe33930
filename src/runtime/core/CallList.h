#pragma once
#include <algorithm>
#include <span>
#include <vector>

#include "runtime/core/Callback.h"

// Callbacks, called in the order in which they were added. During a call, removed ones are skipped, new ones wait for the next call, and
// the list itself may be destroyed.
template <class... Arguments>
class CallList {
public:
    using Member = CallbackWith<Arguments...>;

    // Adding the same method of the same object again keeps one entry, with the new callback.
    void add(Member member) {
        if (!state) state = std::make_shared<State>();
        for (auto& known : state->members) {
            if (known == member) {
                known = std::move(member);
                return;
            }
        }
        state->members.push_back(std::move(member));
    }

    // False when it was not in the list.
    bool remove(const Member& member) {
        for (auto& known : members()) {
            if (known && known == member) {
                known = {};
                return true;
            }
        }
        return false;
    }

    void clear() {
        for (auto& member : members()) member = {};
    }

    bool contains(const Member& member) const {
        return std::any_of(members().begin(), members().end(), [&](auto& known) { return known && known == member; });
    }

    bool empty() const {
        return std::none_of(members().begin(), members().end(), [](auto& known) { return bool(known); });
    }

    void call(Arguments... arguments) const {
        const auto kept = state;
        if (!kept) return;
        Calling calling(*kept);
        for (size_t i = 0, count = kept->members.size(); i < count; i++) {
            const auto member = kept->members[i];
            member(arguments...);
        }
    }

private:
    struct State {
        std::vector<Member> members;
        int calls = 0;
    };

    // Counts the running calls. The last one to end removes the empty entries.
    struct Calling {
        explicit Calling(State& state) : state(state) { state.calls++; }
        ~Calling() {
            if (--state.calls == 0) std::erase_if(state.members, [](auto& member) { return !member; });
        }
        State& state;
    };

    std::span<Member> members() const { return state ? std::span<Member>(state->members) : std::span<Member>(); }

    Ref<State> state;  // none before the first member
};
