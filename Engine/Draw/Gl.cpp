#include "Engine/Draw/Gl.h"

#include <SDL.h>

namespace Engine {

Gl gl;

void Gl::Load() {
#define F(name) name = reinterpret_cast<decltype(name)>(SDL_GL_GetProcAddress("gl" #name));
    ENGINE_GL_FUNCTIONS(F)
#undef F
}

}  // namespace Engine
