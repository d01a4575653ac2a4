using System.Globalization;

namespace Lexaloo.Board;

/// <summary>Shows on the board of a short game how long the player has for the move.</summary>
public sealed class FastPlayButtonViewModel : ViewModelBase, IEventSubscriber<SimulationChangedEvent>
{
    private const int FillDuration = 60;

    private GameboardState? _gameboardState;
    private GameModel? _game;
    private Tween? _sweep;

    /// <summary>The ring around the clock, one round a minute.</summary>
    [Set, RequireField]
    public Picture FillTimer { get; set; } = null!;

    public bool ShouldShowFastPlayTimer =>
        _gameboardState?.Simulation is { IsLocalPlayersTurn: true, IsGameOver: false };

    public long TimerInfo => _game?.GetTimerInfo() ?? 0;

    /// <summary>A whole day, too, which the first second has.</summary>
    [Observe(ObserveFrequency.Second)]
    public string TimeLeftFormatted =>
        string.Create(CultureInfo.InvariantCulture, $"{TimerInfo / 3600:00}:{TimerInfo / 60 % 60:00}");

    [Observe(ObserveFrequency.Second)]
    public TimerUrgencyLevel UrgencyLevel => ModelRoot.FastPlayUIManager.GetUrgencyLevel();

    protected override bool SupportsObserveAttribute => true;

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (eventData.Simulation == _gameboardState?.Simulation)
            Publish();
    }

    public void OnClick()
    {
        if (_gameboardState?.Simulation.IsGameOver == false)
            ModelRoot.FastPlayUIManager.ShowToaster();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _gameboardState))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<SimulationChangedEvent>(this);
        _game = _gameboardState!.Simulation.Game as GameModel;
        if (_game is null)
            Log<FastPlayButtonViewModel>.Error("Invalid gameModel in FastPlayButtonViewModel InitializeInternal");
        Publish();
    }

    protected override void OnDisabled()
    {
        _sweep?.Kill();
        FillTimer.Fill = 1;
        base.OnDisabled();
    }

    private void Publish()
    {
        NotifyPropertyChanged(nameof(ShouldShowFastPlayTimer));
        NotifyPropertyChanged(nameof(TimeLeftFormatted));
        NotifyPropertyChanged(nameof(TimerInfo));
        NotifyPropertyChanged(nameof(UrgencyLevel));
        _sweep?.Kill();
        if (ShouldShowFastPlayTimer)
            StartFillTimer(fillClockwise: true);
    }

    /// <summary>Fills the ring until the minute is over, empties it the other way in the next one, and so on.</summary>
    private void StartFillTimer(bool fillClockwise)
    {
        var seconds = (int)(TimerInfo % FillDuration) + 1;
        var part = 1 - (float)seconds / FillDuration;
        FillTimer.FillFrom = fillClockwise ? FillFrom.Clockwise : FillFrom.Counterclockwise;
        FillTimer.Fill = fillClockwise ? part : 1;
        // A step a second, so that a board at rest isn't drawn all the time.
        _sweep = FillTimer
            .FillTo(fillClockwise ? 1 : part, seconds)
            .Ease(share => MathF.Floor(share * seconds) / seconds)
            .WhenComplete(() => StartFillTimer(!fillClockwise));
    }
}
