using Brisko.Singleton;

namespace Lexaloo.Ui;

/// <summary>What a device does without when it is too slow for everything.</summary>
public static class PerformanceFeatures
{
    private static readonly ProcessWide<PerformanceLevel> OfProcess = new(static () => PerformanceLevel.High);

    /// <summary>Only falls while the game runs.</summary>
    public static PerformanceLevel PerformanceLevel
    {
        get => OfProcess.Value;
        internal set => OfProcess.Value = value;
    }

    public static bool AllowDialogTweens => PerformanceLevel == PerformanceLevel.High;

    /// <summary>So that nothing behind them is drawn.</summary>
    public static bool MakeDarkScrimsOpaque => PerformanceLevel == PerformanceLevel.Low;

    public static int TargetUIFPS => PerformanceLevel == PerformanceLevel.High ? 60 : 30;

    public static int TargetGameboardFPS => PerformanceLevel == PerformanceLevel.Low ? 30 : 60;
}
