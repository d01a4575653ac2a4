/*
 * Backs one game's row in the games list, turning the bound game into news, scores, flags and the
 * one action its button offers. InitializeInternal binds the game and its section, and may run
 * again for the same game, so it tells a new game from a refresh before it restarts the reading
 * time or tracks a view. The displayed values are mostly read from _game on demand, so the view
 * hears of changes through property notices. Nudge and Rematch check Action again before they act.
 * On navigation, a row that was in sight long enough marks its shown moves as read.
 */
using Lexaloo.Board;
using Lexaloo.Events;
using Lexaloo.People;
using Lexaloo.Simulation;

namespace Lexaloo.Home;

public class GamesListGameCellViewModel
    : HintedCellViewModel,
        IEventSubscriber<WillNavigateEvent>,
        IEventSubscriber<EditModeUpdatedEvent>,
        IEventSubscriber<GameCellHighlightEvent>
{
    /// <summary>
    /// Measured from _shownSince when navigation starts; a shorter look leaves the game's MovesRead
    /// as it was.
    /// </summary>
    private const float SecondsToRead = 1;

    private GameModel? _game;
    private GamesListSectionModel? _section;
    /// <summary>
    /// The rematch flow started from this cell. Until it completes, Action offers no second one; a
    /// new binding forgets it.
    /// </summary>
    private Task? _rematch;
    /// <summary>
    /// Set by the first HideGame, so that another press while the row is being removed does
    /// nothing.
    /// </summary>
    private bool _isLeaving;
    /// <summary>
    /// The move count at the last binding, not the current one. News and MovesRead both depend on
    /// this difference.
    /// </summary>
    private int _movesShown;
    /// <summary>
    /// When this game with this number of moves was first bound here; a refresh without a new move
    /// keeps it.
    /// </summary>
    private double _shownSince;
    private string _news = "";

    public UserModel? Opponent => _game?.Opponent;

    public string OpponentName => Opponent?.DisplayName ?? "";

    /// <summary>Of the move that the whole row shows, though the time since goes on.</summary>
    public virtual string News
    {
        get
        {
            // The text is renewed only while the move count equals the one at binding. Bound at 5
            // moves, a sixth makes 6 == 5 false, and the stored text stays until
            // InitializeInternal takes over the new count. Without a game the comparison is false
            // too.
            if (_game?.Moves.Count == _movesShown)
                _news =
                    IsMotd && !IsLate
                        ? LocMain.Text("game_news_match", MotdCurrentMoves, MotdMovesTotal)
                        : GameNews.Of(_game, WaitsForYes);
            return _news;
        }
    }

    /// <summary>The news may say when that was, or how much time is left since.</summary>
    public long SecondsSinceMove => _game?.GetTimeSinceLastActionInSeconds() ?? 0;

    /// <summary>A box waits for some more moves in this game.</summary>
    public bool IsMotd => _game is { IsGameOver: false } && CellType == GameSubType.MOTD;

    public int MotdCurrentMoves => _game?.MoveCountByLocalUser ?? 0;

    public static int MotdMovesTotal => ModelRoot.MOTDManager.UserFacingNumMovesForReward;

    public IAssetRef<object>? BoxIcon => IsMotd ? ModelRoot.Find<MOTDUIManager>()?.BoxIcon : null;

    public bool IsLate => _game is not null && GameNews.IsLate(_game);

    public bool IsNew => GameListUIUtils.IsNew(_game);

    /// <summary>
    /// False without a game, and also when no GameUIManager is found, since null == true is false.
    /// </summary>
    private bool WaitsForYes => _game is { } game && ModelRoot.Find<GameUIManager>()?.WaitsForYes(game) == true;

    /// <summary>There is little room beside "New", so that a new game only says it to who could take it for another.</summary>
    public virtual bool HasLanguage =>
        IsNew ? _game!.LocalPlayer?.CouldMistake(_game.Language) == true : !GameListUIUtils.IsDefaultLocale(_game);

    public string Language => (_game?.Language ?? LocaleCode.EN).ToString();

    public bool HasScores => _game?.HasScores == true;

    public int LocalScore => _game?.LocalPlayerScore ?? 0;

    public int OpponentScore => _game?.OpponentScore ?? 0;

    public bool IsSuperScore => _game?.GameType == GameType.VadevIdeve;

    public bool IsFastPlay => _game?.GameType == GameType.FastPlay;

    /// <summary>The player has just reminded the opponent.</summary>
    public bool IsNudgeAnimating { get; private set; }

    public IReadOnlyDictionary<string, object?> HintReplacements =>
        new Dictionary<string, object?> { ["opponent"] = OpponentName };

    /// <summary>
    /// Computed anew at each read from the game, the section, the edit mode and _rematch. Whoever
    /// changes one of these has to raise a notice for Action, or the button keeps its old state.
    /// </summary>
    public GameCellAction Action
    {
        get
        {
            if (_game is not { } game)
                return GameCellAction.None;
            // The player's own turn comes before the nudge states, and a nudge already sent comes
            // before an available one, so the button shows Nudged rather than offering it again.
            if (!game.IsGameOver)
                return game.IsLocalPlayersTurn ? GameCellAction.Play
                    : game.IsNudged ? GameCellAction.Nudged
                    : game.IsNudgeAvailable ? GameCellAction.Nudge
                    : GameCellAction.None;
            var isRefused = GameListUIUtils.GetGameOverType(game) == GameOverType.TheyDeclined;
            // In Results a game can be deleted exactly when the opponent declined it, whatever the
            // edit mode; elsewhere the edit mode decides.
            var isDeletable =
                _section?.Type == GamesListSectionType.Results
                    ? isRefused
                    : ModelRoot.GamesListManager.IsEditModeActiveForCompletedGames;
            // Delete wins over Rematch, so edit mode replaces the rematch button. A declined game
            // outside Results gets None while edit mode is off. A failed or cancelled flow counts
            // as completed, so Rematch can be offered again after it.
            return isDeletable ? GameCellAction.Delete
                : !isRefused
                && _rematch is null or { IsCompleted: true }
                && game.ShouldAdvertiseRematch(
                    ModelRoot.GamesManager,
                    ModelRoot.ExvoManager,
                    ModelRoot.ConversationManager
                )
                    ? GameCellAction.Rematch
                : GameCellAction.None;
        }
    }

    /// <summary>
    /// Tests one point, the origin of the cell's box, against the area of the scroll view, after
    /// mapping it through world space. Without a ScrollPoolDriver above the cell the result is
    /// false. The "is var" part matches whatever it gets and merely names the point.
    /// </summary>
    private bool IsInSight =>
        IsOnActivePanel
        && Object.Above<ScrollPoolDriver>()?.ViewRegion is { } view
        && view.ToLocal(Object.Box!.ToWorld(default)) is var middle
        && view.Area.Contains(new(middle.X, middle.Y));

    private GameSubType CellType => GameListUIUtils.GetGameCellType(_game, MotdMovesTotal);

    public void EnterGameboard()
    {
        if (_game is null)
            return;
        HideHint();
        // Tracked before the branch below, so a press that opens the player card counts as well.
        TrackPress(_game);
        if (GameListUIUtils.GetGameOverType(_game) == GameOverType.TheyDeclined && Opponent is { } opponent)
        {
            // There is no game to see.
            PlayerCardModel[] card = [new(opponent, "non_discover")];
            ModelRoot.DialogManager.SpawnDialogWithData<PlayerCardCarouselDialogViewModel>(opponent.HqxId, card);
            return;
        }
        ModelRoot.Find<IGameUIManager>()?.EnterGame(_game, "games_list");
    }

    /// <summary>Reminds the opponent, or tells why he doesn't hear of it now. Whose turn it is by then, the list shows.</summary>
    internal static async Task Remind(long game)
    {
        // Works with the id alone, because the cell may be bound to another game before the answer
        // comes.
        var verdict = await ModelRoot.GamesManager.NudgeGame(game);
        // Looked up again after the wait, since the opponent may have moved meanwhile. A game that
        // is no longer found counts as not waiting.
        var isWaiting =
            ModelRoot.GamesManager.GetGame(game) is { IsGameOver: false, IsLocalPlayersTurn: false, Absence: null };
        ModelRoot.DialogManager.SpawnVerdictDialog(verdict, isSeen: !isWaiting);
    }

    public void Nudge()
    {
        // The pattern also demands an id, so a game without one is left alone.
        if (_game is not { Id: { } id } game || Action != GameCellAction.Nudge)
            return;
        Remind(id).DoNotAwait(Log<GamesListGameCellViewModel>.Instance);
        GameListTaxonomy.TrackNudgePress(game);
        // Stays true until the next binding resets it.
        IsNudgeAnimating = true;
        NotifyPropertyChanged(nameof(Action));
        NotifyPropertyChanged(nameof(IsNudgeAnimating));
    }

    public void Rematch()
    {
        if (_game is not { } game || Action != GameCellAction.Rematch)
            return;
        // Keeping the task is what makes Action drop Rematch while the flow runs. When no manager
        // is found it stays null.
        _rematch = ModelRoot.Find<IGameUIManager>()?.StartRematchFlow(game, GameCreateType.Rematch);
        _rematch?.DoNotAwait(Log<GamesListGameCellViewModel>.Instance);
        GameListTaxonomy.TrackRematchClicked(game);
        if (ModelRoot.IRAManager.IsEnabled && _section is not null)
            GameListTaxonomy.TrackRematchClicked(game, _section.Type);
        NotifyPropertyChanged(nameof(Action));
    }

    public void HideGame()
    {
        if (_game is not { } game || _isLeaving)
            return;
        _isLeaving = true;
        GameListTaxonomy.TrackGameDelete(1, ModelRoot.IRAManager.IsEnabled);
        // A list above gets the hiding as a callback for its removal of the row; without a list
        // the game is hidden at once.
        if (Object.Above<ScrollPoolDriver>() is { } list)
            list.RemoveItem(Object, Hide);
        else
            Hide();

        // Uses the game captured at the press, so binding the cell to another game in between
        // can't hide the wrong one.
        void Hide() => ModelRoot.GamesManager.HideGame(game);
    }

    /// <summary>What he has read here needs no banner over the board to which he goes.</summary>
    public void OnEvent(WillNavigateEvent eventData)
    {
        // Records the moves that were shown, not those the game has now. With 5 shown and a sixth
        // just arrived, MovesRead becomes 5 and the sixth stays unread.
        if (_game is { } game && Clock.Now - _shownSince >= SecondsToRead && IsInSight)
            game.MovesRead = _movesShown;
    }

    public void OnEvent(EditModeUpdatedEvent eventData) => NotifyPropertyChanged(nameof(Action));

    public void OnEvent(GameCellHighlightEvent eventData)
    {
        // The event isn't addressed to one cell, so each compares the id with that of its own
        // game.
        if (_game?.Id == eventData.GameId)
            ShowHint(eventData.TooltipDescriptionKey, eventData.OnShow, eventData.OnHide);
    }

    /// <param name="data">The game, its place in the section, and that.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Expects exactly a game, an int and a section. Anything else is logged and leaves the
        // former binding untouched, without reaching the base class or the subscriptions.
        if (data is not [GameModel game, int, _] || GamesListSectionModel.Of(data[2]) is not { } section)
        {
            Log<GamesListGameCellViewModel>.Error("A cell got no game");
            return;
        }
        // The list often tells its cells of their games anew.
        var isNew = game.Id != _game?.Id;
        (_game, _section, _rematch, IsNudgeAnimating, _isLeaving) = (game, section, null, false, false);
        // A refresh at the same move count lets the reading time run on; a new move starts it
        // again, because the news has changed.
        if (isNew || game.Moves.Count != _movesShown)
            (_movesShown, _shownSince) = (game.Moves.Count, Clock.Now);
        base.InitializeInternal(parent, data);
        Events.Add<WillNavigateEvent>(this);
        Events.Add<EditModeUpdatedEvent>(this);
        Events.Add<GameCellHighlightEvent>(this);
        // A hint belongs to the former game, and a view is counted once for a binding to a new
        // game, not at each refresh.
        if (isNew)
        {
            HideHint();
            GameListTaxonomy.TrackGameView(section.Type, CellType, game.Id);
            if (game is { IsAutostartFriend: true, IsCreatedByLocalPlayer: true } && game.IsLocalGame())
                AutoStartFriendsTaxonomy.TrackAutoStartFriendGameGameList("view", game);
        }
        // Raised for a refresh too, since the same game object may have new scores or another
        // turn.
        foreach (var property in Properties)
            NotifyPropertyChanged(property);
    }

    private void TrackPress(GameModel game)
    {
        if (game.IsAutostartFriend)
            AutoStartFriendsTaxonomy.TrackAutoStartFriendGameGameList("clicked", game);
        // The place counts from 1. A section that isn't in the list has index -1 and is reported
        // as 0.
        if (ModelRoot.IRAManager.IsEnabled && _section is not null)
            GameListTaxonomy.TrackGameCellPress(
                game,
                _section.Type,
                1 + ModelRoot.GamesListManager.GetIndexOfSectionType(_section.Type)
            );
        else
            GameListTaxonomy.TrackGameCellPress(ModelRoot.PresenceManager, game);
    }

    /// <summary>
    /// Names raised at each binding. A property left out gets no notice there, so a reused cell
    /// could go on showing the former game's value.
    /// </summary>
    private static readonly string[] Properties =
    [
        nameof(Opponent),
        nameof(OpponentName),
        nameof(News),
        nameof(IsLate),
        nameof(IsNew),
        nameof(IsMotd),
        nameof(BoxIcon),
        nameof(HasLanguage),
        nameof(IsSuperScore),
        nameof(IsFastPlay),
        nameof(IsNudgeAnimating),
        nameof(Language),
        nameof(HasScores),
        nameof(LocalScore),
        nameof(OpponentScore),
        nameof(Action),
    ];
}
