namespace Lexaloo.Game;

public sealed class RUXManagerModel
{
    /// <summary>In seconds of Unix time; 0 if the player was never here.</summary>
    public long LastSeen { get; set; }
}
