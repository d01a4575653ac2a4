using System.Numerics;
using Lexaloo.Client.FirstTable;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Simulation.Search;
using Lightbox;

namespace Lexaloo.Tests.FirstTable;

/// <summary>A game against the easy opponent, played without a window.</summary>
internal sealed class PlayedTable : IDisposable
{
    private const float SettleSeconds = 0.6f;

    private readonly GameSpec _spec;

    /// <param name="letters">
    /// The first tiles: the player's, the opponent's, then what they draw. A letter that the bag doesn't hold any more
    /// gives a blank.
    /// </param>
    /// <param name="think">Runs the opponent's search; at once, unless this does it.</param>
    public PlayedTable(
        string letters,
        GameType board = GameType.FastPlay,
        LocaleCode language = LocaleCode.EN,
        Device? device = null,
        Func<Func<MoveData>, Task<MoveData>>? think = null
    )
    {
        _spec = GameSpecUtils.GetDefaultGameSpec(board)!;
        var choice = new GameChoice(Opponent.All[0], board, language);
        // Before there is a stage, which goes on only when the test says so.
        WordLists.Load(choice).GetAwaiter().GetResult();
        Stage = new TestStage(device ?? Device.Phone375);
        var deal = new RuleValues { InsertFirst = true, Letters = [.. letters.Select(letter => $"{letter}")] };
        var data = new GameRecordData { ExtraRules = [new GameRule { FixedTileBagRule = deal }] };
        new TableApp(
            new Random(1),
            chosen => Record = Match.Deal(chosen, seed: 1, data),
            think ?? (static search => Task.FromResult(search()))
        ).ChooseGame();
        Stage.Frame();
        Stage.Tap(choice.Opponent.Name);
        Stage.Tap($"{board}");
        Stage.Tap($"{language}");
        Stage.Tap("Start");
        Settle();
    }

    public TestStage Stage { get; }

    /// <summary>All that was played in the newest game.</summary>
    public GameRecord Record { get; private set; } = new([]);

    /// <summary>The game as its record tells it.</summary>
    public GameSimulation Game
    {
        get
        {
            var game = GameSimulation.Create(Record);
            game.Init();
            game.StepToLastMove();
            return game;
        }
    }

    public bool IsOver => Stage.Has("Again");

    /// <summary>What lies in the rack, from left to right.</summary>
    public string Rack =>
        string.Concat(
            Stage
                .Find("MovingTiles")
                .Below<TileView>()
                .OrderBy(tile => tile.Place.Position.X)
                .Select(tile => tile.Meaning?.Text ?? "?")
        );

    /// <summary>Drags a tile from the rack to a square.</summary>
    public void Lay(string letter, int x, int y)
    {
        Stage.Drag($"MovingTiles/Tile {letter}", "Board", PointOf(x, y));
        Settle();
    }

    public Vector2 PointOf(int x, int y)
    {
        var board = Stage.Find("Board").Box!.Area;
        return new Vector2(x + 0.5f, _spec.Height - y - 0.5f) * board.Width / _spec.Width;
    }

    /// <summary>Lays the best word there is, or passes.</summary>
    public void PlayBestMove()
    {
        var game = Game;
        var moves = new GBBotMoveSelector();
        new Bot().FindPossibleMoves(game, moves);
        if (moves.Moves.Count == 0)
        {
            Stage.Tap("More");
            Settle();
            Stage.Tap("Pass");
            return;
        }
        foreach (var piece in moves.Moves[0].TileMoves)
        {
            var letter = game.LocLanguage.GetLetterByIndex(piece.Tile.LetterIndex)!.Text;
            Lay(piece.Tile.IsBlankTile ? "blank" : letter, piece.X, piece.Y);
            if (!piece.Tile.IsBlankTile)
                continue;
            Stage.Tap($"Letter {letter}");
            Settle();
        }
        Stage.Tap("Play");
    }

    public void PlayToTheEnd()
    {
        while (!IsOver)
        {
            PlayBestMove();
            Stage.RunUntil(() => IsOver || !Stage.Has("Thinking"));
            // The result comes after a moment.
            Stage.Run(1.5f);
        }
    }

    public void AwaitOpponent()
    {
        Stage.RunUntil(() => !Stage.Has("Thinking"));
        Settle();
    }

    public void Settle() => Stage.Run(SettleSeconds);

    public void Dispose() => Stage.Dispose();
}
