// Whether a row or table has a hook of a certain name. The answer is yes also for one that is private or has other parameters:
// running it then fails to compile, where it would otherwise be skipped without a word.
#pragma once

namespace Dorrik::detail {

// A name that a class and this structure both have is ambiguous in a class derived from the two.
#define HOOK(hook)                          \
    struct Named##hook {                    \
        int hook;                           \
    };                                      \
    template <class T>                      \
    struct Probe##hook : T, Named##hook {}; \
    template <class T>                      \
    concept Has##hook = !requires {         \
        &Probe##hook<T>::hook;              \
    };

HOOK(PostInit)
HOOK(PostResolve)
HOOK(CacheCfgInit)
HOOK(PostProviderReady)
#undef HOOK

}  // namespace Dorrik::detail
