using System.Collections;
using System.Numerics;
using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>Leads to super-score games, shows what lay under a word's tiles, and opens the prizes.</summary>
public sealed partial class VadevIdeveUIManager
    : InjectableBase,
        IPostMoveFeature,
        IPopupSource,
        IDeepLinkHandler,
        IEventSubscriber<GameboardUIStateChangedEvent>,
        IEventSubscriber<MoveSendSuccessfulEvent>,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<DidNavigateEvent>,
        IEventSubscriber<MysteryMeldedTileLogPressEvent>
{
    /// <summary>So long the board waits for the back end. What comes later counts all the same.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private readonly VadevIdeveManager _event;
    private readonly DialogManager _dialogs;
    private readonly GameboardManager _gameboard;
    private readonly GameUIManager _games;
    private readonly MysteryBoxManager _boxes;
    private readonly EconomyManager _economy;
    private readonly RewardsUIManager _rewards;
    private readonly RemoteStorageFacade<RemoteStorageModel.VadevIdeveUI> _remote;
    private readonly Dictionary<BoardBonusTileType, ProtoMysteryTileInfoConfig> _surprises;
    private readonly Func<PopupEventsTriggersManager?> _moments;
    private readonly Observable<bool> _isClaiming = new(false);

    /// <summary>The player has come back to his games, or from one, since the game has shown what it opens with.</summary>
    private bool _hasComeBack;

    private DialogController? _surpriseList;

    public VadevIdeveUIManager(
        VadevIdeveManager vadevIdeve,
        DialogManager dialogs,
        GameboardManager gameboard,
        GameUIManager games,
        MysteryBoxManager boxes,
        EconomyManager economy,
        RewardsUIManager rewards,
        RemoteStorageManager remoteStorage,
        DeepLinkManager links,
        UserManager users,
        Func<IPlayerScreens?> screens,
        Func<PopupEventsTriggersManager?> moments,
        IProtoDatabase rows
    )
    {
        (_event, _dialogs, _gameboard, _games) = (vadevIdeve, dialogs, gameboard, games);
        (_boxes, _economy, _rewards, _moments) = (boxes, economy, rewards, moments);
        _remote = remoteStorage.Facade<RemoteStorageModel.VadevIdeveUI>();
        _surprises = rows.GetDataByType<ProtoMysteryTileInfoConfig>().Values.ToDictionary(static row => row.TileType);
        games.AddMode(
            GameType.VadevIdeve,
            new VadevIdeveBoardMode(dialogs, vadevIdeve, () => Seen, users, () => games, screens)
        );
        links.RegisterDeepLinkHandler(DeepLinkHandler.VadevIdeveUIManager, this);
        Init(vadevIdeve, dialogs, gameboard, games, boxes, economy, rewards, remoteStorage, links, users);
    }

    public RemoteStorageModel.VadevIdeveUI Seen => _remote.Model;

    /// <summary>All that a square may hide, the best first.</summary>
    public IEnumerable<ProtoMysteryTileInfoConfig> Surprises => _surprises.Values;

    /// <summary>Nobody gets better tiles for his last move.</summary>
    public IEnumerable<ProtoMysteryTileInfoConfig> SurprisesOfLastMove =>
        Surprises.Where(static surprise =>
            surprise.TileType
                is not (BoardBonusTileType.BoardBonusPowerfulTile or BoardBonusTileType.BoardBonusFireTile)
        );

    /// <summary>Of the player, in the game on the board.</summary>
    public int? MovesLeft => _gameboard.GameSimulation?.GetRemainingMoveCount();

    public int PostMovePlace => -10;

    /// <summary>Goes on with a game that waits for the player, or begins another.</summary>
    /// <param name="way">On which he comes, for what is counted.</param>
    public async Task Play(string? way = null)
    {
        if (_event.YourTurnGame is { } game)
            _games.EnterGame(game, "games_list");
        else if (_event.IsAtMaxGames || _event.Recommendations is not [var opponent, ..])
            _dialogs.SpawnStandardDialog("VadevIdeveNobodyDialog");
        else
            await PlayWith(opponent, GameCreateType.VadevIdeveRecommendation, way);
    }

    /// <inheritdoc cref="Play"/>
    public async Task PlayWith(UserModel opponent, GameCreateType type, string? way, LocaleCode? language = null)
    {
        var created = await _games.StartCreateGameFlow(opponent.HqxId, type, GameType.VadevIdeve);
        // Whoever plays needs no news of its beginning.
        if (created is not null && _event.IsChallengeActive)
            Seen.LastShownEventStartDialogChallengeId.Value = EventId;
        if (way is not null)
            VadevIdeveTaxonomy.TrackGameCreate(way, opponent.HqxId, created is not null, language: language);
    }

    /// <param name="entryPoint">Where the player comes from, for what is counted.</param>
    public void OpenHub(string entryPoint) => _dialogs.SpawnDialogWithData<VadevIdeveHubDialogViewModel>(entryPoint);

    public Task WhenKnown(DeepLinkParameters parameters) => _event.WhenEventsKnown;

    public LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.ElsewhereIf(_event.IsChallengeActive);

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        OpenHub(parameters.LxInboxMessageID is null ? "deeplink" : "inbox");
        return Task.CompletedTask;
    }

    public IEnumerator? ShowAfterMove(GameboardViewModel board) =>
        board.Game is { GameType: GameType.VadevIdeve } game ? ShowSurprises(board, game) : null;

    public void OnEvent(GameboardUIStateChangedEvent eventData)
    {
        if (eventData.NextState == GameboardUIState.Idle)
            ReplayIfNeeded();
    }

    /// <summary>An answer may come after the board has stopped waiting for it.</summary>
    public void OnEvent(MoveSendSuccessfulEvent eventData)
    {
        // Whoever plays needs no news of its beginning.
        if (eventData.Game.GameType == GameType.VadevIdeve && _event.IsChallengeActive)
            Seen.MoveMadeForChallengeId.Value = Seen.LastShownEventStartDialogChallengeId.Value = EventId;
        if (GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle)
            ReplayIfNeeded();
    }

    public void OnEvent(InventoryUpdatedEvent eventData) =>
        CheckAndClaimRewards().DoNotAwait(Log<VadevIdeveUIManager>.Instance);

    /// <summary>Prizes don't come between the player and the result of his game.</summary>
    public void OnEvent(DidNavigateEvent eventData)
    {
        var canComeBack = _moments() is not { IsStartOver: false, HasComeBack: false };
        // Whoever has begun there comes back to the start.
        var isAtGames =
            eventData.ToRoute.RouteName == NavigationRoute.Games
            || canComeBack && eventData.ToRoute.RouteName == NavigationRoute.ColdLaunch;
        _hasComeBack |= canComeBack && (isAtGames || eventData.FromRoute?.RouteName == NavigationRoute.Gameboard);
        CheckAndClaimRewards().DoNotAwait(Log<VadevIdeveUIManager>.Instance);
        if (isAtGames)
            ShowGamesHint();
    }

    public void OnEvent(MysteryMeldedTileLogPressEvent eventData)
    {
        if (_surpriseList.IsNullOrClosed())
            _surpriseList = _dialogs.SpawnDialogWithData<MysteryTileInformationViewModel>();
    }

    protected override Task DoLogin()
    {
        _hasComeBack = false;
        SessionEvents.Add<MysteryMeldedTileLogPressEvent>(this);
        // After the manager of the event, which has to know of an answer first.
        SessionEvents.Add<GameboardUIStateChangedEvent>(this);
        SessionEvents.Add<MoveSendSuccessfulEvent>(this);
        SessionEvents.Add<InventoryUpdatedEvent>(this);
        SessionEvents.Add<DidNavigateEvent>(this);
        return Task.CompletedTask;
    }

    private bool ReplayIfNeeded()
    {
        if (_gameboard.GameboardState is not { Simulation.Game: GameModel game } state || !_event.TakeChange(game))
            return false;
        state.Replay();
        return true;
    }

    /// <summary>Tiles and points change only after the player has seen why.</summary>
    private IEnumerator ShowSurprises(GameboardViewModel board, GameModel game)
    {
        if (game.LastTurnOfLocalPlayer is not { MoveIndex: var index })
            yield break;
        var patience = TaskUtil.Delay(Patience);
        yield return Wait.Until(() => !_event.IsAwaited(game, index) || patience.IsCompleted);
        var told = game.Moves[index]?.Data;
        foreach (var roll in told?.VadevIdeveData?.MysteryRollData ?? [])
        {
            if (!_surprises.TryGetValue(roll.Result, out var surprise))
                continue;
            var square = ToScreen(board, board.Board!.GetWorldPositionForCoord(new(roll.CoordX, roll.CoordY)));
            var dialog = _dialogs.SpawnDialogWithData<MysteryTileRollingViewModel>(surprise, square);
            yield return Wait.Until(() => dialog.IsNullOrClosed());
        }
        if (told?.PartialMoves?.Any(static step => step.Type == PartialMoveType.PostMoveSuperAbility) == true)
            yield return ShowFlash(board);
        ReplayIfNeeded();
        // The points are read at the end of a frame.
        yield return Wait.Frame;
    }

    private IEnumerator ShowFlash(GameboardViewModel board)
    {
        foreach (var meter in board.Object.Below<GameboardVadevIdeveViewModel>())
            meter.Fill();
        yield return Wait.Seconds(GameboardVadevIdeveViewModel.FillSeconds);
        var flash = _dialogs.SpawnDialogWithData<SuperAbilityFlashViewModel>(
            ToScreen(board, board.TileRackViewModel!.Place.Position)
        );
        yield return Wait.Until(() => flash.IsNullOrClosed());
        GameEventBus.Instance.Dispatch(new PostSuperAbilityEvent());
        GameEventBus.Instance.Dispatch(new PostSuperAbilityAnimationEvent());
    }

    /// <summary>Dialogs have cameras of their own.</summary>
    private static Vector3 ToScreen(GameboardViewModel board, Vector3 place) =>
        board.Board!.Object.Above<Canvas>()?.Root.Camera?.ToScreen(place) ?? place;

    private async Task CheckAndClaimRewards()
    {
        if (
            !_hasComeBack
            || _isClaiming.Value
            || _event.UnclaimedRewards is not { Count: >= 2 } rewards
            || _gameboard.ActiveGameId.Value is not null
            || _rewards.IsOnItsWay(rewards.Select(static item => item.Id))
        )
            return;
        using var opening = _isClaiming.Begin();
        VadevIdeveTaxonomy.TrackRewardClaim();
        // The last of those games may have ended after the event.
        var won = rewards[0].Data.ChallengeId;
        var games = _event.GetGoal(won);
        var claim = _boxes.Claim([.. rewards.Select(static item => item.Id)]);
        await _rewards.ShowClaimRewards(
            [.. rewards.Select(item => _economy.GetPackageModel(item.Data.PackageIdentifier)?.ThumbnailImage)],
            claim,
            new()
            {
                CongratulationsId = games is null ? null : "vadev_ideve_reward_claim",
                LocReplacements = new Dictionary<string, object?> { ["totalGames"] = games },
            }
        );
        if (await claim is not null && won == EventId)
            _dialogs.SpawnStandardDialog("SuperScoreDoneDialog");
    }
}
