/*
 * Shows the turn, the opponent's name and the time left from the board state given as its
 * argument. The properties compute their values on each read, and views are told of them once,
 * when the dialog opens. It closes after AutoCloseSeconds, or earlier at the first
 * SimulationChangedEvent, whichever simulation that names.
 */
namespace Lexaloo.Board;

/// <summary>Says for a moment whose move it is in a short game, and how long.</summary>
public sealed class FastPlayInfoDialogViewModel : DialogViewModelBase, IEventSubscriber<SimulationChangedEvent>
{
    private GameboardState? _gameboardState;

    [Set]
    public float AutoCloseSeconds { get; set; } = 5;

    public string OpponentName => Game?.Opponent?.DisplayName ?? "";

    public bool IsLocalPlayersTurn => _gameboardState?.Simulation.IsLocalPlayersTurn == true;

    public long TimerInfo => Game?.GetTimerInfo() ?? 0;

    public string TextKey => IsLocalPlayersTurn ? "gb_fast_your_turn" : "gb_fast_their_turn";

    public string TimeLeft => LocTimeUtils.SecondsAsFormattedString(TimerInfo, 2) ?? "";

    private GameModel? Game => _gameboardState?.Simulation.Game as GameModel;

    public void OnEvent(SimulationChangedEvent eventData) => Close();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Without a valid GameboardState nothing below happens: no subscription, no counted view
        // and no automatic close.
        if (!ValidateArguments(data, out _gameboardState))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<SimulationChangedEvent>(this);
        NotifyPropertyChanged(nameof(IsLocalPlayersTurn));
        NotifyPropertyChanged(nameof(OpponentName));
        NotifyPropertyChanged(nameof(TimerInfo));
        NotifyPropertyChanged(nameof(TextKey));
        NotifyPropertyChanged(nameof(TimeLeft));
        FastPlayTaxonomy.TrackToasterView();
        CloseAfterSeconds(AutoCloseSeconds);
    }
}
