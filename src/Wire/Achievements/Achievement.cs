using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>Something that players do again and again. The texts with its id say what.</summary>
public sealed class Achievement : IBackendRow
{
    public int Id { get; set; }

    public AchievementCategory Category { get; set; }

    /// <summary>The address of a picture that ships with the game.</summary>
    public string Icon { get; set; } = "";

    public AchievementFact Counts { get; set; }

    /// <summary>How much each tier needs, from the first day on.</summary>
    public int[] Tiers { get; set; } = [];

    /// <summary>What each tier brings.</summary>
    public int[] Pages { get; set; } = [];

    /// <summary>The key of the text that says what a tier asks for.</summary>
    /// <param name="target">Once needs a text of its own.</param>
    public static string GetDescriptionKey(int id, int target) =>
        $"k3_achievement_description_{id}{(target > 1 ? "_plural" : "")}";

    [JsonIgnore]
    string IBackendRow.RowId => $"{Id}";

    [JsonIgnore]
    string? IBackendRow.Problem =>
        Counts == AchievementFact.None ? $"the achievement {Id} counts nothing"
        : Tiers.Length == 0 || Tiers.Length != Pages.Length ? $"the achievement {Id} needs pages for each of its tiers"
        : Tiers[0] < 1 || Tiers.Zip(Tiers.Skip(1)).Any(static pair => pair.First >= pair.Second)
            ? $"each tier of the achievement {Id} has to need more than the last"
        : null;
}
