using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Lightbox;

/// <summary>
/// The window that plays the device's screen. Belongs to the thread on which the program began, and to one at a time.
/// </summary>
public sealed unsafe class AppWindow : IDisposable
{
    private const int IconSize = 128;
    private const ulong MostMillisecondsUnseen = 2000;

    private readonly SDL_Window* _window;
    private readonly WindowPosition _position;
    private readonly string _app;
    private readonly WindowSurface _surface;
    private readonly List<WindowScreen> _screens = [];
    private readonly WindowInput _input;
    private readonly FramePace _pace = new();
    private readonly SoundCard _sound = new(new StopwatchSource());
    private readonly PosixSignalRegistration[] _signals;
    private readonly GCHandle<AppWindow> _self;
    private volatile bool _isClosed;
    private bool _isHidden;

    private SKRectI _caret;

    /// <param name="former">How large the player had it, and where, if that still lies on a screen.</param>
    /// <exception cref="HostProblem">There is no display, or a system library is missing.</exception>
    public AppWindow(string title, int width, int height, WindowPlace? former = null)
    {
        _app = title;
        // Drawing straight into the window's pixels takes a third of the time.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        // Elsewhere than on a Mac, the click that brings a window to the front also presses what it meets.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, OperatingSystem.IsMacOS() ? "0" : "1");
        SDL_SetHint(SDL_HINT_APP_NAME, title);
        // By which desktops group windows, whatever program shows them.
        SDL_SetHint(SDL_HINT_APP_ID, title);
        // What is composed shows in the text itself.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw DisplayProblem.Find(SDL_GetError() ?? "");
        var flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        // On some systems a window is measured in pixels, however small they are.
        var scale = Math.Max(SDL_GetDisplayContentScale(SDL_GetPrimaryDisplay()), 1);
        var (wide, high) = former is { Width: var formerWidth, Height: var formerHeight }
            ? (formerWidth, formerHeight)
            : ((int)(width * scale), (int)(height * scale));
        _window = SDL_CreateWindow(title, wide, high, flags);
        if (_window is null)
            throw new HostProblem($"No window can be opened: {SDL_GetError()}", HostLack.Display);
        _position = new(_window, former);
        _surface = new WindowSurface(_window);
        _input = new(_screens);
        _surface.Renew();
        _self = new(this);
        SDL_AddEventWatch(&Watch, GCHandle<AppWindow>.ToIntPtr(_self));
        PosixSignal[] ends = [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP];
        _signals = [.. ends.Select(signal => PosixSignalRegistration.Create(signal, Close))];
    }

    /// <summary>A device with the window's screen.</summary>
    public Device Device =>
        new("Desktop", _surface.Width, _surface.Height, 160 * SDL_GetWindowDisplayScale(_window))
        {
            HasMouse = true,
            OperatingSystem = RuntimeInformation.OSDescription,
            Locale = DeviceLocale.Find(),
        };

    /// <inheritdoc cref="WindowPosition.Place"/>
    public WindowPlace? Place => _position.Place;

    public string Title
    {
        set => SDL_SetWindowTitle(_window, value);
    }

    /// <summary>Where a program's file has none, as on Linux.</summary>
    public Texture Icon
    {
        set
        {
            using var pixels = IconFiles.Take(value, IconSize);
            var surface = SDL_CreateSurfaceFrom(
                pixels.Width,
                pixels.Height,
                SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888,
                pixels.GetPixels(),
                pixels.RowBytes
            );
            SDL_SetWindowIcon(_window, surface);
            SDL_DestroySurface(surface);
        }
    }

    /// <summary>The file with the picture that stands in the desktop's notices.</summary>
    public string NoticeIcon { get; init; } = "";

    /// <summary>The first picture is on the screen.</summary>
    public event Action? Appeared;

    /// <summary>The last picture has been shown. What it plays ends after that.</summary>
    public event Action? Closing;

    /// <summary>Plays a stage in the area that it gets for the size of the window, in pixels from the lower left.</summary>
    /// <param name="keepSize">The stage keeps the size of its device's screen and is scaled into the area.</param>
    public void Show(Stage stage, Func<Vector2, Area> place, bool keepSize = false)
    {
        var screen = new WindowScreen(stage, _surface, place, keepSize);
        stage.Clipboard = new WindowClipboard();
        stage.Host.Browser = static page => SDL_OpenURL(page);
        stage.Host.Files = (kind, endings) => FileChooser.Choose(_window, kind, endings);
        stage.Host.Window = Raise;
        stage.Keys.DropComposed = DropComposed;
        stage.Host.Notices = new DesktopNotices(_app, NoticeIcon, stage.Context, DesktopNotices.Bus);
        stage.Context.Posted += Wake;
        _screens.Add(screen);
        screen.Fit(_surface.Width, _surface.Height);
    }

    public void Hide(Stage stage)
    {
        if (_screens.Find(screen => screen.Stage == stage) is not { } screen)
            return;
        stage.Context.Posted -= Wake;
        (stage.Host.Notices as IDisposable)?.Dispose();
        _sound.Stop(stage.Mixer);
        _screens.Remove(screen);
        _input.Forget(screen);
        screen.Dispose();
        Refit();
    }

    public void Close()
    {
        _isClosed = true;
        Wake();
    }

    // Who ends the program from outside closes the window; the second time it ends at once.
    private void Close(PosixSignalContext signal)
    {
        signal.Cancel = !_isClosed;
        Close();
    }

