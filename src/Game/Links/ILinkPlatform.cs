namespace Lexaloo.Game;

/// <summary>What the system that the game runs on has to do with links.</summary>
public interface ILinkPlatform
{
    /// <summary>The game was started to open it.</summary>
    string? LaunchLink { get; }

    /// <summary>The player has opened another one since, which comes from outside like the first.</summary>
    event Action<string>? LinkOpened;

    /// <summary>Opens a web page outside of the game.</summary>
    bool OpenOutside(Uri page);
}
