#pragma once
#include <pthread.h>

// As long as it lives, no thread can begin: each would need more memory than there can be.
struct NoThreads {
    NoThreads() { need(size_t(1) << 60); }
    ~NoThreads() { need(size_t(8) << 20); }

private:
    static void need(size_t stack) {
        pthread_attr_t each;
        pthread_attr_init(&each);
        pthread_attr_setstacksize(&each, stack);
        pthread_setattr_default_np(&each);
        pthread_attr_destroy(&each);
    }
};
