namespace Brisko.Ads.Engine;

/// <summary>Brings the ads of others. The game's own need none.</summary>
public interface IMediator
{
    /// <summary>For the reports.</summary>
    string Name { get; }

    /// <param name="networksToDisable">Those that are off here.</param>
    /// <returns>What went wrong, if anything did.</returns>
    Task<string?> Initialize(IReadOnlyList<string> networksToDisable);

    /// <summary>Who of the partners may learn of the player.</summary>
    void SetGdprConsent(IReadOnlyDictionary<string, bool> statuses);

    /// <returns>Those that it brings, and how each has started.</returns>
    IReadOnlyDictionary<string, string> GetAdsNetworkInfo();
}
