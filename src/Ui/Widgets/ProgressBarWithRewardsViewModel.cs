using Brisko.Core.QLogger;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Shows how far it is to a goal, with prizes at equal distances on the way.</summary>
public sealed class ProgressBarWithRewardsViewModel : ViewModelBase
{
    public int Progress { get; private set; }

    public int Goal { get; private set; }

    /// <summary>Of the way, from 0 to 1.</summary>
    public float Fraction => Goal > 0 ? Math.Clamp(Progress / (float)Goal, 0, 1) : 0;

    public IReadOnlyList<ProgressPointInfo> ProgressPoints { get; private set; } = [];

    /// <summary>Where the points are, from 0 to 1; the last stands at the end.</summary>
    public IReadOnlyList<float> ProgressPointDistanceMultipliers { get; private set; } = [];

    public bool ShouldShowRewards { get; private set; }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [int progress, int goal, IReadOnlyList<ProgressPointInfo> points])
        {
            Log<ProgressBarWithRewardsViewModel>.Error(
                "Missing proper arguments - expecting [progress goal progressPoints]"
            );
            return;
        }
        base.InitializeInternal(parent, data);
        (Progress, Goal, ProgressPoints) = (progress, goal, points);
        ProgressPointDistanceMultipliers = [.. Enumerable.Range(1, points.Count).Select(i => i / (float)points.Count)];
        ShouldShowRewards |= points.Any(static point => point.ProgressPointState != ProgressPointState.Unrewarded);
        NotifyEverything();
    }
}
