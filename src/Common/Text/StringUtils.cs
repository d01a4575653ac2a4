using System.Text.RegularExpressions;

namespace Lexaloo.Common.Text;

public static class StringUtils
{
    // What players type must not be able to keep the game busy.
    private static readonly Regex EmailAddress = new(
        """
        ^([^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(\[[0-9]{1,3}(\.[0-9]{1,3}){3}\]|([a-z0-9\-]+\.)+[a-z]{2,})\z
        """,
        RegexOptions.IgnoreCase | RegexOptions.CultureInvariant | RegexOptions.NonBacktracking
    );

    /// <returns>The first of the texts that says something; the last one if none does.</returns>
    public static string? CoalesceNullOrEmpty(string? firstString, params string?[] defaultChain)
    {
        string?[] texts = [firstString, .. defaultChain];
        return texts.FirstOrDefault(text => !string.IsNullOrEmpty(text)) ?? texts[^1];
    }

    public static bool IsValidEmail(string? email) => email is not null && EmailAddress.IsMatch(email);

    public static string CapitalizeFirstLetter(string? word) =>
        string.IsNullOrEmpty(word) ? "" : char.ToUpperInvariant(word[0]) + word[1..];

    /// <summary>Removes the first place where the other text stands.</summary>
    public static string? RemoveSubstring(string? text, string stringToRemove) =>
        text?.IndexOf(stringToRemove, StringComparison.Ordinal) is int index and >= 0
            ? text.Remove(index, stringToRemove.Length)
            : text;

    /// <summary>Turns round the text's 16-bit units.</summary>
    public static string ReverseString(string s) => string.Create(s.Length, s, static (reversed, text) =>
        {
            text.CopyTo(reversed);
            reversed.Reverse();
        });
}
