using Lexaloo.Backend;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>What a restless guest does in his games.</summary>
internal static class Turns
{
    private const int MostPoints = 60;

    public static void PlayWord(RestlessGuest guest)
    {
        var stage = guest.Game.Stage;
        if (
            guest.Root?.GameboardManager.GameboardState is null
            || !BoardPlay.IsIdle
            || !BoardPlay.Board.Simulation.IsLocalPlayersTurn
            || !BoardPlay.LayWord(guest.Chance.Next(MostPoints))
        )
        {
            Touches.Tap(guest);
            return;
        }
        guest.Note("lays a word");
        stage.Run(0.5f);
        if (!stage.CanTap("Tools/Play"))
            return;
        guest.Note("plays it");
        stage.Tap("Tools/Play");
    }

    public static void HurryPartners(RestlessGuest guest)
    {
        guest.Note("hears from his partners");
        guest.Game.Backend.Do(static call => call.Feature<Schedule>().Hasten(call, "partners.move"));
    }
}
