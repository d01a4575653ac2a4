using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Once a day the game suggests one opponent, with a box for playing.</summary>
public sealed class MOTDManager
    : InjectableBaseWithModel<MOTDManagerModel>,
        IEventSubscriber<DiscoverCandidatesUpdatedEvent>
{
    private const int MaxNumberOfMOTDIdsToCache = 30;
    private const float PartOfMoves = 0.5f;

    private readonly UserManager _users;
    private readonly GamesManager _games;
    private readonly PlayerStatsManager _statistics;
    private readonly ExvoManager _experiments;
    private readonly MysteryBoxManager _boxes;
    private readonly EconomyManager _economy;
    private readonly PracticePartnersManager _partners;
    private readonly SettingsManager _settings;
    private readonly Func<ConversationManager> _conversations;
    private HqxId _partner;
    private DateTime _partnerDate;

    public MOTDManager(
        UserManager users,
        GamesManager games,
        PlayerStatsManager statistics,
        ExvoManager experiments,
        MysteryBoxManager boxes,
        EconomyManager economy,
        PracticePartnersManager partners,
        SettingsManager settings,
        Func<ConversationManager> conversations
    )
    {
        (_users, _games, _statistics, _experiments, _boxes) = (users, games, statistics, experiments, boxes);
        (_economy, _partners, _settings, _conversations) = (economy, partners, settings, conversations);
        Init(users, games, statistics, experiments, boxes, economy, partners, settings);
    }

    /// <summary>Who comes back after a long time meets somebody who is there at once, on that day.</summary>
    public bool UsingPracticePartnerAsMOTD => TimeUtils.IsToday(_partnerDate);

    public UserModel? User =>
        UsingPracticePartnerAsMOTD ? _users.GetUser(_partner)
        : Model.PreviousMotdIds.Count > 0 ? _users.GetUser(Model.PreviousMotdIds[^1])
        : null;

    public IReadOnlyList<HqxId> PreviousMOTDIds => Model.PreviousMotdIds;

    public string? RecommendationSource => Model.RecommendationSource;

    /// <summary>Another one comes in the place of who can't be played any more, so that each day has its box.</summary>
    public bool ShouldRequestNewMOTD => User is not { } user || !IsOfToday(user) || !HasPlayedToday && !CanBegin(user);

    public bool OptedIn => _settings.SettingCurrentlyEnabled(SettingsListItem.MatchOfTheDay);

    /// <summary>Once a day.</summary>
    public bool IsAvailable => OptedIn && !HasPlayedToday && User is { } user && IsOfToday(user) && CanBegin(user);

    /// <summary>The box for playing.</summary>
    public PackageModel? RewardPackage =>
        Optimization?.GetJSONVariable<PackageData>("motd_package_identifier")?.Id is { } id
            ? _economy.GetPackageModel(id)
            : null;

    public Task WhenBoxesKnown => _economy.HasFetchedInventorySinceColdLaunch.WhenValueIsTrueAsync();

    /// <summary>The one that waits, if any.</summary>
    public MysteryBoxModel? UnclaimedMysteryBox =>
        _boxes.GetUnclaimedMysteryBoxes(ClaimType.MatchOfTheDayReward).FirstOrDefault();

    /// <summary>So many of the player's own words bring the box.</summary>
    public int UserFacingNumMovesForReward => (int)MathF.Floor(NumberOf("ads_free_trigger") * PartOfMoves) + 1;

    /// <summary>What else playing may bring.</summary>
    public int CoinAmount => NumberOf("coin_amount");

    /// <inheritdoc cref="CoinAmount"/>
    public int AdsFreeDuration => NumberOf("ads_free_duration");

    private bool HasPlayedToday => TimeUtils.IsToday(Model.GameCreationDate);

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.MOTD);

    public int GamesCompletedWithMatch(UserModel user) =>
        _users.CurrentUser is { } player
            ? _statistics.GetRivalryStatForOpponent(player.HqxId, user.HqxId)?.TotalGamesPlayedWithCurrentPlayer ?? 0
            : 0;

    public void UpdateMOTDToPracticePartner()
    {
        if (_partners.NextBotUser is not { } partner)
            return;
        (_partner, _partnerDate) = (partner.HqxId, TimeUtils.ServerDateTime().Date);
        partner.MotdDate = _partnerDate.Ticks;
    }

    /// <summary>The game may have begun on another device, or later than the player has asked for it.</summary>
    public void RecordGameCreate(GameModel game)
    {
        var begun = TimeUtils.Epoch.AddSeconds(Math.Max(game.CreatedAtTimestamp, game.OwnMatchSince ?? 0));
        if (begun <= Model.GameCreationDate)
            return;
        Model.GameCreationDate = begun;
        Save();
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
    }

    /// <summary>Whether the box that waits came from this game.</summary>
    public bool IsRewardOf(GameModel game) => game.Id is { } id && !Model.RewardedGames.Contains(id);

    public void RecordReward(GameModel game)
    {
        if (game.Id is not { } id)
            return;
        if (Model.RewardedGames.Count >= MaxNumberOfMOTDIdsToCache)
            Model.RewardedGames.RemoveAt(0);
        Model.RewardedGames.Add(id);
        Save();
    }

    public void OnEvent(DiscoverCandidatesUpdatedEvent eventData)
    {
        if (
            eventData.DiscoverResponse.MatchOfTheDay is not { User: { } record } answer
            || record.Id.IsEmpty()
            || !ShouldRequestNewMOTD
        )
            return;
        _users.PruneGroup(UserGroup.MatchOfTheDay, new HashSet<HqxId> { record.Id });
        if (_users.MergeUserResponses([record], UserGroup.MatchOfTheDay) is not [var user])
            return;
        user.MotdDate = TimeUtils.ServerDateTime().Ticks;
        Model.PreviousMotdIds.Remove(user.HqxId);
        if (Model.PreviousMotdIds.Count >= MaxNumberOfMOTDIdsToCache)
            Model.PreviousMotdIds.RemoveAt(0);
        Model.PreviousMotdIds.Add(user.HqxId);
        Model.RecommendationSource = answer.GameCreateType;
        _partnerDate = default;
        Save();
    }

    protected override Task DoLogin()
    {
        SessionEvents.Add<DiscoverCandidatesUpdatedEvent>(this);
        return Task.CompletedTask;
    }

    protected override void DoLogout() => (_partner, _partnerDate) = (default, default);

    private static bool IsOfToday(UserModel user) => user.MotdDate is { } date && TimeUtils.IsToday(new DateTime(date));

    /// <summary>
    /// Both play a language, neither has silenced the other or just refused a game with him, and they play none already. One
    /// that the other has begun as his own match is the one that the player will get, as long as he hasn't taken that up, and
    /// what the game itself has suggested is none. Who wants to meet nobody new meets no stranger here either.
    /// </summary>
    private bool CanBegin(UserModel user) =>
        _users.CurrentUser is { } player
        && player.SharesLanguageWith(user)
        && (player.UserData.PlayingNowOptOut != true || user.IsBot || user.IsHumanFriend)
        && _users.CanReach(user.HqxId)
        && !_conversations().IsSilenced(user)
        && !_games.HaveParted(user)
        && !_games.ActiveGames.Any(game =>
            game.Opponent == user && !game.IsLocalGame() && (game.LocalPlayerDidMove || !game.IsMotd)
        );

    private int NumberOf(string variable) => Optimization?.GetOrDefaultVariable(variable, 0) ?? 0;

    private sealed class PackageData
    {
        public string? Id { get; set; }
    }
}
