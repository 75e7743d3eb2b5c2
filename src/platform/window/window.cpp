/*
 * Opens the SDL window, runs the game in it and saves pictures of it. Each pass of Run waits for
 * an event or the end of a rest, moves the game on by the time that passed, handles the events and
 * draws; the work that this took decides the next rest. Handle turns places in the window into
 * points of the field for the pointer, and Show presents what the painter has changed. When a
 * picture is asked for at the start, the game runs unseen instead and ends with a file.
 */
#include "platform/window/window.h"

#include <SDL.h>
#include <SDL_image.h>
#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>
#include <map>
#include <stdexcept>
#include <string>
#include <thread>
#include <utility>

#include "platform/window/cursors.h"
#include "platform/window/notice.h"
#include "platform/window/painter.h"
#include "platform/window/pictures.h"
#include "platform/window/sound_player.h"

namespace wendlecott {

using namespace std::chrono_literals;

namespace {

constexpr double step = 1.0 / 60;
constexpr double longest_step = 0.25;  // after a hold-up the game goes on where it was
constexpr auto shortest_frame = 16ms;
// While nothing but ornaments moves, the game rests this many times as long as it works.
constexpr int rest_factor = 9;
constexpr auto longest_rest = 100ms;
// A film that is drawn in memory takes much work, and moves slowly enough for this.
constexpr auto film_frame = 33ms;
constexpr auto prepare_interval = 1s;
constexpr Vec off_the_field = {-1e6, -1e6};

const std::map<SDL_Keycode, Button> buttons = {
    {SDLK_ESCAPE, Button::Escape},       {SDLK_RETURN, Button::Enter},  {SDLK_KP_ENTER, Button::Enter},
    {SDLK_BACKSPACE, Button::Backspace}, {SDLK_DELETE, Button::Delete}, {SDLK_LEFT, Button::Left},
    {SDLK_RIGHT, Button::Right},         {SDLK_UP, Button::Up},         {SDLK_DOWN, Button::Down},
};

struct Destroy {
  void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
  void operator()(SDL_Renderer* renderer) const { SDL_DestroyRenderer(renderer); }
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};

// The system's libraries fill the terminal with reasons why something is missing; the game says it in a line.
template <typename Function>
auto Quietly(Function function) {
  // Works on the file descriptor itself, so it also silences what C libraries write, in all
  // threads while the function runs. The copy of the old descriptor brings the terminal back.
  const int terminal = dup(STDERR_FILENO), nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC);
  dup2(nowhere, STDERR_FILENO);
  const auto result = function();
  dup2(terminal, STDERR_FILENO);
  close(terminal);
  close(nowhere);
  return result;
}

struct Video {
  explicit Video(bool unseen_will_do) {
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    const bool works = Quietly([] { return SDL_Init(SDL_INIT_VIDEO); }) == 0;
    const std::string driver = works ? SDL_GetCurrentVideoDriver() : "";
    // These drivers show nothing on a screen, so they will do only when a picture is to be written
    // to a file.
    const bool unseen = driver == "offscreen" || driver == "dummy" || driver == "evdev";
    if (!works || (unseen && !unseen_will_do)) {
      throw std::runtime_error(
          "There is no display to open a window on. Please start the game from a desktop, "
          "or with xvfb-run from the package xvfb.");
    }
  }
  ~Video() { SDL_Quit(); }
};

// Without a graphics card, drawing in software is both faster and sooner ready.
bool HasGraphicsCard() {
  return std::filesystem::exists("/dev/dri");
}

SDL_Renderer* MakeRenderer(SDL_Window* window) {
  if (HasGraphicsCard()) {
    if (SDL_Renderer* renderer = SDL_CreateRenderer(
            window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC | SDL_RENDERER_TARGETTEXTURE)) {
      return renderer;
    }
  }
  // Also reached when the card gives no renderer. Without the hint SDL may bring the window's
  // surface to the screen through a 3D renderer. A null result is left for Made to report.
  SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
  return SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE);
}

SDL_Window* MakeWindow(const Options& options) {
  constexpr int title_bar = 40;
  int width = options.window_width;
  int height = static_cast<int>(std::lround(width * Screen::field_height / Screen::wide_width));
  Uint32 flags = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  SDL_Rect room;
  const bool is_seen = options.picture.empty() && SDL_GetDisplayUsableBounds(0, &room) == 0;
  // The title bar has to fit too: 1280 by 720 on a desktop with 1280 by 740 free needs a height of
  // 760, so the window opens maximised.
  if (is_seen && (width > room.w || height + title_bar > room.h)) {
    width = std::min(width, room.w);
    height = std::min(height, room.h);
    flags |= SDL_WINDOW_MAXIMIZED;
  }
  return SDL_CreateWindow(program_title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                          flags);
}

