#pragma once
#include "engine/scene/behaviour.hpp"

// One plain object of each class, made at first use.
template <class T>
struct Singleton {
    static T& Instance() {
        static T one;
        return one;
    }
};

// Managers. There is one of each: the first use makes it, below one root that survives scene loads.
//     struct HeartBeat : MonoSingleton<HeartBeat> { void update(float) override; … };
//     HeartBeat::Instance().beat();
template <class T>
struct MonoSingleton : Behaviour {
    static T& Instance() {
        if (!instance) {
            Obj managers = findRoot("MonoSingleton");
            if (!managers) managers = makeRoot("MonoSingleton").keep();
            ::attach<T>(makeRoot(std::string(typeName<T>())).moveInto(managers));
        }
        return static_cast<T&>(*instance);
    }
    static bool IsInstanceValid() { return instance; }

protected:
    // Here and not after its hooks, since created() may read Instance already.
    MonoSingleton() { instance = this; }

private:
    void gone() final {
        if (instance == this) instance = nullptr;
    }
    inline static MonoSingleton* instance = nullptr;
};
