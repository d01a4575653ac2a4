namespace Lexaloo.Goals;

/// <summary>One goal of a chain, small.</summary>
public sealed class PersonalGoalListCellSegmentViewModel : ViewModelBase
{
    private GoalSegment _segment = null!;

    public string Target => StringFormatUtility.FormatLong(_segment.Goal.GoalValue);

    public int RewardKeys => _segment.Goal.Rewards?.PersonalPoints ?? 0;

    public bool ShouldHighlightSegment => _segment.IsCurrent && !IsCompleted;

    public bool IsCompleted => ModelRoot.PersonalGoalsListManager.IsClaimed(_segment.Challenge, _segment.Goal);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _segment = (GoalSegment)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
