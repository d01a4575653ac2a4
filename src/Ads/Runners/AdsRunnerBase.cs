namespace Brisko.Ads.Engine;

/// <summary>Runs the ads of one player.</summary>
public abstract class AdsRunnerBase : IDisposable
{
    /// <summary>An ad was seen.</summary>
    public event Action<AdImpressionData>? DidTrackImpressionData;

    /// <summary>The ad server has said what the player gets.</summary>
    public event Action<Credit, CreditAnswer>? CreditValidated;

    /// <summary>The device's ads want something counted.</summary>
    public event Action<TrackContext>? MakeTrackCall;

    /// <summary>Makes the ads where this engine runs them itself.</summary>
    public virtual IAdFactory? AdFactory => null;

    /// <summary>There once it has started.</summary>
    public DravInitializedResult? InitializedResult { get; protected set; }

    public virtual bool Paused => false;

    /// <returns>What went wrong, if anything did.</returns>
    public abstract Task<string?> Start();

    public virtual void Pause() { }

    public virtual void Resume() { }

    public abstract BannerAd CreateBannerAd(string slotName, BannerPlace? place);

    public abstract InterstitialAd CreateInterstitialAd(string slotName);

    public abstract PrestitialAd CreatePrestitialAd(string slotName);

    public abstract RewardedAd CreateRewardedAd(string slotName);

    public virtual DynamicAdPlacement CreateDynamicAdPlacement(string slotName) => new(slotName);

    public virtual CustomContentLoader CreateCustomContentLoader(string slotName) => new(slotName);

    public abstract void SetGdprConsent(IReadOnlyDictionary<string, bool> statuses);

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing) { }

    protected void Track(AdImpressionData impression) => DidTrackImpressionData?.Invoke(impression);

    protected void Count(TrackContext context) => MakeTrackCall?.Invoke(context);

    protected void Tell(Credit credit, CreditAnswer answer) => CreditValidated?.Invoke(credit, answer);
}
