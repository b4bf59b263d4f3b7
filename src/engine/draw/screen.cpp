#include "engine/draw/screen.hpp"

#include <SDL2/SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstddef>
#include <stdexcept>
#include <thread>
#include <utility>

#include "engine/draw/page.hpp"
#include "engine/draw/typeface.hpp"

namespace {
constexpr SDL_FingerID none = -1;
}

static_assert(sizeof(Vertex) == sizeof(SDL_Vertex) && offsetof(Vertex, color) == offsetof(SDL_Vertex, color));

struct Screen::Parts {
    SDL_Window* window = nullptr;
    SDL_Renderer* renderer = nullptr;
    SDL_Texture* texture = nullptr;
    Page page{[this](const Spot& spot, const Bitmap& bitmap) {
        shown.clear();
        SDL_Rect area{spot.x, spot.y, spot.w, spot.h};
        SDL_UpdateTexture(texture, &area, bitmap.pixels.data(), bitmap.w * int(sizeof(Color)));
    }};
    Batch batch{page};
    std::vector<Vertex> shown;     // the corners in the window; none when it has to be drawn anyway
    SDL_Texture* still = nullptr;  // shows the lowest of these corners, as long as they stay the same
    size_t inStill = 0;            // how many
    size_t unchanged = 0;          // how many stayed the same in the last `frames` frames
    int frames = 0;
    std::vector<SDL_FingerID> fingers;
    bool isLeft = false;        // for another window, until the player presses here again
    uint32_t focusedAgain = 0;  // when this window got the focus back, in milliseconds; 0: it didn't
    std::optional<Rect> caret;
    bool blends = false;                                              // only with OpenGL
    std::chrono::steady_clock::time_point due;                        // the next frame
    std::optional<std::chrono::steady_clock::time_point> incomplete;  // since when
    // When inputs were asked for last, by the device's clock.
    std::chrono::system_clock::time_point asked = std::chrono::system_clock::now();

