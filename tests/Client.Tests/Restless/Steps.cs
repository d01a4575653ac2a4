namespace Lexaloo.Tests;

/// <summary>It notes first what the guest does, or where it leads can't be told. All chance in it is that of the guest.</summary>
internal delegate void Step(RestlessGuest guest);

/// <summary>What a restless guest does, and how often. Whoever thinks of something else adds a line.</summary>
internal static class Steps
{
    private static readonly (int Weight, Step Step)[] All =
    [
        (120, Touches.Tap),
        (16, Touches.TapTwice),
        (12, Touches.Drag),
        (10, Touches.PressBack),
        (6, Touches.Write),
        (3, Touches.Resize),
        (40, Turns.PlayWord),
        (12, Turns.HurryPartners),
        (6, OtherDevice.Use),
        (2, Troubles.CutLine),
        (30, Troubles.MendLine),
        (2, Troubles.CloseAndOpen),
        (1, Troubles.CloseForLong),
        (1, Troubles.Sleep),
        (3, WayHome.Go),
    ];

    public static Step Next(Random chance)
    {
        var left = chance.Next(All.Sum(static one => one.Weight));
        return All.First(one => (left -= one.Weight) < 0).Step;
    }
}
