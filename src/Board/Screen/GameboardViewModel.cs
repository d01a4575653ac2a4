/*
 * Ties the state of one game to the screen that shows it. InitializeInternal takes the state from
 * the manager, starts the show animation, creates the coordinator and listens to the tiles;
 * OnDestroyed undoes this. Most events and tile changes only set _changed or
 * _queueStagedMoveCheck, and LateStep then checks the staged move and notifies the bound
 * properties, once for however many changes came. The _turn field remembers when the turn last
 * changed hands, by which the play button knows a late tap. Open dialogs are kept in fields, so
 * that they can be closed when the game moves on.
 */
using Lexaloo.Common.Observables;
using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>
/// The screen on which a game is played. What changes within a frame is looked at once, at its end. How kinds of games
/// differ here is said by their <see cref="BoardMode"/>.
/// </summary>
public sealed partial class GameboardViewModel
    : ViewModelBase,
        ILateStep,
        IEventSubscriber<GameboardUIStateChangedEvent>,
        IEventSubscriber<SimulationChangedEvent>,
        IEventSubscriber<PossibleMovesChangedEvent>,
        IEventSubscriber<StickersDialogEnd>,
        IEventSubscriber<MyProfileInventoryEvents>,
        IEventSubscriber<DialogClosedEvent>
{
    private const int PulsesOfNextGame = 3;

    /// <summary>So long after the turn has come he may still press what he saw before.</summary>
    private const double SecondsToNotice = 1;

    /// <summary>
    /// Stays null when no manager of popup triggers is found.
    /// </summary>
    private GameboardPopupMoments? _popupMoments;

    // About a turn that may be over before the player has answered.
    private DialogController? _turnQuestion;
    /// <summary>
    /// Kept so that a change of the simulation can close it, when the game has ended or the
    /// question no longer holds.
    /// </summary>
    private DialogController? _resignQuestion;

    /// <summary>It has said that the game counts for nobody.</summary>
    private bool _resignsUnplayed;
    private DialogController? _wordError;
    /// <summary>
    /// Gets the taps on the board, and is null when no square is being chosen.
    /// </summary>
    private ISquareChooser? _squareChooser;
    /// <summary>
    /// Asks the next LateStep to notify the bound properties.
    /// </summary>
    private bool _changed;
    /// <summary>
    /// IsPlayers is the side last seen by LateStep, Since the time on Clock.RealNow at which it
    /// came, and IsAnswer whether the board was already loaded then. A turn found on opening the
    /// board is no answer.
    /// </summary>
    private (bool IsPlayers, double Since, bool IsAnswer) _turn;
    /// <summary>
    /// Put off to LateStep, so that several tiles that move in one frame are checked once, in their
    /// final places.
    /// </summary>
    private bool _queueStagedMoveCheck;
    /// <summary>
    /// False until the first LateStep with a game has told the binders and sent the loaded event.
    /// </summary>
    private bool _isGameboardLoaded;
    /// <summary>
    /// What the scores and players were last notified for. It starts without an id.
    /// </summary>
    private (long? Id, int Checksum, int Moves, int Score) _prevSimulationState;

    /// <summary>The one that the player saw last.</summary>
    public static GameboardViewModel? LastActiveGameboard { get; private set; }

    [Set, RequireField]
    public BoardViewModel? Board { get; set; }

    [Set, RequireField]
    public TileRackViewModel? TileRackViewModel { get; set; }

    [Set, RequireField]
    public MeldedTilesController? MeldedTilesController { get; set; }

    [Set, RequireField]
    public SwapRackViewModel? SwapRackPanel { get; set; }

    /// <summary>Brings the screen, and takes it away.</summary>
    [Set, RequireField]
    public GameboardTweenController? TweenController { get; set; }

    public GameboardState? GameboardState { get; private set; }
    public GameboardUIStateCoordinator? Coordinator { get; private set; }
    public TileRackUIStateCoordinator? TileRackUIStateCoordinator => Coordinator?.TileRackUIStateCoordinator;
    public GameSimulation? Simulation => GameboardState?.Simulation;
    public GameModel? Game => Simulation?.Game as GameModel;
    /// <summary>
    /// Needs a GameboardState, so properties that can be read earlier have to test for one first.
    /// </summary>
    public BoardMode Mode => ModelRoot.GameUIManager.ModeOf(GameboardState!.GameType);
    /// <summary>
    /// Inactive both before the coordinator is created and after it is disposed.
    /// </summary>
    public GameboardUIState CurrentState => Coordinator?.State ?? GameboardUIState.Inactive;

    public StagedMoveState StagedMoveState { get; private set; } = StagedMoveState.ErrorNoTilesPlayed;

    /// <summary>Words of a staged move that nobody knows.</summary>
    public IReadOnlyList<string> InvalidWords { get; private set; } = [];

    /// <summary>
    /// Without a simulation this is false, and so is IsGameOver; neither then says anything about a
    /// game.
    /// </summary>
    public bool IsLocalPlayersTurn => Simulation?.IsLocalPlayersTurn == true;
    public bool IsGameOver => Simulation?.IsGameOver == true;
    /// <summary>
    /// Tiles left lying when the game ends no longer count as a staged move.
    /// </summary>
    public bool IsMoveStaged => GameboardState?.IsMoveStaged == true && !IsGameOver;
    public bool IsStagedMoveValidPlaced => StagedMoveState == StagedMoveState.ValidPlacement;
    /// <summary>
    /// An empty InvalidWords proves nothing by itself, as the words are looked up for a valid
    /// placement only. Hence both are asked.
    /// </summary>
    public bool IsPlayEnabled =>
        CanEndTurn
        && CurrentState == GameboardUIState.Idle
        && IsStagedMoveValidPlaced
        && InvalidWords.Count == 0
        && !GameboardState!.IsOnlyFirstTileLaid;
    /// <summary>
    /// IsPassEnabled has to come first: it is false while there is no simulation, and so guards the
    /// access to GameboardState.
    /// </summary>
    public bool IsSwapEnabled => IsPassEnabled && GameboardState!.HasEnoughTilesInBagToSwap(0);
    public bool IsPassEnabled => CanEndTurn && Mode.MaySkipTurn;
    /// <summary>
    /// Three pulses while another game waits and this one goes on; none with any other button or
    /// after the end.
    /// </summary>
    public int NextGamePulses => FooterButtonType == FooterButtonType.NextGame && !IsGameOver ? PulsesOfNextGame : 0;
    public int LocalPlayerScore => Simulation?.LocalPlayerScore ?? 0;
    public int OpponentScore => Simulation?.OpponentScore ?? 0;
    public UserModel? LocalPlayerUserModel => Game?.LocalPlayer;
    public UserModel? OpponentUserModel => Game?.Opponent;

    /// <summary>There is somebody to write to, or something that was written to a computer player.</summary>
    public bool ShouldShowChatIcon =>
        GameListUIUtils.GetGameCellType(Game) is GameSubType.DefaultClassic or GameSubType.VadevIdeve
        && ModelRoot.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.Chat)
        && ModelRoot.Find<IPlayerSafetyManager>() is not { ChatEnabled: false }
        && (Game is { IsAgainstBot: false } || HasWritten);

    /// <summary>
    /// False if the opponent, the conversation or any message in it is missing.
    /// </summary>
    private bool HasWritten =>
        OpponentUserModel is { } opponent
        && ModelRoot
            .ConversationManager.GetConversationForPartner(opponent.BriskoAccountId)
            ?.GetConversationMessages()
            .Any() == true;

    /// <summary>There is a store for whoever needs more coins.</summary>
    public bool ShouldShowCoinWalletInMoveInfoBar =>
        Mode.ShowsCoins
        && ModelRoot.Find<IMiniStore>() is not null
        && ModelRoot.ExvoManager.IsOn(ExvoOptimizations.Gameboard, "coin_wallet_moved");

    /// <summary>The menu has a choice that the player hasn't found yet.</summary>
    public bool HasNewTileStyle => MaySeeTileStyles && ModelRoot.CustomTilesManager.ShouldShowCustomTileBadgeFtue;

    /// <summary>This game shows tile styles.</summary>
    public bool MaySeeTileStyles =>
        ModelRoot.Find<ITileStylesMenu>() is not null
        && ModelRoot.CustomTilesManager.IsCustomTilesExvoEnabled
        && Game is { } game
        && CustomTileExtensions.GameTypeSupportsCustomTiles(game.GameType);

    public int LettersLeft => Simulation?.RemainingTileCount ?? 0;

    /// <summary>At the button with which the word is played.</summary>
    public TooltipData StickersToolTip { get; private set; } = TooltipData.Hide;

    /// <summary>While tiles are chosen to be swapped.</summary>
    public SwapRackViewModel? SwapRack { get; private set; }

    public bool IsSwapping => SwapRack is not null;

    /// <summary>
    /// Takes the wish out of its field before invoking it, because the wish may have to wait again
    /// and store itself; clearing the field afterwards would wipe that. Once the game is over, or
    /// the board is inactive or at its end, the wish is dropped without being invoked.
    /// </summary>
    public void OnEvent(GameboardUIStateChangedEvent eventData)
    {
        if (eventData.Board != GameboardState)
            return;
        if (eventData.NextState != GameboardUIState.Inactive)
            _changed = true;
        // The second to notice starts anew when the opponent's word has landed. If the turn came
        // at 10 s and the animation ends at 11.8 s, a tap counts as late until 12.8 s.
        if (_turn.IsAnswer && eventData.PreviousState == GameboardUIState.AnimatingOpponentMove)
            _turn.Since = Clock.RealNow;
        (var wish, _wish) = (_wish, null);
        // A result that comes now is looked at first.
        if (
            !IsGameOver
            && eventData.NextState
                is not (GameboardUIState.Inactive or GameboardUIState.EndOfGame or GameboardUIState.OneWordEndOfGame)
        )
            wish?.Invoke();
        if (eventData.IsAtRest && GameboardState?.GameboardNavigationRouteParameters is { ShowChat: true } entry)
        {
            // Cleared at once, so that the next state at rest doesn't open the chat again.
            entry.ShowChat = false;
            OpenChat().DoNotAwait(Log<GameboardViewModel>.Instance);
        }
    }

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (eventData.Simulation != Simulation)
            return;
        _changed = true;
        // This closes an open choice of a blank's letter too, since NameBlank keeps its dialog in
        // the same field.
        _turnQuestion?.Close();
        _turnQuestion = null;
        // The question was put with fewer than two moves played, and now there are two or more.
        // What it said no longer holds.
        var isPlayedNow = _resignsUnplayed && Game!.Moves.Count >= 2;
        // A question that was already answered or dismissed isn't brought back.
        if ((IsGameOver || isPlayedNow) && _resignQuestion is { IsClosed: false } question)
        {
            // Closed before OnResignClicked overwrites the field with the new question. With two
            // moves played, that one also clears _resignsUnplayed, so the next move doesn't
            // replace it again. After the end of the game none follows.
            question.Close();
            if (!IsGameOver)
                OnResignClicked();
        }
        // He may have played on another device.
        if (!IsLocalPlayersTurn)
            SwapRack?.Leave();
    }

    /// <summary>For who is led away from his game: what he reads and is asked about his turn goes with it.</summary>
    public void CloseMessages()
    {
        // A null entry is a question that was never asked, or one that the simulation has already
        // cleared.
        foreach (var message in (DialogController?[])[_turnQuestion, _resignQuestion, _wordError])
            message?.Close();
    }

    public void OnEvent(PossibleMovesChangedEvent eventData)
    {
        if (eventData.MovesCollector.Moves.Count == 0 && GameboardState?.Simulation.Game is GameModel game)
            GameTaxonomy.TrackNoPossibleMoves(game);
    }

    /// <summary>Whoever chose his first sticker learns that it goes with the word.</summary>
    public void OnEvent(StickersDialogEnd eventData)
    {
        // Only this step of the introduction leads on to the button. Setting it to None below
        // keeps a later end of the dialog from showing the hint again.
        if (ModelRoot.StickersUIManager.CurrentFtueStep != StickersFtueStep.PressPlay)
            return;
        ModelRoot.StickersUIManager.CurrentFtueStep = StickersFtueStep.None;
        StickersTaxonomy.TrackStickersFtueViewed("play_button");
        StickersToolTip = TooltipData.Show();
        // Notified here, because LateStep doesn't include the tooltip.
        NotifyPropertyChanged(nameof(StickersToolTip));
    }

    public void OnEvent(MyProfileInventoryEvents eventData) => _changed = true;

    /// <summary>Whoever wants none of what he was offered after his turn is shown the way to his next game.</summary>
    public void OnEvent(DialogClosedEvent eventData)
    {
        // Nothing is stored that changes here; the notification makes the bound view read the
        // number of pulses again.
        if (eventData.Dialog.Get<IAfterTurnDialog>() is not null)
            NotifyPropertyChanged(nameof(NextGamePulses));
    }

    void ILateStep.LateStep()
    {
        if (GameboardState is null)
            return;
        // The staged move comes first, since its result can set _changed and is among the
        // properties notified below.
        if (_queueStagedMoveCheck)
        {
            // Cleared before the check, so that a tile changed during it is queued for the next
            // step and not lost.
            _queueStagedMoveCheck = false;
            CheckStagedMove();
            // The operator evaluates its right side even when _changed is already true, so the
            // board's state is asked after every check.
            _changed |= GameboardState.CheckForStagedMoveChange(forceSendEvent: false);
        }
        if (!_changed)
            return;
        // Cleared before the notifications, so that a change they cause leads to another round in
        // the next step.
        _changed = false;
        // Must run before _isGameboardLoaded is set below, or a turn found on opening would pass
        // for an answer. On a board that opens on the opponent's turn, nothing differs from the
        // default and _turn stays as it is.
        if (IsLocalPlayersTurn != _turn.IsPlayers)
            _turn = (IsLocalPlayersTurn, Clock.RealNow, _isGameboardLoaded);
        // Runs once per initialization. The binders get their objects before the loaded event goes
        // out and before the other properties are notified.
        if (!_isGameboardLoaded)
        {
            NotifyInitBinders();
            _isGameboardLoaded = true;
            GameEventBus.Instance.Dispatch(new GameboardTriggerEvent.LoadedEvent(GameboardState));
        }
        NotifyUIProperties();
    }

    /// <summary>Takes tiles for swapping, or ends that.</summary>
    public void SetActiveSwapRack(SwapRackViewModel? swapRack)
    {
        // Without this, ending a swap that isn't running would slide the panel out again.
        if (swapRack == SwapRack)
            return;
        SwapRack = swapRack;
        // IsSwapping reads the field that was just set. It is always the screen's own panel that
        // slides, whichever rack is passed.
        if (IsSwapping)
            SwapRackPanel!.SlideIn();
        else
            SwapRackPanel!.SlideOut();
        NotifyPropertyChanged(nameof(SwapRack));
        NotifyPropertyChanged(nameof(IsSwapping));
    }

    /// <summary>Taps on the board go there from now on; none ends it.</summary>
    public void ChooseSquare(ISquareChooser? chooser)
    {
        // The new chooser is stored before the last one ends, so whoever reads IsAskedForSquare
        // during EndChoice sees the new state. The last one ends before the new one begins, and
        // the board's taps are redirected in between. Passing null leaves the board without a
        // callback.
        var last = _squareChooser;
        _squareChooser = chooser;
        last?.EndChoice();
        Board!.SetClickCallback(chooser is null ? null : chooser.TakeSquare);
        chooser?.BeginChoice();
        // Told last, so that popups are held back or let through by the final state.
        _popupMoments?.HandleChoice(IsAskedForSquare);
    }

    /// <summary>The player sees a question in place of his buttons.</summary>
    public bool IsAskedForSquare => _squareChooser is TileFreezeSelectionViewModel;

    /// <summary>
    /// True when no square is being asked for as well; only the tour forbids it.
    /// </summary>
    public bool MayRefuseSquare => _squareChooser is not TileFreezeSelectionViewModel { IsTour: true };

    /// <summary>
    /// Play, swap and pass all rest on this. While a powerup is being paid for, none of them is
    /// possible, even on the player's own turn.
    /// </summary>
    private bool CanEndTurn => IsLocalPlayersTurn && !ModelRoot.PowerupManager.IsPaying.Value;

    protected override void OnCreated()
    {
        base.OnCreated();
        // Without the controller, nobody reports the opening and closing of the board.
        if (TweenController is not { } tween)
            return;
        tween.ShowAnimationStarted += static () =>
            GameEventBus.Instance.Dispatch(GameboardOpenAnimStartedEvent.Instance);
        tween.ShowAnimationCompleted += () =>
        {
            // Lifts the block that InitializeInternal has set, before listeners to the opened
            // event run.
            ModelRoot.GameUIManager.TransitionDisabler.Enable(GameboardEntryDisabler.GameboardAnimatingIn);
            GameEventBus.Instance.Dispatch(GameboardOpenedEvent.Instance);
        };
        tween.HideAnimationStarted += static () =>
            GameEventBus.Instance.Dispatch(GameboardCloseAnimStartedEvent.Instance);
        tween.HideAnimationCompleted += static () => GameEventBus.Instance.Dispatch(GameboardClosedEvent.Instance);
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GameboardUIStateChangedEvent>(this);
        Events.Add<SimulationChangedEvent>(this);
        Events.Add<PossibleMovesChangedEvent>(this);
        Events.Add<StickersDialogEnd>(this);
        Events.Add<MyProfileInventoryEvents>(this);
        Events.Add<DialogClosedEvent>(this);
        // Whoever is gone offers no rematch.
        Events.Add<UsersUpdatedEvent>(() => _changed = true);
        Events.Add(FollowInSight, ModelRoot.DialogManager.DialogStack.IsDialogStackOpaque);
        // Sets the state for the dialogs as they stand now, without waiting for their first
        // change.
        FollowInSight();
        GameboardState = ModelRoot.GameboardManager.GameboardState;
        // The screen then stays without a coordinator: LateStep does nothing, and OnDestroyed
        // copes with the missing state.
        if (GameboardState is null)
        {
            Log<GameboardViewModel>.Error("There is no game for the board {0}", Object.Path);
            return;
        }
        // Holds transitions back until ShowAnimationCompleted. It comes after the null check, as a
        // board without a game starts no animation that would lift it.
        ModelRoot.GameUIManager.TransitionDisabler.Disable(GameboardEntryDisabler.GameboardAnimatingIn);
        // The same game, shown anew, takes the place of its board at once.
        var isShown = LastActiveGameboard?.GameboardState?.Simulation.Game.Id == GameboardState.Simulation.Game.Id;
        // The animation isn't seen if the last board had the same game, or if an opaque dialog
        // covers the screen. LastActiveGameboard has to be compared before it is replaced further
        // down.
        TweenController!.StartShowAnimation(
            isSeen: !isShown && !ModelRoot.DialogManager.DialogStack.IsDialogStackOpaque.Value
        );
        // What the coordinator needs later is passed as functions, so that it is looked up when
        // called and not now.
        Coordinator = Mode.CreateCoordinator(
            new(
                GameboardState,
                ModelRoot.GameboardManager.CanFollow,
                ModelRoot.GameUIManager.TransitionDisabler,
                () => ModelRoot.StickersUIManager.WhenShown,
                () => ModelRoot.GameUIManager.OpenEndOfGame(Simulation!),
                ModelRoot.GamesManager,
                ModelRoot.Find<IAdsManager>(),
                ModelRoot.Find<ISoundSystem>()
            )
        );
        if (ModelRoot.Find<PopupEventsTriggersManager>() is { } triggers)
            _popupMoments = new(
                GameboardState,
                triggers,
                ModelRoot.PopupManager,
                ModelRoot.PowerupManager.IsPowerUpsReady,
                () => ModelRoot.GameUIManager.WhenGameboardOpened
            );
        ModelRoot.PowerupManager.IsPaying.Changed += OnPaying;
        LastActiveGameboard = this;
        // Each handler added here has to be removed in OnDestroyed, because the tiles belong to
        // the state and not to this screen.
        foreach (var tile in GameboardState.Tiles)
            tile.ChangedValue += OnTileChanged;
        // No tile has changed yet, so no check is queued; without this call the first LateStep
        // would show the default error for tiles that are already staged.
        CheckStagedMove();
        (_changed, _isGameboardLoaded) = (true, false);
        MeldedTilesController!.AttachGameboardState(GameboardState);
        // Sent last, so that listeners find the state, the coordinator and LastActiveGameboard in
        // place.
        GameEventBus.Instance.Dispatch(new GameOpened(GameboardState.Simulation.Game));
    }

    protected override void OnDestroyed()
    {
        // ModelRoot or the manager may be null by now, and then nothing is removed.
        ModelRoot?.Find<PowerupManager>()?.IsPaying.Changed -= OnPaying;
        // The state is null if initialization ended early, and the loop then has nothing to do.
        foreach (var tile in GameboardState?.Tiles ?? [])
            tile.ChangedValue -= OnTileChanged;
        Coordinator?.Dispose();
        // CurrentState reads Inactive from now on for whoever still holds this screen.
        Coordinator = null;
        _popupMoments?.Dispose();
        // The next board may be there already.
        if (LastActiveGameboard == this)
        {
            LastActiveGameboard = null;
            // A covering dialog may have switched following off through FollowInSight, and no
            // later call from this board would switch it on. If another board has taken over, the
            // matter is left to that one.
            ModelRoot?.Find<GameboardManager>()?.CanFollow.Enable(FollowDisabler.OutOfSight);
        }
        base.OnDestroyed();
    }

    /// <summary>
    /// These objects are set during initialization, so they are notified once and not in every
    /// round; NextGamePulses alone can be notified again, when an after-turn dialog closes.
    /// </summary>
    private void NotifyInitBinders()
    {
        NotifyPropertyChanged(nameof(GameboardState));
        NotifyPropertyChanged(nameof(TileRackUIStateCoordinator));
        NotifyPropertyChanged(nameof(Simulation));
        NotifyPropertyChanged(nameof(Coordinator));
        NotifyPropertyChanged(nameof(NextGamePulses));
    }

    /// <summary>
    /// Notifies in two groups: what depends on the staged move, the turn or the state in every
    /// round, and scores, players and letters only when the simulation differs.
    /// </summary>
    private void NotifyUIProperties()
    {
        foreach (
            var name in (string[])
                [
                    nameof(IsLocalPlayersTurn),
                    nameof(IsMoveStaged),
                    nameof(IsPlayEnabled),
                    nameof(IsSwapEnabled),
                    nameof(IsPassEnabled),
                    nameof(IsStagedMoveValidPlaced),
                    nameof(FooterButtonType),
                    nameof(StagedMoveState),
                    nameof(CurrentState),
                    nameof(ShouldShowChatIcon),
                    nameof(ShouldShowCoinWalletInMoveInfoBar),
                    nameof(HasNewTileStyle),
                ]
        )
            NotifyPropertyChanged(name);
        // When a payment begins, for example, all four values stay the same and the second group
        // is skipped. The missing id at the start lets the first round through.
        var state = (Simulation!.Game.Id, Simulation.BoardChecksum, Simulation.MoveCount, LocalPlayerScore);
        if (state == _prevSimulationState)
            return;
        _prevSimulationState = state;
        foreach (
            var name in (string[])
                [
                    nameof(LocalPlayerScore),
                    nameof(OpponentScore),
                    nameof(LocalPlayerUserModel),
                    nameof(OpponentUserModel),
                    nameof(IsGameOver),
                    nameof(LettersLeft),
                ]
        )
            NotifyPropertyChanged(name);
    }

    /// <summary>
    /// The state is set first, since IsStagedMoveValidPlaced reads it. For any other placement the
    /// words are emptied, so that none remain from an earlier check.
    /// </summary>
    private void CheckStagedMove()
    {
        StagedMoveState = GameboardState!.GetStagedMoveState();
        InvalidWords = IsStagedMoveValidPlaced ? GameboardState.GetInvalidWords() : [];
    }

    private void OnTileChanged(object? sender, Observable<TileState>.ModifiedEventArgs e)
    {
        var (old, now) = (e.OldValue, e.NewValue);
        // Only a blank that rests on the board needs a letter; one in the rack or still being
        // dragged doesn't.
        if (now is { Tile.IsBlankTile: true, IsOnBoard: true, IsDragging: false })
        {
            _changed = true;
            // A change that leaves the blank on its square, such as one of its letter, asks
            // nothing again. The index is found by the identity of the observable that sent the
            // event, and the handler hangs only on those in Tiles.
            if (now.BoardPosition != old.BoardPosition)
                NameBlank(Array.FindIndex(GameboardState!.Tiles, tile => tile == sender), now);
        }
        // Queued for every change, blank or not, whereas the event below goes out at once for each
        // tile.
        _queueStagedMoveCheck = true;
        GameEventBus.Instance.Dispatch(new TileStateChangedEvent(old, now));
    }

    private void NameBlank(int tileIndex, TileState state)
    {
        // A letter fixed beforehand is set without a question. Otherwise the dialog gets the
        // tile's index, and the next change of the simulation closes it.
        if (state.ForceBlankTileLetterIndex is { } letter)
            GameboardState!.UpdateBlankTileWithSelectedTile(tileIndex, letter);
        else
            _turnQuestion = ModelRoot.DialogManager.SpawnDialogWithData<BlankTileSelectorViewModel>(
                this,
                [GameboardState, Simulation!.LocLanguage, tileIndex]
            );
    }

    /// <summary>Whoever has come to talk sees afterwards how the game has ended.</summary>
    private async Task OpenChat()
    {
        // The board is remembered, because another game may have opened by the time each wait
        // ends; the comparisons below then stop the rest.
        var (board, navigation) = (GameboardState!, ModelRoot.NavigationManager);
        await navigation.WhenNotNavigating;
        if (board != ModelRoot.GameboardManager.GameboardState)
            return;
        await navigation.NavigateToAsync(NavigationRoute.Chat);
        // Goes on as soon as the current route is anything but the chat, no route included.
        await navigation.CurrentRoute.WhenValueIsAsync(static route => route?.RouteName != NavigationRoute.Chat);
        await navigation.WhenNotNavigating;
        // The event is sent again only if the simulation still wants its end shown, so an ordinary
        // visit to the chat ends quietly.
        if (board == ModelRoot.GameboardManager.GameboardState && board.Simulation.ShouldShowEndOfGameDialog())
            board.TriggerSimulationChangedEvent(SimulationUpdateReason.GameOver);
    }

    /// <summary>
    /// Following is switched off under this one reason while an opaque dialog covers the board, and
    /// on again when none does.
    /// </summary>
    private void FollowInSight() =>
        ModelRoot.GameboardManager.CanFollow.SetTogglerState(
            FollowDisabler.OutOfSight,
            !ModelRoot.DialogManager.DialogStack.IsDialogStackOpaque.Value
        );

    /// <summary>
    /// CanEndTurn depends on the payment, so the buttons have to be looked at again when it begins
    /// and when it ends.
    /// </summary>
    private void OnPaying(object? sender, EventArgs? e) => _changed = true;
}
