/*
 * Draws a canvas's finished list through OpenGL ES 3 with one program, one vertex layout and one
 * texture array, so that between draw calls only the scissor box changes. `open` creates these
 * objects, and `show` and `capture` hand the list to `State::draw`, which uploads new atlas
 * texels, then indices and vertices, and then draws. Buffers, program and texture array stay bound
 * from one frame to the next, so code added here must not leave others bound in their place.
 * Colours leave the shader multiplied by alpha, which the blend function expects.
 */
#include "engine/gpu.h"

#include <GLES3/gl3.h>

#include <cstddef>
#include <cstdio>

#include "engine/draw_list.h"

namespace {

using Vertex = DrawList::Vertex;
using Quad = DrawList::Quad;
using Clip = DrawList::Clip;

// Vertices carry integers that are scaled back here. For a picture, `where` counts sixteenths of a
// texel, so 40 is texel 2.5; for a shape, 0 to 65535 covers about -8 to 8, with 32768 at the
// centre. A light of 4096 leaves a colour as it is, and larger values brighten it. `part` is
// widened to whole texels, and `flat` keeps it from being interpolated.
const char* vertex_shader = R"(#version 300 es
layout(location = 0) in vec2 place;
layout(location = 1) in vec2 where;
layout(location = 2) in vec4 seen;
layout(location = 3) in vec4 light;
layout(location = 4) in vec4 kind;
uniform vec4 view;
out highp vec2 at;
flat out highp vec4 part;
out mediump vec4 tint;
flat out highp vec4 traits;  // page, flash, glow, whether it is a shape
void main() {
  bool shape = kind.w > 0.0;
  gl_Position = vec4(place * view.xy + view.zw, 0.0, 1.0);
  at = shape ? where / 4096.0 - 8.0 : where / 16.0;
  part = shape ? seen / 65535.0 : vec4(floor(seen.xy / 16.0), ceil(seen.zw / 16.0));
  tint = light / 4096.0;
  traits = vec4(kind.x, kind.yzw / 255.0);
}
)";

// Keeps pixel art sharp at any scale: texels are only blended within the screen pixel on their
// border. Strongly reduced pictures are sampled four times per pixel.
const char* fragment_shader = R"(#version 300 es
precision highp float;
uniform highp sampler2DArray pages;
in highp vec2 at;
flat in highp vec4 part;
in mediump vec4 tint;
flat in highp vec4 traits;
out mediump vec4 result;

vec4 round_shape(vec2 right, vec2 down) {
  float far = length(at);
  vec2 outward = at / max(far, 0.0001);
  float soft = max(length(vec2(dot(outward, right), dot(outward, down))), 0.00001);
  float cover = clamp((1.0 - far) / soft + 0.5, 0.0, 1.0);
  if (part.x > 0.0) cover -= clamp((part.x - far) / soft + 0.5, 0.0, 1.0);
  return vec4(cover);
}

vec4 texel(vec2 place, vec2 pixel) {
  vec2 border = floor(place + 0.5);
  place = border + clamp((place - border) / pixel, -0.5, 0.5);
  place = clamp(place, part.xy + 0.5, part.zw - 0.5);
  return textureLod(pages, vec3(place / vec2(textureSize(pages, 0).xy), traits.x), 0.0);
}

vec4 picture(vec2 right, vec2 down) {
  vec2 pixel = max(sqrt(right * right + down * down), 0.00001);
  if (max(pixel.x, pixel.y) < 1.3) return texel(at, pixel);
  vec2 a = (right + down) / 4.0, b = (right - down) / 4.0;
  pixel /= 2.0;
  return (texel(at + a, pixel) + texel(at - a, pixel) + texel(at + b, pixel) +
          texel(at - b, pixel)) / 4.0;
}

void main() {
  vec2 right = dFdx(at), down = dFdy(at);
  vec4 colour = traits.w > 0.0 ? round_shape(right, down) : picture(right, down);
  colour.rgb = mix(colour.rgb, colour.aaa, traits.y);
  vec3 lit = min(colour.rgb * tint.rgb, colour.aaa) * tint.a;
  result = vec4(lit, colour.a * tint.a * (1.0 - traits.z));
}
)";

