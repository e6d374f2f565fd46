using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using Silk.NET.Core.Contexts;
using static SDL.SDL3;

namespace Ostrevia.Engine;

public sealed class NoScreenException(string? reason) : Exception(
    $"No window could be opened. The game needs a screen and OpenGL 3.3, and on Linux the X11 libraries and glibc 2.34 or later. {reason}");

/// <summary>The window of the operating system, and the graphics card that draws into it.</summary>
sealed unsafe class DesktopWindow : IDisposable
{
    const float ShareOfScreen = 0.8f;

    /// <summary>The rate that is assumed for a screen that does not say how often it is drawn in a second.</summary>
    const float UsualRate = 60;

    // Where the last window of this process was, and whether it filled the screen. When the game starts again, the new window appears there.
    static SDL_Rect? _lastPlace;
    static SDL_WindowFlags _lastState;

    readonly bool _isOnWayland;
    SDL_Window* _window;
    SDL_GLContextState* _context;
    Rect? _caret;
    int? _refreshes;
    bool _hasDraft;

    /// <param name="hidden">whether the window stays invisible, because it only serves to make pictures</param>
    public DesktopWindow(string title, int width, int height, bool hidden)
    {
        if (!NativeLibrary.TryLoad("SDL3", typeof(SDL3).Assembly, null, out _)) throw new NoScreenException("SDL3 cannot be loaded.");
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);

        // The game itself draws the text on which an input method works. The system shows the letters to choose from.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);

