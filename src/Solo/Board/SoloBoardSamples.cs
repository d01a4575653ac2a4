using Lexaloo.Simulation.Opponents;

namespace Lexaloo.Solo;

internal static class SoloBoardSamples
{
    [Sample]
    public static Task Game(ModelRoot root) => Enter(root, moves: 2);

    [Sample]
    public static async Task Thinking(ModelRoot root)
    {
        await Enter(root, moves: 1);
        root.GameboardManager.GameboardState!.PlayPassMove();
        await TaskUtil.Delay(TimeSpan.FromSeconds(2));
    }

    /// <summary>A game against the first opponent, as far as the back end has it.</summary>
    /// <param name="moves">Of the player, who plays as well as he can.</param>
    private static async Task Enter(ModelRoot root, int moves)
    {
        _ = root.SoloChallengeUIManager;
        await Task.WhenAll(root.EconomyManager.WhenInitialized, root.RemoteStorageManager.WhenInitialized);
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        SoloChallengeSequence? sequence;
        while ((sequence = root.SoloChallengeManager.EarliestActiveMiniLaddersSequence) is null)
            await Task.Yield();
        var ladder = sequence.SoloChallenges[0];
        var game = (await root.SoloChallengeUIManager.CreateGame(0, ladder, showGameboard: false))!;
        for (var move = 0; move <= moves; move++)
        {
            while (game is not { IsLocalPlayersTurn: true, LastMove.Id: > 0 })
                await Task.Yield();
            if (move < moves)
                await Play(root, game);
        }
        game.LastSeenMoveIndex = game.Moves.Count - 1;
        root.GameboardManager.ActivateGame(
            (await root.GameboardManager.PreloadGame(game, showErrorDialogs: false))!,
            new GameboardNavigationRouteParameters(game, "sample")
        );
        Content.Load<SceneObject>("board/GameboardRoot").WaitInPlace()!.Clone(null);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    private static async Task Play(ModelRoot root, GameModel game)
    {
        var simulation = (await root.GameboardManager.PreloadGame(game, showErrorDialogs: false))!;
        var player = game.LocalPlayer!.HqxId;
        var move = new Bot().PlayTurn(simulation, player, new Random(1));
        move.UserId = player;
        await root.MovesManager.SendMove(game, move, simulation.CheckAndMarkGameAsOver());
    }
}