KeyPress KeyOf(const SDL_Keysym& key) {
  return {SDL_GetKeyName(key.sym), (key.mod & KMOD_ALT) != 0};
}

void WritePng(Bitmap picture, const std::filesystem::path& file) {
  // The surface only borrows the pixels and needs them writable, so the picture is taken by value
  // and outlives it.
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(
      picture.pixels.data(), picture.width, picture.height, 32, picture.width * 4, SDL_PIXELFORMAT_ARGB8888);
  const bool saved = surface && IMG_SavePNG(surface, file.c_str()) == 0;
  SDL_FreeSurface(surface);
  if (!saved) throw std::runtime_error("The picture can't be saved: " + std::string(SDL_GetError()));
}

// What a painter draws when nothing is left to be made sharper.
Bitmap Photograph(Painter& painter, SDL_Renderer* renderer) {
  painter.DrawSharp();
  int width = 0, height = 0;
  SDL_GetRendererOutputSize(renderer, &width, &height);
  // SDL reads the viewport when no rectangle is given, so it is first set to the whole output.
  SDL_RenderSetViewport(renderer, nullptr);
  Bitmap picture(width, height);
  if (SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, picture.pixels.data(), width * 4)) {
    throw std::runtime_error("The picture can't be read: " + std::string(SDL_GetError()));
  }
  return picture;
}

template <typename T>
T* Made(T* part) {
  return part ? part
              : throw std::runtime_error("No window can be opened: " + std::string(SDL_GetError()) + ".");
}

}  // namespace

// The members are built from top to bottom and destroyed the other way. The window needs the
// SDL_Init of Video, the renderer needs the window, and the painter's textures have to go before
// the renderer. Keep this order when a member is added.
struct Window::Parts {
  explicit Parts(Platform& platform)
      : video(!platform.options.picture.empty()),
        window(Made(MakeWindow(platform.options))),
        renderer(Made(MakeRenderer(window.get()))),
        painter(renderer.get(), fonts, platform),
        cursors(platform),
        sound(platform.sound.recordings) {}

  Fonts fonts;
  Video video;
  std::unique_ptr<SDL_Window, Destroy> window;
  std::unique_ptr<SDL_Renderer, Destroy> renderer;
  Painter painter;
  Cursors cursors;
  SoundPlayer sound;
};

Window::Window(Platform& platform) : platform_(platform), parts_(std::make_unique<Parts>(platform)) {
  platform_.screen.set_fullscreen = [this](bool on) {
    return SDL_SetWindowFullscreen(parts_->window.get(), on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0) == 0;
  };
  const auto works = [this](const auto& save) {
    try {
      save();
      return true;
    } catch (const std::exception& error) {
      platform_.log.Line(error.what());
      return false;
    }
  };
  // Holds a copy of works, as this function outlives the constructor. A save that fails becomes a
  // line in the log and a false answer.
  platform_.screen.save_picture = [=, this](const std::filesystem::path& file) {
    return works([&] { SavePicture(file); });
  };
  platform_.screen.save_object = [=, this](const Object& object, const std::filesystem::path& file) {
    return works([&] { SaveObject(object, file); });
  };
  if (platform_.options.fullscreen || platform_.options.force_fullscreen)
    platform_.screen.SetFullscreen(true);
}

Window::~Window() {
  // The functions set by the constructor hold this window. They are replaced, and the sound output
  // is taken away, before parts_ is destroyed at the end of this body.
  platform_.screen.set_fullscreen = nullptr;
  platform_.screen.save_picture = [](const auto&) { return false; };
  platform_.screen.save_object = [](const auto&, const auto&) { return false; };
  platform_.sound.SetOutput(nullptr);
}

// The game runs unseen until the moment that was asked for.
void Window::TakePicture() {
  // The last step is cut so that the time is exact: 0.04 seconds are two steps of 1/60 and one of
  // about 0.0067. At 0 nothing runs before the picture.
  for (double left = platform_.options.picture_after; left > 0 && !platform_.device.quit; left -= step) {
    platform_.Advance(std::min(step, left));
  }
  SavePicture(platform_.options.picture);
}

