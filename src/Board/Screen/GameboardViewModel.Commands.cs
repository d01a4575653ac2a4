/*
 * Answers the buttons around the board and decides what the footer button offers. Actions that end
 * a turn check their conditions when tapped, and those that ask first check again when the answer
 * comes, since the game can move on behind a dialog. Ways to another game run through GoOn, which
 * stores itself as a wish while the player's move or an ad is shown; the handler of state changes
 * takes the wish and invokes it. Swapping runs through ShowSwapRack, which clears the board of
 * staged tiles and square choices first.
 */
using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>What the player can do besides moving tiles.</summary>
public partial class GameboardViewModel
{
    private const string PassDialog = "PlayPassMoveDialog";

    /// <summary>Where he has tapped to go while his move was shown.</summary>
    private Action? _wish;

    /// <summary>
    /// The first match wins. A mode that doesn't lead on keeps Play even after the end of the game.
    /// Otherwise a finished game with a rematch comes first, then the player's own turn. On the
    /// opponent's turn the answer is NextGame if another game is found, and CreateGame if not.
    /// </summary>
    public FooterButtonType FooterButtonType =>
        GameboardState is not null && !Mode.LeadsToNextGame ? FooterButtonType.Play
        : IsGameOver && Game?.OffersRematch(ModelRoot.ExvoManager, ModelRoot.ConversationManager) == true
            ? FooterButtonType.Rematch
        : IsLocalPlayersTurn ? FooterButtonType.Play
        : NextGame is not null ? FooterButtonType.NextGame
        : FooterButtonType.CreateGame;

    /// <summary>As the cards behind the button offer it. A solo game waits nearly always.</summary>
    private GameModel? NextGame =>
        ModelRoot.GameUIManager.FindNextGame(Game, static type =>
            type is not (GameType.SoloSeries or GameType.LegendaryLadder)
        );

    /// <summary>The player sees his own move, or an ad after it, before he goes elsewhere.</summary>
    private bool IsAdsInputBlockerActive =>
        CurrentState is GameboardUIState.AnimatingMove or GameboardUIState.ShowingAd;

    /// <summary>The player sees the other's word fly in, or has hardly seen that it lies there.</summary>
    private bool IsTurnNew =>
        IsLocalPlayersTurn
        && (CurrentState == GameboardUIState.AnimatingOpponentMove || Clock.RealNow - _turn.Since < SecondsToNotice);

    /// <summary>He has tapped to go elsewhere, and only waits for his move.</summary>
    internal bool IsLeftAfterMove => _wish is not null;

    /// <summary>
    /// Sorts the tap in four steps: one meant for the button before, one that comes when no turn
    /// can be ended, a move that can be played, and a move whose fault is explained.
    /// </summary>
    public void OnPlayClicked()
    {
        // A staged move shows that the player has seen his turn, so the tap then counts as Play at
        // once.
        if (!IsMoveStaged && IsTurnNew)
        {
            // Another button lay there until the answer came, and he meant that one.
            if (_turn.IsAnswer)
                GoOn();
            // If the turn was there when the board loaded, no other button came before it, and the
            // tap is simply dropped.
            return;
        }
        // IsPlayEnabled asks for both again. Past this line it can therefore fail only because of
        // the tiles: a bad placement, an unknown word, or a first tile alone.
        if (!CanEndTurn || CurrentState != GameboardUIState.Idle)
            return;
        if (IsPlayEnabled)
        {
            GameboardTaxonomy.TrackPlayButtonValidPlacement(
                true,
                GameboardState!.GetStagedMoveScore(),
                GameboardState.GameType,
                StagedMoveState
            );
            // The drawer comes in place of playing: the move stays staged, and the drawer gets the
            // board's state.
            if (
                ModelRoot.StickersManager.ShouldShowReminderPrompt(
                    GameboardState.GameType,
                    GameboardState.GetStagedMoveScore()
                )
            )
                ModelRoot.DialogManager.SpawnDialogWithData<StickersReminderDrawerViewModel>(this, [GameboardState]);
            else
                GameboardState.PlayStagedMove();
            return;
        }
        // A valid placement still gets here with an unknown word or with only the first tile laid.
        // The first argument is false for the former and true for the latter.
        if (IsStagedMoveValidPlaced)
            GameboardTaxonomy.TrackPlayButtonValidPlacement(
                InvalidWords.Count == 0,
                GameboardState!.GetStagedMoveScore(),
                GameboardState.GameType,
                StagedMoveState
            );
        else
            GameboardTaxonomy.TrackPlayButtonInvalidPlacement(StagedMoveState);
        ModelRoot.Find<ISoundSystem>()?.OnAudioEvent("incorrectWord");
        var error = ModelRoot.DialogManager.GetStandardDialogDataForProtoId("PlayWordErrorDialog");
        var language = LanguageOfWords.NameFor(Game);
        // The cases go from special to general: a lone first tile, then the first unknown word,
        // then the placement itself. With two unknown words only the first is named. The dialog is
        // kept so that CloseMessages can close it.
        _wordError = ModelRoot.DialogManager.SpawnStandardDialog(
            GameboardState!.IsOnlyFirstTileLaid ? error with { TitleText = "gb_clue_begun", BodyText = "" }
            : InvalidWords is [var word, ..]
                ? error with
                {
                    TitleText = "gb_bad_word_default",
                    BodyText = language == "" ? error.BodyText : "gb_bad_word_language",
                    LocReplacements = new Dictionary<string, object?> { ["word"] = word, ["language"] = language },
                }
            : error with { TitleText = StagedMoveState.GetLocKey(), BodyText = "" }
        );
    }

