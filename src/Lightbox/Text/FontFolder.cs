using Lightbox.Typesetting;

namespace Lightbox;

/// <summary>
/// Fonts from files. A "list.txt" beside them names for each, in one line, its bold font and its fallbacks. All are kept,
/// since texts that are still on their way may show them.
/// </summary>
internal sealed class FontFolder : IContentProvider
{
    private readonly Dictionary<string, FontAsset> _fonts = [];

    public string Id => "font";

    public bool CanProvide(Type type, ContentLocation location) => type == typeof(FontAsset);

    public void Provide(ProvideRequest request)
    {
        // Finds out now whether the file is any good.
        FontFace.Open(request.Location.InternalId);
        request.Succeed(Open(request.Location.InternalId));
    }

    private FontAsset Open(string path)
    {
        if (_fonts.TryGetValue(path, out var known))
            return known;
        var font = new FontAsset(Path.GetFileNameWithoutExtension(path), () => OpenFace(path));
        _fonts.Add(path, font);

        var (folder, ending) = (Path.GetDirectoryName(path)!, Path.GetExtension(path));
        if (ReadList(folder).FirstOrDefault(names => names[0] == font.Name) is [_, var bold, .. var fallbacks])
        {
            font.Bold = Open(Path.Combine(folder, bold + ending));
            font.Fallbacks.AddRange(fallbacks.Select(name => Open(Path.Combine(folder, name + ending))));
        }
        return font;
    }

    // A fallback that can't be read is as good as one without characters.
    private static FontFace OpenFace(string path)
    {
        try
        {
            return FontFace.Open(path);
        }
        catch (Exception error) when (error is IOException or InvalidDataException)
        {
            HostLog.Error($"{path} can't be loaded: {error.Message}");
            return FontFace.Empty;
        }
    }

    private static IEnumerable<string[]> ReadList(string folder)
    {
        var list = Path.Combine(folder, "list.txt");
        return File.Exists(list) ? File.ReadLines(list).Select(line => line.Split(' ')) : [];
    }
}
