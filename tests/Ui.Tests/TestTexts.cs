/*
 * Serves texts to tests without real packages. Creating it installs it in the static
 * LocUtils.Packages and Dispose clears that again, so two of them must not be in use at once.
 */
using Brisko.Content.QLocalization;
using Brisko.ProtoDB;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Tests.Ui;

/// <summary>Answers a key with its package and what was to take the places in its text, but for the texts that it is given.</summary>
public sealed class TestTexts : IClientPackages, ITranslator, IDisposable
{
    private readonly LocaleSelector _locales = new();

    public TestTexts()
    {
        _locales.RegisterLocale(new Locale("de_DE"));
        LocUtils.Packages = this;
    }

    public Dictionary<string, string> Texts { get; } = [];

    public ITranslator Translator => this;

    /// <summary>
    /// The key alone decides; the bundle is ignored here and in the lookup of Texts.
    /// </summary>
    public bool Exists(string bundleName, string key) => Texts.ContainsKey(key);

    public LocaleSelectorBase LocaleSelector => _locales;
    public IProtoDatabase ProtoDB { get; } = new ProtoDatabase();

    public string T(string bundleName, string key, params object?[]? replacements) => TNamed(bundleName, key, null);

    /// <summary>
    /// A given text comes back as it stands, its places unfilled. Otherwise key b of bundle a with
    /// n=1 gives "a/b n=1".
    /// </summary>
    public string TNamed(string bundleName, string key, IReadOnlyDictionary<string, object?>? named) =>
        Texts.GetValueOrDefault(key)
        ?? string.Join(' ', [$"{bundleName}/{key}", .. named?.Select(pair => $"{pair.Key}={pair.Value}") ?? []]);

    public LocalizerToken TK(string bundleName, string key, decimal? count = null) =>
        new TranslatorNoOp(_locales).TK(bundleName, key, count);

    public void Dispose() => LocUtils.Packages = null;
}
