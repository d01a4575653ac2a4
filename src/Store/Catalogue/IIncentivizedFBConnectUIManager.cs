namespace Lexaloo.Store;

/// <summary>Offers coins for connecting a social network. Without it, the store says nothing of that.</summary>
public interface IIncentivizedFBConnectUIManager
{
    bool ShouldShowInStore { get; }

    int CoinCount { get; }

    /// <summary>The text that says what the player gets.</summary>
    string WidgetSubtitleKey { get; }

    /// <param name="surfacingPoint">Where the player tapped, as it's counted.</param>
    void ConnectFrom(string surfacingPoint);
}