    ~Parts() {
        SDL_DestroyTexture(still);
        SDL_DestroyTexture(texture);
        SDL_DestroyRenderer(renderer);
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    void open(const std::string& title, int width, int height) {
        SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());  // for the desktop's volumes, and who keeps it awake
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl,opengles2");
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "0");
        SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");           // an input method shows
        SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");  // its words itself
        // Or its entry in the task bar has the program's name. X11 keeps that one: desktops read its class as Latin-1.
        SDL_setenv("SDL_VIDEO_WAYLAND_WMCLASS", title.c_str(), 0);
        constexpr int anywhere = SDL_WINDOWPOS_CENTERED;
        bool ready = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
        bool seen = ready && SDL_GetCurrentVideoDriver() != std::string_view("offscreen");
        page.patient = seen;
        if (SDL_Rect free; seen && SDL_GetDisplayUsableBounds(0, &free) == 0 && height > free.h) {
            width = width * (free.h * 9 / 10) / height;  // or what lies at the bottom could not be reached
            height = free.h * 9 / 10;
        }
        if (ready)
            window = SDL_CreateWindow(title.c_str(), anywhere, anywhere, width, height,
                                      SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        if (window) renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC);
        if (renderer) makeTexture();
        if (!texture) throw std::runtime_error(std::string("no window: ") + SDL_GetError());
        SDL_StopTextInput();
    }

    void makeTexture() {
        SDL_DestroyTexture(std::exchange(still, nullptr));
        SDL_DestroyTexture(texture);
        page.clear();
        texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, Page::size, Page::size);
        if (!texture) return;
        SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
        // Colours are premultiplied by alpha, so that covering and glowing things share one draw call.
        auto above = SDL_BLENDFACTOR_ONE, below = SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA;
        auto sum = SDL_BLENDOPERATION_ADD;
        blends =
            SDL_SetTextureBlendMode(texture, SDL_ComposeCustomBlendMode(above, below, sum, above, below, sum)) == 0;
    }

    // The canvas is 1080 units wide and at least 1920 high; a wide window has room at its sides.
    struct View {
        Rect pixels;
        float scale, width;  // width: of the whole window, in pixels
    };
    View view() const {
        int width = 0, height = 0;
        SDL_GetRendererOutputSize(renderer, &width, &height);
        float scale = std::max(0.05f, std::min(width / 1080.0f, height / 1920.0f));
        float used = std::min(float(width), std::round(1080 * scale));
        return {{std::floor((width - used) / 2), 0, used, float(height)}, scale, float(width)};
    }
    Point onCanvas(float x, float y) const {  // from parts of the window
        View now = view();
        return {(x * now.width - now.pixels.x) / now.scale, y * now.pixels.h / now.scale};
    }
    SDL_Rect inWindow(Rect area) const {
        int width = 0;
        SDL_GetWindowSize(window, &width, nullptr);
        View now = view();
        Rect at = area * now.scale;
        at.x += now.pixels.x;
        at = at * (float(width) / now.width);
        return {int(at.x), int(at.y), int(std::ceil(at.w)), int(std::ceil(at.h))};
    }
    Point fromMouse(int x, int y) const {
        int width = 1, height = 1;
        SDL_GetWindowSize(window, &width, &height);
        return onCanvas(float(x) / width, float(y) / height);
    }

    // Fingers are numbered from 1, and a number is free again once its finger is lifted. The mouse is 0.
    int numberOf(SDL_FingerID id) {
        auto at = std::find(fingers.begin(), fingers.end(), id);
        if (at == fingers.end()) at = std::find(fingers.begin(), fingers.end(), none);
        if (at == fingers.end()) at = fingers.insert(at, none);
        *at = id;
        return int(at - fingers.begin()) + 1;
    }

    // The press that brings the window back means nothing else: it could give a fight up. Some desktops hand over the
    // focus before it, some after it, some never.
    bool bringsBack(uint32_t now) {
        return std::exchange(isLeft, false) && (!focusedAgain || now - focusedAgain < 200);
    }

    // A wide window has a calm lattice beside the canvas.
    void drawSides() {
        auto [canvas, scale, width] = view();
        if (canvas.x <= 0) return;
        constexpr SDL_Color lit{24, 31, 62, 255}, dim{14, 19, 42, 255};
        float cell = 108 * scale, half = cell * 0.34f;
        std::vector<SDL_Vertex> corners;
        std::vector<int> triangles;
        for (float x = canvas.x - cell / 2; x > -half; x -= cell)
            for (float y = cell / 2; y < canvas.h + half; y += cell)
                for (float middle : {x, width - x}) {
                    for (int corner : {0, 1, 3, 1, 2, 3}) triangles.push_back(int(corners.size()) + corner);
                    for (auto [across, down] : {Point{0, -half}, {half, 0}, {0, half}, {-half, 0}})
                        corners.push_back({{middle + across, y + down}, down < 0 ? lit : dim, {}});
                }
        SDL_RenderGeometry(renderer, nullptr, corners.data(), int(corners.size()), triangles.data(),
                           int(triangles.size()));
    }

    // How many of the triangles' corners have all theirs among the first `corners`.
    size_t trianglesOf(size_t corners) const {
        auto& indices = batch.indices();
        size_t count = 0;  // the third corner is a triangle's last
        while (count < indices.size() && size_t(indices[count + 2]) < corners) count += 3;
        return count;
    }

    void drawTriangles(size_t from, size_t to) {
        auto& vertices = batch.vertices();
        SDL_RenderGeometry(renderer, texture, reinterpret_cast<const SDL_Vertex*>(vertices.data()),
                           int(vertices.size()), batch.indices().data() + from, int(to - from));
    }

    void drawGround(size_t to) {
        SDL_SetRenderDrawColor(renderer, 7, 10, 24, 255);
        SDL_RenderClear(renderer);
        drawSides();
        drawTriangles(0, to);
    }

    // Below what moves there is often much that doesn't: a page's ground, a fight that waits. Without a graphics card
    // it would take more time than all the rest, so it is drawn once, and copied.
    void keepStill() {
        constexpr int patience = 20;
        auto& now = batch.vertices();
        size_t same = size_t(std::mismatch(now.begin(), now.end(), shown.begin(), shown.end()).first - now.begin());
        if (same < inStill) inStill = 0;
        unchanged = frames ? std::min(unchanged, same) : same;
        if (++frames < patience) return;
        frames = 0;
        if (unchanged == inStill) return;
        int width = 0, height = 0, w = 0, h = 0;
        SDL_GetRendererOutputSize(renderer, &width, &height);
        if (still) SDL_QueryTexture(still, nullptr, nullptr, &w, &h);
        if (w != width || h != height) {
            SDL_DestroyTexture(still);
            still = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, width, height);
            SDL_SetTextureBlendMode(still, SDL_BLENDMODE_NONE);
        }
        if (!still || SDL_SetRenderTarget(renderer, still) != 0) return;
        drawGround(trianglesOf(unchanged));
        SDL_SetRenderTarget(renderer, nullptr);
        inStill = unchanged;
    }

    void draw() {
        keepStill();
        size_t done = trianglesOf(inStill);
        done ? void(SDL_RenderCopy(renderer, still, nullptr, nullptr)) : drawGround(0);
        drawTriangles(done, batch.indices().size());
    }
};

