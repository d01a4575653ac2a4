namespace Brisko.Ads.Engine;

/// <summary>What the ad server has for a place in the app, the best first.</summary>
public sealed class AdSlot
{
    public string AdSlotName { get; init; } = "";

    /// <summary>The one that is shown, once it is chosen.</summary>
    public LineItem? Ad { get; set; }

    public IReadOnlyList<LineItem> Ads { get; init; } = [];

    /// <summary>Why the server has none.</summary>
    public string ErrorMessage { get; set; } = "";

    /// <summary>The same in signs of "0" and "1".</summary>
    public string ServerUnfulfilledBitmask { get; set; } = "";

    /// <summary>Of the request that was answered.</summary>
    public string RequestId { get; init; } = "";

    public bool ShouldRetryLoad { get; init; }

    public int LoadTimeoutSeconds { get; init; }

    public int LoadRetryDurationSeconds { get; init; }

    /// <summary>The engine's own setting holds for 0 and below.</summary>
    public float LoadRetryBackoffExponent { get; init; }
}
