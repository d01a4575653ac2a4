namespace Lexaloo.Ui;

/// <summary>Knows which theme a feature has.</summary>
public interface IThemeProvider
{
    ThemedFeature Feature { get; }

    /// <param name="context">What the feature itself tells apart by it, such as a league or a collection.</param>
    /// <returns>None where the usual look holds.</returns>
    string? GetThemeKey(string? context);
}
