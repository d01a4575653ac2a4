using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>From wherever the guest is, Esc, the buttons shown or half a minute lead back to his games.</summary>
internal static class WayHome
{
    private const int Longest = 60;

    public static void Go(RestlessGuest guest)
    {
        guest.Note("wants to go back to his games");
        guest.Cut = Cut.None;
        for (var tries = 1; !IsHome(guest); tries++)
        {
            Assert.True(tries < Longest, "No way leads back to the games.");
            // Some want an answer.
            if (tries % 4 == 0)
                Touches.Tap(guest);
            else
                Touches.PressBack(guest);
            guest.Game.Stage.Run(1);
        }
    }

    private static bool IsHome(RestlessGuest guest) =>
        guest.Root is { } root
        && root.NavigationManager.IsAtGames
        // What stands beside them in a wide window is no way off.
        && root.DialogManager.DialogStack.OpenDialogs().All(static dialog => dialog.IsEmbedded)
        && guest.Game.Stage.Has("GamesPanel");
}
