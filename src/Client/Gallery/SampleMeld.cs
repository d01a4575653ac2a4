using Lexaloo.Board;
using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>The tiles of one of two players on a board, grown together with those of the other.</summary>
public sealed class SampleMeld : BaseMeldedGraphic
{
    private const int Side = 15;

    /// <summary>1 or 2.</summary>
    [Set]
    public int Player { get; set; } = 1;

    protected override void OnCreated()
    {
        base.OnCreated();
        SetSize(Side, Side);
    }

    protected override bool IsOccupied(int x, int y) =>
        SampleBoard.Letters.TryGetValue((x, y), out var tile) && tile.Player == Player;

    protected override BoardNeighborFlags GetNeighborInfoForAll(int x, int y) =>
        GetNeighborInfo(x, y, static (x, y) => SampleBoard.Letters.ContainsKey((x, y)));
}
