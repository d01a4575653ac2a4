namespace Brisko.Metrics.Analytics;

/// <summary>What the player is about, as far as frames and loading times are compared by it.</summary>
public enum GamePhase
{
    InGame = 0,
    InMainMenu = 1,
    InAppStartLoading = 6,
}
