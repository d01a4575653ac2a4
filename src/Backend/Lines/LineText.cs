namespace Lexaloo.Backend;

/// <summary>Reads the fields of a line, as " to:42 msg:Hello there".</summary>
internal static class LineText
{
    /// <summary>The value up to the next blank; empty when there is none.</summary>
    public static string Field(string text, string key) => Rest(text, key).Split(' ')[0];

    /// <summary>The value up to the end of the line.</summary>
    public static string Rest(string text, string key)
    {
        key = $" {key}:";
        var start = text.IndexOf(key, StringComparison.Ordinal);
        return start < 0 ? "" : text[(start + key.Length)..];
    }
}