void Window::Run() {
  if (!platform_.options.picture.empty()) return TakePicture();
  using Clock = std::chrono::steady_clock;
  Clock::time_point last = Clock::now(), prepared = last;
  Clock::duration rest{};
  bool waits = false;  // for a player who has put the window away
  for (bool first = true; !platform_.device.quit; first = false) {
    // An event ends the rest, but no frame comes sooner than the eye can follow.
    const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(last + rest - Clock::now());
    // With nullptr SDL leaves the event in the queue, so the loop below still gets it. When the
    // rest is already over, this only looks and does not wait.
    const bool touched = left > 0ms ? SDL_WaitEventTimeout(nullptr, static_cast<int>(left.count())) == 1
                                    : SDL_PollEvent(nullptr) == 1;
    std::this_thread::sleep_until(last + (first ? 0ms : shortest_frame));
    const std::clock_t start = std::clock();  // which stands still while the program waits
    const Clock::time_point now = Clock::now();
    // Counted from the start of the frame before. As last moves on even while the window is
    // hidden, no lump of time is left for the player who comes back.
    const double passed = std::chrono::duration<double>(now - std::exchange(last, now)).count();
    if (!waits) platform_.Advance(std::min(passed, longest_step));
    SDL_Event event;
    while (SDL_PollEvent(&event)) Handle(event);
    if (std::exchange(waits, IsHidden()) != waits) platform_.sound.PauseAll(waits);
    if (waits) {
      rest = longest_rest;
      continue;
    }
    Show();
    // With 40 ms waited, a frame that starts 60 ms after this one moves the game by 20 ms.
    last += parts_->painter.Waited();  // the game waited too
    platform_.screen.frames_per_second = passed > 0 ? 1 / passed : 0;
    if (first && !platform_.options.silent) OpenSound();
    const bool is_busy = touched || first || platform_.scene.IsInMotion() || platform_.pointer.Dragged();
    const std::chrono::duration<double> work(static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC);
    // Work of 5 ms gives a rest of 45 ms; 1 ms gives 9, raised to 16, and 20 ms give 180, cut to
    // 100. A busy frame gets the 16.
    rest = std::clamp<Clock::duration>(
        is_busy ? 0ms : std::chrono::duration_cast<Clock::duration>(work * rest_factor), shortest_frame,
        longest_rest);
    // Takes the place of either rest, also when the scene is busy, but not right after an event,
    // so that input is still answered soon.
    if (parts_->painter.ShowsFilm() && !touched) rest = film_frame;
    if (now - prepared > prepare_interval) {
      parts_->painter.Prepare();
      prepared = now;
    }
  }
}

bool Window::IsHidden() const {
  return SDL_GetWindowFlags(parts_->window.get()) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED);
}

void Window::Show() {
  parts_->cursors.Show();
  const std::vector<Box>& changes = parts_->painter.Draw();
  platform_.screen.strokes = parts_->painter.StrokeCount();
  if (changes.empty()) return;
  SDL_Renderer* renderer = parts_->renderer.get();
  if (!DrawsInMemory(renderer)) return SDL_RenderPresent(renderer);
  // SDL gathers its drawing commands, and without the flush the surface might not have them yet.
  // Then only the changed boxes go to the window, where SDL_RenderPresent would bring all of it.
  SDL_RenderFlush(renderer);
  std::vector<SDL_Rect> parts;
  for (const Box& change : changes) parts.push_back({change.x, change.y, change.w, change.h});
  SDL_UpdateWindowSurfaceRects(parts_->window.get(), parts.data(), static_cast<int>(parts.size()));
}

// After the first picture, as a sound device may take its time.
void Window::OpenSound() {
  platform_.sound.has_device = Quietly([this] { return parts_->sound.Open(); });
  if (!platform_.sound.has_device)
    return platform_.log.Line("There is no sound device; the game runs silently.");
  platform_.sound.SetOutput(&parts_->sound);
  // Sounds that the game started before there was an output are begun now, from their start.
  for (const Sound::Playing& playing : platform_.sound.Started()) {
    parts_->sound.Play(playing.channel, playing.name, playing.loop, 0);
  }
}

