using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>From wherever the guest is, Esc, the buttons shown or half a minute lead back to his games.</summary>
internal static class WayHome
{
    private const int Longest = 60;
    private const float SecondsToRead = 3;

    public static void Go(RestlessGuest guest)
    {
        guest.Note("wants to go back to his games");
        guest.Cut = Cut.None;
        for (var tries = 1; !IsHome(guest); tries++)
        {
            Assert.True(tries < Longest, "No way leads back to the games.");
            if (tries % 4 == 0)
                Answer(guest);
            else
                Touches.PressBack(guest);
            guest.Game.Stage.Run(1);
        }
    }

    /// <summary>To a question that has been read: what can't be taken back takes no click before.</summary>
    private static void Answer(RestlessGuest guest)
    {
        guest.Game.Stage.Run(SecondsToRead);
        Touches.Tap(guest);
    }

    private static bool IsHome(RestlessGuest guest) =>
        guest.Root is { } root
        && root.NavigationManager.IsAtGames
        // What stands beside them in a wide window is no way off.
        && root.DialogManager.DialogStack.OpenDialogs().All(static dialog => dialog.IsEmbedded)
        && guest.Game.Stage.Has("GamesPanel");
}
