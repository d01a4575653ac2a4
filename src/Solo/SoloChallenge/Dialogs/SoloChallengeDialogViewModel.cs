namespace Lexaloo.Solo;

/// <summary>A dialog about a sequence, with its name, colours and opponents.</summary>
public abstract class SoloChallengeDialogViewModel : DialogViewModelBase
{
    public SoloChallengeSequence SoloChallengeSequence { get; private set; } = null!;
    public string SequenceId => SoloChallengeSequence.Id.ToString(CultureInfo.InvariantCulture);
    public string ThemeKey => SoloChallengeSequence.ThemeKey ?? "";
    public int MasteryStars => SoloChallengeSequence.MasteryProgress;

    /// <summary>Who has all stars can't get more, and who has all of those he has beaten gets no more from them.</summary>
    public string StarsKey =>
        SoloChallengeSequence.IsMasteryCompleted ? "solo_stars_all"
        : SoloChallengeSequence.GoalsWithIncompleteMastery.Any(static goal => goal.Completed) ? "solo_stars_body"
        : "solo_stars_ahead";

    public string EventName => SoloChallengeThemeHelper.GetEventNameKey();

    protected string EventAndLevel =>
        SoloChallengeManager.GetEventAndLevelString(
            SoloChallengeSequence,
            SoloChallengeSequence.LatestCompletedGoalIndex
        );

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!TakeData(data))
            return;
        base.InitializeInternal(parent, data);
        TrackView();
        NotifyEverything();
    }

    /// <returns>Whether there is all that it needs.</returns>
    protected virtual bool TakeData(object?[] data)
    {
        if (!ValidateArguments(data, out SoloChallengeSequence sequence))
            return false;
        SoloChallengeSequence = sequence;
        return true;
    }

    protected virtual void TrackView() { }

    /// <summary>For dialogs that take more than the sequence.</summary>
    protected void Take(SoloChallengeSequence sequence) => SoloChallengeSequence = sequence;
}
