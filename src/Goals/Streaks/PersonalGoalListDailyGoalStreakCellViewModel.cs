namespace Lexaloo.Goals;

/// <summary>One day of the streak.</summary>
public sealed class PersonalGoalListDailyGoalStreakCellViewModel : ViewModelBase
{
    public float Part { get; private set; }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Part = (int)data[0]! < ((DailyGoalsStreaksContainerViewModel)parent!).FullDays ? 1 : 0;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(Part));
    }
}
