using Brisko.Content.QLocalization;

namespace Lexaloo.App;

/// <summary>Puts the texts of all features together, language by language.</summary>
internal sealed class TextPacker
{
    private readonly List<PackProblem> _problems = [];
    private readonly Dictionary<string, Dictionary<string, Dictionary<string, WrittenText>>> _languages = [];

    /// <param name="folder">Has a folder for each language.</param>
    public TextPacker(string folder)
    {
        foreach (var (language, locale) in Locales.ByLanguage)
        {
            var reader = new TextReader(_problems.Add);
            var texts = Path.Combine(folder, language);
            if (Directory.Exists(texts))
            {
                foreach (var file in Directory.EnumerateFiles(texts, "*.txt", SearchOption.AllDirectories).Order())
                    reader.Read(file);
            }
            _languages.Add(locale, reader.Packages);
        }
    }

    /// <summary>Each package of each locale.</summary>
    public IEnumerable<(string Locale, string Name, LocPackage Package)> Packages =>
        from language in _languages
        from package in language.Value
        select (language.Key, package.Key, Pack(package.Key, package.Value));

    public bool Has(string package, string key) => PlacesIn(package, key) is not null;

    /// <returns>None where there is no such text.</returns>
    public IReadOnlyList<string>? PlacesIn(string package, string key) =>
        _languages
            .Values.Select(texts => texts.GetValueOrDefault(package)?.GetValueOrDefault(key))
            .FirstOrDefault(static text => text is not null)
            ?.Placeholders;

    /// <summary>What is wrong, also where a language lacks a text that another has.</summary>
    public IEnumerable<PackProblem> Check()
    {
        var all =
            from language in _languages.Values
            from package in language
            from text in package.Value
            group text.Value by (Package: package.Key, text.Key);
        foreach (var texts in all)
        {
            var first = texts.First();
            foreach (var (language, locale) in Locales.ByLanguage)
            {
                if (
                    _languages[locale].GetValueOrDefault(texts.Key.Package)?.GetValueOrDefault(texts.Key.Key)
                    is not { } text
                )
                    _problems.Add(first.Place.Say($"{texts.Key.Key} has no text in the language {language}"));
                else if (text.Placeholders.Except(first.Placeholders).FirstOrDefault() is { } more)
                    _problems.Add(text.Place.Say($"{{{more}}} isn't in this text as it stands in {first.Place}"));
                // A number may be missing: "10 partout" is a tie with ten points each.
                else if (first.Placeholders.Except(text.Placeholders).FirstOrDefault(IsName) is { } missing)
                    _problems.Add(text.Place.Say($"{{{missing}}} is missing, which stands in {first.Place}"));
            }
        }
        return _problems;
    }

    private static bool IsName(string placeholder) => !char.IsDigit(placeholder[0]);

    private static LocPackage Pack(string name, Dictionary<string, WrittenText> texts) =>
        new() { Bundles = { [name] = texts.ToDictionary(static text => text.Key, static text => text.Value.Text) } };
}
