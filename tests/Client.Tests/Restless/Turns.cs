using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;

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

    /// <summary>He has a second device.</summary>
    public static void PlayElsewhere(RestlessGuest guest)
    {
        if (guest.Root?.LoginManager.HqxId is not { } player)
            return;
        guest.Game.Backend.Do(call =>
        {
            var game = GameStore
                .ChosenBy(call, player)
                .Select(id => call.Feature<GameStore>().Find(call, id)!)
                .FirstOrDefault(game => game.PlayerToMove == player);
            if (game is null)
                return;
            guest.Note($"moves in game {game.Id} on another device");
            game.Viewer = player;
            var simulation = GameSimulation.Create(game);
            simulation.Init();
            simulation.StepToLastMove();
            var move = new Bot().PlayTurn(simulation, player, guest.Chance);
            (move.GameId, move.UserId) = (game.Id, player);
            call.Feature<GameBook>().Play(call, game, move, endsGame: true);
        });
    }
}
