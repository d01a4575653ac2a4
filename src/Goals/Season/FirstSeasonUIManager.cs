namespace Lexaloo.Goals;

/// <summary>
/// Leads a new player through his first season: to its card, to the keys of a goal, and to his first prize. Later he sees
/// once what gold would bring. Where the experiment is off, a greeting with pages to read stands in its place.
/// </summary>
public sealed class FirstSeasonUIManager : InjectableBaseWithModel<FirstSeasonUIManagerModel>, IPopupSource
{
    private const string Pages = "ftue_config_rewards_pass";

    private readonly RewardsPassManager _pass;
    private readonly PersonalGoalsListUIManager _goals;
    private readonly ExvoManager _experiments;
    private readonly FTUEUIManager _introductions;
    private readonly RemoteStorageFacade<RemoteStorageModel.SeasonPass> _season;
    private readonly RemoteStorageFacade<RemoteStorageModel.SeasonPassUI> _remote;

    /// <summary>The card has pointed at itself, and the player may follow.</summary>
    private bool _isPointed;

    public FirstSeasonUIManager(
        RewardsPassManager pass,
        PersonalGoalsListUIManager goals,
        ExvoManager experiments,
        FTUEUIManager introductions,
        RemoteStorageManager remoteStorage
    )
    {
        (_pass, _goals, _experiments, _introductions) = (pass, goals, experiments, introductions);
        _season = remoteStorage.Facade<RemoteStorageModel.SeasonPass>();
        _remote = remoteStorage.Facade<RemoteStorageModel.SeasonPassUI>();
        Init(pass, goals, experiments, introductions, remoteStorage);
    }

    public IEnumerable<PopupConfig> Popups =>
        [new("RewardsPassNuxEntryFtue", ShouldShowRewardsPassNuxEntryFTUE, PointToSeason)];

    /// <summary>The player is still on his way to the first prize. Who has read the pages before isn't led any more.</summary>
    public bool ShouldShowSeasonPassIntroFtue =>
        IsEnabled && !_remote.Model.HasSeenSeasonPassIntroFtue.Value && !_season.Model.FtueSeen.Value;

    private ExvoResult? Settings => _experiments.GetOptimization(ExvoOptimizations.RewardsPassNuxFtue);

    private bool IsEnabled => _pass.HasActiveChallenge && Settings.IsOn();

    /// <summary>Says how a season works to who opens his first one.</summary>
    /// <returns>When he has read it, or knows it already.</returns>
    public async Task ShowRewardsPassNuxEntryFTUE()
    {
        GameEventBus.Instance.Dispatch(new RewardsPassNuxFtueStarts(triggerFtueFlow: false));
        if (!ShouldShowSeasonPassIntroFtue || Model.HasSeenSeasonPassEntryFtue)
            return;
        var start = _isPointed ? "auto_popped" : "manual_click";
        var pages = _introductions.ShowMultiPanelDialog(
            Pages,
            new FTUECallbacks
            {
                OnViewed = () => RewardsPassTaxonomy.TrackNuxBaseFTUESurfaced(start),
                OnSeen = () => Save(static model => model.HasSeenSeasonPassEntryFtue = true),
                OnContinue = () => RewardsPassTaxonomy.TrackNuxBaseFTUEFinished(start),
            }
        );
        await pages.UntilClosed();
    }

    /// <summary>The player has his first prize.</summary>
    public void MarkRewardsPassIntroFTUESeen() => _remote.Model.HasSeenSeasonPassIntroFtue.Value = true;

    /// <summary>Whether it is time to show what gold would bring beside the prizes that the player takes.</summary>
    /// <param name="level">Of a free one that he has taken, from 0.</param>
    public bool ShouldShowAutoHighlightedVipRewards(int? level) =>
        IsEnabled
        && !Model.HasSeenHighlightedRewardsVip
        && level == Settings!.GetOrDefaultVariable("premium_upsell_tier_shown", 10);

    public void MarkSeenHighlightedRewardsVip() => Save(static model => model.HasSeenHighlightedRewardsVip = true);

    protected override void DoLogout() => _isPointed = false;

    private async Task<bool> ShouldShowRewardsPassNuxEntryFTUE()
    {
        if (!IsEnabled || Model.HasSeenSeasonPassEntryFtue || _goals.ClaimableGoalsCount == 0)
            return false;
        // He may have begun on another device.
        await _remote.WhenFirstFetchComplete;
        return ShouldShowSeasonPassIntroFtue;
    }

    private bool PointToSeason()
    {
        var start = new RewardsPassNuxFtueStarts(triggerFtueFlow: true);
        GameEventBus.Instance.Dispatch(start);
        return _isPointed = start.IsShown;
    }
}
