namespace Lexaloo.Clubs;

/// <summary>Above the board: what is left of the player's time. It warns when half of it is over, and near its end.</summary>
public sealed class OneWordTimerViewModel : ViewModelBase
{
    private DataFlowAction? _flow;

    public long MoveTimeLimitInSeconds => ModelRoot.OneWordManager.MoveTimeLeftSeconds;

    /// <summary>As "2:05".</summary>
    public string TimeLeft => $"{TimeSpan.FromSeconds(MoveTimeLimitInSeconds):m\\:ss}";

    /// <summary>Each time that it is told anew, the clock pulses.</summary>
    public bool IsAlert => ModelRoot.OneWordManager.TimerState.Value != OneWordTimerState.NoTimerAlert;

    public bool IsEndingSoon => ModelRoot.OneWordManager.TimerState.Value == OneWordTimerState.EndingSoonTimerAlert;

    public void OpenFTUE()
    {
        OneWordTaxonomy.TrackInfoButton("click");
        ModelRoot.OneWordUIManager.ShowFTUE();
    }

    protected override void HandleModelRootReady()
    {
        Initialize();
        _flow = new DataFlowAction(NotifyEverything, invokeNow: true, ModelRoot.OneWordManager.TimerState);
    }

    protected override void OnDestroyed()
    {
        _flow?.Dispose();
        base.OnDestroyed();
    }
}
