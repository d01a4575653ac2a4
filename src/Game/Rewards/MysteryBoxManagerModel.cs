namespace Lexaloo.Game;

public sealed class MysteryBoxManagerModel
{
    /// <summary>Boxes that wait, and that the player has seen.</summary>
    public HashSet<long> Acknowledged { get; } = [];
}
