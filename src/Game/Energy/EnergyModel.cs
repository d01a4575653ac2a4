namespace Lexaloo.Game;

/// <summary>A player's tickets of a kind, as the back end told them last.</summary>
public sealed class EnergyModel
{
    public int Energy { get; set; }

    /// <summary>When the last one came, in seconds of Unix time.</summary>
    public long RegenerationTime { get; set; }
}