Screen::Screen(const std::string& title, int width, int height) : own(std::make_unique<Parts>()) {
    own->open(title, width, height);
    begin();
}
Screen::~Screen() = default;

Batch& Screen::begin() {
    Parts::View now = own->view();
    height = now.pixels.h / now.scale;
    own->batch.begin(now.pixels, now.scale);
    return own->batch;
}

void Screen::show(bool isComplete) {
    auto now = std::chrono::steady_clock::now();
    if (isComplete)
        own->incomplete.reset();
    else if (!own->incomplete)
        own->incomplete = now;
    if (own->incomplete && now - *own->incomplete < std::chrono::milliseconds(250)) return;
    // Without a graphics card a paused fight would take a whole core.
    if (!own->shown.empty() && own->shown == own->batch.vertices()) return;
    own->draw();
    own->shown = own->batch.vertices();
    SDL_RenderPresent(own->renderer);
}

bool Screen::minimised() const {
    SDL_PumpEvents();
    return SDL_GetWindowFlags(own->window) & SDL_WINDOW_MINIMIZED && !SDL_HasEvent(SDL_QUIT);
}

void Screen::wait(int framesASecond) {
    // Never more frames than this, whatever the display does. They are due at even times, slightly early for vsync at
    // 60 Hz. So a display with 75 Hz gets a new frame in four of five refreshes, not in every other one.
    std::this_thread::sleep_until(own->due);
    own->due = std::max(own->due, std::chrono::steady_clock::now() - std::chrono::milliseconds(1)) +
               std::chrono::microseconds(996000 / framesASecond);
}

std::string Screen::missing() const {
    std::string all = own->blends ? "" : "OpenGL\n";
    for (FontFile file : {FontFile::title, FontFile::body, FontFile::emoji})
        if (!openFont(file)) all.append(fontPath(file)).append("\n");
    return all;
}

void Screen::save(const std::string& path) {
    own->draw();
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(own->renderer, &width, &height);
    Bitmap shot(width, height);
    SDL_RenderReadPixels(own->renderer, nullptr, SDL_PIXELFORMAT_RGBA32, shot.pixels.data(),
                         width * int(sizeof(Color)));
    for (Color& c : shot.pixels) c.a = 255;
    savePng(path, shot);
}

void Screen::typing(std::optional<Rect> caret) {
    if (caret == own->caret) return;
    if (caret) {
        SDL_Rect place = own->inWindow(*caret);
        SDL_SetTextInputRect(&place);
    }
    if (bool(caret) != bool(own->caret)) caret ? SDL_StartTextInput() : SDL_StopTextInput();
    own->caret = caret;
}

