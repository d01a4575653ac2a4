namespace Lexaloo.Tests;

/// <summary>What happens to a restless guest's line and machine.</summary>
internal static class Troubles
{
    private static readonly Cut[] Cuts = [Cut.BeforeRequest, Cut.BeforeAnswer, Cut.Offline];

    private static readonly TimeSpan[] Pauses =
    [
        TimeSpan.FromMinutes(30),
        TimeSpan.FromHours(9),
        TimeSpan.FromDays(1),
        TimeSpan.FromDays(8),
    ];

    public static void CutLine(RestlessGuest guest)
    {
        guest.Cut = Cuts[guest.Chance.Next(Cuts.Length)];
        guest.Note($"has no line ({guest.Cut})");
    }

    public static void MendLine(RestlessGuest guest)
    {
        if (guest.Cut == Cut.None)
            return;
        guest.Note("has his line back");
        guest.Cut = Cut.None;
    }

    /// <summary>Whatever he has tapped on just now.</summary>
    public static void CloseAndOpen(RestlessGuest guest)
    {
        guest.Note("closes the game and opens it again");
        guest.Open();
    }

    public static void CloseForLong(RestlessGuest guest)
    {
        var time = Pauses[guest.Chance.Next(Pauses.Length)];
        guest.Note($"closes the game for {time}");
        guest.Game.Close();
        guest.Game.Machine.Sleep(time);
        guest.Open();
    }

    public static void Sleep(RestlessGuest guest)
    {
        var time = Pauses[guest.Chance.Next(Pauses.Length)];
        guest.Note($"shuts the lid for {time}");
        guest.Game.Sleep(time);
    }
}
