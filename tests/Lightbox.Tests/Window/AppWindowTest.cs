/*
 * Feeds an AppWindow with SDL events pushed by hand and checks what reaches the stage shown in it.
 * The constructor makes a window of 200 by 100 on dummy drivers and shows the stage in its right
 * half, so x 120 in the window is x 20 on the stage. A test puts objects on the stage, queues
 * events with the Push methods and then calls Run, which works through them until the window is
 * closed. A quit event therefore usually comes last in the queue. Listener and Letter are
 * components that record what the window tells them or hold up its end.
 */
using System.Runtime.InteropServices;
using Lightbox;
using SDL;

namespace Lexaloo.Tests.Windows;

/// <summary>Plays the loop of a window without a display.</summary>
public sealed class AppWindowTest : StageTest
{
    private readonly AppWindow _window;

    public AppWindowTest()
    {
        // The hints must come before the window is made, since SDL reads them when it starts video
        // and audio.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "dummy");
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        _window = new AppWindow("Test", 200, 100);
        // The right half of the window.
        _window.Show(Stage, static size => new(size.X / 2, 0, size.X / 2, size.Y));
    }

    public override void Dispose()
    {
        // The window goes before the base cleans up, as it still shows the stage of the base.
        _window.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Pointers_keys_and_text_reach_the_stage_below_them()
    {
        var told = new List<string>();
        ShowItem(told);
        Keyboard.Pressed += press => told.Add(press.ToString());

        // The window counts y from the top and the stage from the bottom, so 30 becomes 100 - 30 =
        // 70. The second click, at x 20, lies left of the stage and is told to nobody.
        Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 120, 30);
        Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, 120, 30);
        Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 20, 30);
        Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, 20, 30);
        // Escape arrives as Key.Back, with the shift that PushKey holds by default. F1 leads to no
        // key press.
        PushKey(SDL_Keycode.SDLK_ESCAPE);
        PushKey(SDL_Keycode.SDLK_F1);
        Push(SDL_EventType.SDL_EVENT_QUIT, 0, 0);
        _window.Run();

        Assert.Equal(
            ["KeyPress { Key = Back, Shift = True, Command = False, IsRepeat = False }", "clicked <20, 70>", "quit"],
            told
        );
        // Display has the size of the stage's part and not the full width of 200.
        Assert.Equal((100, 100), (Display.Width, Display.Height));
    }

    /// <summary>
    /// A second click at the same place 20 ms later is dropped. It counts if it is one unit beside
    /// the first or comes 80 ms later.
    /// </summary>
    [Theory]
    [InlineData(120, 20, "clicked <20, 70>")]
    [InlineData(121, 20, "clicked <20, 70>", "clicked <21, 70>")]
    [InlineData(120, 80, "clicked <20, 70>", "clicked <20, 70>")]
    public void A_click_that_comes_again_at_once_counts_once(float x, ulong pause, params string[] clicks)
    {
        var told = new List<string>();
        ShowItem(told);
        // Both clicks get times of their own, so the speed of the test does not matter. SDL counts
        // in nanoseconds, hence the factor of a million on the milliseconds.
        var start = SDL3.SDL_GetTicksNS();
        Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 120, 30, start);
        Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, 120, 30, start);
        Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, x, 30, start + pause * 1_000_000);
        Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, x, 30, start + pause * 1_000_000);
        Push(SDL_EventType.SDL_EVENT_QUIT, 0, 0);
        _window.Run();
        Assert.Equal([.. clicks, "quit"], told);
    }

    [Fact]
    public void A_window_in_which_nothing_moves_can_be_closed()
    {
        // Two frames bring the stage to rest, so that the loop starts with nothing to animate.
        Stage.RunFrame();
        Stage.RunFrame();
        Assert.False(Stage.IsBusy);
        Push(SDL_EventType.SDL_EVENT_QUIT, 0, 0);
        // Would wait for a further event.
        _window.Run();
    }

    [Fact]
    public void A_closed_window_ends_once_nothing_is_on_its_way_any_more()
    {
        // Letter needs five steps before it agrees to finish, so Run has to keep stepping the
        // stage after the quit event.
        var letter = new SceneObject("Letter").Add<Letter>();
        Push(SDL_EventType.SDL_EVENT_QUIT, 0, 0);
        _window.Run();
        Assert.Equal(0, letter.StepsToGo);
    }

    [Fact]
    public void Only_from_a_minimized_window_somebody_comes_back()
    {
        var told = new List<string>();
        new SceneObject("Item").Add<Listener>().Told = told;
        // The first is a maximized window that gets its size back.
        Push(SDL_EventType.SDL_EVENT_WINDOW_RESTORED, 0, 0);
        Push(SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED, 0, 0);
        Push(SDL_EventType.SDL_EVENT_WINDOW_RESTORED, 0, 0);
        Push(SDL_EventType.SDL_EVENT_QUIT, 0, 0);
        _window.Run();
        Assert.Equal(["pause True", "pause False", "quit"], told);
    }

    [Fact]
    public void Keys_go_to_the_stage_that_is_left_when_the_touched_one_is_hidden()
    {
        // This stage lies in the left half, so the button at x 20 touches it and draws the keys to
        // it. It must be hidden before the using block disposes it.
        using (var hidden = new Stage(new ManualClock(), new Host(Device.Phone375)))
        {
            _window.Show(hidden, static size => new(0, 0, size.X / 2, size.Y));
            Push(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, 20, 30);
            Push(SDL_EventType.SDL_EVENT_QUIT, 0, 0);
            _window.Run();
            _window.Hide(hidden);
        }

        // No quit is queued this time. The window was closed above, and Run still has to take the
        // waiting key and return.
        PushKey(SDL_Keycode.SDLK_ESCAPE);
        _window.Run();

        Assert.True(Keyboard.IsDown(Key.Back));
    }

    [Fact]
    public void Whoever_ends_the_program_from_outside_closes_the_window()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows has no such signals.");
        var told = new List<string>();
        new SceneObject("Item").Add<Listener>().Told = told;
        // Termination, which nobody ignores.
        Assert.Equal(0, Kill(Environment.ProcessId, signal: 15));
        // Left to its default, the signal would end the test process. Instead it has to arrive
        // here as a quit.
        _window.Run();
        Assert.Equal(["quit"], told);
    }

    /// <summary>
    /// Sends a signal to a process through the C library and gives 0 when that worked.
    /// </summary>
    [DllImport("libc", EntryPoint = "kill")]
    private static extern int Kill(int process, int signal);

    [Fact]
    public void What_is_typed_with_a_command_key_is_no_text()
    {
        var typed = "";
        Stage.Keys.Typed += text => typed += text;
        // The text after this key is dropped because the command key is held. The same text after
        // the next key, with just shift, is taken, so one "a" remains.
        PushKey(SDL_Keycode.SDLK_A, SDL_Keymod.SDL_KMOD_LGUI);
        PushText();
        PushKey(SDL_Keycode.SDLK_A);
        PushText();
        Push(SDL_EventType.SDL_EVENT_QUIT, 0, 0);
        _window.Run();
        Assert.Equal("a", typed);
    }

    [Fact]
    public void What_the_system_composes_reaches_the_stage()
    {
        var composed = new List<ComposedText>();
        Stage.Keys.Composing += composed.Add;
        // SDL's start counts characters and the expected position UTF-16 units: "a" takes one and
        // the thumb two, so 2 becomes 3. A start of -1 stands for the end of the text.
        PushComposed("a👍b\0"u8, start: 2);
        PushComposed("c\0"u8, start: -1);
        Push(SDL_EventType.SDL_EVENT_QUIT, 0, 0);
        _window.Run();
        Assert.Equal([new("a👍b", 3), new("c", 1)], composed);
    }

    [Fact]
    public void Who_looked_into_another_window_while_he_composed_finds_his_keys_again()
    {
        // The accent is still being composed when the focus goes. It has to be dropped then, so
        // that Escape arrives as Back and is not held back for the composing.
        PushComposed("´\0"u8, start: 1);
        Push(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST, 0, 0);
        Push(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED, 0, 0);
        PushKey(SDL_Keycode.SDLK_ESCAPE);
        Push(SDL_EventType.SDL_EVENT_QUIT, 0, 0);
        _window.Run();
        Assert.Equal((true, ComposedText.None), (Keyboard.IsDown(Key.Back), Stage.Keys.Composed));
    }

    /// <summary>
    /// Off the Mac, Ctrl is the command key and Alt is not. On the Mac, Alt counts as one with an
    /// arrow or Backspace, and the GUI key does with C. The GUI key turns Right into End and Up
    /// into Home; End comes without Command and Home with it.
    /// </summary>
    [Theory]
    [InlineData(Key.Left, SDL_Keymod.SDL_KMOD_LCTRL, false, Key.Left, true)]
    [InlineData(Key.Left, SDL_Keymod.SDL_KMOD_LALT, false, Key.Left, false)]
    [InlineData(Key.Left, SDL_Keymod.SDL_KMOD_LALT, true, Key.Left, true)]
    [InlineData(Key.Backspace, SDL_Keymod.SDL_KMOD_RALT, true, Key.Backspace, true)]
    [InlineData(Key.Right, SDL_Keymod.SDL_KMOD_LGUI, true, Key.End, false)]
    [InlineData(Key.Up, SDL_Keymod.SDL_KMOD_LGUI, true, Key.Home, true)]
    [InlineData(Key.C, SDL_Keymod.SDL_KMOD_LGUI, true, Key.C, true)]
    public void Keys_mean_what_they_do_in_the_system(Key key, SDL_Keymod held, bool isMac, Key meant, bool command) =>
        Assert.Equal(new KeyPress(meant, Command: command), WindowKeys.Read(key, held, isRepeat: false, isMac));

    /// <summary>
    /// Puts an item that can be hit under a canvas with a raycaster, and runs a frame so that it is
    /// in place before events come. The caller's list is shared with the Listener.
    /// </summary>
    private void ShowItem(List<string> told)
    {
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        screen.Add<CanvasRaycaster>();
        var item = new SceneObject("Item", screen);
        item.Add<Picture>();
        item.Add<Listener>().Told = told;
        Stage.RunFrame();
    }

    /// <summary>
    /// The event holds just a pointer, which is read later, in Run. It stays good after the fixed
    /// block because a u8 literal lies in constant data. The zero byte ends the text for SDL.
    /// </summary>
    private static unsafe void PushText()
    {
        fixed (byte* text = "a\0"u8)
        {
            var e = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_TEXT_INPUT };
            e.text.text = text;
            SDL3.SDL_PushEvent(&e);
        }
    }

    /// <summary>
    /// Pass a u8 literal that ends with a zero byte: the queued event points into it, so the memory
    /// has to outlast this call.
    /// </summary>
    private static unsafe void PushComposed(ReadOnlySpan<byte> text, int start)
    {
        fixed (byte* first = text)
        {
            var e = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_TEXT_EDITING };
            e.edit.text = first;
            e.edit.start = start;
            SDL3.SDL_PushEvent(&e);
        }
    }

    /// <param name="time">In SDL's; now for 0.</param>
    private static unsafe void Push(SDL_EventType type, float x, float y, ulong time = 0)
    {
        var e = new SDL_Event { type = (uint)type };
        // A quit has no position or button. Button 1 is the left one.
        if (type != SDL_EventType.SDL_EVENT_QUIT)
            (e.button.x, e.button.y, e.button.button, e.button.timestamp) = (x, y, 1, time);
        SDL3.SDL_PushEvent(&e);
    }

    /// <summary>
    /// Shift is held unless the test gives another modifier. No release is pushed, so the key still
    /// counts as down afterwards.
    /// </summary>
    private static unsafe void PushKey(SDL_Keycode key, SDL_Keymod modifier = SDL_Keymod.SDL_KMOD_LSHIFT)
    {
        var e = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_KEY_DOWN };
        (e.key.key, e.key.mod) = (key, modifier);
        SDL3.SDL_PushEvent(&e);
    }

    /// <summary>
    /// Writes clicks, pauses and the quit into one list, so that a test can compare their order
    /// too.
    /// </summary>
    private sealed class Listener : Component, IPointerClick, IAppNotices
    {
        public List<string> Told { get; set; } = [];

        public void OnPointerClick(PointerEvent e) => Told.Add($"clicked {e.Position}");

        public void OnPause(bool paused) => Told.Add($"pause {paused}");

        public void OnQuit() => Told.Add("quit");
    }

    private sealed class Letter : Component, IStep, IAppNotices
    {
        public int StepsToGo { get; private set; } = 5;

        /// <summary>
        /// Stops at 0, so that Finish stays true once it has become so.
        /// </summary>
        public void Step() => StepsToGo = Math.Max(0, StepsToGo - 1);

        /// <summary>
        /// As long as this is false, the closed window has to go on running.
        /// </summary>
        public bool Finish() => StepsToGo == 0;
    }
}
