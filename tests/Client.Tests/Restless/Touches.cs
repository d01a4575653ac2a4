using System.Numerics;
using System.Text.RegularExpressions;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>What a restless guest does on the screen.</summary>
internal static partial class Touches
{
    private const float SecondsBetweenTouches = 5;

    /// <summary>In pixels.</summary>
    private const int LongestWay = 300;

    private static readonly string[] Texts = ["ann@example.org", "Ann", "<b>👩‍👩‍👧", " "];

    public static void Tap(RestlessGuest guest)
    {
        var button = Choose(guest);
        guest.Note($"taps {button.Path}");
        guest.Game.Stage.Tap(StageTouch.CenterOf(button));
    }

    /// <summary>The second tap hits whatever lies there then.</summary>
    public static void TapTwice(RestlessGuest guest)
    {
        var button = Choose(guest);
        var point = StageTouch.CenterOf(button);
        guest.Note($"taps twice {button.Path}");
        guest.Game.Stage.Tap(point);
        guest.Game.Stage.Frame(guest.Chance.Next(20));
        guest.Game.Stage.Tap(point);
    }

    /// <summary>Moves tiles, lists and tabs.</summary>
    public static void Drag(RestlessGuest guest)
    {
        var button = Choose(guest);
        var point = StageTouch.CenterOf(button);
        var by = new Vector2(guest.Chance.Next(-LongestWay, LongestWay), guest.Chance.Next(-LongestWay, LongestWay));
        guest.Note($"drags {button.Path} by {by}");
        guest.Game.Stage.Drag(point, point + by);
    }

    public static void PressBack(RestlessGuest guest)
    {
        guest.Note("presses Esc");
        guest.Game.Stage.Press(Key.Back);
    }

    public static void Write(RestlessGuest guest)
    {
        string[] texts = [.. Texts, guest.Game.LastCode ?? "123456"];
        var (text, times) = (texts[guest.Chance.Next(texts.Length)], guest.Chance.Next(3));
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

    /// <returns>What there is to tap. Who has to wait for it sees to his line, and touches the screen now and then.</returns>
    public static List<SceneObject> AwaitButtons(RestlessGuest guest)
    {
        var buttons = guest.Game.Stage.FindButtons();
        if (buttons.Count > 0)
            return buttons;
        guest.Note("waits");
        guest.Cut = Cut.None;
        var touch = Clock.RealNow + SecondsBetweenTouches;
        guest.Game.Until(() =>
        {
            if (Clock.RealNow >= touch)
            {
                touch = Clock.RealNow + SecondsBetweenTouches;
                guest.Game.Stage.Tap(new Vector2(Display.Width, Display.Height) / 2);
            }
            return (buttons = guest.Game.Stage.FindButtons()).Count > 0;
        });
        return buttons;
    }

    /// <summary>What was tapped least is the most interesting.</summary>
    private static SceneObject Choose(RestlessGuest guest)
    {
        var buttons = AwaitButtons(guest);
        // Each has a lot of its own, whatever else there is.
        var draw = guest.Chance.Next();
        var chosen = buttons.MinBy(button => (1 + TapsOn(button)) * LotOf(button))!;
        guest.Taps[KindOf(chosen)] = 1 + TapsOn(chosen);
        return chosen;

        int TapsOn(SceneObject button) => guest.Taps.GetValueOrDefault(KindOf(button));

        double LotOf(SceneObject button) => guest.Outing.ChanceOf($"{draw} {button.Path}").NextDouble();
    }

    /// <summary>The rows of a list are all alike.</summary>
    private static string KindOf(SceneObject button) => RowNumbers().Replace(button.Path, "");

    [GeneratedRegex(@"_\d+")]
    private static partial Regex RowNumbers();
}
