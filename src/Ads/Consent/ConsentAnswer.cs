namespace Brisko.Ads.Engine;

/// <summary>What a consent platform says.</summary>
public sealed record ConsentAnswer
{
    public string? Error { get; init; }

    /// <summary>The player hasn't been asked yet.</summary>
    public bool ShouldCollectConsent { get; init; }

    /// <summary>Whether they may learn of him, by the platform's names for the partners.</summary>
    public IReadOnlyDictionary<string, bool> Consents { get; init; } = new Dictionary<string, bool>();

    /// <summary>"AcceptAll", "DenyAll" or "Granular"; none if he hasn't answered.</summary>
    public string? UserInteraction { get; init; }

    public string ControllerId { get; init; } = "";
}
