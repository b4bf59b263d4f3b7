#pragma once
// A list that comes to rest with one cell in its middle, which may be larger than the others:
//     gates = &attach<CenterOnBig>("Panel/GateList");
// The template's `pad` lets the first and the last cell reach the middle.
#include "engine/scene/behaviour.hpp"

struct CenterOnBig : Behaviour {
    enum ScrollDir { Horizontal, Vertical } Dir = Horizontal;
    float MoveToCenterTime = 0.5f, CenterScale = 1.1f, UnCenterScale = 0.9f;
    std::function<void(int index)> centred;  // another cell has come to the middle

    int CurCenterChildIndex() const { return index; }
    Obj CurCenterChildItem() const { return cells().child(index); }
    void SetCenterChildIndex(int, float seconds = 0);
    void created() override;
    void update(float) override;

private:
    Obj cells() const { return ui["Viewport/Content"]; }
    int index = 0;
    bool held = false;
    float last = 0, restless = 0;  // where it was scrolled to; seconds until it counts as resting
};
