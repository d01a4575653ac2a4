namespace Lexaloo.Tests.FirstTable;

public class HandTest : IDisposable
{
    private readonly PlayedTable _table = new("FRIENDS" + "RAINOUT");

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        _table.Dispose();
    }

    [Fact]
    public void A_tile_dragged_along_the_rack_finds_its_place_between_the_others()
    {
        _table.Stage.Drag("Tile F", "Tile E");
        _table.Settle();
        Assert.Equal("RIEFNDS", _table.Rack);
    }

    [Fact]
    public void The_rack_closes_the_gap_of_a_tile_on_the_board_and_takes_it_back()
    {
        _table.Lay("I", 5, 5);
        Assert.Equal("FRENDS", _table.Rack);

        _table.Stage.Tap("Tile I");
        _table.Settle();
        Assert.Equal("FRENDSI", _table.Rack);
    }

    [Fact]
    public void A_tap_on_a_tile_and_one_on_a_square_lay_it_there()
    {
        _table.Stage.Tap("Tile E");
        _table.Stage.Tap("Board");
        _table.Settle();
        Assert.Equal("FRINDS", _table.Rack);
    }
}
