namespace Lightbox;

/// <summary>For whoever puts texts together that are read for tags.</summary>
public static class RichText
{
    internal const string LessThan = "lt";

    /// <summary>What players wrote, so that it shows as they wrote it.</summary>
    public static string Escape(string text) => text.Replace("<", $"<{LessThan}>", StringComparison.Ordinal);

    /// <summary>An escaped text as it was before, for what shows it without reading tags.</summary>
    public static string Unescape(string text) => text.Replace($"<{LessThan}>", "<", StringComparison.Ordinal);
}
