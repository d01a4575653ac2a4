/*
 * Fills one card from a `PlayerCardModel` and keeps it current: `InitializeInternal` shows what is
 * known and asks for missing or old statistics, and `HandleLoaded` shows them once they come. Both
 * buttons close the surrounding carousel, then lead to a game or to the full profile. Most values
 * are computed when read, so a change is seen only after a notification.
 */
namespace Lexaloo.People;

/// <summary>A short profile: why the player is suggested, how he plays compared with oneself, and the way to a game.</summary>
public sealed class PlayerCardViewModel : ViewModelBase
{
    private const int MaxMutualFriendsToDisplay = 5;

    private PlayerCardModel _card = null!;
    private OpponentProfileUIManager? _profiles;
    /// <summary>
    /// True while there are no statistics of this player at all; older ones are shown while newer
    /// ones load.
    /// </summary>
    private bool _isAwaited;

    public UserModel User => _card.UserModel;

    public string PlayerName => User.DisplayName;

    public string Subtitle => ModelRoot.DiscoverManager.GetSubtitleForPlayerCard(User);

    public LocKey ButtonTitle => LocMain.Key(_card.Accept is null ? "game_play" : "sog_accept");

    public bool CanPlay => ModelRoot.UserManager.CanReach(User.HqxId);

    /// <summary>
    /// Each one pairs the logged in player's value with that of the card's player. Without finished
    /// games the share won is null, not 0.
    /// </summary>
    public IReadOnlyList<ComparedValue> Values =>
        [
            Compare("player_card_won", static stats => stats.TotalGamesPlayed > 0 ? stats.PercentageGamesWon : null),
            Compare("profile_average_game", static stats => ComparedValue.AverageOf((int)stats.Stats.AverageGameScore)),
            Compare("profile_points_a_move", static stats =>
                ComparedValue.AverageOf((int)stats.Stats.AverageMoveScore)
            ),
        ];

    /// <summary>Players whom both have met.</summary>
    public IReadOnlyList<UserModel> MutualFriends =>
        [.. ModelRoot.ConversationManager.MetByBoth(User).Take(MaxMutualFriendsToDisplay)];

    public bool HasMutualFriends => MutualFriends.Count > 0;

    private static PlayerStatsManager Statistics => ModelRoot.PlayerStatsManager;

    public void CreateGame()
    {
        // An invitation is only accepted: no new game starts, and nothing is counted here.
        if (_card.Accept is { } accept)
        {
            accept();
            CloseDialog();
            return;
        }
        DiscoverTaxonomy.TrackMiniProfile(User, _card.TriggerSource, "create_game");
        CloseDialog();
        // The source is remembered as the last match and also decides the type of the new game.
        var source = User.SourceSet.Value;
        ModelRoot.DiscoverManager.SetLastDiscoverMatch(source);
        ModelRoot
            .Find<IGameUIManager>()
            ?.StartCreateGameFlow(User.HqxId, DiscoverManager.GetDiscoverBaseCreateType(source))
            .DoNotAwait(Log<PlayerCardViewModel>.Instance);
    }

    public void OnFullProfileClicked()
    {
        DiscoverTaxonomy.TrackMiniProfile(User, _card.TriggerSource, "full_profile_click");
        CloseDialog();
        ModelRoot.DialogManager.SpawnDialogWithData<OpponentProfileViewModel>(User, _card.Accept);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _card = (PlayerCardModel)data[0]!;
        base.InitializeInternal(parent, data);
        // The view model may be given another card, and a second subscription would make each load
        // count twice.
        if (_profiles is null)
        {
            _profiles = ModelRoot.OpponentProfileUIManager;
            _profiles.OnProfileDataLoaded += HandleLoaded;
        }
        Events.Add<UsersUpdatedEvent>(() => NotifyPropertyChanged(nameof(CanPlay)));
        // Has to be known before the notification, because `Compare` copies it into each value.
        _isAwaited = Statistics.GetStatsModel(User.HqxId) is null;
        NotifyEverything();
        // The statistics of a friend are as old as the last look at them.
        if (User.IsHumanFriend || _isAwaited)
            _profiles.LoadProfileDataAsync(User).DoNotAwait(Log<PlayerCardViewModel>.Instance);
    }

    protected override void OnDestroyed()
    {
        _profiles?.OnProfileDataLoaded -= HandleLoaded;
        base.OnDestroyed();
    }

    /// <summary>
    /// Does nothing when the card isn't inside a carousel.
    /// </summary>
    private void CloseDialog() => Object.Above<PlayerCardCarouselDialogViewModel>()?.Close();

    /// <summary>
    /// Either side is null when its statistics are missing, or when `value` itself finds nothing to
    /// tell.
    /// </summary>
    private ComparedValue Compare(string name, Func<StatsModel, double?> value) =>
        new(
            LocMain.Key(name),
            Statistics.GetLoggedInUserStats() is { } mine ? value(mine) : null,
            Statistics.GetStatsModel(User.HqxId) is { } theirs ? value(theirs) : null
        )
        {
            AreTheirsAwaited = _isAwaited,
        };

    private void HandleLoaded(HqxId player)
    {
        // The event comes for other players' profiles too, such as those of neighbouring cards,
        // and they must not end the waiting here.
        if (player != User.HqxId)
            return;
        _isAwaited = false;
        NotifyEverything();
    }
}
