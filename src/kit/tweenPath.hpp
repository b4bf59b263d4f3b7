#pragma once
// Leads its object along the marks that a template holds, from the first to the last in a second, again and again:
//     attach<TweenPath>("Hand", ui["Marks"]);
#include <cmath>

#include "engine/scene/behaviour.hpp"

struct TweenPath : Behaviour {
    explicit TweenPath(Obj marks) : path(marks) {}

    void update(float dt) override {
        gone = std::fmod(gone + dt, 1.f);
        float left = 0;
        for (int i = 1; i < path.count(); i++) left += way(i);
        left *= gone;
        int next = 1;
        while (next + 1 < path.count() && left > way(next)) left -= way(next++);
        if (next >= path.count()) return;
        Point from = path.child(next - 1).place(), to = path.child(next).place();
        ui.moveTo(from + (to - from) * (left / std::max(1.f, way(next))));
    }

private:
    float way(int mark) const {  // to this mark, from the one before
        Point from = path.child(mark - 1).place(), to = path.child(mark).place();
        return std::hypot(to.x - from.x, to.y - from.y);
    }
    Obj path;
    float gone = 0;  // part of the way, 0 to 1
};
