using System.Numerics;
using Lexaloo.Simulation.Moves;
using Lightbox;

namespace Lexaloo.Tests.FirstTable;

public class HandTest
{
    private const string Letters = "FRIENDS" + "RAINOUT";

    [Fact]
    public void A_tile_dragged_along_the_rack_finds_its_place_between_the_others()
    {
        using var table = new PlayedTable(Letters);
        table.Stage.Drag("Tile F", "Tile E");
        table.Settle();
        Assert.Equal("RIEFNDS", table.Rack);
    }

    [Fact]
    public void A_tile_dropped_beside_the_board_goes_back_to_its_place()
    {
        using var table = new PlayedTable(Letters);
        table.Stage.Drag("Tile R", new(0, -90));
        table.Settle();
        Assert.Equal("FRIENDS", table.Rack);
    }

    [Fact]
    public void The_rack_closes_the_gap_of_a_tile_on_the_board_and_takes_it_back()
    {
        using var table = new PlayedTable(Letters);
        table.Lay("I", 5, 5);
        Assert.Equal("FRENDS", table.Rack);

        table.Stage.Tap("Tile I");
        table.Settle();
        Assert.Equal("FRENDSI", table.Rack);
    }

    [Fact]
    public void A_tap_on_a_tile_and_one_on_a_square_lay_it_there()
    {
        using var table = new PlayedTable(Letters);
        table.Stage.Tap("Tile E");
        table.Stage.Tap("Board");
        table.Settle();
        Assert.Equal("FRINDS", table.Rack);
    }

    [Fact]
    public void A_tile_in_the_hand_stays_under_the_pointer_when_the_window_changes()
    {
        using var table = new PlayedTable(Letters);
        var tile = table.Stage.Find("Tile E");
        var pointers = table.Stage.Stage.Pointers;
        pointers.Add(new(PointerAction.Press, Flat(tile.Place.Position)));
        pointers.Add(new(PointerAction.Move, new(150, 300)));
        table.Settle();
        Assert.Equal(new(150, 300), Flat(tile.Place.Position));

        Display.SetSize(600, 700, fullScreen: false);
        table.Settle();
        Assert.Equal(new(150, 300), Flat(tile.Place.Position));
    }

    [Fact]
    public void A_tile_on_its_way_arrives_when_the_window_changes()
    {
        using var table = new PlayedTable(Letters);
        var tile = table.Stage.Find("Tile E");
        table.Stage.Drag("Tile E", "Board");
        Display.SetSize(375, 900, fullScreen: false);
        table.Settle();
        Assert.Equal(Flat(table.Stage.Find("Board").Place.Position), Flat(tile.Place.Position));
    }

    [Fact]
    public void Tiles_laid_out_too_early_give_way_to_the_opponents_word()
    {
        var thought = new TaskCompletionSource<MoveData>();
        MoveData? answer = null;
        using var table = new PlayedTable(Letters, think: search =>
        {
            answer = search();
            return thought.Task;
        });
        table.PlayBestMove();
        table.Settle();

        var rack = table.Rack;
        var isDown = answer!.FromX == answer.ToX;
        var steps = answer.Text!.Split(',').TakeWhile(item => item == "*").Count();
        table.Lay(rack[..1], answer.FromX + (isDown ? 0 : steps), answer.FromY + (isDown ? steps : 0));
        Assert.Equal(rack[1..], table.Rack);
        thought.SetResult(answer);
        table.AwaitOpponent();
        Assert.Equal(rack[1..] + rack[0], table.Rack);
    }

    private static Vector2 Flat(Vector3 position) => new(MathF.Round(position.X), MathF.Round(position.Y));
}
