using Lexaloo.Board;
using Lexaloo.Common.Observables;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Events;

/// <summary>
/// Super score: short games with surprises. It knows whether the event runs, and what the back end has added to the
/// player's words.
/// </summary>
public sealed class VadevIdeveManager
    : InjectableBase,
        INormalMoveCommitProcessor,
        IEventCarouselFeature,
        IFeatureCarouselFeature,
        IVadevIdeveManager,
        IEventSubscriber<MoveSendSuccessfulEvent>,
        IEventSubscriber<InventoryItemUsedEvent>
{
    private readonly ChallengesManager _challenges;
    private readonly GamesManager _games;
    private readonly EconomyManager _economy;
    private readonly OpenPracticePartnersManager _partners;
    private readonly ExvoManager _experiments;
    private readonly DiscoverManager _suggestions;
    private readonly FeatureProgressionManager _progression;
    private readonly MovesManager _moves;

    /// <summary>The words that are on their way, by game and number.</summary>
    private readonly HashSet<(long? Game, int Move)> _sending = [];

    /// <summary>Games whose last word counts otherwise than this device has played it.</summary>
    private readonly HashSet<long?> _changed = [];

    public VadevIdeveManager(
        ChallengesManager challenges,
        GamesManager games,
        EconomyManager economy,
        OpenPracticePartnersManager partners,
        ExvoManager experiments,
        DiscoverManager suggestions,
        FeatureProgressionManager progression,
        MovesManager moves
    )
    {
        (_challenges, _games, _economy, _partners) = (challenges, games, economy, partners);
        (_experiments, _suggestions, _progression, _moves) = (experiments, suggestions, progression, moves);
        moves.AddNormalMoveProcessor(NormalMoveProcessorType.VadevIdeve, this);
        Init(challenges, games, economy, partners, experiments, suggestions, progression, moves);
    }

    /// <summary>The one that runs. Asked anew each time, so nothing depends on what was told first.</summary>
    public VadevIdeveChallengeModel? VadevIdeveChallengeModel =>
        _challenges.GetEarliestActiveChallenge(ChallengeType.VadevIdeveChallenge) as VadevIdeveChallengeModel;

    public bool IsEventEnabled => IsOn("enabled");

    public bool ShouldExplain => IsOn("panel_ftue_enabled");

    public bool IsChallengeActive => IsEventEnabled && IsFeatureUnlocked() && VadevIdeveChallengeModel is not null;

    public IEnumerable<GameModel> VadevIdeveGames =>
        _games.ActiveGames.Where(static game => game.GameType == GameType.VadevIdeve);

    public GameModel? YourTurnGame =>
        _games.WaitingGames.FirstOrDefault(static game => game.GameType == GameType.VadevIdeve);

    /// <summary>Lost by who took too long, and not looked at yet.</summary>
    public GameModel? AbandonedGame =>
        _games.AllGames.FirstOrDefault(static game =>
            game is { GameType: GameType.VadevIdeve, LastMoveType: MoveType.AutoResign, HasPlayerSeenGameOver: false }
        );

    public bool IsAtMaxGames =>
        VadevIdeveGames.Count(static game => game.IsChosen) >= VadevIdeveChallengeModel?.Config?.GameCapLimit;

    /// <summary>Who would play, and has no such game with the player.</summary>
    public IReadOnlyList<UserModel> Recommendations =>
        [
            .. _suggestions
                .DiscoverUsers.Where(_suggestions.SharesLanguage)
                .Concat(_partners.BotsWithoutActiveGames)
                .DistinctBy(static user => user.HqxId)
                .ExceptBy(VadevIdeveGames.Select(static game => game.Opponent?.HqxId), static user => user.HqxId),
        ];

    /// <summary>They come together, and are opened together.</summary>
    public IReadOnlyList<ClaimableItemModel> UnclaimedRewards =>
        [
            .. _economy.ClaimableItemMap.Values.Where(static item =>
                item.Data.ClaimType.Value == ClaimType.VadevIdeveChallenge
            ),
        ];

    /// <returns>How many games bring the prizes of an event; none when that is forgotten.</returns>
    public long? GetGoal(int? challenge) =>
        _challenges.ChallengeMap.GetValueOrDefault(challenge ?? 0)?.Progress?.FirstOrDefault()?.GoalValue;

    public EventCarouselSection EventSection => EventCarouselSection.VadevIdeveChallenge;

    public bool ShouldShowEventCard => IsChallengeActive;

    public string? EventChallengeId => $"{VadevIdeveChallengeModel?.Id}";

    public long EventStartedAt => VadevIdeveChallengeModel?.StartedAtTimestamp ?? 0;

    public long EventEndsAt => VadevIdeveChallengeModel?.EndedAtTimestamp ?? 0;

    public FeatureCarouselSection SectionName => FeatureCarouselSection.VadevIdeveChallenge;

    public int CardCount => ShouldShowEventCard ? 1 : 0;

    public ChallengeType? EventChallengeType => ChallengeType.VadevIdeveChallenge;

    /// <summary>Whether an event runs is known only then.</summary>
    public Task WhenEventsKnown =>
        Task.WhenAll(
            _challenges.AreClassicChallengesKnown.WhenValueIsTrueAsync(),
            _progression.IsFeatureProgressionReadyObservable.WhenValueIsTrueAsync()
        );

    /// <summary>Before that nobody may be there to play with.</summary>
    public Task WhenPartnersKnown => _partners.WhenBotsKnown;

    public bool DoesOverrideMoveSendFlow => true;

    public bool IsFeatureUnlocked() => _progression.IsFeatureUnlocked(MilestoneFeatureNames.VadevIdeve);

    public async Task TrackRematch(GameModel before, Task<GameModel?> rematch)
    {
        VadevIdeveTaxonomy.TrackEndOfDialog("click", before);
        var game = await rematch;
        if (before.Opponent is { HqxId: var opponent })
            VadevIdeveTaxonomy.TrackGameCreate("rematch_eog_vadev_ideve", opponent, game is not null);
    }

    /// <returns>None when a game waits already, or nobody is free.</returns>
    public async Task<GameModel?> AutoStartPracticePartnerGame() =>
        YourTurnGame is null && !IsAtMaxGames
            ? await _partners.CreateGame(
                bot: null,
                GameCreateType.Discover,
                GameType.VadevIdeve,
                language: null,
                PracticePartnersGameContext.Autostart
            )
            : null;

    /// <summary>Whether the back end may still say what lay under the tiles of a word.</summary>
    public bool IsAwaited(GameModel game, int moveIndex) => _sending.Contains((game.Id, moveIndex));

    /// <returns>Whether the game on the board has to be played anew. It is only said once.</returns>
    public bool TakeChange(GameModel game) => _changed.Remove(game.Id);

    public bool ShouldProcess(MoveData move, GameSimulation simulation) =>
        simulation.Game.GameType == GameType.VadevIdeve;

    /// <summary>Ends with the first answer, or try that fails.</summary>
    public async Task OnMoveSend(MoveData move, GameSimulation simulation)
    {
        var sent = (simulation.Game.Id, move.MoveIndex);
        _sending.Add(sent);
        try
        {
            await _moves.SendMove((GameModel)simulation.Game, move, sendGameOverMove: false);
        }
        finally
        {
            _sending.Remove(sent);
        }
    }

    /// <summary>Also of a word that had to be sent again.</summary>
    public void OnEvent(MoveSendSuccessfulEvent eventData)
    {
        if (eventData is not { Game: { GameType: GameType.VadevIdeve } game, Move.Data.VadevIdeveData: { } told })
            return;
        _changed.Add(game.Id);
        ShowProgress(game, told.SuperAbilityProgress);
    }

    /// <summary>Helpers fill the meter too.</summary>
    public void OnEvent(InventoryItemUsedEvent eventData)
    {
        if (
            _games.GetGame(eventData.Use.GameId) is { GameType: GameType.VadevIdeve } game
            && eventData.Answer?.GameData?.VadevIdeveData is { } told
        )
        {
            VadevIdeveTaxonomy.TrackPowerupUsage(eventData.Use.ProductIdentifier ?? "", game);
            ShowProgress(game, told.SuperAbilityProgress);
        }
    }

    protected override Task DoLogin()
    {
        SessionEvents.Add<MoveSendSuccessfulEvent>(this);
        SessionEvents.Add<InventoryItemUsedEvent>(this);
        return Task.CompletedTask;
    }

    protected override void DoLogout() => _changed.Clear();

    private bool IsOn(string variable) => _experiments.IsOn(ExvoOptimizations.VadevIdeve, variable);

    private void ShowProgress(GameModel game, SuperAbilityProgress? progress)
    {
        if (game.GameData.VadevIdeveData is not { } data || progress is null)
            return;
        data.SuperAbilityProgress = progress;
        _games.SaveAndNotifyGame(game);
        GameEventBus.Instance.Dispatch(SuperAbilityUpdatedEvent.Instance);
    }
}
