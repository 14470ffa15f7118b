/*
 * Names and tags the pool's owner and has it kept across scenes.
 */
#include "records/cached_info_pool.hpp"

namespace Dorrik {

void CachedInfoPool::Construct() {
    Owner().Name = platform::TypeName<CachedInfoPool>();
    Owner().KeepAcrossScenes();
    Owner().Tag = "DestroyWhenLogout";
}

}  // namespace Dorrik