// Returns 0 after a failure. `make` goes on with that 0, because linking then fails too and is
// checked there.
GLuint compile(GLenum kind, const char* source) {
  GLuint shader = glCreateShader(kind);
  glShaderSource(shader, 1, &source, nullptr);
  glCompileShader(shader);
  GLint good = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
  if (good) return shader;
  // Starts as an empty string, so it can be printed even if the driver writes no log.
  char log[1024] = "";
  glGetShaderInfoLog(shader, sizeof log, nullptr, log);
  std::fprintf(stderr, "The graphics card refuses a shader: %s\n", log);
  return 0;
}

// A texture that can be drawn into, as long as this object lives.
class Sheet {
 public:
  // Leaves its frame buffer bound; only the texture binding of unit 0 is preserved.
  Sheet(int w, int h) {
    glGenTextures(1, &texture_);
    glActiveTexture(GL_TEXTURE1);  // the first one stays bound to the pages of the atlas
    glBindTexture(GL_TEXTURE_2D, texture_);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, w, h);
    glActiveTexture(GL_TEXTURE0);
    glGenFramebuffers(1, &frame_);
    glBindFramebuffer(GL_FRAMEBUFFER, frame_);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture_, 0);
  }
  ~Sheet() {
    glDeleteTextures(1, &texture_);
    glDeleteFramebuffers(1, &frame_);
  }
  // A copy would delete the same OpenGL objects a second time.
  Sheet(const Sheet&) = delete;
  Sheet& operator=(const Sheet&) = delete;
  GLuint frame() const { return frame_; }

 private:
  GLuint texture_ = 0, frame_ = 0;
};

// The current render target and viewport. Only changes are sent, because each call is expensive in
// a browser.
struct Viewport {
  GLuint frame = 0;
  // Zero until the first draw and after a reset. No list that `show` passes on has this size, so
  // the next draw sends everything.
  int w = 0, h = 0;
  bool flip = false;
  Colour clear;
  bool operator==(const Viewport&) const = default;
};

}  // namespace

struct Gpu::State {
  GLuint program = 0, vertices = 0, indices = 0, layout = 0, pages = 0;
  GLint view = -1, window = 0;  // on some phones the window is not frame buffer 0
  // Layers that `pages` has room for, whether or not they are filled.
  int page_count = 0;
  // How many the index buffer has room for, not how many were drawn last.
  size_t indexed = 0;  // quads
  Viewport viewport;

  bool make();
  void drop();
  void grow(int count);
  void upload();
  void index(size_t quads);
  void draw(const DrawList& list, GLuint screen, bool upwards);
};

// The window's frame buffer must be bound when this is called, because its name is taken from the
// current binding. After a failure the objects made so far remain, and `open` frees them through
// `close`.
bool Gpu::State::make() {
  GLuint first = compile(GL_VERTEX_SHADER, vertex_shader);
  GLuint second = compile(GL_FRAGMENT_SHADER, fragment_shader);
  program = glCreateProgram();
  glAttachShader(program, first);
  glAttachShader(program, second);
  glLinkProgram(program);
  // They are only marked for deletion and live on as long as the program they are attached to.
  glDeleteShader(first);
  glDeleteShader(second);
  GLint good = 0;
  glGetProgramiv(program, GL_LINK_STATUS, &good);
  if (!good) {
    std::fprintf(stderr, "The graphics card can't draw the game, so nothing will be seen.\n");
    return false;
  }
  view = glGetUniformLocation(program, "view");
  glGetIntegerv(GL_FRAMEBUFFER_BINDING, &window);

  glGenVertexArrays(1, &layout);
  // Stays bound for good: it remembers the index buffer and the attributes, so `index` and `draw`
  // can fill the buffers without binding them again.
  glBindVertexArray(layout);
  glGenBuffers(1, &vertices);
  glGenBuffers(1, &indices);
  glBindBuffer(GL_ARRAY_BUFFER, vertices);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
  auto attribute = [](GLuint number, int size, GLenum type, size_t at) {
    glEnableVertexAttribArray(number);
    // GL_FALSE passes integers on as plain numbers, 4096 as 4096.0, because the vertex shader does
    // the scaling itself.
    glVertexAttribPointer(number, size, type, GL_FALSE, sizeof(Vertex),
                          reinterpret_cast<const void*>(at));
  };
  attribute(0, 2, GL_FLOAT, offsetof(Vertex, x));
  attribute(1, 2, GL_UNSIGNED_SHORT, offsetof(Vertex, at));
  attribute(2, 4, GL_UNSIGNED_SHORT, offsetof(Vertex, part));
  attribute(3, 4, GL_UNSIGNED_SHORT, offsetof(Vertex, light));
  attribute(4, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, kind));

  // Nothing else uses the context, so this is set only once.
  glUseProgram(program);
  glEnable(GL_SCISSOR_TEST);
  glEnable(GL_BLEND);
  // The picture behind is only dimmed by the alpha written. A full glow writes alpha 0, so its
  // light is purely added.
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  return true;
}

