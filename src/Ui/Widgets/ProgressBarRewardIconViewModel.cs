using Brisko.Core.QLogger;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>One of the prizes on the way to a goal.</summary>
public sealed class ProgressBarRewardIconViewModel : ViewModelBase
{
    private ProgressPointInfo _progressPoint = new();

    public ProgressPointState ProgressPointState => _progressPoint.ProgressPointState;

    public string LocPackage => _progressPoint.LocPackage;

    public string LocKey => _progressPoint.LocKey;

    public Dictionary<string, object?> LocReplacements { get; } = [];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [ProgressPointInfo point, int index])
        {
            Log<ProgressBarRewardIconViewModel>.Error("Missing proper arguments - expecting [_progressPoint]");
            return;
        }
        base.InitializeInternal(parent, data);
        _progressPoint = point;
        if (point.IndexLocReplacementKey is { } key)
            LocReplacements[key] = index + 1;
        NotifyEverything();
    }
}
