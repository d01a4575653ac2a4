using Lexaloo.Board;

namespace Lexaloo.Clubs;

/// <summary>Above the board: what is left of the player's time. It warns when half of it is over, and near its end.</summary>
public sealed class OneWordTimerViewModel : ViewModelBase, IEventSubscriber<GameboardUIStateChangedEvent>
{
    public long MoveTimeLimitInSeconds => ModelRoot.OneWordManager.MoveTimeLeftSeconds;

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

    public void OnEvent(GameboardUIStateChangedEvent eventData)
    {
        if (eventData is not (GameboardUIState.AwaitingGameBoardEntrySequence, GameboardUIState.Idle))
            return;
        HasBegun = true;
        NotifyPropertyChanged(nameof(HasBegun));
    }

    protected override void HandleModelRootReady()
    {
        Initialize();
        Events.Add<GameboardUIStateChangedEvent>(this);
        Events.Add(NotifyEverything, ModelRoot.OneWordManager.TimerState);
        NotifyEverything();
    }
}
