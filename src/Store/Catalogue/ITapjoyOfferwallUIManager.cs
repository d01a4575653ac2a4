namespace Lexaloo.Store;

/// <summary>Coins for trying what others offer.</summary>
public interface ITapjoyOfferwallUIManager
{
    bool ShouldDisplayStoreCell { get; }

    bool ShouldDisplayMiniStoreCell { get; }

    /// <summary>Whether its card stands among the best offers or below them.</summary>
    bool IsBestOffer { get; }

    /// <summary>Whether it is offered once there are no more scenes beside the day's gift.</summary>
    bool CanShowOfferwallDailyLoginPostW2E { get; }

    void DisplayOfferwall();
}
