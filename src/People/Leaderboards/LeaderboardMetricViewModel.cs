/*
 * Stands for one metric among the tabs. The choice itself lives in SelectedMetric of
 * LeaderboardsUIManager, which a press writes and IsSelected reads.
 */
namespace Lexaloo.People;

/// <summary>Switches to one of the tables.</summary>
public sealed class LeaderboardMetricViewModel : ViewModelBase
{
    private LeaderboardMetric _metric;

    /// <summary>
    /// The enum member's name is part of the key, so renaming one needs a new text key.
    /// </summary>
    public LocKey TitleKey => LocMain.Key($"standings_tab_{_metric}");

    public bool IsSelected => ModelRoot.LeaderboardsUIManager.SelectedMetric.Value == _metric;

    public void OnPress() => ModelRoot.LeaderboardsUIManager.SelectedMetric.Value = _metric;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _metric = (LeaderboardMetric)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
