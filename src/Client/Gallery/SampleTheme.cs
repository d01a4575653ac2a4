using Lexaloo.Ui;

namespace Lexaloo.Client.Gallery;

/// <summary>The season that the gallery shows, whatever the date.</summary>
internal sealed class SampleTheme(string? key) : IThemeProvider
{
    /// <summary>By their names, with the folders that hold them.</summary>
    public static IReadOnlyList<(string Name, string? Key)> All { get; } = [("Plain", null), ("Autumn", "autumn")];

    public ThemedFeature Feature => ThemedFeature.SeasonalTakeover;

    public string? GetThemeKey(string? context) => key;
}
