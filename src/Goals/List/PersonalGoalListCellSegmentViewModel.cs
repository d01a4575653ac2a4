namespace Lexaloo.Goals;

/// <summary>One goal of a chain, small.</summary>
public sealed class PersonalGoalListCellSegmentViewModel : GoalViewModelBase
{
    private bool _isCurrent;

    public string Target => StringFormatUtility.FormatLong(Goal.GoalValue);

    public bool ShouldHighlightSegment => _isCurrent && !IsClaimed;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        var segment = (GoalSegment)data[0]!;
        _isCurrent = segment.IsCurrent;
        base.InitializeInternal(parent, data);
        Show(segment.Challenge, segment.Goal);
    }
}