void Window::Handle(const SDL_Event& event) {
  Pointer& pointer = platform_.pointer;
  // A place in the black bars is none of the game's, unless something is brought there.
  const auto move_to = [&](int x, int y, bool is_pressed) {
    int width = 1, height = 1;
    SDL_GetWindowSize(parts_->window.get(), &width, &height);
    // SDL gives window coordinates, which may differ from pixels, so the place is passed as a
    // share of the window. The half takes the middle: x = 0 in a width of 800 is 0.000625.
    const Vec place = parts_->painter.ToField({(x + 0.5) / width, (y + 0.5) / height});
    const bool is_shown = parts_->painter.Shows(place);
    // While pressed, the pointer follows even into the bars, so a dragged object does not lose it.
    // The answer still says whether the place is on the field.
    is_shown || is_pressed ? pointer.MoveTo(place) : pointer.LeaveWindow();
    return is_shown;
  };
  switch (event.type) {
    case SDL_QUIT:
      platform_.device.quit = true;
      break;
    case SDL_MOUSEMOTION:
      move_to(event.motion.x, event.motion.y, event.motion.state & SDL_BUTTON_LMASK);
      break;
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button == SDL_BUTTON_LEFT && move_to(event.button.x, event.button.y, false))
        pointer.Press();
      break;
    case SDL_MOUSEBUTTONUP:
      if (event.button.button != SDL_BUTTON_LEFT) break;
      // A dragged object may be let go over a bar. Without one the pointer is first put far away,
      // so the release does not fall on whatever lies under that point.
      if (!move_to(event.button.x, event.button.y, true) && !pointer.Dragged()) pointer.MoveTo(off_the_field);
      pointer.Release();
      break;
    case SDL_MOUSEWHEEL:
      platform_.scene.Guard([&] { pointer.wheel_turned.Send(event.wheel.y); });
      break;
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_LEAVE) pointer.LeaveWindow();
      if (event.window.event == SDL_WINDOWEVENT_EXPOSED || event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
        parts_->painter.Forget();
      if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) platform_.device.paused.Send(true);
      if (event.window.event == SDL_WINDOWEVENT_RESTORED) platform_.device.paused.Send(false);
      break;
    case SDL_TEXTINPUT:
      platform_.scene.Guard([&] { pointer.text_typed.Send(event.text.text); });
      break;
    case SDL_KEYDOWN:
      // Ends here, so the game does not get this chord as a key. Repeats are passed over, else
      // holding it would switch back and forth.
      if (event.key.keysym.sym == SDLK_RETURN && (event.key.keysym.mod & KMOD_ALT)) {
        if (!event.key.repeat) platform_.screen.SetFullscreen(!platform_.screen.Fullscreen());
        break;
      }
      if (!event.key.repeat) pointer.PressKey(KeyOf(event.key.keysym));
      // A chord is a key of its own.
      if (event.key.keysym.mod & KMOD_ALT) break;
      if (const auto button = buttons.find(event.key.keysym.sym); button != buttons.end()) {
        // A held key counts once, but for the one that takes back what was typed.
        if (event.key.repeat && button->second != Button::Backspace) break;
        platform_.scene.Guard([&] { pointer.button_pressed.Send(button->second); });
      }
      break;
    default:
      break;
  }
}

void Window::SavePicture(const std::filesystem::path& file) {
  WritePng(Photograph(parts_->painter, parts_->renderer.get()), file);
}

// Paints the object alone, at the size of the desktop, without touching the window's own scene: a
// second platform holds a likeness of it, and a second painter draws that on a surface in memory.
void Window::SaveObject(Object object, const std::filesystem::path& file) {
  SDL_DisplayMode screen{};
  const int display = std::max(0, SDL_GetWindowDisplayIndex(parts_->window.get()));
  if (SDL_GetDesktopDisplayMode(display, &screen) != 0) {
    throw std::runtime_error("The size of the screen is unknown: " + std::string(SDL_GetError()));
  }
  Options options;
  options.assets = platform_.options.assets;
  Platform easel(options);
  easel.scene.AddLayer("easel", 0).AddLikeness(object);
  // The field covers the screen, and what is too much is cut off.
  const double scale = std::max(screen.w / Screen::wide_width, screen.h / Screen::field_height);
  // Rounded up, so as not to be smaller than the screen. A field of 1000 by 500 on a screen of
  // 1000 by 1000 would have a scale of 2 and a canvas of 2000 by 1000.
  const std::unique_ptr<SDL_Surface, Destroy> canvas(SDL_CreateRGBSurfaceWithFormat(
      0, static_cast<int>(std::ceil(Screen::wide_width * scale)),
      static_cast<int>(std::ceil(Screen::field_height * scale)), 32, SDL_PIXELFORMAT_RGB888));
  const std::unique_ptr<SDL_Renderer, Destroy> renderer(SDL_CreateSoftwareRenderer(canvas.get()));
  Painter painter(Made(renderer.get()), parts_->fonts, easel);
  const Bitmap whole = Photograph(painter, renderer.get());
  Bitmap picture(screen.w, screen.h);
  // In that example the whole is set 500 to the left, and 500 columns are cut off on both sides.
  Blend(picture, whole, (screen.w - whole.width) / 2, (screen.h - whole.height) / 2);
  WritePng(std::move(picture), file);
}

}  // namespace wendlecott
