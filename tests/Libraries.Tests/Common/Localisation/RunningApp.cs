using Brisko.Content.QLocalization;
using Brisko.ProtoDB;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Tests.Localisation;

/// <summary>An app in one of the game's languages, with a few texts in all of them.</summary>
internal sealed class RunningApp : IClientPackages, IDisposable
{
    /// <summary>The durations, then each unit for one and for several.</summary>
    private static readonly Dictionary<string, string[]> Texts = new()
    {
        ["en_US"] = ["{0}d {1}h", "{0}h {1}m {2}s", "{0}s", "{0} {1}", "day", "days", "hour", "hours"],
        ["de_DE"] =
        [
            "{0} T. {1} Std.",
            "{0} Std. {1} Min. {2} Sek.",
            "{0} Sek.",
            "{0} {1}",
            "Tag",
            "Tage",
            "Stunde",
            "Stunden",
        ],
        ["es_ES"] = ["{0} d {1} h", "{0} h {1} min {2} s", "{0} s", "{0} {1}", "día", "días", "hora", "horas"],
        ["fr_FR"] = ["{0} j {1} h", "{0} h {1} min {2} s", "{0} s", "{0} {1}", "jour", "jours", "heure", "heures"],
        ["it_IT"] = ["{0} g {1} h", "{0} h {1} min {2} s", "{0} s", "{0} {1}", "giorno", "giorni", "ora", "ore"],
        ["pt_BR"] = ["{0} d {1} h", "{0} h {1} min {2} s", "{0} s", "{0} {1}", "dia", "dias", "hora", "horas"],
    };

    private static readonly LocStringAttributes Many = new() { Plural = Plural.Plural };

    private readonly PackageFolder _files = new();

    public RunningApp(string locale, params (string Key, string Text)[] mainTexts)
    {
        var texts = Texts.GetValueOrDefault(locale) ?? Texts["en_US"];
        _files.With(
            $"{locale}/Time",
            ("TimeSpan_DH", Named(texts[0], "days", "hours")),
            ("TimeSpan_HMS", Named(texts[1], "hours", "minutes", "seconds")),
            ("TimeSpan_S", Named(texts[2], "seconds")),
            ("TokenizedTimeSpan", Named(texts[3], "count", "unit")),
            ("day", Counted(texts[4], texts[5])),
            ("day_after_preposition", Counted(texts[4], locale == "de_DE" ? "Tagen" : texts[5])),
            ("hour", Counted(texts[6], texts[7]))
        );
        _files.With($"{locale}/Main", [.. mainTexts.Select(text => (text.Key, new LocString { Value = text.Text }))]);
        Translator = _files.Load(locale);
        LocUtils.Packages = this;
    }

    public ITranslator Translator { get; init; }

    public LocaleSelectorBase LocaleSelector => _files.Locales;

    public IProtoDatabase ProtoDB { get; init; } = new ProtoDatabase();

    public void Dispose() => LocUtils.Packages = null;

    private static LocString Named(string text, params string[] names) =>
        new() { Value = text, NamedParameters = names.Index().ToDictionary(name => name.Item, name => name.Index) };

    private static LocString Counted(string one, string several) =>
        new() { Value = one, Variations = [new([Many], several)] };
}