// Names that are still 0 are ignored by OpenGL, so this also works after `make` has failed
// halfway. The context that made the objects must be current.
void Gpu::State::drop() {
  glDeleteProgram(program);
  glDeleteBuffers(1, &vertices);
  glDeleteBuffers(1, &indices);
  glDeleteVertexArrays(1, &layout);
  glDeleteTextures(1, &pages);
}

// Copies the old pages into a larger texture array.
void Gpu::State::grow(int count) {
  GLuint old = pages;
  glGenTextures(1, &pages);
  glBindTexture(GL_TEXTURE_2D_ARRAY, pages);
  // This storage can't be resized later, which is why growing needs a new texture.
  glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_RGBA8, Atlas::PAGE_W, Atlas::PAGE_H, count);
  for (GLenum way : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
    glTexParameteri(GL_TEXTURE_2D_ARRAY, way, GL_CLAMP_TO_EDGE);
  for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
    glTexParameteri(GL_TEXTURE_2D_ARRAY, filter, GL_LINEAR);
  if (old) {
    GLuint frame = 0;
    glGenFramebuffers(1, &frame);
    // Only the binding for reading changes. The one for drawing must stay as `viewport` records
    // it, or `draw` would skip binding the window again.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    for (int i = 0; i < page_count; ++i) {
      glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, old, 0, i);
      glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, i, 0, 0, Atlas::PAGE_W, Atlas::PAGE_H);
    }
    glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &old);
  }
  page_count = count;
}

void Gpu::State::upload() {
  Atlas& atlas = Atlas::get();
  // The first picture comes sooner with only the pages that it needs. The second one gets all,
  // because every run fills them, and growing would stop it for a moment.
  if (page_count < Atlas::MAX_PAGES)
    grow(page_count == 0 ? std::max(atlas.pages(), 1) : Atlas::MAX_PAGES);
  // `first` is where the rectangle starts in `texels`, so both lists have to be emptied together.
  for (const Atlas::Upload& u : atlas.uploads)
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, u.x, u.y, u.page, u.w, u.h, 1, GL_RGBA,
                    GL_UNSIGNED_BYTE, &atlas.texels[u.first]);
  atlas.uploads.clear();
  atlas.texels.clear();
}

// All quads have the same index pattern, so the indices are only uploaded once. In a browser they
// would cost as much as the vertices.
void Gpu::State::index(size_t quads) {
  // Room grows to twice the need, so that slowly growing lists don't rebuild it each time: 100
  // quads make room for 4096, 5000 for 10000.
  if (quads <= indexed) return;
  indexed = std::max<size_t>(2 * quads, 4096);
  std::vector<uint32_t> all;
  all.reserve(indexed * 6);
  // Quad 1 gets 4, 5, 6 and 4, 6, 7, so the four vertices of a quad must go round its edge in
  // order. 16-bit indices would end after 16384 quads.
  for (uint32_t first = 0; first < indexed * 4; first += 4)
    for (uint32_t corner : {0, 1, 2, 0, 2, 3}) all.push_back(first + corner);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(all.size() * sizeof(uint32_t)), all.data(),
               GL_STATIC_DRAW);
}

