namespace Lexaloo.Tests.Simulation;

public class ReplayTest
{
    [Fact]
    public void A_record_replays_to_the_same_position()
    {
        var table = Table.Dealt("HOUSEAA" + "ATINGIO" + "RRRRR");
        table.Play("HOUSE", 4, 7);
        table.Play("EATING", 8, 7, down: true);
        var played = table.Simulation;

        var replayed = new Table(table.Record).Simulation;

        Assert.False(replayed.IsOutOfSync);
        Assert.Equal(played.BoardState.State, replayed.BoardState.State);
        Assert.Equal(played.BoardChecksum, replayed.BoardChecksum);
        Assert.Equal(played.RemainingTileBag.Tiles, replayed.RemainingTileBag.Tiles);
        Assert.Equal(played.GetTileRackForPlayer(0).Tiles, replayed.GetTileRackForPlayer(0).Tiles);
        Assert.Equal(played.GetTileRackForPlayer(1).Tiles, replayed.GetTileRackForPlayer(1).Tiles);
        Assert.Equal(
            (played.LocalPlayerScore, played.OpponentScore),
            (replayed.LocalPlayerScore, replayed.OpponentScore)
        );
    }
}
