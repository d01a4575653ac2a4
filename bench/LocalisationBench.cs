/*
 * Times how Translator fills values into a text, for an English and an Italian locale. Load builds
 * a small package in memory, reads it back through the translator's own loading and returns it
 * ready for use. Run then times three ways to pass the values: by position, with a noun from the
 * same bundle, and by name.
 */
using Brisko.Content.QLocalization;
using Brisko.Core.Util;

namespace Lexaloo.Bench;

public static class LocalisationBench
{
    public static void Run()
    {
        foreach (var code in new[] { "en_US", "it_IT" })
        {
            var translator = Load(code);
            Measure.Case($"localisation: two values, {code}", () => translator.T("Main", "won", "Ada", 25));
            // The noun is made once outside the case, so only its use as a value is timed.
            var coins = translator.TK("Main", "coin", 25);
            Measure.Case($"localisation: a value and a noun, {code}", () => translator.T("Main", "won", "Ada", coins));
            // The names lead to positions through NamedParameters in Load: who is 0 and what is 1,
            // so the text gets the same two values as in the first case.
            var named = new Dictionary<string, object?> { ["who"] = "Ada", ["what"] = 25 };
            Measure.Case($"localisation: two named values, {code}", () => translator.TNamed("Main", "won", named));
        }
    }

    private static Translator Load(string localeCode)
    {
        // Both locales get these same English texts, so only the locale code differs between their
        // cases.
        var package = new LocPackage
        {
            Bundles =
            {
                ["Main"] = new()
                {
                    ["won"] = new()
                    {
                        Value = "Well played: {0} won {1} in this game",
                        NamedParameters = new Dictionary<string, int> { ["who"] = 0, ["what"] = 1 },
                    },
                    ["coin"] = new()
                    {
                        Value = "coin",
                        Variations = [new([new() { Plural = Plural.Plural }], "coins")],
                    },
                },
            },
        };
        using var file = new MemoryStream();
        StringBinarySerializer.Serialize(file, package);
        // Whatever resource is asked for, the answer is this package, and the one file listed has
        // the name of its bundle. Each request gets a new stream that starts at 0. ToArray also
        // works on a closed MemoryStream, so a request after this method has returned would still
        // succeed.
        var settings = new TranslatorSettings(new LocaleSelector(new Locale(localeCode)))
        {
            FindResource = _ => Result<Stream, LoadError>.Success(new MemoryStream(file.ToArray())),
            GetLocaleFiles = _ => ["Main"],
        };
        var translator = new Translator(settings, new LocalizationSettings());
        // Loading happens here, before the first case, and so stays out of the times.
        translator.ReloadStrings();
        return translator;
    }
}
