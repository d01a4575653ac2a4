using Lexaloo.Simulation.Record;

namespace Lexaloo.Board;

/// <summary>Advertisements between two moves. Without it there are none.</summary>
public interface IAdsManager
{
    /// <summary>Also after the move that ends the game.</summary>
    bool CanShowAdsOnFinalMove { get; }

    /// <summary>Meanwhile the advertisement at the edge of the screen makes room.</summary>
    bool IsInlineNotificationShowing { set; }

    /// <returns>Whether an advertisement is due after this move; none where the mode's own rules hold.</returns>
    bool? IsInterstitialDue(IGameModel game);

    /// <summary>None comes after this move.</summary>
    void ReportNoInterstitial(IGameModel? game, string reason);

    /// <param name="game">None after something else than a move.</param>
    /// <param name="puzzle">What is counted tells by it what came before.</param>
    /// <returns>Ends when the advertisement is gone; at once when none is shown.</returns>
    Task ShowInterstitial(IGameModel? game, string? puzzle = null);
}
