/*
 * Finds the OpenGL functions by name through SDL, and sends drawing to a texture by way of a
 * framebuffer.
 */
#include "Engine/Draw/Gl.h"

#include <SDL.h>

namespace Engine {

Gl gl;

void Gl::Load() {
#define F(name) name = reinterpret_cast<decltype(name)>(SDL_GL_GetProcAddress("gl" #name));
    ENGINE_GL_FUNCTIONS(F)
#undef F
}

GlCanvas::GlCanvas(GLuint texture, int level) {
    gl.GenFramebuffers(1, &frame);
    gl.BindFramebuffer(GL_FRAMEBUFFER, frame);
    gl.FramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, level);
}

// Goes back to the screen, not to an outer canvas.
GlCanvas::~GlCanvas() {
    gl.BindFramebuffer(GL_FRAMEBUFFER, 0);
    gl.DeleteFramebuffers(1, &frame);
}

}  // namespace Engine
