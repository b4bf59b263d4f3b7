#pragma once
#include "engine/scene/behaviour.hpp"

// One plain object of a class, created at first use.
template <class T>
struct Singleton {
    static T& Instance() {
        static T one;
        return one;
    }
};

// Managers: one object of each class. The first use creates it, below a root that survives scene loads.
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
    // Set here and not by Instance(), since created() may already call that.
    MonoSingleton() { instance = this; }

private:
    void gone() final {
        if (instance == this) instance = nullptr;
    }
    inline static MonoSingleton* instance = nullptr;
};
