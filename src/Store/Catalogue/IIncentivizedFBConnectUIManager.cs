namespace Lexaloo.Store;

/// <summary>Offers coins for connecting a social network.</summary>
public interface IIncentivizedFBConnectUIManager
{
    int CoinCount { get; }

    /// <summary>The text that says what the player gets.</summary>
    string WidgetSubtitleKey { get; }

    /// <param name="surfacingPoint">Where the player tapped, as it's counted.</param>
    void ConnectFrom(string surfacingPoint);
}
