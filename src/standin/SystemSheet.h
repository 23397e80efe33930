#pragma once
#include "runtime/core/Callback.h"
#include "runtime/display/Container.h"

// Stands in for the phone's own dialogs: one plain grey sheet above everything else. It says what would happen, and that it won't.
// While it is open the game is in the background. One that is asked for meanwhile waits its turn.
class SystemSheet : public Container {
public:
    // Who answers. Tests and robots get their answer on the next step and see no sheet; the game sets `byHand`.
    enum Answer { ok, cancel, byHand };
    static inline Answer answer = ok;
    static inline std::function<std::string()> language = [] { return "en"; };

    // `kind` names its texts in sheet.json: "sign_in", "permission", "pay", "request", "share", "email" or "page". `detail` is what
    // they speak of. `then` hears once, when the game is in front again, whether the player agreed.
    static void open(std::string kind, std::string detail, CallbackWith<bool> then);
    // The one that is open, with the buttons "$ok" and "$cancel" in its child "sheet"; none when there is none.
    static SystemSheet* current();

    SystemSheet(std::string kind, std::string detail, CallbackWith<bool> then)
        : kind(std::move(kind)), detail(std::move(detail)), then(std::move(then)) {}
    void close(bool isAgreed);

    const std::string kind, detail;

private:
    void appear();
    void listen(DisplayObject& button, bool agrees);
    void coverGame();

    const CallbackWith<bool> then;
};