    /// <summary>Plays frame after frame until the window is closed.</summary>
    public void Run()
    {
        SDL_StartTextInput(_window);
        _input.AwaySince = SDL_GetTicksNS();
        while (true)
        {
            TakeEvents();
            _position.Follow();
            PlayFrame();
            TellCaret();
            Appeared?.Invoke();
            Appeared = null;
            PlaySound();
            if (_isClosed)
                break;
            if (MillisecondsToRest() is var rest and not 0)
            {
                SDL_WaitEventTimeout(null, rest);
                _input.AwaySince = SDL_GetTicksNS();
            }
            // What nobody sees goes on slowly.
            _pace.WaitForNext(_isHidden ? 4 : _screens.Max(static screen => (int?)screen.Stage.Rate) ?? 0);
        }
        Closing?.Invoke();
        FinishUnseen();
        foreach (var screen in _screens)
            screen.Stage.Notices.Quit();
    }

    public void Dispose()
    {
        foreach (var signal in _signals)
            signal.Dispose();
        SDL_RemoveEventWatch(&Watch, GCHandle<AppWindow>.ToIntPtr(_self));
        _self.Dispose();
        _sound.Dispose();
        foreach (var screen in _screens)
        {
            (screen.Stage.Host.Notices as IDisposable)?.Dispose();
            screen.Dispose();
        }
        _surface.Dispose();
        SDL_DestroyWindow(_window);
        SDL_Quit();
    }

    /// <summary>What others wait for goes out before the end, unless that takes long.</summary>
    private void FinishUnseen()
    {
        SDL_HideWindow(_window);
        var end = SDL_GetTicks() + MostMillisecondsUnseen;
        while (_screens.Exists(static screen => !screen.Stage.Notices.Finish()) && SDL_GetTicks() < end)
        {
            foreach (var screen in _screens)
                screen.Stage.RunFrame();
            SDL_Delay(5);
        }
    }

    /// <summary>Some input methods go on with what was only cleared.</summary>
    private void DropComposed()
    {
        SDL_StopTextInput(_window);
        SDL_StartTextInput(_window);
    }

    private void Raise()
    {
        if (Place is null)
            SDL_RestoreWindow(_window);
        SDL_RaiseWindow(_window);
    }

    /// <returns>-1 for ever, until an event comes.</returns>
    private int MillisecondsToRest()
    {
        var rest = _sound.Rest * 1000;
        foreach (var screen in _screens)
            rest = Math.Min(rest, screen.IsBehind ? 0 : screen.Stage.Rest * 1000);
        return rest < int.MaxValue ? (int)Math.Ceiling(rest) : -1;
    }

    private void PlayFrame()
    {
        foreach (var screen in _screens.ToArray())
        {
            // One stage may have hidden another.
            if (_screens.Contains(screen))
                screen.Stage.RunFrame();
        }
        _surface.Present();
    }

    // Windows for emoji and for Asian signs lie beside it.
    private void TellCaret()
    {
        if (_input.FindCaret() is not { } caret || caret == _caret)
            return;
        _caret = caret;
        var density = SDL_GetWindowPixelDensity(_window);
        var area = new SDL_Rect
        {
            x = (int)(caret.Left / density),
            y = (int)(caret.Top / density),
            w = (int)MathF.Ceiling(caret.Width / density),
            h = (int)MathF.Ceiling(caret.Height / density),
        };
        SDL_SetTextInputArea(_window, &area, 0);
    }

    // While the player moves or resizes the window, some systems don't return from the asking for events.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint self, SDL_Event* e)
    {
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 != 0)
        {
            var window = GCHandle<AppWindow>.FromIntPtr(self).Target;
            window.Refit();
            window.PlayFrame();
        }
        return true;
    }

    // Not before something is on the screen, which must not wait for it.
    private void PlaySound()
    {
        if (_isClosed)
            return;
        foreach (var screen in _screens)
            _sound.Play(screen.Stage.Mixer);
    }

    private void TakeEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            switch (e.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                    _isClosed = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                    Refit();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    var isFocused = e.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED;
                    _input.ForgetBegun();
                    TellAll(notices => notices.Focus(isFocused));
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                // Also comes when a maximized window gets its size back.
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED when _isHidden:
                    var isPaused = _isHidden = e.Type == SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED;
                    TellAll(notices => notices.Pause(isPaused));
                    break;
                case SDL_EventType.SDL_EVENT_LOW_MEMORY:
                    TellAll(static notices => notices.LowMemory());
                    break;
                case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED when !e.adevice.recording:
                    _sound.Reopen();
                    break;
                default:
                    _input.Take(e, SDL_GetWindowPixelDensity(_window), new(_surface.Width, _surface.Height));
                    break;
            }
        }
        _input.AwaySince = SDL_GetTicksNS();
    }

    private void TellAll(Action<AppNotices> notice)
    {
        foreach (var screen in _screens.ToArray())
            notice(screen.Stage.Notices);
    }

    private void Refit()
    {
        _surface.Renew();
        _surface.Canvas.Clear(Renderer.DefaultGround.ToSkia());
        _surface.MarkChanged(new(0, 0, _surface.Width, _surface.Height));
        foreach (var screen in _screens)
            screen.Fit(_surface.Width, _surface.Height);
    }

    // Called on any thread.
    private static void Wake()
    {
        var e = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
        SDL_PushEvent(&e);
    }
}
