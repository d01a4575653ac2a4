using System.Globalization;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>The settings of word wheels. Clients have the same from their experiments, but only these count.</summary>
internal sealed class WheelRules(BackendContent content)
{
    private readonly IReadOnlyDictionary<string, string> _variables = content
        .Experiments.GetValueOrDefault("lxo3_word_wheel")
        ?.Variables
        ?? [];

    private WordWheelExvoPuzzleConfig Config =>
        JsonConvert.DeserializeObject<WordWheelExvoPuzzleConfig>(_variables["config"])!;

    public int HintCost => int.Parse(_variables["lxo3_word_wheel_hint_coin_cost"], CultureInfo.InvariantCulture);

    public TimeSpan Phase => TimeSpan.FromHours(Config.PhaseDurationHours);

    public int PuzzlesPerPhase => Config.PuzzlesPerPhase;

    public int PuzzlesPerSet => Config.BonusSetDifficulty.Count;

    /// <param name="index">Of a wheel in its week. Those that come together grow harder.</param>
    public WordWheelDifficulty DifficultyOf(int index) =>
        index == 0
            ? WordWheelDifficulty.Tutorial
            : Enum.Parse<WordWheelDifficulty>(Config.BonusSetDifficulty[index % PuzzlesPerSet]);
}
