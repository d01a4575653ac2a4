using Brisko.Ads.Engine;

namespace Lexaloo.Store;

// Scenes that give something. One is loaded ahead, and one is shown at a time.
public sealed partial class AdsManager
{
    private TaskCompletionSource<bool>? _sceneLoad;
    private TaskCompletionSource<AdEventArgs?>? _sceneShow;
    private WatchToEarnSurfacingPoint _scenePoint;

    /// <summary>What a scene has earned, and whether that was late: nobody waits for it, as after a time without a connection.</summary>
    public event Action<Credit, bool>? CreditSettled;

    private RewardedAd? Scene =>
        _isDravSdkInitialized.Value && FindSlot("Rewarded") is not "" and var slot
            ? DravManager.RewardedAds[slot]
            : null;

    public bool IsRewardedAdLoaded() => Scene is { Available: true };

    /// <returns>Whether a scene can be shown now.</returns>
    public async Task<bool> PrecacheRewardedAd()
    {
        if (Scene is not { Available: false } scene)
            return IsRewardedAdLoaded();
        _sceneLoad ??= new();
        var load = _sceneLoad.Task;
        scene.Precache();
        return await load;
    }

    /// <returns>Ends when the scene is gone, with what became of it; none when there was none to show.</returns>
    public async Task<AdEventArgs?> ShowRewardedAd(WatchToEarnSurfacingPoint surface)
    {
        if (Scene is not { Available: true } scene || _sceneShow is not null)
            return null;
        (_sceneShow, _scenePoint) = (new(), surface);
        var show = _sceneShow.Task;
        scene.DidPromptAccept($"{surface}");
        scene.Show($"{surface}");
        return await show;
    }

    public void ReportSurfaced(WatchToEarnSurfacingPoint surface) => Scene?.DidSurface($"{surface}");

    public void ReportSurfaceClicked(WatchToEarnSurfacingPoint surface) => Scene?.DidSurfaceClick($"{surface}");

    private void TakeScene(AdNotice notice)
    {
        switch (notice.Moment)
        {
            case AdMoment.Loaded:
                EndSceneLoad(isLoaded: true);
                break;
            case AdMoment.FailedToLoad:
                Scene?.DidNotOfferAd();
                EndSceneLoad(isLoaded: false);
                break;
            case AdMoment.Displayed:
                WatchToEarnTaxonomy.TrackWatchToEarnAdLaunched(_scenePoint, notice.Args.ImpressionId);
                GameEventBus.Instance.Dispatch(OnRewardedAdDisplayedEvent.Instance);
                break;
            case AdMoment.Dismissed:
                EndScene(notice.Args);
                break;
            case AdMoment.FailedToDisplay or AdMoment.Skipped:
                EndScene(null);
                break;
        }
    }

    private void OnCreditValidated(Credit credit, CreditAnswer answer)
    {
        if (answer.Reward is not null)
            CreditSettled?.Invoke(credit, _sceneShow is null);
    }

    private void EndSceneLoad(bool isLoaded)
    {
        var load = _sceneLoad;
        _sceneLoad = null;
        load?.SetResult(isLoaded);
    }

    private void EndScene(AdEventArgs? ended)
    {
        var show = _sceneShow;
        _sceneShow = null;
        show?.SetResult(ended);
    }
}
