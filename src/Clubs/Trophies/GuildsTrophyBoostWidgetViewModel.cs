namespace Lexaloo.Clubs;

/// <summary>Offers the club more trophies for a while, or says for how long there still are more.</summary>
public sealed class GuildsTrophyBoostWidgetViewModel : ViewModelBase
{
    private DataFlowAction? _flow;

    public bool IsActive => Trophies.IsTrophyBoostActive;

    public long TimeRemainingSeconds => Trophies.BoostTimeRemainingSeconds;

    public int Multiplier => Trophies.TrophyBoostMultiplier;

    public IReadOnlyList<PackageModel> BoostPackages => Trophies.TrophyBoostPackageModels;

    private static GuildsTrophyManager Trophies => ModelRoot.GuildsTrophyManager;

    /// <summary>Says what it does.</summary>
    public void OnBoostInfoButtonPress()
    {
        GuildsLeaderboardTaxonomy.TrackTrophyBoostRulesTooltipViewed();
        ModelRoot.DialogManager.SpawnStandardDialog("ClubsTrophyBoostRulesDialog");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _flow ??= new DataFlowAction(
            NotifyEverything,
            invokeNow: false,
            Trophies.BoostState,
            ModelRoot.GuildsManager.CurrentGuildMetaUpdatedObservable
        );
        NotifyEverything();
    }

    protected override void OnDestroyed()
    {
        _flow?.Dispose();
        base.OnDestroyed();
    }
}
