#pragma once
#include "kit/kit.hpp"
#include "net/evolve.hpp"

// The lobby's evolve tab: the tree of nodes (qi ling), and the book of all skills (fa shu shu).
struct UI_EvolveWindow : Window<UI_EvolveWindow> {
    static constexpr int tree = 0, book = 1;

    void created() override;
    void shown() override { Init(tree); }
    void changed() override;
    void Init(int page);

private:
    void SetEuvData(Obj row, const FightProxy::EvolveUI&);
    void tellNode(Obj node, FightProxy::EvolveUI, FightProxy::Evolve track);
    Routine unlock(Obj node, FightProxy::Evolve track, int id);

    Tabs pages;
    Obj rows;
    int showIndex = 0;  // the last unlocked node, where the tree opens
};