    public void OnPassClicked()
    {
        if (!IsPassEnabled)
            return;
        var question = ModelRoot.DialogManager.GetStandardDialogDataForProtoId(PassDialog);
        // Kept in _turnQuestion, so that the next change of the simulation closes it. Passing
        // becomes the main choice only if the possible moves are known and there are none; while
        // they are unknown, the purpose from the dialog's data stays.
        _turnQuestion = ModelRoot.DialogManager.SpawnStandardDialog(
            question with
            {
                BodyText = GiveUpTurnTexts.Of(Simulation, question.BodyText),
                PrimaryCta = OnPassConfirmed,
                PrimaryPurpose = ModelRoot.WordFinderManager.PossibleMoves is { Moves.Count: 0 }
                    ? ButtonPurpose.Main
                    : question.PrimaryPurpose,
            }
        );
    }

    /// <summary>
    /// Needs a game. It notes whether fewer than two moves were played when the question was asked,
    /// because the question is asked anew once that is no longer so.
    /// </summary>
    public void OnResignClicked() =>
        (_resignQuestion, _resignsUnplayed) = (Mode.AskToResign(Game!, OnResignConfirmed), Game!.Moves.Count < 2);

    public void OnResignConfirmed()
    {
        // The game may have ended while the question was open.
        if (IsGameOver)
            return;
        if (!GameboardState!.PlayResignMove())
            ModelRoot.DialogManager.SpawnStandardErrorDialog();
    }

    private void OnPassConfirmed()
    {
        // The turn may have gone, or a payment begun, since the question was put.
        if (IsPassEnabled)
            GameboardState!.PlayPassMove();
    }

    public void OnShuffleOrRecallClicked()
    {
        ChooseSquare(null);
        // IsMoveStaged is read before the tiles move, as it decides whether the same button means
        // Recall or Shuffle.
        CountTap(IsMoveStaged ? GameboardTap.Recall : GameboardTap.Shuffle);
        if (!IsMoveStaged)
            ModelRoot.Find<ISoundSystem>()?.OnAudioEvent("tileShuffle");
        GameboardState?.ShuffleOrRecallTiles();
    }

    public void OnSwapClicked()
    {
        // A tap that opens nothing isn't counted.
        if (!OpenSwapRack("gb_bottom_bar"))
            return;
        GameboardTaxonomy.TrackFooterSwapClick();
        CountTap(GameboardTap.Swap);
    }

    /// <summary>For new tiles in place of a turn.</summary>
    /// <param name="source">As the counters call the place from which it opens.</param>
    public bool OpenSwapRack(string source)
    {
        // False tells the caller that nothing has opened or changed.
        if (!IsSwapEnabled || IsSwapping)
            return false;
        ShowSwapRack(SwapRackKind.Swap);
        SwapPlusTaxonomy.TrackSwapPlusUpsellDialogViewed(
            Game,
            source,
            ModelRoot.SwapPlusManager.SwapPlusInventoryCount
        );
        return true;
    }

