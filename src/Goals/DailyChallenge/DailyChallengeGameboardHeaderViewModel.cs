namespace Lexaloo.Goals;

/// <summary>How far the day is, above a board of the challenge. Once it says what that is about.</summary>
public sealed class DailyChallengeGameboardHeaderViewModel
    : DailyChallengeProgressBarViewModel,
        IEventSubscriber<DailyChallengeTooltipFtueEvent>
{
    /// <summary>Today, for the points that are missing.</summary>
    public int BoardsLeft => Challenge.FreeBoardsRemaining.Value;

    public TooltipData Tooltip { get; private set; } = TooltipData.Hide;

    public void OnEvent(DailyChallengeTooltipFtueEvent eventData)
    {
        Challenge.MarkTooltipFtueAsSeen();
        Tooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(Tooltip));
    }

    protected override void HandleModelRootReady()
    {
        Events.Add<DailyChallengeTooltipFtueEvent>(this);
        Events.Add(() => NotifyPropertyChanged(nameof(BoardsLeft)), Challenge.FreeBoardsRemaining);
        base.HandleModelRootReady();
    }
}
