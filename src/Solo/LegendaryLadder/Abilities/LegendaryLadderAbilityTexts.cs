/*
 * Derives an ability's title, description, picture address and text key from its type. Everything
 * goes through NameOf, whose result is the common end of the keys and of the address. Without a
 * name the texts and keys are empty and the picture is null, so callers need no check of their
 * own. A new type needs an entry in Names, and texts and a picture that end in the same name.
 */
namespace Lexaloo.Solo;

/// <summary>What an ability is called, and what it does.</summary>
public static class LegendaryLadderAbilityTexts
{
    /// <summary>The ends of text keys and of pictures.</summary>
    private static readonly Dictionary<LegendaryLadderAbilityType, string> Names = new()
    {
        [LegendaryLadderAbilityType.MultiWordCombo] = "multi_word_combo",
        [LegendaryLadderAbilityType.UpgradeLetter] = "upgrade_letter",
        [LegendaryLadderAbilityType.WordLength] = "word_length_bonus",
        [LegendaryLadderAbilityType.BlankCheck] = "blank_check",
        [LegendaryLadderAbilityType.Simmer] = "simmer",
        [LegendaryLadderAbilityType.BotAttack] = "bot_attack",
        [LegendaryLadderAbilityType.LittleHelp] = "little_help",
    };

    /// <returns>Nothing for one of a kind that this version doesn't know.</returns>
    public static string GetAbilityTitle(LegendaryLadderAbility? ability) => Find("title", ability);

    /// <inheritdoc cref="GetAbilityTitle"/>
    public static string GetAbilityDescription(LegendaryLadderAbility? ability) => Find("description", ability);

    /// <returns>The address of a picture.</returns>
    public static string? GetAbilityIcon(LegendaryLadderAbility? ability) =>
        NameOf(ability) is { } name ? $"pictures/abilities/{name}" : null;

    /// <summary>
    /// Null both for no ability and for a type that isn't in the table.
    /// </summary>
    private static string? NameOf(LegendaryLadderAbility? ability) =>
        ability is null ? null : Names.GetValueOrDefault(ability.Type.Value);

    /// <summary>
    /// For callers that look the text up themselves, together with GetReplacements.
    /// </summary>
    public static string GetDescriptionKey(LegendaryLadderAbility? ability) => KeyOf("description", ability);

    /// <summary>For its title and its description.</summary>
    public static Dictionary<string, object?> GetReplacements(LegendaryLadderAbility? ability) =>
        new()
        {
            ["points"] = ability?.Points,
            ["words"] = ability?.Length,
            ["amount"] = ability?.Length,
            ["letter"] = ability?.Letter,
        };

    /// <summary>
    /// Simmer with the part "title" gives "ll_ability_title_simmer".
    /// </summary>
    private static string KeyOf(string part, LegendaryLadderAbility? ability) =>
        NameOf(ability) is { } name ? $"ll_ability_{part}_{name}" : "";

    /// <summary>
    /// An empty key is never looked up. A WordLength ability of length 5 and 5 points gets its
    /// description from "ll_ability_description_word_length_bonus", with 5 for "points", "words"
    /// and "amount".
    /// </summary>
    private static string Find(string part, LegendaryLadderAbility? ability) =>
        KeyOf(part, ability) is { Length: > 0 } key ? LocMain.NamedText(key, GetReplacements(ability)) : "";
}
