namespace Brisko.Metrics.UserAcquisition;

public sealed record AppsFlyerSettings(string DevKey, string AppId, string GameId, string GameVersion)
{
    public bool IsDebug { get; init; }

    /// <summary>How many events wait for the library before more are refused.</summary>
    public int MaxEventQueueSize { get; init; } = 500;
}
