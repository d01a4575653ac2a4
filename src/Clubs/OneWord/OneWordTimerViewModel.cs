using Lexaloo.Board;

namespace Lexaloo.Clubs;

/// <summary>Above the board: what is left of the player's time. It warns when half of it is over, and near its end.</summary>
public sealed class OneWordTimerViewModel : BoardPartViewModel
{
    /// <summary>When he played his word.</summary>
    private long? _secondsLeft;

    public long MoveTimeLimitInSeconds => _secondsLeft ?? ModelRoot.OneWordManager.MoveTimeLeftSeconds;

    /// <summary>As "2:05".</summary>
    public string TimeLeft => $"{TimeSpan.FromSeconds(MoveTimeLimitInSeconds):m\\:ss}";

    /// <summary>Each time that it is told anew, the clock pulses: when the player may begin, and with each warning.</summary>
    public bool HasBegun { get; private set; }

    public bool IsEndingSoon => ModelRoot.OneWordManager.TimerState.Value == OneWordTimerState.EndingSoonTimerAlert;

    public void OpenFTUE()
    {
        OneWordTaxonomy.TrackInfoButton("click");
        ModelRoot.OneWordUIManager.ShowFTUE();
    }

    protected override void TakeState(GameboardUIStateChangedEvent change)
    {
        if (change.NextState == GameboardUIState.AnimatingMove)
            _secondsLeft = MoveTimeLimitInSeconds;
        if (change is not (GameboardUIState.AwaitingGameBoardEntrySequence, GameboardUIState.Idle))
            return;
        HasBegun = true;
        NotifyPropertyChanged(nameof(HasBegun));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add(NotifyEverything, ModelRoot.OneWordManager.TimerState);
        NotifyEverything();
    }
}