    /// <summary>Unless the player does something else already.</summary>
    public void ShowFreeSwapRack()
    {
        // A staged move would be recalled by ShowSwapRack, so it keeps the free swap away.
        if (IsSwapping || IsMoveStaged)
            return;
        ShowSwapRack(SwapRackKind.SwapPlus);
        // ShowSwapRack has just set SwapRack, so it isn't null here.
        SwapRack!.IntroduceFreeSwap();
    }

    public void ShowSwapRack(SwapRackKind kind)
    {
        // The order matters: the square choice ends and the staged tiles go back to the rack
        // before the panel is set up, and it slides in last. Whether a swap is already running is
        // left to the callers to ask.
        ChooseSquare(null);
        GameboardState!.RecallTiles(isLocalPlayerAction: true);
        SwapRackPanel!.Initialize(this, [kind]);
        SetActiveSwapRack(SwapRackPanel);
    }

    public void OnMenuClicked()
    {
        GameboardTaxonomy.TrackHamburgerMenuClick();
        CountTap(GameboardTap.Menu);
        ModelRoot.DialogManager.SpawnDialogWithData<GameboardMenuViewModel>(this, []);
    }

    internal void CountTap(GameboardTap tap)
    {
        // Before a game is there, Mode can't be asked, and the tap goes uncounted.
        if (Simulation is { } simulation)
            Mode.CountTap(simulation, tap);
    }

    public void OnTileBagClicked()
    {
        CountTap(GameboardTap.TileBag);
        ModelRoot.DialogManager.SpawnDialogWithData<TileBagViewModel>(this, [GameboardState]);
    }

    public void OnStickersButtonClicked() =>
        ModelRoot.DialogManager.SpawnDialogWithData<StickersDrawerViewModel>(this, [Board, GameboardState]);

    public void OnRematchClicked()
    {
        // While the player's own move or an ad is shown, the tap is dropped, not kept as a wish as
        // in GoOn.
        if (IsAdsInputBlockerActive)
            return;
        GameboardTaxonomy.TrackRematchClick(Game);
        if (Game is { } game)
            ModelRoot
                .GameUIManager.StartRematchFlow(game, GameCreateType.RematchGameBoardBottomButton)
                .DoNotAwait(Log<GameboardViewModel>.Instance);
    }

    public void OnNextGameClicked()
    {
        var look = ModelRoot.ExvoManager.GetOptimization(ExvoOptimizations.NextGameUIGameboard);
        GameboardTaxonomy.TrackNextGameButton(look.IsOn("updated_ui_enabled"));
        GoOn();
    }

    public void OnCreateGame()
    {
        GameboardTaxonomy.TrackCreateGameButton();
        GoOn();
    }

    /// <summary>The player's last wish counts, and is asked for anew each time the board goes on.</summary>
    internal void DoAfterMove(Action wish) => _wish = wish;

    private void GoOn()
    {
        // A tap during AnimatingMove is stored. If the board goes on to ShowingAd, the wish is
        // invoked, finds itself blocked and is stored again; at Idle it gets through to the
        // dialog.
        if (IsAdsInputBlockerActive)
            DoAfterMove(GoOn);
        else
            ShowAfterTurnDialog().DoNotAwait(Log<GameboardViewModel>.Instance);
    }

    /// <summary>Without anything to offer, the player still gets on.</summary>
    private async Task ShowAfterTurnDialog()
    {
        // True means that the dialog takes over from here. Without a manager, or with false, the
        // player is led on below.
        if (ModelRoot.Find<IAfterTurnUIManager>() is { } afterTurn && await afterTurn.ShowGameboardDialog())
            return;
        // Another waiting game comes first, then a new game, which is offered only online; offline
        // the list of games is left.
        if (NextGame is { } next)
            ModelRoot.GameUIManager.EnterGame(next, "next_game");
        else if (ModelRoot.IsOnline.Value)
            ModelRoot.NavigationManager.NavigateToNewGame();
        else
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Games);
    }
}
