namespace Lexaloo.Events;

/// <summary>When word wheels come, and what they cost.</summary>
public sealed class WordWheelEventOptimizationModel(IExvoManager experiments)
{
    public bool IsEnabled => IsOn("enabled");

    /// <summary>In coins.</summary>
    public int WordWheelHintCost => Optimization?.GetOrDefaultVariable("lxo3_word_wheel_hint_coin_cost", -1) ?? -1;

    public WordWheelExvoPuzzleConfig? PuzzleConfig =>
        Optimization?.GetJSONVariable<WordWheelExvoPuzzleConfig>("config");

    /// <summary>The packages with the next wheels, one for each time; none when they can't be had before their time.</summary>
    public IReadOnlyList<string> UnlockPuzzlePricingSchedule => Read("advance_enabled", "advance_pricing_schedule");

    /// <summary>The same for wheels beyond the event's own ones. The last package is for all later ones too.</summary>
    public IReadOnlyList<string> BonusPuzzlePricingSchedule => Read("bonus_enabled", "bonus_pricing_schedule");

    private ExvoResult? Optimization => experiments.GetOptimization(ExvoOptimizations.WordWheel);

    private string[] Read(string flag, string schedule) =>
        IsOn(flag) ? Optimization?.GetJSONVariable<string[]>(schedule) ?? [] : [];

    private bool IsOn(string flag) => Optimization?.GetOrDefaultVariable(flag, false) == true;
}
