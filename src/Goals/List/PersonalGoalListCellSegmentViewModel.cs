using Lexaloo.People;

namespace Lexaloo.Goals;

/// <summary>One goal of a chain, small.</summary>
public sealed class PersonalGoalListCellSegmentViewModel : GoalViewModelBase
{
    private bool _isCurrent;

    public string Target => StringFormatUtility.FormatLong(Goal.GoalValue);

    public bool ShouldHighlightSegment => _isCurrent && !IsClaimed;

    /// <summary>Whoever reaches all goals of the chain gets it with the last one.</summary>
    public bool HasBadge => Badge is not null;

    public AssetRef<object>? BadgeIcon => AssetRef.Of(Badge?.ImageName);

    public IReadOnlyList<TooltipListData> BadgeLines =>
        Badge is { BadgeId: var id } ? [new(BadgeIcon, LocMain.Key($"{BadgeCell.Prefix}{id}"))] : [];

    public TooltipData BadgeHint { get; private set; } = TooltipData.Hide;

    private Badge? Badge => Goal.Index == Challenge.NumGoals - 1 ? Challenge.Badge : null;

    public void ShowBadge()
    {
        BadgeHint = TooltipData.Show();
        NotifyPropertyChanged(nameof(BadgeHint));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        var segment = (GoalSegment)data[0]!;
        _isCurrent = segment.IsCurrent;
        base.InitializeInternal(parent, data);
        Show(segment.Challenge, segment.Goal);
    }
}