namespace {
// A key release is always reported, even with Ctrl held or while text is typed, or the hero would keep walking.
Key keyOf(const SDL_Keysym& key, bool down) {
    bool typing = down && SDL_IsTextInputActive();
    if (down && key.mod & (KMOD_CTRL | KMOD_GUI)) return key.sym == SDLK_c ? Key::copy : Key::none;
    constexpr std::pair<SDL_Keycode, Key> keys[] = {
        {SDLK_LEFT, Key::left},     {SDLK_RIGHT, Key::right},    {SDLK_UP, Key::up},
        {SDLK_DOWN, Key::down},     {SDLK_ESCAPE, Key::back},    {SDLK_AC_BACK, Key::back},
        {SDLK_RETURN, Key::enter},  {SDLK_KP_ENTER, Key::enter}, {SDLK_BACKSPACE, Key::erase},
        {SDLK_DELETE, Key::remove}, {SDLK_HOME, Key::home},      {SDLK_END, Key::end},
        {SDLK_TAB, Key::tab},
    };
    for (auto [code, meaning] : keys)
        if (code == key.sym) return meaning;
    // Letters steer by their places, which are the same on every keyboard.
    constexpr std::pair<SDL_Scancode, Key> steering[] = {
        {SDL_SCANCODE_A, Key::left},
        {SDL_SCANCODE_D, Key::right},
        {SDL_SCANCODE_W, Key::up},
        {SDL_SCANCODE_S, Key::down},
    };
    for (auto [place, meaning] : steering)
        if (place == key.scancode && !typing) return meaning;
    return Key::none;
}

void addKey(std::vector<Input>& all, const SDL_KeyboardEvent& event) {
    // A held key only repeats in a text field: Escape would close one window after the other.
    if (event.repeat && !SDL_IsTextInputActive()) return;
    bool down = event.state == SDL_PRESSED;
    if (down && event.keysym.sym == SDLK_v && event.keysym.mod & (KMOD_CTRL | KMOD_GUI)) {
        char* pasted = SDL_GetClipboardText();
        all.push_back({.kind = Input::text, .words = pasted ? pasted : ""});
        SDL_free(pasted);
    }
    if (Key key = keyOf(event.keysym, down); key != Key::none)
        all.push_back({.kind = down ? Input::keyDown : Input::keyUp, .key = key});
}
}  // namespace

std::vector<Input> Screen::inputs() {
    std::vector<Input> all;
    // Behind a lock screen the focus may stay here, but while the device slept its clock went on.
    auto now = std::chrono::system_clock::now();
    if (now - std::exchange(own->asked, now) > std::chrono::seconds(10)) all.push_back({.kind = Input::asleep});
    auto touch = [&](Input::Kind kind, const SDL_TouchFingerEvent& e) {
        all.push_back({.kind = kind, .at = own->onCanvas(e.x, e.y), .finger = own->numberOf(e.fingerId)});
    };
    for (SDL_Event e; SDL_PollEvent(&e);) switch (e.type) {
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                if (e.button.button == SDL_BUTTON_LEFT && !(e.button.state && own->bringsBack(e.button.timestamp)))
                    all.push_back({.kind = e.button.state ? Input::press : Input::release,
                                   .at = own->fromMouse(e.button.x, e.button.y)});
                break;
            case SDL_MOUSEMOTION:
                all.push_back({.kind = Input::move, .at = own->fromMouse(e.motion.x, e.motion.y)});
                break;
            case SDL_MOUSEWHEEL:
                all.push_back({.kind = Input::wheel, .at = {e.wheel.preciseX, e.wheel.preciseY}});
                break;
            case SDL_FINGERDOWN:
                if (!own->bringsBack(e.tfinger.timestamp)) touch(Input::press, e.tfinger);
                break;
            case SDL_FINGERMOTION:
                touch(Input::move, e.tfinger);
                break;
            case SDL_FINGERUP:
                touch(Input::release, e.tfinger);
                own->fingers[size_t(all.back().finger) - 1] = none;
                break;
            case SDL_KEYDOWN:
            case SDL_KEYUP:
                addKey(all, e.key);
                break;
            case SDL_TEXTINPUT:
                all.push_back({.kind = Input::text, .words = e.text.text});
                break;
            case SDL_WINDOWEVENT:
                own->shown.clear();
                if (e.window.event == SDL_WINDOWEVENT_MINIMIZED || e.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
                    own->isLeft = true, own->focusedAgain = 0;
                    all.push_back({.kind = Input::asleep});
                }
                if (e.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) own->focusedAgain = e.window.timestamp;
                break;
            case SDL_RENDER_TARGETS_RESET:  // what was kept is lost
                own->shown.clear();
                break;
            case SDL_RENDER_DEVICE_RESET:
                own->makeTexture();
                break;
            case SDL_QUIT:
                all.push_back({.kind = Input::quit});
                break;
        }
    return all;
}
