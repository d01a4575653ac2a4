/*
 * Maintains the list of computer players of one kind and creates games with them. Once the model
 * is hydrated, LoadBotLists keeps the ids that stand both in the configuration and in the
 * experiment's pool, and each configuration update repeats this. FetchBots, begun at login, loads
 * the users themselves, and two observables tell when ids and users are there. Requested games,
 * rematches and invitations go through CreateGame, which picks a partner where none is given.
 * Moves reported by the event bus reset the count of unanswered invitations. Subclasses supply the
 * experiment, the group, the ids and the test for their kind.
 */
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Brisko.Schedulers;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Simulation;

namespace Lexaloo.Game;

/// <summary>
/// Knows the computer players of one kind, and begins games with them: when the player wants one, and at times unasked.
/// </summary>
public abstract partial class BasePracticePartnersManager
    : InjectableBaseWithModel<BasePracticePartnersManagerModel>,
        IEventSubscriber<PostHqxMovesEvent>,
        IEventSubscriber<ConfigUpdatedEvent>
{
    private readonly ExvoManager _experiments;
    private readonly ConfigManager _config;
    private readonly GamesManager _games;
    private readonly UserManager _users;
    private readonly IProtoDatabase _rows;
    private readonly FavorableStartingHandsManager _hands;
    private readonly Scheduler _scheduler;
    private readonly Random _chance;
    /// <summary>
    /// True once the model holds partner ids, whether stored earlier or just loaded.
    /// </summary>
    private readonly Observable<bool> _botListAvailable = new(false);
    /// <summary>
    /// True once FetchBots has succeeded; ids alone do not set it.
    /// </summary>
    private readonly Observable<bool> _hasFetchedBots = new(false);
    /// <summary>
    /// Runs FetchBots; DoLogin begins it and waits for it.
    /// </summary>
    private readonly RepeatedRequest _fetching;

    protected BasePracticePartnersManager(
        ExvoManager experiments,
        ConfigManager config,
        GamesManager games,
        UserManager users,
        IProtoDatabase rows,
        FavorableStartingHandsManager hands,
        Scheduler scheduler,
        Random chance,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_experiments, _config, _games, _users) = (experiments, config, games, users);
        (_rows, _hands, _scheduler, _chance) = (rows, hands, scheduler, chance);
        _fetching = Own(new RepeatedRequest(isOnline, FetchBots));
        // Ids alone are not enough: the current user's profile must have come as well. The
        // observables listed after the function are those it reads.
        BotIdsLoaded = new DataFlowFunc<bool>(
            () => _botListAvailable.Value && users.CurrentUserProfile.Value is not null,
            _botListAvailable,
            users.CurrentUserProfile
        );
        // Built second because it takes BotIdsLoaded as a source, which must exist by then.
        AreBotsKnown = new DataFlowFunc<bool>(
            () => BotIdsLoaded.Value && _hasFetchedBots.Value,
            BotIdsLoaded,
            _hasFetchedBots
        );
        Init(experiments, config, games, users, hands);
    }

    /// <summary>
    /// False while the experiment has no variant, as before its data has come.
    /// </summary>
    public bool IsEnabled => Variable("enabled", false);

    /// <summary>Running games with partners of this kind that the player may have.</summary>
    public int ActiveGameLimit => Variable("active_bot_game_limit_v2", 0);

    /// <summary>
    /// The limit defaults to 0, so this stays false until the experiment sets one. At a limit of 2,
    /// one running game allows another and two do not.
    /// </summary>
    public bool CanStartPracticePartnerGame => ActiveGames.Count() < ActiveGameLimit;

    public IReadOnlyObservable<bool> BotIdsLoaded { get; }

    /// <summary>Whether their names and pictures have come too.</summary>
    public IReadOnlyObservable<bool> AreBotsKnown { get; }

    /// <summary>For whatever has a partner to offer, where there are any.</summary>
    public Task WhenBotsKnown => IsEnabled ? AreBotsKnown.WhenValueIsTrueAsync() : Task.CompletedTask;

    /// <summary>
    /// Recognised by the opponent's kind, so a game without a known opponent is not counted.
    /// </summary>
    public IEnumerable<GameModel> ActiveGames => _games.ActiveGames.Where(IsOfThisKind);

    /// <summary>Those who play no game with the player, in their order.</summary>
    public IEnumerable<UserModel> BotsWithoutActiveGames =>
        AvailableBots.Where(bot => !_games.HasActiveGameWithUser(bot.HqxId));

    /// <summary>Somebody without a game with the player, if there is one. None before any are known.</summary>
    public UserModel? NextBotUser
    {
        get
        {
            // Copied into an array so that the length and the index refer to the same partners, as
            // the query would run anew on each use.
            UserModel[] free = [.. BotsWithoutActiveGames];
            // With three free partners, Next(3) gives an index from 0 to 2. If all are busy, the
            // first available one is taken although a game with him is running; null is left for
            // when nobody is available.
            return free.Length > 0 ? free[_chance.Next(free.Length)] : AvailableBots.FirstOrDefault();
        }
    }

    /// <summary>The languages in which they play with the player.</summary>
    public IReadOnlyCollection<LocaleCode> BotEnabledLocales =>
        _users.CurrentUser is { } player ? GetEnabledLocales(player) : [LocaleCode.EN];

    /// <summary>
    /// Source of the settings read by the short form of Variable, and of the bot pool.
    /// </summary>
    protected abstract ExvoOptimization Experiment { get; }

    /// <summary>
    /// Passed along when the partners' users and profiles are fetched.
    /// </summary>
    protected abstract UserGroup Group { get; }

    /// <summary>
    /// Written into each new game and used to tell the two kinds apart in the counters.
    /// </summary>
    protected abstract bool IsOpen { get; }

    /// <summary>
    /// Their order becomes the order of the stored ids, as LoadBotLists starts from this list.
    /// </summary>
    protected abstract IReadOnlyList<HqxId> ConfiguredBotIds { get; }

    protected ConfigModel Configuration => _config.CurrentConfiguration;

    /// <summary>
    /// Not limited to a kind of partner: these are the player's running games with people, used to
    /// see how busy the player is.
    /// </summary>
    protected IEnumerable<GameModel> ActivePvpGames => _games.ActiveGames.Where(static game => game.IsPvp);

    /// <summary>
    /// Evaluated anew on each use, so a partner who has been blocked since, or no longer passes the
    /// test for this kind, drops out without a change to the stored ids.
    /// </summary>
    private IEnumerable<UserModel> AvailableBots =>
        _users.GetUsers(Model.BotIds).Where(bot => !bot.IsInGroup(UserGroup.BlockedUser) && IsOfThisKind(bot));

    /// <summary>
    /// Empty when the experiment has no variant or the variant has no pool.
    /// </summary>
    private HqxId[] BotPool =>
        [
            .. (_experiments.GetOptimization(Experiment)?.GetJSONVariable<long[]>("bot_pool") ?? []).Select(
                static id => new HqxId(id)
            ),
        ];

    public bool IsAvailablePracticePartnerId(HqxId id) => AvailableBots.Any(bot => bot.HqxId == id);

    /// <summary>Throws a <see cref="CreateGameException"/> when the back end refuses.</summary>
    /// <param name="bot">None for anybody.</param>
    /// <param name="isInvitation">Whether the partner begins.</param>
    /// <returns>None when there is nobody to play with.</returns>
    public async Task<GameModel?> CreateGame(
        HqxId? bot,
        GameCreateType createType,
        GameType gameType,
        LocaleCode? language,
        string context,
        bool isInvitation = false
    )
    {
        // A given id is looked up among the users as it is, without the checks of AvailableBots.
        // Null asks NextBotUser instead. If neither finds anybody, the error is counted and the
        // back end is not called.
        if ((bot is { } id ? _users.GetUser(id) : NextBotUser) is not { } partner)
        {
            PracticePartnersTaxonomy.TrackMisconfigureError(IsOpen);
            return null;
        }
        // Asked only for invitations; the && keeps the hands manager out of games that the player
        // begins.
        var hasGoodHand = isInvitation && _hands.ShouldCreateFavorableStartingHandGame();
        // SwapCreator follows isInvitation, which gives the partner the first move. The last
        // argument describes the new game only if the caller named a partner and it is no
        // invitation.
        var game = await _games.CreateGame(
            new()
            {
                CreateType = GameUtils.GetHqxCreateType(createType, gameType),
                OpponentId = partner.HqxId,
                SwapCreator = isInvitation,
                Game = new(
                    new()
                    {
                        GameLang = new(_games.StandardLanguage(language)),
                        MaxPracticePartnerGames = ActiveGameLimit,
                        OpenPracticePartner = IsOpen,
                        PlaybackSeconds = Variable("playback_timer_seconds", 0),
                        PracticePartner = true,
                        PracticePartnerFH = hasGoodHand,
                        SuppressGameboardNotificationDialogs = false,
                    }
                ),
            },
            bot is null || isInvitation ? null : new NewGame(partner.HqxId, gameType)
        );
        // Comes after the await, so a creation that throws does not count as a favourable hand
        // given.
        if (hasGoodHand)
            _hands.IncrementFavorableStartingHandsGameCreated();
        PracticePartnersTaxonomy.TrackCreatePracticePartnersGame(partner.HqxId, game?.Id, context, IsOpen);
        return game;
    }

    /// <inheritdoc cref="CreateGame"/>
    public Task<GameModel?> StartRematchFlow(GameModel previousGame, GameCreateType createType, GameType gameType) =>
        CreateGame(
            previousGame.Opponent?.HqxId,
            createType,
            gameType,
            _games.LanguageAfter(previousGame.Language, opponent: null),
            PracticePartnersGameContext.Rematch
        );

    /// <summary>
    /// Handles moves in games with partners of this kind and ignores the rest, as both managers
    /// subscribe to the same event.
    /// </summary>
    public void OnEvent(PostHqxMovesEvent eventData)
    {
        if (
            eventData.Response.Move is not { } move
            || _games.GetGame(move.GameId) is not { } game
            || !IsOfThisKind(game)
        )
            return;
        // Counted at the moment of the move, to record how many people were waiting while the
        // player played against a partner.
        var waiting = ActivePvpGames.Count(static other => other.IsLocalPlayersTurn);
        PracticePartnersTaxonomy.TrackPracticePartnersMoveMade(game.Id, waiting, IsOpen);
        // Where the partner began, that is the answer to the invitation.
        if (move is { Id: > 0, MoveIndex: 1 } && move.UserId == _users.CurrentUserId && !move.IsDecline)
        {
            // Brings the cooldown back to its first step: with steps of 60, 300 and 900 seconds,
            // an attempt number of 3 means 900, and after an answer 60. A decline does not get
            // here, so the number stands.
            Model.AutostartAttemptNumber = 0;
            Save();
        }
    }

    /// <summary>
    /// The configured ids may have changed, so the overlap with the pool is worked out again.
    /// </summary>
    public void OnEvent(ConfigUpdatedEvent eventData) =>
        LoadBotLists().DoNotAwait(Log<BasePracticePartnersManager>.Instance);

    /// <summary>
    /// Asked only when there is a current user; BotEnabledLocales answers with English otherwise.
    /// </summary>
    protected abstract IReadOnlyCollection<LocaleCode> GetEnabledLocales(CurrentUserModel player);

    /// <summary>
    /// Sorts users, and through their opponents also games, into kinds. The two kinds must not
    /// overlap, or one game would count for both managers.
    /// </summary>
    protected abstract bool IsOfThisKind(UserModel user);

    protected T? Variable<T>(string key, T missing) => Variable(Experiment, key, missing);

    /// <summary>
    /// The fallback serves both when the experiment has no variant and when the variant lacks the
    /// key.
    /// </summary>
    protected T? Variable<T>(ExvoOptimization experiment, string key, T missing) =>
        _experiments.GetOptimization(experiment) is { } variant ? variant.GetOrDefaultVariable(key, missing) : missing;

    protected override void InitializeAfterHydrate()
    {
        Events.Add<PostHqxMovesEvent>(this);
        Events.Add<ConfigUpdatedEvent>(this);
        // Ids stored earlier make partners available before the network has answered; LoadBotLists
        // then replaces them if it finds any.
        _botListAvailable.Value = Model.BotIds.Count > 0;
        LoadBotLists().DoNotAwait(Log<BasePracticePartnersManager>.Instance);
    }

    /// <summary>
    /// Lowered before the model is reset, so the flags do not announce ids that are about to go.
    /// </summary>
    protected override void DeInitializeBeforeModelReset() => _botListAvailable.Value = _hasFetchedBots.Value = false;

    /// <summary>
    /// False for a game whose opponent is missing.
    /// </summary>
    private bool IsOfThisKind(GameModel game) => game.Opponent is { } opponent && IsOfThisKind(opponent);

    /// <summary>
    /// Fetches the whole pool, not just the ids kept in the model. The flag is set by the returned
    /// action, and a failed fetch returns null instead.
    /// </summary>
    private async Task<Action?> FetchBots() =>
        await _users.FetchUsersAndProfilesByHqxIds(Group, BotPool) ? () => _hasFetchedBots.Value = true : null;

    private async Task LoadBotLists()
    {
        // The pool comes from the experiment, so reading it earlier could give an empty one.
        await _experiments.WhenNetworkDataAvailable;
        var pool = BotPool;
        // Intersect keeps the configured order and drops duplicates: configured 3, 1, 2 and a pool
        // of 2, 3 give 3, 2.
        List<HqxId> both = [.. ConfiguredBotIds.Intersect(pool)];
        // Warns when a pool id has no counterpart in the configuration, such as three in the pool
        // and two in both. An empty configuration gives no warning.
        if (ConfiguredBotIds.Count > 0 && both.Count < pool.Length)
            Log<BasePracticePartnersManager>.Warn(
                "Optimizion configuration error. Make sure all bot Ids in optimization are setup in configs."
            );
        // Without any overlap the earlier list stays in use.
        if (both.Count == 0)
            return;
        // Replaced before the flag is raised, so whoever reacts to the flag finds the new ids.
        Model.BotIds = both;
        Save();
        _botListAvailable.Value = true;
    }
}
