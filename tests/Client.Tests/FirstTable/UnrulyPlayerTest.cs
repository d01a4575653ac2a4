using System.Numerics;
using Lexaloo.Client.FirstTable;
using Lexaloo.Simulation.Moves;
using Lightbox;

namespace Lexaloo.Tests.FirstTable;

public class UnrulyPlayerTest
{
    [Theory]
    [InlineData(5)]
    [InlineData(7)]
    public void Whatever_is_touched_in_whatever_order_no_tile_is_lost(int seed)
    {
        var random = new Random(seed);
        Action? answer = null;
        using var table = new PlayedTable("", think: search =>
        {
            var thought = new TaskCompletionSource<MoveData>();
            answer = () => thought.TrySetResult(search());
            return thought.Task;
        });

        for (var round = 0; round < 60; round++)
        {
            for (var touch = 0; touch < 30; touch++)
                Touch(table, random);
            Display.SetSize(random.Next(250, 900), random.Next(400, 900), fullScreen: false);
            answer?.Invoke();
            answer = null;
            LetGo(table);
            // Whatever was open is closed, so that the game goes on.
            table.Stage.Press(Key.Back);
            table.Settle();
            if (table.Stage.Has("TakeBack"))
                table.Stage.Tap("TakeBack");
            table.Settle();
            if (table.Stage.Has("Play") && table.Game.IsLocalPlayersTurn)
                table.PlayBestMove();
        }

        table.Settle();
        var tiles = table.Stage.Stage.Roots[0].Below<TileView>();
        Assert.Equal(
            table.Game.GetLocalPlayerTileRack().Tiles.Count,
            tiles.Count(tile => tile.Square is null || tile.IsChosen)
        );
        Assert.True(table.Record.Moves.Count > 2, $"Only {table.Record.Moves.Count} moves were made.");
    }

    private static void Touch(PlayedTable table, Random random)
    {
        var point = new Vector2(random.NextSingle() * Display.Width, random.NextSingle() * Display.Height);
        // Mostly a tile is taken.
        if (random.Next(2) == 0 && table.Stage.Has("MovingTiles"))
        {
            var tiles = table.Stage.Find("MovingTiles").Below<TileView>().ToArray();
            if (tiles.Length > 0)
                point = StageTouch.CenterOf(tiles[random.Next(tiles.Length)].Object);
        }
        var action = (PointerAction)random.Next((int)PointerAction.Cancel + 1);
        table.Stage.Stage.Pointers.Add(new(action, point, Finger: random.Next(2)));
        table.Stage.Frame(random.Next(1, 5));
    }

    private static void LetGo(PlayedTable table)
    {
        for (var finger = 0; finger < 2; finger++)
            table.Stage.Stage.Pointers.Add(new(PointerAction.Release, Vector2.Zero, finger));
        table.Settle();
    }
}
