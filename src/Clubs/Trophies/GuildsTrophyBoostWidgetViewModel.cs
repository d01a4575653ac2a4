/*
 * Follows the club's trophy boost and reads its figures live from GuildsTrophyManager. Update runs
 * on initialization, when the page is seen, and when the boost, the club's data or the animation
 * flag changes. That flag belongs to GuildsTrophyUIManager; this class clears it after four
 * seconds, or once the page is disabled.
 */
namespace Lexaloo.Clubs;

/// <summary>Offers the club more trophies for a while, or says for how long there still are more.</summary>
public sealed class GuildsTrophyBoostWidgetViewModel : ClubPageViewModel
{
    private const float PartySeconds = 4;

    private DataFlowAction? _flow;
    private Tween? _party;

    public bool IsActive => Trophies.IsTrophyBoostActive;

    public bool IsExpiring => Trophies.BoostState.Value == BoostState.Expiring;

    public long TimeRemainingSeconds => Trophies.BoostTimeRemainingSeconds;

    public int Multiplier => Trophies.TrophyBoostMultiplier;

    public IReadOnlyList<PackageModel> BoostPackages => Trophies.TrophyBoostPackageModels;

    private static GuildsTrophyUIManager Flows => ModelRoot.GuildsTrophyUIManager;

    private static GuildsTrophyManager Trophies => ModelRoot.GuildsTrophyManager;

    /// <summary>Says what it does.</summary>
    public void OnBoostInfoButtonPress()
    {
        GuildsLeaderboardTaxonomy.TrackTrophyBoostRulesTooltipViewed();
        ModelRoot.GuildsUIManager.ShowBoostRules();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Made only once, so a repeated initialization doesn't subscribe twice. It needn't invoke
        // at once, as Update follows below each time.
        _flow ??= new DataFlowAction(
            Update,
            invokeNow: false,
            Trophies.BoostState,
            Flows.ShouldShowTrophyBoostPurchasedAnimation,
            ModelRoot.GuildsManager.CurrentGuildMetaUpdatedObservable
        );
        Update();
    }

    protected override void OnSeen() => Update();

    // What is celebrated out of sight is over.
    protected override void OnDisabled()
    {
        // Without a flow the widget was never initialized, and it leaves the shared flag alone.
        if (_flow is not null)
            Flows.ShouldShowTrophyBoostPurchasedAnimation.Value = false;
        base.OnDisabled();
    }

    protected override void OnDestroyed()
    {
        _flow?.Dispose();
        base.OnDestroyed();
    }

    private void Update()
    {
        // Updates also arrive while the page is out of sight, and those mustn't mark the boost as
        // seen.
        if (IsSeen)
        {
            Flows.MarkSeenLatestBoost();
            ModelRoot.GuildsUIManager.IntroductionsChanged.Trigger();
        }
        // The old timer goes first, or it would cut the new one short: an update after 3 seconds
        // lets the celebration end at 7, not at 4.
        _party?.Kill();
        if (Flows.ShouldShowTrophyBoostPurchasedAnimation.Value)
            _party = Tweens
                .Call(PartySeconds, static () => Flows.ShouldShowTrophyBoostPurchasedAnimation.Value = false)
                .On(this);
        NotifyEverything();
    }
}
