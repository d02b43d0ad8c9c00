#pragma once
#include <SDL_opengles2.h>

namespace Engine {

// clang-format off
#define ENGINE_GL_FUNCTIONS(F) \
    F(AttachShader) F(BindAttribLocation) F(BindBuffer) F(BindFramebuffer) F(BindTexture) \
    F(BlendFunc) F(BufferData) F(Clear) F(ClearColor) F(CompileShader) F(CreateProgram) \
    F(CreateShader) F(DeleteBuffers) F(DeleteFramebuffers) F(DeleteProgram) F(DeleteShader) \
    F(DeleteTextures) F(Disable) F(DrawElements) F(Enable) F(EnableVertexAttribArray) \
    F(Finish) F(FramebufferTexture2D) F(GenBuffers) F(GenFramebuffers) F(GenTextures) F(GenerateMipmap) \
    F(GetProgramInfoLog) F(GetProgramiv) F(GetUniformLocation) F(LinkProgram) F(ReadPixels) \
    F(Scissor) F(ShaderSource) F(TexImage2D) F(TexParameteri) F(TexSubImage2D) F(Uniform1f) \
    F(Uniform2f) F(Uniform3f) F(Uniform4f) F(UseProgram) F(VertexAttribPointer) F(Viewport)
// clang-format on

/// The functions of OpenGL that drawing needs, found when a window opens.
struct Gl {
#define F(name) decltype(&::gl##name) name = nullptr;
    ENGINE_GL_FUNCTIONS(F)
#undef F
    void Load();
};
extern Gl gl;

/// While it lives, drawing and reading go to a texture instead of the screen.
class GlCanvas {
public:
    explicit GlCanvas(GLuint texture, int level = 0);
    ~GlCanvas();
    GlCanvas(const GlCanvas&) = delete;
    GlCanvas& operator=(const GlCanvas&) = delete;

private:
    GLuint frame;
};

}  // namespace Engine
