namespace Lexaloo.Game;

/// <summary>Knows what the running season gives.</summary>
public interface ISeasonTiles
{
    /// <summary>The tile styles on its levels.</summary>
    IEnumerable<string> TileRewards { get; }
}
