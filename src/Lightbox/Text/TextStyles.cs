namespace Lightbox;

/// <summary>The named styles of rich text: each name stands for the tags that open it.</summary>
public static class TextStyles
{
    private static readonly Dictionary<string, string> Sheet = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Counts the changes, so that text set before one is set anew.</summary>
    internal static int Version { get; private set; }

    public static void Set(string name, string openingTags)
    {
        Sheet[name] = openingTags;
        Version++;
    }

    internal static string? Find(string name) => Sheet.GetValueOrDefault(name);
}
