/*
 * Builds a shader program from two sources. Success is checked once, after linking, since a shader
 * that didn't compile makes the linking fail too.
 */
#include "engine/draw/shader.h"

#include <GLES3/gl3.h>

#include "engine/core/log.h"

namespace engine {
namespace {

GLuint compile(GLenum kind, const char* source) {
    GLuint shader = glCreateShader(kind);
    // The driver joins both parts. The version must be the very first line, so sources passed in
    // mustn't bring their own.
    const char* parts[]{"#version 300 es\nprecision highp float;\n", source};
    glShaderSource(shader, 2, parts, nullptr);
    glCompileShader(shader);
    return shader;
}

}  // namespace

uint32_t makeProgram(const char* vertexSource, const char* fragmentSource) {
    GLuint program = glCreateProgram(), vertex = compile(GL_VERTEX_SHADER, vertexSource),
           fragment = compile(GL_FRAGMENT_SHADER, fragmentSource);
    glAttachShader(program, vertex);
    glAttachShader(program, fragment);
    glLinkProgram(program);
    GLint good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    if (!good) {
        char words[1024] = "";
        // The first log with any words is reported: the vertex shader's, the fragment shader's,
        // then the linker's.
        glGetShaderInfoLog(vertex, sizeof words, nullptr, words);
        if (!words[0]) glGetShaderInfoLog(fragment, sizeof words, nullptr, words);
        if (!words[0]) glGetProgramInfoLog(program, sizeof words, nullptr, words);
        logError("the graphics driver refuses a shader: ", words);
        glDeleteProgram(program);
        program = 0;
    }
    // A linked program keeps its attached shaders alive until it is deleted itself.
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    return program;
}

}  // namespace engine