        // "french_numbers" is left out of the library's usual options: it would hide the minus of a French keyboard behind a digit.
        SDL_SetHint(SDL_HINT_KEYCODE_OPTIONS, "latin_letters"u8);
        if (OperatingSystem.IsLinux()) ChooseDesktop();
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO)) throw new NoScreenException(SDL_GetError());
        _isOnWayland = SDL_GetCurrentVideoDriver() == "wayland";

        var screen = FindScreen();
        if (!hidden) (width, height) = _lastPlace is { } last ? (last.w, last.h) : FitTo(screen, width, height);

        // Without a graphics card, smooth edges would cost more than all other drawing, and some systems refuse them altogether. In both cases,
        // the window is opened again without them.
        var card = Open(title, width, height, samples: 4);
        if (card is not { IsReal: true })
        {
            Close();
            card = Open(title, width, height, samples: 0);
        }

        if (card is null)
        {
            string? reason = SDL_GetError();
            Close();
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
            throw new NoScreenException(reason);
        }

        Card = card;
        SDL_SetWindowMinimumSize(_window, 640, 360);
        if (hidden) return;
        if (_lastPlace is { } place)
        {
            SDL_SetWindowPosition(_window, place.x, place.y);
        }
        else
        {
            int middle = (int)(SDL_WINDOWPOS_CENTERED_MASK | (uint)screen);
            SDL_SetWindowPosition(_window, middle, middle);
            if (OperatingSystem.IsWindows()) FitFrameTo(screen, width, height);
        }

        SDL_ShowWindow(_window);
        if (_lastState.HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN)) ToggleFullScreen();
        else if (_lastState.HasFlag(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED)) SDL_MaximizeWindow(_window);
    }

    public GraphicsCard Card { get; }

    /// <summary>
    /// Whether the player has put the window away. Wayland does not tell that a window is minimised, only that nobody can see it.
    /// </summary>
    public bool IsMinimised => Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED) || (_isOnWayland && Has(SDL_WindowFlags.SDL_WINDOW_OCCLUDED));

    public bool IsFocused => Has(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);

    /// <summary>Whether the player has asked to close the window.</summary>
    public bool IsLeft { get; private set; }

    /// <summary>The size of the window in pixels.</summary>
    public (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(_window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>How many pixels make one step of the system's coordinates.</summary>
    float PixelsPerStep => SDL_GetWindowPixelDensity(_window) is > 0 and var density ? density : 1;

    /// <summary>How often the screen is drawn in a second.</summary>
    float ScreenRate
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window));
            return mode is not null && mode->refresh_rate > 1 ? mode->refresh_rate : UsualRate;
        }
    }

    public void Minimise() => SDL_MinimizeWindow(_window);

    /// <summary>Lets the desktop mark the window, for example in its task bar, until the player turns to it.</summary>
    public void AskForAttention() => SDL_FlashWindow(_window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);

    /// <summary>Shows the window in front of all others. Where the desktop forbids that, the window only asks for attention.</summary>
    public void BringBack()
    {
        if (Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) SDL_RestoreWindow(_window);
        SDL_RaiseWindow(_window);
        if (!IsFocused) AskForAttention();
    }

    /// <summary>Switches between a window and the full screen. The resolution of the screen stays the same.</summary>
    public void ToggleFullScreen() => SDL_SetWindowFullscreen(_window, !Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN));

    public void Resize(int width, int height) => SDL_SetWindowSize(_window, width, height);

    /// <summary>
    /// Shows the picture that was drawn. It stays for as many refreshes of the screen as fit this frame rate best. At the rate 0, the method
    /// does not wait.
    /// </summary>
    /// <returns>how long the picture stays, in seconds</returns>
    public double Show(int frameRate)
    {
        float screenRate = ScreenRate;
        int refreshes = FramePace.RefreshesPerFrame(screenRate, frameRate);
        if (_refreshes != refreshes) SDL_GL_SetSwapInterval(refreshes);
        _refreshes = refreshes;
        SDL_GL_SwapWindow(_window);
        return refreshes / screenRate;
    }

    /// <summary>Waits until the window has something to report, such as a key, but no longer than the given time.</summary>
    public static void Rest(TimeSpan longest) => SDL_WaitEventTimeout(null, (int)longest.TotalMilliseconds);

    /// <summary>Tells the system where the player types, so that the list of an input method opens beside it.</summary>
    /// <param name="caret">the place of the next letter in pixels from the upper left corner, y down; null when nobody types</param>
    public void TypeAt(Rect? caret)
    {
        if (caret == _caret) return;
        if (caret is { } place)
        {
            float step = PixelsPerStep;
            var (corner, size) = (place.Min / step, place.Size / step);
            var area = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = (int)size.X, h = (int)size.Y };
            SDL_SetTextInputArea(_window, &area, 0);
            if (_caret is null) SDL_StartTextInput(_window);
        }
        else
        {
            SDL_StopTextInput(_window);
            _hasDraft = false;
        }

        _caret = caret;
    }

    /// <param name="pixels">red, green, blue and opacity of each pixel</param>
    public void SetIcon(nint pixels, int size)
    {
        var icon = SDL_CreateSurfaceFrom(size, size, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, pixels, size * 4);
        SDL_SetWindowIcon(_window, icon);
        SDL_DestroySurface(icon);
    }

    /// <summary>Tells the game everything that has happened since the last call.</summary>
    public void Read(InputQueue input)
    {
        IsLeft = false;
        float step = PixelsPerStep;
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
        {
            switch (happened.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                    IsLeft = true;
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                    input.Move(new Vector2(happened.motion.x, happened.motion.y) * step);
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                    input.Press(ButtonOf(happened.button), happened.button.down, new Vector2(happened.button.x, happened.button.y) * step);
                    break;
                case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                    input.Turn(happened.wheel.y);
                    break;
                case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                    Read(happened.key, input);
                    break;
                case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                    _hasDraft = false;
                    input.Type(new(null, Text: happened.text.GetText() ?? ""));
                    break;
                case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                    string draft = happened.edit.GetText() ?? "";
                    if (_hasDraft || draft.Length > 0) input.Type(new(null, Text: draft, IsDraft: true));
                    _hasDraft = draft.Length > 0;
                    break;
            }
        }
    }

    public void Dispose()
    {
        Card.IsGone = true;
        if (!Has(SDL_WindowFlags.SDL_WINDOW_HIDDEN)) KeepPlace();
        Close();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    void Read(in SDL_KeyboardEvent key, InputQueue input)
    {
        if (KeyMap.PlaceOf(key.scancode, key.key) is not { } place) return;
        if (!key.down) input.LetGo(place);
        else if (!_hasDraft) input.Press(place, new(KeyMap.NameOf(key.scancode, key.key), KeyMap.With(key.mod)), key.repeat);
    }

    static PointerButtons ButtonOf(in SDL_MouseButtonEvent button) => button.Button switch
    {
        SDLButton.SDL_BUTTON_LEFT => PointerButtons.Left,
        SDLButton.SDL_BUTTON_RIGHT => PointerButtons.Right,
        SDLButton.SDL_BUTTON_MIDDLE => PointerButtons.Middle,
        _ => PointerButtons.None,
    };

    static void ChooseDesktop()
    {
        // Almost every Wayland desktop also shows X11 windows. Those always have a frame, and the game learns when they are minimised. A window
        // of Wayland itself lacks both on some desktops.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland"u8);

        // The X11 input extension reports each press twice: once from the mouse itself, and once from the pointer. Window managers hold the
        // second report back until they have chosen the active window. A short click is over by then, and would count as two.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
    }

    /// <summary>Finds the screen on which the player is at work: the one with the pointer.</summary>
    static SDL_DisplayID FindScreen()
    {
        float x, y;
        SDL_GetGlobalMouseState(&x, &y);
        var place = new SDL_Point { x = (int)x, y = (int)y };
        return SDL_GetDisplayForPoint(&place) is var screen and not 0 ? screen : SDL_GetPrimaryDisplay();
    }

    /// <summary>
    /// Returns the size of the window for this screen. The window grows on a large screen, where it would look tiny, and shrinks to fit a small
    /// one.
    /// </summary>
    static (int Width, int Height) FitTo(SDL_DisplayID screen, int width, int height)
    {
        SDL_Rect room;
        if (!SDL_GetDisplayBounds(screen, &room)) return (width, height);
        float whole = MathF.Min((float)room.w / width, (float)room.h / height);
        float scale = MathF.Min(whole, MathF.Max(1, ShareOfScreen * whole));
        return ((int)(width * scale), (int)(height * scale));
    }

    /// <summary>
    /// Puts the window into the middle of what the taskbar leaves of this screen, and shrinks it if its frame does not fit there. On Windows,
    /// nothing else keeps the title bar on the screen.
    /// </summary>
    void FitFrameTo(SDL_DisplayID screen, int width, int height)
    {
        SDL_Rect room;
        int top, left, bottom, right;
        if (!SDL_GetDisplayUsableBounds(screen, &room) || !SDL_GetWindowBordersSize(_window, &top, &left, &bottom, &right)) return;
        var (widest, highest) = (room.w - left - right, room.h - top - bottom);
        float scale = MathF.Min(1, MathF.Min((float)widest / width, (float)highest / height));
        (width, height) = ((int)(width * scale), (int)(height * scale));
        SDL_SetWindowSize(_window, width, height);
        SDL_SetWindowPosition(_window, room.x + left + ((widest - width) / 2), room.y + top + ((highest - height) / 2));
    }

    void KeepPlace()
    {
        _lastState = SDL_GetWindowFlags(_window) & (SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED);
        if (_lastState != 0) return;
        SDL_Rect place;
        SDL_GetWindowPosition(_window, &place.x, &place.y);
        SDL_GetWindowSize(_window, &place.w, &place.h);
        _lastPlace = place;
    }

    /// <returns>null where the system refuses such a window</returns>
    GraphicsCard? Open(string title, int width, int height, int samples)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_MULTISAMPLEBUFFERS, samples > 0 ? 1 : 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_MULTISAMPLESAMPLES, samples);
        _window = SDL_CreateWindow(title, width, height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN
            | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (_window is null) return null;
        _context = SDL_GL_CreateContext(_window);
        return _context is null ? null : new GraphicsCard(new LamdaNativeContext(name => SDL_GL_GetProcAddress(name)));
    }

    void Close()
    {
        if (_context is not null) SDL_GL_DestroyContext(_context);
        if (_window is not null) SDL_DestroyWindow(_window);
        _context = null;
        _window = null;
    }

    bool Has(SDL_WindowFlags flag) => (SDL_GetWindowFlags(_window) & flag) != 0;
}
