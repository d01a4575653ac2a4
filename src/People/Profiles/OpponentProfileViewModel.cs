namespace Lexaloo.People;

/// <summary>Another player, compared with oneself.</summary>
public sealed class OpponentProfileViewModel : DialogViewModelBase, IAboutPlayer
{
    private static readonly HeadToHeadStatsDataResponse None = new();

    private UserModel _opponent = new();
    private OpponentProfileUIManager? _manager;
    private bool _isLoaded;

    /// <summary>Accepts the game to which this player has invited; none where a game would be a new one.</summary>
    public Action? Accept { get; private set; }

    /// <summary>Behind this profile waits the page of the invitation, whose game would be gone after a block.</summary>
    public bool HasSafetyOptions => Accept is null;

    public UserModel OpponentUserModel => _opponent;
    public UserModel? MyUserModel => ModelRoot.UserManager.CurrentUser;
    public StatsModel MyStatsModel => Statistics.GetOrAddStatsModel(MyId);
    public StatsModel OpponentStatsModel => Statistics.GetOrAddStatsModel(_opponent.HqxId);
    public HeadToHeadStatsDataResponse MyHeadToHeadStats =>
        Statistics.GetHeadToHeadStatsModel(MyId, _opponent.HqxId) ?? None;
    public HeadToHeadStatsDataResponse OpponentHeadToHeadStats =>
        Statistics.GetHeadToHeadStatsModel(_opponent.HqxId, MyId) ?? None;
    public string OpponentDisplayName => _opponent.DisplayName;

    /// <summary>Before that there is nothing to compare.</summary>
    public bool HavePlayedTogether =>
        MyHeadToHeadStats is { CurrentGameScoreAgainst: not null } or { LastGameScoreAgainst: not null };

    /// <summary>They play, and how they do isn't known yet.</summary>
    public bool IsComparisonAwaited =>
        !_isLoaded && !HavePlayedTogether && ModelRoot.GamesManager.Games.Any(game => game.Opponent == _opponent);

    public bool HasBadges => ModelRoot.BadgeCaseScreenUIManager.GetBadges(_opponent).Count > 0;

    private static PlayerStatsManager Statistics => ModelRoot.PlayerStatsManager;

    private static HqxId MyId => ModelRoot.UserManager.CurrentUserId;

    public void OnChatSettingsPressed()
    {
        ProfileTaxonomy.TrackOtherOptionsPress(_opponent.BriskoAccountId);
        ReportingTaxonomy.TrackPlayerClickOnPlayerSafetyIcon(_opponent.BriskoAccountId);
        ModelRoot.DialogManager.SpawnDialogWithData<OpponentProfileChatSettingsViewModel>(_opponent);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data[..1], out _opponent))
            return;
        Accept = data is [_, Action accept] ? accept : null;
        base.InitializeInternal(parent, data);
        _manager = ModelRoot.OpponentProfileUIManager;
        _manager.OnProfileDataLoaded += HandleLoaded;
        // What is known already shows at once.
        _manager.LoadProfileDataAsync(_opponent).DoNotAwait(Log<OpponentProfileViewModel>.Instance);
    }

    protected override void OnDestroyed()
    {
        _manager?.OnProfileDataLoaded -= HandleLoaded;
        base.OnDestroyed();
    }

    private void HandleLoaded(HqxId opponent)
    {
        if (opponent != _opponent.HqxId)
            return;
        _isLoaded = true;
        NotifyEverything();
    }
}