// The window's rows are stored from bottom to top, those of a captured picture from top to bottom.
void Gpu::State::draw(const DrawList& list, GLuint screen, bool upwards) {
  upload();
  index(list.sent.size());
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(list.sent.size_bytes()), list.sent.data(),
               GL_STREAM_DRAW);

  const int w = list.width, h = list.height;
  const Viewport wanted{screen, w, h, upwards, list.background};
  if (wanted != viewport) {
    const Colour& clear = list.background;
    glBindFramebuffer(GL_FRAMEBUFFER, screen);
    glViewport(0, 0, w, h);
    // Turns pixels into the range -1 to 1. In a window 600 high, y = 0 becomes 1 and y = 600
    // becomes -1; for a capture it is the other way round.
    glUniform4f(view, 2 / float(w), (upwards ? -2 : 2) / float(h), -1, upwards ? 1 : -1);
    glClearColor(clear.r * clear.a, clear.g * clear.a, clear.b * clear.a, clear.a);
    viewport = wanted;
  }
  // Clearing obeys the scissor box, which still has the clip of the last draw call.
  glScissor(0, 0, w, h);
  glClear(GL_COLOR_BUFFER_BIT);
  for (const DrawList::DrawCall& call : list.calls) {
    const Clip& c = call.clip;
    // OpenGL counts from the lowest row of the window: a clip from 10 to 30 in a height of 600
    // starts at 570 and is 20 high.
    glScissor(c.left, upwards ? h - c.bottom : c.top, c.right - c.left, c.bottom - c.top);
    glDrawElements(GL_TRIANGLES, GLsizei(call.count * 6), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(size_t(call.first) * 6 * sizeof(uint32_t)));
  }
}

// Can be called again at any time while the context is current, since it closes first. After a
// failure `state_` is null, which `show` and `capture` check.
bool Gpu::open() {
  close();
  state_ = new State;
  if (!state_->make()) {
    close();
    return false;
  }
  Atlas::get().forget();
  Atlas::get().has_card = true;
  return true;
}

void Gpu::close() {
  if (!state_) return;
  state_->drop();
  delete state_;
  state_ = nullptr;
  Atlas::get().has_card = false;
}

// Skips `drop`, because in the new context the old numbers may belong to other objects. `state_`
// is cleared before `open`, whose call of `close` would otherwise delete them after all.
void Gpu::forget() {
  if (!state_) return;
  delete state_;  // its object names are invalid
  state_ = nullptr;
  open();
}

void Gpu::show(Canvas& canvas) {
  DrawList& list = *canvas.list_;
  list.finish();
  if (state_ && list.width > 0 && list.height > 0) state_->draw(list, GLuint(state_->window), true);
}

// The result has the list's size even without a graphics card, and its colours are no longer
// multiplied by alpha.
Pixels Gpu::capture(Canvas& canvas) {
  DrawList& list = *canvas.list_;
  list.finish();
  Pixels pixels(list.width, list.height);
  if (!state_ || pixels.empty()) return pixels;
  Sheet sheet(list.width, list.height);
  state_->draw(list, sheet.frame(), false);
  glReadPixels(0, 0, list.width, list.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data.data());
  // The sheet's frame buffer is deleted on return, and OpenGL then falls back to number 0.
  // Forgetting the viewport makes the next `show` bind the window again.
  state_->viewport = {};
  for (Rgba& c : pixels.data) {
    // Alpha 0 would divide by zero, and at 255 nothing changes.
    if (c.a == 0 || c.a == 255) continue;
    // Divides by alpha with rounding: 64 at alpha 128 becomes 128. Glowing parts can have more
    // colour than alpha, hence the limit of 255.
    auto whole = [&](uint8_t v) { return uint8_t(std::min(255, (v * 255 + c.a / 2) / c.a)); };
    c = {whole(c.r), whole(c.g), whole(c.b), c.a};
  }
  return pixels;
}
