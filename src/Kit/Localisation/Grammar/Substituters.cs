/*
 * Builds possessives from a word's first or last letter; Locale assigns them by language, so Da
 * also serves German and Dutch.
 */
namespace Brisko.Content.QLocalization;

public static class Substituters
{
    public static string Da(string input) => input + (input.EndsWith('s') ? "'" : "s");

    public static string En(string input) => input + (input.EndsWith('s') ? "'" : "'s");

    public static string Fr(string input) => (FrenchVowels.Start(input) ? "d'" : "de ") + input;

    /// <summary>
    /// Empty text stays empty instead of becoming a lone "s".
    /// </summary>
    public static string No(string input) =>
        input switch
        {
            "" => input,
            [.., 's' or 'x' or 'z'] => input + "'",
            _ => input + "s",
        };

    public static string Sv(string input) => input.EndsWith('s') ? input : input + "s";
}
