#pragma once
#include "engine/window/GpuGlobal.h"
#include "meta/map/MapController.h"
#include "runtime/time/LocalTime.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"
#include "tests/meta/social/Players.h"
#include "tests/meta/store/Customer.h"

// Two players who can pay, for the offers that the phone never opens by itself.
class Offers : public TwoPlayers {
protected:
    Offers() {
        useSmallScreen();
        setTime(12, 0, 0);
    }

    // On a day of the spring sale.
    static void setTime(int hours, int minutes, int seconds) { Steps::setDate(LocalTime{2027, 2, 25, hours, minutes, seconds}.date()); }

    void play(const std::string& name, const std::function<void()>& then) {
        TwoPlayers::play(name, [&] {
            closeWindows();
            then();
        });
    }

    // The topmost window that is a live clip, or none.
    static Clip* liveWindow() {
        Clip* top = nullptr;
        for (const auto& child : GpuGlobal::FRONT->children()) {
            const auto* const layer = dynamic_cast<Container*>(child.get());
            if (!layer || layer->children().empty()) continue;
            if (auto* const clip = dynamic_cast<Clip*>(layer->children().back().get())) top = clip;
        }
        return top;
    }
    static std::string liveWindowName() { return liveWindow() ? liveWindow()->name : ""; }
    static void tapLive(std::string_view part, double seconds = 2) {
        if (!liveWindow()) throw std::runtime_error(Text::join("no window for ", part));
        tap(liveWindow()->child(part));
        Steps::advance(seconds);
    }
};
