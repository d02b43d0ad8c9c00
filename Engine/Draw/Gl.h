#pragma once
#include <SDL_opengles2.h>

namespace Engine {

#define ENGINE_GL_FUNCTIONS(F)                                                                               \
    F(AttachShader)                                                                                          \
    F(BindAttribLocation)                                                                                    \
    F(BindBuffer)                                                                                            \
    F(BindFramebuffer)                                                                                       \
    F(BindTexture)                                                                                           \
    F(BlendFunc)                                                                                             \
    F(BufferData) F(Clear) F(ClearColor) F(CompileShader) F(CreateProgram) F(CreateShader) F(DeleteBuffers)  \
        F(DeleteFramebuffers) F(DeleteProgram) F(DeleteShader) F(DeleteTextures) F(Disable) F(DrawElements)  \
            F(Enable) F(EnableVertexAttribArray) F(FramebufferTexture2D) F(GenBuffers) F(GenerateMipmap)     \
                F(GenFramebuffers) F(GenTextures) F(GetProgramInfoLog) F(GetProgramiv) F(GetUniformLocation) \
                    F(LinkProgram) F(ReadPixels) F(Scissor) F(ShaderSource) F(TexImage2D) F(TexParameteri)   \
                        F(TexSubImage2D) F(Uniform2f) F(Uniform1f) F(Uniform3f) F(UseProgram)                \
                            F(VertexAttribPointer) F(Viewport)

/// The functions of OpenGL that drawing needs, found when a window opens.
struct Gl {
#define F(name) decltype(&::gl##name) name = nullptr;
    ENGINE_GL_FUNCTIONS(F)
#undef F
    void Load();
};
extern Gl gl;

}  // namespace Engine
