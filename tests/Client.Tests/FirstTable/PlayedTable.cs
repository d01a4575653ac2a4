using System.Numerics;
using Lexaloo.Client.FirstTable;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Record.Plain;
using Lightbox;

namespace Lexaloo.Tests.FirstTable;

/// <summary>A small English game against the easy opponent, played on a phone without a window.</summary>
internal sealed class PlayedTable : IDisposable
{
    private const float SettleSeconds = 0.6f;

    /// <param name="letters">
    /// The first tiles: the player's, the opponent's, then what they draw. A letter that the bag doesn't hold any more
    /// gives a blank.
    /// </param>
    public PlayedTable(string letters)
    {
        var choice = new GameChoice(Opponent.All[0], GameType.FastPlay, LocaleCode.EN);
        // Before there is a stage, which goes on only when the test says so.
        Assert.True(WordLists.Load(choice).GetAwaiter().GetResult());
        Stage = new TestStage(Device.Phone375);
        var deal = new RuleValues { InsertFirst = true, Letters = [.. letters.Select(letter => $"{letter}")] };
        var data = new GameRecordData { ExtraRules = [new GameRule { FixedTileBagRule = deal }] };
        new TableApp(
            new Random(1),
            chosen => Record = Match.Deal(chosen, seed: 1, data),
            search => Task.FromResult(search())
        ).ChooseGame();
        Stage.Frame();
        Stage.Tap(choice.Opponent.Name);
        Stage.Tap("FastPlay");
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
        var spec = GameSpecUtils.GetDefaultGameSpec(GameType.FastPlay)!;
        return new Vector2(x + 0.5f, spec.Height - y - 0.5f) * board.Width / spec.Width;
    }

    public void AwaitOpponent()
    {
        Stage.RunUntil(() => !Stage.Has("Thinking"));
        Settle();
    }

    public void Settle() => Stage.Run(SettleSeconds);

    public void Dispose() => Stage.Dispose();
}
