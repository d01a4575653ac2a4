using Lexaloo.Simulation.Record;

namespace Lexaloo.Board;

/// <summary>Advertisements between two moves. Without it there are none.</summary>
public interface IAdsManager
{
    /// <summary>Also after the move that ends the game.</summary>
    bool CanShowAdsOnFinalMove { get; }

    /// <summary>Meanwhile the advertisement at the edge of the screen makes room.</summary>
    bool IsInlineNotificationShowing { set; }

    /// <returns>Ends when the advertisement is gone; at once when none is shown.</returns>
    Task ShowInterstitial(IGameModel game);
}
