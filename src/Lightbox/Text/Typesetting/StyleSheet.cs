namespace Lightbox.Typesetting;

/// <summary>Names for tags. The first of them are read when a text first asks for one.</summary>
internal sealed class StyleSheet(Func<string>? read = null)
{
    private Dictionary<string, string>? _styles;

    /// <summary>Counts the changes, so that text set before one is set anew.</summary>
    public int Version { get; private set; }

    private Dictionary<string, string> Styles => _styles ??= Read();

    public void Set(string name, string openingTags)
    {
        Styles[name] = openingTags;
        Version++;
    }

    public string? Find(string name) => Styles.GetValueOrDefault(name);

    private Dictionary<string, string> Read()
    {
        var styles = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var line in (read?.Invoke() ?? "").Split('\n'))
            if (line.Split(' ', 2) is [var name, var tags])
                styles[name] = tags;
        return styles;
    }
}
