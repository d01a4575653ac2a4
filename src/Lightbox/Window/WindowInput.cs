using System.Numerics;
using SDL;
using SkiaSharp;

namespace Lightbox;

/// <summary>Tells the stages in a window what its pointers and keys do.</summary>
internal sealed unsafe class WindowInput(IReadOnlyList<WindowScreen> screens)
{
    /// <summary>In units of the canvas: a notch of the wheel moves a list by about a row, however large the window is.</summary>
    public const float WheelNotch = 70;

    // SDL tells a click of some 12 ms twice where a window manager of X11 holds clicks back to raise windows. Nobody presses
    // again so soon, not even on a touchpad, which tells a release only with the next press. It can go when SDL is mended.
    private const ulong EchoNanoseconds = 70_000_000;

    private readonly List<SDL_FingerID> _fingers = [];
    private readonly Dictionary<int, WindowScreen> _pressed = [];
    private WindowScreen? _focused;
    private Vector2 _mouse;
    private (Vector2 Place, ulong Time) _press;
    private bool _isEcho;

    // SDL tells no press as long as it holds the button for pressed, which it does when it was let go over another window.
    private bool _isNextPressUntold;

    // The key beside the blank is held: what is typed with it is a command, and no text.
    private bool _isCommanding;
    private bool _isRepeating;

    /// <summary>
    /// Since when nobody has looked for events, in SDL's time. Those of a long frame come all at once, and may be two clicks.
    /// </summary>
    public ulong AwaySince { get; set; }

    /// <param name="density">Pixels for each of the window's own units.</param>
    public void Take(in SDL_Event e, float density, Vector2 size)
    {
        if (e.Type is SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP)
            (_isCommanding, _isRepeating) = (Has(e, SDL_Keymod.SDL_KMOD_GUI), e.key.repeat);
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                _mouse = new Vector2(e.motion.x, e.motion.y) * density;
                if (_isNextPressUntold && IsHeldNow())
                    TellUntoldPress();
                Tell(PointerAction.Move, 0, _mouse);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.button == 1:
                Click(PointerAction.Press, e.button, density);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.button == 1:
                if (_isNextPressUntold)
                    TellUntoldPress();
                Click(PointerAction.Release, e.button, density);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                var turn = new Vector2(e.wheel.x, e.wheel.y);
                // Who has only one wheel scrolls across with the shift key.
                if (turn.X == 0 && (SDL3.SDL_GetModState() & SDL_Keymod.SDL_KMOD_SHIFT) != 0)
                    turn = new(-turn.Y, 0);
                Tell(PointerAction.Wheel, 0, _mouse, turn * WheelNotch);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Touch(PointerAction.Press, e, size);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Touch(PointerAction.Move, e, size);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                var end = e.Type == SDL_EventType.SDL_EVENT_FINGER_UP ? PointerAction.Release : PointerAction.Cancel;
                Touch(end, e, size);
                _fingers[NumberOf(e.tfinger.fingerID)] = default;
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when WindowKeys.TryGet(e.key.key, out var key):
                Focused?.Keys.Press(WindowKeys.Read(key, e.key.mod, e.key.repeat, OperatingSystem.IsMacOS()));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when WindowKeys.TryGet(e.key.key, out var key):
                Focused?.Keys.Release(key);
                if (key is Key.Left or Key.Right or Key.Up or Key.Down)
                    Focused?.Keys.Release(WindowKeys.EdgeOf(key));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT when !_isCommanding && e.text.GetText() is { } text:
                Focused?.Keys.Type(text, _isRepeating);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING when e.edit.GetText() is { } text:
                Focused?.Keys.Compose(new(text, IndexOf(text, e.edit.start)));
                break;
        }
    }

    /// <summary>The screen is shown no more: its keys and fingers go to those that are left.</summary>
    public void Forget(WindowScreen screen)
    {
        if (_focused == screen)
            _focused = null;
        foreach (var (finger, pressed) in _pressed)
        {
            if (pressed == screen)
                _pressed.Remove(finger);
        }
    }

    /// <summary>Where the text that is written goes on, in pixels of the window, y downward.</summary>
    public SKRectI? FindCaret() =>
        (_focused ?? screens.FirstOrDefault()) is { } screen && screen.Stage.Keys.FindCaret?.Invoke() is { } area
            ? screen.FromStage(area)
            : null;

    private Stage? Focused => (_focused ?? screens.FirstOrDefault())?.Stage;

    /// <summary>The player turns to another window, or comes back: what he had begun is over.</summary>
    public void ForgetBegun()
    {
        _pressed.Clear();
        _isNextPressUntold = IsLeft(SDL3.SDL_GetMouseState(null, null)) && !IsHeldNow();
        foreach (var screen in screens)
        {
            screen.Stage.Keys.LeaveWindow();
            if (_isNextPressUntold)
                screen.Stage.Pointers.CancelAll();
        }
    }

    private void TellUntoldPress()
    {
        _isNextPressUntold = false;
        Tell(PointerAction.Press, 0, _mouse);
    }

    private static bool IsHeldNow() => IsLeft(SDL3.SDL_GetGlobalMouseState(null, null));

    private static bool IsLeft(SDL_MouseButtonFlags buttons) => (buttons & SDL_MouseButtonFlags.SDL_BUTTON_LMASK) != 0;

    private void Click(PointerAction action, in SDL_MouseButtonEvent e, float density)
    {
        var place = new Vector2(e.x, e.y);
        var wasEcho = _isEcho;
        _isEcho = action == PointerAction.Press && place == _press.Place && e.timestamp - _press.Time < EchoNanoseconds;
        if (_isEcho || wasEcho && action == PointerAction.Release)
            return;
        if (action == PointerAction.Press)
            _press = (place, Math.Min(e.timestamp, AwaySince));
        Tell(action, 0, place * density);
    }

    private void Touch(PointerAction action, in SDL_Event e, Vector2 size) =>
        Tell(action, NumberOf(e.tfinger.fingerID), new Vector2(e.tfinger.x, e.tfinger.y) * size, isTouch: true);

    private void Tell(PointerAction action, int finger, Vector2 pixel, Vector2 wheel = default, bool isTouch = false)
    {
        // A finger stays with the stage on which it went down.
        if (!_pressed.TryGetValue(finger, out var screen))
            screen = screens.LastOrDefault(screen => screen.Contains(pixel));
        if (screen is null)
            return;
        if (action == PointerAction.Press)
            _pressed[finger] = _focused = screen;
        else if (action is PointerAction.Release or PointerAction.Cancel)
            _pressed.Remove(finger);
        var isPinch = action == PointerAction.Wheel && (SDL3.SDL_GetModState() & SDL_Keymod.SDL_KMOD_CTRL) != 0;
        screen.Stage.Pointers.Add(new(action, screen.ToStage(pixel), finger, wheel, isPinch, isTouch));
    }

    private static bool Has(in SDL_Event e, SDL_Keymod modifier) => (e.key.mod & modifier) != 0;

    // The system counts whole signs; below 0 it doesn't say.
    private static int IndexOf(string text, int sign) =>
        sign < 0 ? text.Length : text.EnumerateRunes().Take(sign).Sum(static rune => rune.Utf16SequenceLength);

    // The lowest free number: the first finger is the one that plays the mouse.
    private int NumberOf(SDL_FingerID finger)
    {
        var number = _fingers.IndexOf(finger);
        if (number < 0)
            number = _fingers.IndexOf(default);
        if (number < 0)
        {
            number = _fingers.Count;
            _fingers.Add(finger);
        }
        _fingers[number] = finger;
        return number;
    }
}
