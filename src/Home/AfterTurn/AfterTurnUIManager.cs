/*
 * Decides when the after-turn dialog is due, opens it, and keeps its cards up to date. The popups
 * and the IAfterTurnUIManager calls end in Show, which needs a connection, has BuildCellData
 * choose the cards anew, and gives up when there are none. Otherwise it refills an open dialog of
 * the same type or spawns one. All steps work on the one list _cells, so removing a card or
 * replacing a reminder changes what the last build left there.
 */
using Lexaloo.Board;
using Lexaloo.Common.Observables;
using Lexaloo.Simulation;

namespace Lexaloo.Home;

/// <summary>Offers what to do next while the opponent is to move.</summary>
public sealed partial class AfterTurnUIManager : InjectableBase, IAfterTurnUIManager, IPopupSource
{
    private readonly ExvoManager _experiments;
    private readonly GamesManager _games;
    private readonly GamesListManager _list;
    private readonly UserManager _users;
    private readonly PresenceManager _presence;
    private readonly DiscoverManager _discover;
    private readonly ConversationManager _conversations;
    private readonly AfterTurnManager _afterTurn;
    private readonly PlayerStatsManager _statistics;
    private readonly StreaksUIManager _streaks;
    private readonly GameboardManager _board;
    private readonly DialogManager _dialogs;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly Random _chance;
    private readonly Func<IEnumerable<IAfterTurnFeature>> _features;
    /// <summary>
    /// Holds this manager's own kinds except PlaySomeoneNew, which is made on demand. They are
    /// looked up before those of features, so for the same type the own kind wins.
    /// </summary>
    private readonly Dictionary<AfterTurnCellType, AfterTurnCellKind> _kinds;
    /// <summary>
    /// One instance for the manager's whole life, changed in place; it is also what the dialogs are
    /// given.
    /// </summary>
    private readonly List<AfterTurnCellModel> _cells = [];

    /// <param name="chance">Draws one of the suggested opponents.</param>
    /// <param name="features">What else is offered.</param>
    public AfterTurnUIManager(
        ExvoManager experiments,
        GamesManager games,
        GamesListManager list,
        UserManager users,
        PresenceManager presence,
        DiscoverManager discover,
        ConversationManager conversations,
        AfterTurnManager afterTurn,
        PlayerStatsManager statistics,
        StreaksUIManager streaks,
        GameboardManager board,
        DialogManager dialogs,
        IReadOnlyObservable<bool> isOnline,
        Random chance,
        Func<IEnumerable<IAfterTurnFeature>> features
    )
    {
        (_experiments, _games, _list, _users, _discover) = (experiments, games, list, users, discover);
        (_presence, _conversations) = (presence, conversations);
        (_afterTurn, _statistics, _streaks, _board) = (afterTurn, statistics, streaks, board);
        (_dialogs, _isOnline, _chance, _features) = (dialogs, isOnline, chance, features);
        // Each type may occur only once here, or ToDictionary throws.
        _kinds = MakeKinds().ToDictionary(static kind => kind.Type);
        Init(
            experiments,
            games,
            list,
            users,
            presence,
            discover,
            conversations,
            afterTurn,
            statistics,
            streaks,
            board,
            dialogs
        );
    }

    public IReadOnlyList<AfterTurnCellModel> Cells => _cells;

    /// <summary>
    /// The two conditions on IsFirstMove exclude each other, so at most one popup is due at a time.
    /// The first move has its own switch in the configuration.
    /// </summary>
    public IEnumerable<PopupConfig> Popups =>
        [
            new("AfterTurnUX", () => !IsFirstMove && IsPopupDue(), ShowPopup),
            new("AfterTurnUXFirstMove", () => IsFirstMove && Config.ShowOnFirstMove && IsPopupDue(), ShowPopup),
        ];

    private AfterTurnConfigModel Config => _afterTurn.Config;

    /// <summary>
    /// Exactly one recent move; with none, the ordinary popup applies.
    /// </summary>
    private bool IsFirstMove => _games.NumRecentMovesMadeByLocalPlayer == 1;

    /// <summary>Whether there is something to offer to a player who waits at the board.</summary>
    public bool ShouldShowDialog() =>
        Config.IsEnabled
        && !_dialogs.IsShowingOverlayDialog.Value
        && _board.GameSimulation
            is {
                // Without a simulation on the board the whole pattern fails, so nothing is offered
                // away from a game.
                IsLocalPlayersTurn: false,
                Game.GameType: GameType.Classic or GameType.FastPlay or GameType.VadevIdeve
            }
        && !(Config.OnlyShowOnNoTurn && _list.GetGamesInSection(GamesListSectionType.YourTurn).Count > 0)
        && Config.CellPriority.Append(AfterTurnCellType.PlaySomeoneNew).Any(ShouldShowCellType);

    /// <summary>
    /// A type that neither this manager nor a feature provides gives false. ShouldShowDialog asks
    /// for PlaySomeoneNew besides the configured types, because BuildCellData fills free places
    /// with it even when the priority leaves it out.
    /// </summary>
    public bool ShouldShowCellType(AfterTurnCellType type) => FindKind(type)?.ShouldShow() == true;

    /// <summary>What features show above the cards, in its order.</summary>
    public IReadOnlyList<AfterTurnBanner> GetBanners(bool isOnBoard) =>
        [
            .. _features()
                .SelectMany(feature => feature.GetAfterTurnBanners(isOnBoard))
                .OrderBy(static banner => banner.Place),
        ];

