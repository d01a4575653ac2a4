namespace Lexaloo.Ui;

/// <summary>How long a loaded asset is kept for whoever asks for it next.</summary>
public enum CachePolicy
{
    DoNotCache = -1,

    /// <summary>Until the player goes to another part of the game.</summary>
    EvictOnNavigationRootChange = 0,

    /// <summary>Until the cache's owner lets go of it.</summary>
    EvictManually = 1,

    /// <summary>Names all that is kept.</summary>
    EvictAll = 2,
}
