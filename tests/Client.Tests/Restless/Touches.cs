using System.Text.RegularExpressions;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>What a restless guest does on the screen.</summary>
internal static partial class Touches
{
    private static readonly string[] Texts = ["ann@example.org", "Ann", "123456", "<b>👩‍👩‍👧", " "];

    public static void Tap(RestlessGuest guest)
    {
        var path = Choose(guest);
        guest.Note($"taps {path}");
        guest.Game.Stage.Tap(path);
    }

    /// <summary>The second tap hits whatever lies there then.</summary>
    public static void TapTwice(RestlessGuest guest)
    {
        var path = Choose(guest);
        guest.Note($"taps twice {path}");
        guest.Game.Stage.DoubleTap(path, () => guest.Game.Stage.Frame(guest.Chance.Next(20)));
    }

    public static void PressBack(RestlessGuest guest)
    {
        guest.Note("presses Esc");
        guest.Game.Stage.Press(Key.Back);
    }

    public static void Write(RestlessGuest guest)
    {
        var (text, times) = (Texts[guest.Chance.Next(Texts.Length)], guest.Chance.Next(3));
        guest.Note($"types \"{text}\", and Enter {times} times");
        guest.Game.Stage.Type(text);
        for (var i = 0; i < times; i++)
            guest.Game.Stage.Press(Key.Enter);
    }

    public static void Resize(RestlessGuest guest)
    {
        if (!guest.Game.Device.IsWindow)
            return;
        var (width, height) = (guest.Chance.Next(300, 1300), guest.Chance.Next(500, 1100));
        guest.Note($"makes the window {width} x {height}");
        Display.SetSize(width, height, fullScreen: false);
    }

    /// <returns>What there is to tap. Who has to wait for it sees to his line.</returns>
    public static List<string> AwaitButtons(RestlessGuest guest)
    {
        var buttons = guest.Game.Stage.FindButtons();
        if (buttons.Count > 0)
            return buttons;
        guest.Note("waits");
        guest.Cut = Cut.None;
        guest.Game.Until(() => (buttons = guest.Game.Stage.FindButtons()).Count > 0);
        return buttons;
    }

    /// <summary>What was tapped least is the most interesting.</summary>
    private static string Choose(RestlessGuest guest)
    {
        var chosen = AwaitButtons(guest).MinBy(path => (1 + TapsOn(path)) * guest.Chance.NextDouble())!;
        guest.Taps[KindOf(chosen)] = 1 + TapsOn(chosen);
        return chosen;

        int TapsOn(string path) => guest.Taps.GetValueOrDefault(KindOf(path));
    }

    /// <summary>The rows of a list are all alike.</summary>
    private static string KindOf(string path) => RowNumbers().Replace(path, "");

    [GeneratedRegex(@"_\d+")]
    private static partial Regex RowNumbers();
}
