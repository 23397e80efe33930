#pragma once
#include "runtime/services/ServiceAnswer.h"

// A window of the social network, from the game's call to its end. While any is open, `facebookRequest` of SocialNetworkController is set.
class SocialDialog : public Owner {
public:
    // What to hand to the network: it passes the answer on to `onAnswer`. When the game has been in front again for a while and none has
    // come, `onSilence` is called; an answer that comes later still counts.
    static OnServiceAnswer open(OnServiceAnswer onAnswer, Callback onSilence = {});

    SocialDialog(OnServiceAnswer onAnswer, Callback onSilence) : onAnswer(std::move(onAnswer)), onSilence(std::move(onSilence)) {}
    void build();

private:
    void watch(int secondsInFront);
    void hear(const ServiceAnswer& answer);
    void close();

    static inline int openCount = 0;

    const OnServiceAnswer onAnswer;
    const Callback onSilence;
    bool isOpen = true;
};