    /// <summary>On the board.</summary>
    /// <returns>None when there is nothing to offer.</returns>
    public Task<AfterTurnGameboardDialogViewModel?> ShowGameboardATUXDialog() =>
        Show<AfterTurnGameboardDialogViewModel>();

    /// <summary>Over any other screen.</summary>
    /// <inheritdoc cref="ShowGameboardATUXDialog"/>
    public Task<AfterTurnOverlayDialogViewModel?> ShowATUXDialog() => Show<AfterTurnOverlayDialogViewModel>();

    /// <summary>
    /// Skips the checks of ShouldShowDialog, such as whose turn it is; only the switch, the
    /// connection and the presence of cards count here.
    /// </summary>
    async Task<bool> IAfterTurnUIManager.ShowGameboardDialog() =>
        Config.IsEnabled && await Show<AfterTurnGameboardDialogViewModel>(staysOpen: true) is not null;

    async Task<bool> IAfterTurnUIManager.ShowDialog(Action whenDone)
    {
        // When no dialog opens, whenDone isn't called, and the returned false is what tells the
        // caller to go on.
        if (await ShowATUXDialog() is not { } dialog)
            return false;
        var isDone = false;
        // Pressing a card and hiding the dialog both count as done, and the one often follows the
        // other, hence the flag.
        dialog.SetAfterTurnCellCtaPressCallback(End);
        dialog.Dialog?.AddHideCallback(End);
        return true;

        void End()
        {
            if (!isDone)
                whenDone();
            isDone = true;
        }
    }

    /// <summary>The other games that wait for the player were passed over once more.</summary>
    public void IncrementYourTurnIgnoreCount(long gameId) =>
        _afterTurn.IncrementIgnoreCount(
            _cells
                .Where(cell => cell.CellType == AfterTurnCellType.YourMove && cell.Game?.Id != gameId)
                .Select(cell => cell.Game!.Id!.Value)
        );

    /// <summary>
    /// Lasts until the next BuildCellData, which chooses from the games again.
    /// </summary>
    public void RemoveCellData(AfterTurnCellModel cell) => _cells.Remove(cell);

    /// <summary>Whoever has moved since the cards were chosen needs no reminder: his card leads to the game now.</summary>
    /// <returns>Whether there was such a card.</returns>
    public bool ReplaceAnsweredReminders()
    {
        // FindAll returns a list of its own, so entries of _cells can be replaced while it is
        // walked. Games that are over are left alone, as there is no move to make in them.
        var answered = _cells.FindAll(static cell =>
            cell is { CellType: AfterTurnCellType.Nudge, Game: { IsLocalPlayersTurn: true, IsGameOver: false } }
        );
        foreach (var cell in answered)
        {
            var next = BuildGameCell(AfterTurnCellType.YourMove, cell.Game!);
            // The new card takes over the number as well as the position, so the others needn't be
            // renumbered.
            next.Index = cell.Index;
            _cells[_cells.IndexOf(cell)] = next;
        }
        return answered.Count > 0;
    }

    protected override void InitializeDefaults()
    {
        _cells.Clear();
        // Suggestions begin with the first match again.
        _currentDiscoverIndex = 0;
    }

    protected override Task DoLogin()
    {
        // Not awaited, because it waits for network data that may come late, and login would be
        // held up until then.
        TrackExperiment().DoNotAwait(Log<AfterTurnUIManager>.Instance);
        return Task.CompletedTask;
    }

    /// <summary>
    /// A practice partner answers before anybody could choose, and with somebody who is there the player wants to see his
    /// board.
    /// </summary>
    private bool IsPopupDue() =>
        ShouldShowDialog()
        && !(
            _board.GameSimulation?.Game is GameModel { Opponent: { } opponent } game
            && (opponent.IsBot || _presence.IsOnline(opponent.HqxId))
        );

    private void ShowPopup() => ShowGameboardATUXDialog().DoNotAwait(Log<AfterTurnUIManager>.Instance);

    private async Task<T?> Show<T>(bool staysOpen = false)
        where T : AfterTurnDialogViewModelBase
    {
        // Checked before the cards are built, so a call without a connection leaves the present
        // cards as they are.
        if (!_isOnline.Value)
            return null;
        BuildCellData();
        if (_cells.Count == 0)
            return null;
        // A second dialog of the same type is never stacked on the first; the open one gets the
        // new cards.
        if (_dialogs.DialogStack.GetDialog<T>() is { } open)
        {
            open.Initialize(_cells, staysOpen);
            return open;
        }
        if (_dialogs.SpawnDialogWithData<T>(_cells, staysOpen) is not { } dialog)
            return null;
        await dialog.WhenLoadComplete;
        // The stack is asked again because the dialog may have been closed while it loaded.
        // Callers then get null, as if it hadn't been shown.
        return _dialogs.DialogStack.GetDialog<T>();
    }

    private async Task TrackExperiment()
    {
        // The variant is reported only once the experiments have come from the network; without an
        // experiment nothing is tracked.
        await _experiments.CurrentState.WhenValueIsAsync(static state =>
            state == ExvoManager.State.NetworkDataAvailable
        );
        if (_experiments.GetOptimization(ExvoOptimizations.ATUX) is { } experiment)
            AfterTurnTaxonomy.TrackExperimentVariant(experiment.Variant, Config.IsEnabled);
    }
}
