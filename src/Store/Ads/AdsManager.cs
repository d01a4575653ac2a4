using Brisko.Ads.Engine;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Lexaloo.Board;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Store;

/// <summary>
/// Now and then shows a card for something in the game when the player has ended a turn. Nobody waits for one: only a card
/// that has loaded is shown.
/// </summary>
public sealed partial class AdsManager : InjectableBase, IAdsManager, IAdOnScreen
{
    private const string Surface = "turn";

    private static readonly TimeSpan FirstPause = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan LongestPause = TimeSpan.FromHours(1);

    private readonly ConfigManager _config;
    private readonly EconomyManager _economy;
    private readonly ExvoManager _experiments;
    private readonly EventSubscriptions _events = new();
    private readonly Func<Task<IAdFactory?>> _begin;
    private TaskCompletionSource<IAdFactory> _ads = new();
    private InterstitialAd? _card;
    private TaskCompletionSource? _shown;
    private DateTimeOffset _nextLoad;
    private TimeSpan _pause = FirstPause;

    // What a player who has left had begun is of no use to the next one.
    private int _login;

    private DateTimeOffset? _displayedSince;

    /// <param name="begin">Puts the ads together for the player who is logged in.</param>
    public AdsManager(
        ConfigManager config,
        EconomyManager economy,
        ExvoManager experiments,
        Func<Task<IAdFactory?>> begin
    )
    {
        (_config, _economy, _experiments, _begin) = (config, economy, experiments, begin);
        _events.Add<InventoryUpdatedEvent>(this);
        Init(config, economy, experiments);
    }

    /// <summary>Completes for each player anew, once the ad server has said how ads are shown.</summary>
    public Task<IAdFactory> Ads => _ads.Task;

    public bool CanShowAdsOnFinalMove => false;

    public bool WasShownJustNow =>
        _displayedSince is { } since
        && (TimeUtil.Clock.GetUtcNow() - since).TotalSeconds
            <= _config.CurrentConfiguration.AdWarmLaunchThresholdSeconds;

    // There is no banner on the board.
    public bool IsInlineNotificationShowing
    {
        set { }
    }

    public Task ShowInterstitial(IGameModel game)
    {
        if (_card is not { } card || _economy.HasNoAds())
            return Task.CompletedTask;
        if (!card.Available)
        {
            Load();
            return Task.CompletedTask;
        }
        _shown = new();
        var shown = _shown.Task;
        card.Show(Surface);
        return shown;
    }

    protected override Task DoLogin()
    {
        Begin().DoNotAwait(Log<AdsManager>.Instance);
        return Task.CompletedTask;
    }

    protected override void DoLogout()
    {
        _login++;
        Leave();
    }

    protected override void Dispose(bool disposing)
    {
        _events.End();
        base.Dispose(disposing);
    }

    private async Task Begin()
    {
        var login = ++_login;
        var ads = await _begin();
        // Somebody who begins without a connection has ads later.
        for (var pause = FirstPause; ads is null && login == _login; pause = Lengthen(pause))
        {
            await TaskUtil.Delay(pause);
            if (login == _login)
                ads = await _begin();
        }
        if (ads is null)
            return;
        if (login != _login)
        {
            ads.Dispose();
            return;
        }
        Leave();
        _card = ads.CreateInterstitialAd(Surface);
        _card.AdLoaded += (_, _) => _pause = FirstPause;
        _card.AdDisplayed += (_, _) => OnDisplayed(OnInterstitialAdDisplayedEvent.Instance);
        _card.AdFailedToLoad += (_, _) => WaitLonger();
        _card.AdDismissed += (_, _) =>
        {
            GameEventBus.Instance.Dispatch(OnInterstitialAdDismissedEvent.Instance);
            End();
        };
        _card.AdFailedToDisplay += (_, _) => End();
        _card.AdSkipped += (_, _) => End();
        Load();
        BeginScenes(ads);
        _ads.SetResult(ads);
        UpdateBanner();
    }

    private void Leave()
    {
        _card?.Dispose();
        _card = null;
        LeaveScenes();
        LeaveBanner();
        if (_ads.Task.IsCompletedSuccessfully)
        {
            _ads.Task.Result.Dispose();
            _ads = new();
        }
        End();
    }

    private void Load()
    {
        if (TimeUtil.Clock.GetUtcNow() >= _nextLoad)
            _card?.Precache();
    }

    private void WaitLonger()
    {
        _nextLoad = TimeUtil.Clock.GetUtcNow() + _pause;
        _pause = Lengthen(_pause);
    }

    private static TimeSpan Lengthen(TimeSpan pause) =>
        TimeSpan.FromTicks(Math.Min(pause.Ticks * 2, LongestPause.Ticks));

    private void OnDisplayed<T>(T displayed)
        where T : class, IEvent
    {
        _displayedSince = TimeUtil.Clock.GetUtcNow();
        GameEventBus.Instance.Dispatch(displayed);
    }

    private void End()
    {
        _displayedSince = null;
        _shown?.TrySetResult();
        _shown = null;
    }
}
