namespace Lightbox;

/// <summary>
/// The folders with the content: what people write, and what was made for it. They lie beside a published program, in a
/// Mac's application beside its folder, or in the checkout above a program that was built there.
/// </summary>
public static class ContentFolders
{
    public static IReadOnlyList<string> All { get; } = Find(AppContext.BaseDirectory);

    internal static string[] Find(string program)
    {
        for (var folder = program; folder is not null; folder = Path.GetDirectoryName(folder))
        {
            if ((FindIn(folder) ?? FindIn(Path.Combine(folder, "Resources"))) is { } found)
                return found;
        }
        return [];
    }

    private static string[]? FindIn(string folder)
    {
        var written = Path.Combine(folder, "assets");
        string[] made = [Path.Combine(folder, "content"), Path.Combine(folder, "artifacts", "content")];
        return Directory.Exists(written) && Array.Find(made, HasContent) is { } found ? [written, found] : null;
    }

    // The sources of the content have a folder of the same name.
    private static bool HasContent(string folder) => Directory.Exists(Path.Combine(folder, "fonts"));
}
