namespace Lexaloo.Store;

/// <summary>Coins for trying what others offer.</summary>
public interface ITapjoyOfferwallUIManager
{
    bool ShouldDisplayStoreCell { get; }

    bool ShouldDisplayMiniStoreCell { get; }

    /// <summary>Whether its card stands among the best offers or below them.</summary>
    bool IsBestOffer { get; }
}
