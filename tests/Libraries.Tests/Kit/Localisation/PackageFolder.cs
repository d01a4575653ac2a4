using Brisko.Content.QLocalization;
using Brisko.Core.Util;

namespace Lexaloo.Tests.Localisation;

/// <summary>Package files in memory, and translators that find them.</summary>
internal sealed class PackageFolder
{
    public Dictionary<string, byte[]> Files { get; } = [];

    public LocaleSelector Locales { get; } = new();

    /// <summary>Puts a package with one bundle at a path that ends in its name, as "en_US/Main".</summary>
    public PackageFolder With(string path, params (string Key, LocString Text)[] texts)
    {
        var package = new LocPackage();
        package.Bundles.Add(
            path[(path.LastIndexOf('/') + 1)..],
            texts.ToDictionary(text => text.Key, text => text.Text)
        );
        using var file = new MemoryStream();
        StringBinarySerializer.Serialize(file, package);
        Files[path] = file.ToArray();
        return this;
    }

    /// <summary>A translator that has loaded all files of the current locale.</summary>
    public Translator Load(string localeCode = "en_US")
    {
        Locales.RegisterLocale(new Locale(localeCode));
        Locales.ChangeLocale(localeCode);
        var translator = new Translator(
            new TranslatorSettings(Locales)
            {
                FindResource = Find,
                GetLocaleFiles = locale => Files.Keys.Where(path => path.StartsWith(locale)),
            },
            new LocalizationSettings()
        );
        Assert.True(translator.ReloadStrings().IsSuccessful);
        return translator;
    }

    public Result<Stream, LoadError> Find(string path) =>
        Files.TryGetValue(path, out var file)
            ? Result<Stream, LoadError>.Success(new MemoryStream(file))
            : Result<Stream, LoadError>.Error(LoadError.NotFound, $"There is no {path}");
}
