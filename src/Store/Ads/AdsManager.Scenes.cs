using Brisko.Ads.Engine;

namespace Lexaloo.Store;

// Scenes that give something. One is loaded ahead, and one is shown at a time.
public sealed partial class AdsManager
{
    private const string SceneSlot = "scene";

    private RewardedAd? _scene;
    private TaskCompletionSource<bool>? _sceneLoad;
    private TaskCompletionSource<AdEventArgs?>? _sceneShow;

    /// <summary>What a scene has earned while nobody waited for it, as after a time without a connection.</summary>
    public event Action? CreditSettledLater;

    public bool IsRewardedAdLoaded() => _scene is { Available: true };

    /// <returns>Whether a scene can be shown now.</returns>
    public async Task<bool> PrecacheRewardedAd()
    {
        if (_scene is null || IsRewardedAdLoaded())
            return IsRewardedAdLoaded();
        _sceneLoad ??= new();
        var load = _sceneLoad.Task;
        _scene.Precache();
        return await load;
    }

    /// <returns>Ends when the scene is gone, with what became of it; none when there was none to show.</returns>
    public async Task<AdEventArgs?> ShowRewardedAd(WatchToEarnSurfacingPoint surface)
    {
        if (_scene is null || !IsRewardedAdLoaded() || _sceneShow is not null)
            return null;
        _sceneShow = new();
        var show = _sceneShow.Task;
        _scene.DidPromptAccept($"{surface}");
        _scene.Show($"{surface}");
        return await show;
    }

    public void ReportSurfaced(WatchToEarnSurfacingPoint surface) => _scene?.DidSurface($"{surface}");

    public void ReportSurfaceClicked(WatchToEarnSurfacingPoint surface) => _scene?.DidSurfaceClick($"{surface}");

    private void BeginScenes(IAdFactory ads)
    {
        _scene = ads.CreateRewardedAd(SceneSlot);
        _scene.AdLoaded += (_, _) => EndSceneLoad(isLoaded: true);
        _scene.AdFailedToLoad += (_, _) =>
        {
            _scene?.DidNotOfferAd();
            EndSceneLoad(isLoaded: false);
        };
        _scene.AdDisplayed += (_, _) => OnDisplayed(OnRewardedAdDisplayedEvent.Instance);
        _scene.AdDismissed += (_, ended) => EndScene(ended);
        _scene.AdFailedToDisplay += (_, _) => EndScene(null);
        _scene.AdSkipped += (_, _) => EndScene(null);
        ads.IncentivizedCreditQueue.Validated += (_, answer) =>
        {
            if (answer.Reward is not null && _sceneShow is null)
                CreditSettledLater?.Invoke();
        };
    }

    private void LeaveScenes()
    {
        _scene?.Dispose();
        _scene = null;
        EndSceneLoad(isLoaded: false);
        EndScene(null);
    }

    private void EndSceneLoad(bool isLoaded)
    {
        var load = _sceneLoad;
        _sceneLoad = null;
        load?.SetResult(isLoaded);
    }

    private void EndScene(AdEventArgs? ended)
    {
        _displayedSince = null;
        var show = _sceneShow;
        _sceneShow = null;
        show?.SetResult(ended);
    }
}
