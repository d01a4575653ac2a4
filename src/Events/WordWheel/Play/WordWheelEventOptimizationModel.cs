namespace Lexaloo.Events;

/// <summary>When word wheels come, and what they cost.</summary>
public sealed class WordWheelEventOptimizationModel(IExvoManager experiments)
{
    public bool IsEnabled => IsOn("enabled");

    /// <summary>In coins.</summary>
    public int WordWheelHintCost => Optimization?.GetOrDefaultVariable("lxo3_word_wheel_hint_coin_cost", -1) ?? -1;

    public WordWheelExvoPuzzleConfig? PuzzleConfig =>
        Optimization?.GetJSONVariable<WordWheelExvoPuzzleConfig>("config");

    public int PuzzlesPerPhase => Math.Max(1, PuzzleConfig?.PuzzlesPerPhase ?? 3);

    /// <summary>How many come at a time when the event's own ones are complete.</summary>
    public int NumBonusPuzzlesPerSet => Math.Max(1, PuzzleConfig?.BonusSetDifficulty.Count ?? 3);

    /// <summary>
    /// What opens the next wheels, for each time: a package or a scene. Empty when they can't be had before their time.
    /// </summary>
    public IReadOnlyList<string> UnlockPuzzlePricingSchedule => Read("advance_enabled", "advance_pricing_schedule");

    /// <summary>The same for wheels beyond the event's own ones. The last entry is for all later ones too.</summary>
    public IReadOnlyList<string> BonusPuzzlePricingSchedule => Read("bonus_enabled", "bonus_pricing_schedule");

    /// <summary>The package for when there is no scene.</summary>
    public string FallbackPackage => Optimization?.GetOrDefaultVariable("w2e_back_up_package", "") ?? "";

    private ExvoResult? Optimization => experiments.GetOptimization(ExvoOptimizations.WordWheel);

    private string[] Read(string flag, string schedule) =>
        IsOn(flag) ? Optimization?.GetJSONVariable<string[]>(schedule) ?? [] : [];

    private bool IsOn(string flag) => Optimization.IsOn(flag);
}
