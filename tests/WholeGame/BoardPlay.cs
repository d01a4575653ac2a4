using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;

namespace Lexaloo.Tests;

/// <summary>Plays on the board that is open, against a partner who doesn't take his time.</summary>
internal static class BoardPlay
{
    public static GameboardState Board => ModelRoot.Instance!.GameboardManager.GameboardState!;

    /// <summary>Whether the player may lay a word on it. The board of the last game may stand there a moment longer.</summary>
    public static bool IsIdle =>
        GameboardViewModel.LastActiveGameboard is { CurrentState: GameboardUIState.Idle } shown
        && shown.GameboardState == Board;

    /// <summary>Whether all tiles of the player lie where they belong.</summary>
    public static bool IsRackLaid =>
        GameboardViewModel.LastActiveGameboard?.Object.Find("Rack")?.Get<TileRackViewModel>()
            is { TileRackUIStateCoordinator: { InitialLoadComplete.Value: true } rack }
        && rack.TileRackStable.IsEnabled();

    /// <summary>A guest comes to his first game, which he begins against a practice partner.</summary>
    public static void BeginFirstGame(this TestGame test)
    {
        test.Open(link: "?lx_action=create&lx_user_id=1001");
        test.Tap("Guest");
        test.Until(() => test.Stage.HasText("You begin. Cover the star."));
        test.Until(() => IsIdle && !test.Stage.Has("StartOfGame"));
    }

    /// <summary>The player looks at a new game, and comes back to all of them.</summary>
    public static void ComeFromBoard(this TestGame test)
    {
        test.UntilHome();
        _ = ModelRoot.Instance!.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1001");
        test.Until(() => IsIdle && !test.Stage.Has("StartOfGame"));
        test.Tap("Header/Back");
    }

    /// <summary>Somebody else has begun a game with the player.</summary>
    /// <param name="turns">Of both, without words.</param>
    /// <returns>Its number.</returns>
    public static long BeginGameOf(this TestGame test, HqxId other, int turns)
    {
        var self = ModelRoot.Instance!.UserManager.CurrentUserId;
        long id = 0;
        test.Backend.Do(call =>
            {
                call.Feature<GameBook>().Open(call, other, self, new() { CreateType = "Manual" }, out var game);
                id = game!.Id;
                for (var turn = 0; turn < turns; turn++)
                    call.Feature<GameBook>()
                        .Play(call, game, new() { UserId = turn % 2 == 0 ? other : self, MoveIndex = turn });
            })
            .Finish();
        return id;
    }

    /// <summary>Somebody makes a move that the back end learns of, and not from this game.</summary>
    public static void MoveAtBackend(this TestGame test, long game, MoveData move) =>
        test
            .Backend.Do(call => call.Feature<GameBook>().Play(call, call.Feature<GameStore>().Find(call, game)!, move))
            .Finish();

    /// <param name="seeWord">When it lies on the board.</param>
    /// <returns>The move, when the back end has it; none when the game has ended.</returns>
    public static MoveData? PlayWord(this TestGame test, GameModel game, Action? seeWord = null)
    {
        test.AwaitTurn(game);
        if (game.IsGameOver)
            return null;
        var index = game.Moves.Count;
        if (LayWord())
        {
            seeWord?.Invoke();
            test.Tap("Tools/Play");
        }
        else
            Board.PlayPassMove();
        test.Until(() => game.Moves.ElementAtOrDefault(index) is { Id: > 0 });
        return game.Moves[index];
    }

    /// <summary>Or the end of the game.</summary>
    public static void AwaitTurn(this TestGame test, GameModel game) =>
        test.Until(() => game.IsGameOver || IsIdle && Board.Simulation.IsLocalPlayersTurn || Hurry(test));

    /// <summary>The partner moves at once.</summary>
    /// <returns>False, to be asked again.</returns>
    public static bool Hurry(TestGame test)
    {
        test.Backend.Do(call => call.Feature<Schedule>().Hasten(call, "partners.move"));
        return false;
    }

    /// <summary>The word list may still be on its way.</summary>
    public static void LayWord(this TestGame test) => test.Until(static () => LayWord());

    /// <param name="points">That it comes near to; none for the best word.</param>
    /// <returns>Whether there is one.</returns>
    public static bool LayWord(int? points = null)
    {
        var word = new Bot()
            .FindPossibleMoves(Board.Simulation)
            .MinBy(move => Math.Abs(move.Score - (points ?? int.MaxValue)));
        if (word is not null)
            Board.LayWord(word);
        return word is not null;
    }
}
