using Brisko.Content.QLocalization;
using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>Texts for where there is no window yet to say them in.</summary>
internal static class StartWords
{
    /// <param name="locale">As in "de_AT". Where the game doesn't speak it, the text is English.</param>
    public static string Find(string locale, LocKey key)
    {
        var language = locale.Split('_', '-')[0];
        var files = new ShippedFolder(Path.Combine(ContentFolders.All[1], "packed"));
        var path = ShippedFiles.TextsOf(
            Locales.ByLanguage.GetValueOrDefault(language, Locales.ByLanguage["en"]),
            key.Package
        );
        using var file = files.Open(path) ?? throw new HostProblem($"The game's content lacks {path}.");
        return $"{StringBinarySerializer.Deserialize(file).SuccessValue.GetLocString(key.Package, key.Key)?.Value}";
    }
}
