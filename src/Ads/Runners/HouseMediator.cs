namespace Brisko.Ads.Engine;

/// <summary>There are no ads but the game's own, and nobody outside hears of the player.</summary>
public sealed class HouseMediator : IMediator
{
    public string Name => "house";

    public Task<string?> Initialize(IReadOnlyList<string> networksToDisable) => Task.FromResult<string?>(null);

    public void SetGdprConsent(IReadOnlyDictionary<string, bool> statuses) { }

    public IReadOnlyDictionary<string, string> GetAdsNetworkInfo() => new Dictionary<string, string>();
}
