using Brisko.Content.QLocalization;
using Brisko.Core;

namespace Lexaloo.Tests.Localisation;

public class TranslatorTest
{
    private static readonly LocStringAttributes Many = new() { Plural = Plural.Plural };

    [Fact]
    public void A_message_names_its_replacements_and_a_noun_agrees_with_its_count()
    {
        var translator = new PackageFolder()
            .With(
                "en_US/Main",
                (
                    "coins_left",
                    new()
                    {
                        Value = "{0} has {1} {2} left",
                        NamedParameters = new Dictionary<string, int>
                        {
                            ["who"] = 0,
                            ["count"] = 1,
                            ["coin"] = 2,
                        },
                    }
                ),
                ("coin", new() { Value = "coin", Variations = [new([Many], "coins")] })
            )
            .Load();

        // A name stays as its owner writes it.
        Assert.Equal("ada has 1 coin left", CoinsLeft("ada", 1));
        Assert.Equal("ada has 1200 coins left", CoinsLeft("ada", 1200));
        Assert.Equal("{who} has {count} {coin} left", translator.GetOriginalString("Main", "coins_left"));
        Assert.Equal("{0} has {1} {2} left", translator.T("Main", "coins_left"));

        string CoinsLeft(string who, int count) =>
            translator.TNamed(
                "Main",
                "coins_left",
                new Dictionary<string, object?>
                {
                    ["who"] = who,
                    ["count"] = count,
                    ["coin"] = translator.TK("Main", "coin", count),
                    ["nobody"] = "asks for this",
                }
            );
    }

    [Theory]
    [InlineData("en_US", "{0} won", "alice", "alice won")]
    [InlineData("en_US", "{0} won", "a", "a won")]
    [InlineData("en_US", "Score: { 0 }{+0}", 3, "Score: 33")]
    [InlineData("en_US", "{5}{-1}{ x }{}{{0}}", 3, "{5}{-1}{x}{}{{0}}")]
    [InlineData("en_US", "a { b {0", 3, "a  b 0")]
    [InlineData("en_US", "} {0}", null, "} ")]
    [InlineData("de_DE", "Schnitt {0}", 1.1 + 2.2, "Schnitt 3,3")]
    [InlineData("fr_FR", "près de{0}", "Paris", "près deParis")]
    [InlineData("fr_FR", "Écrire à {0}", "Le N.", "Écrire à Le N.")]
    [InlineData("it_IT", "Scrivi a {0}", "La Rossa", "Scrivi a La Rossa")]
    public void Placeholders_are_filled(string locale, string message, object? replacement, string expected)
    {
        var translator = new PackageFolder()
            .With(locale + "/Main", ("message", new() { Value = message }))
            .Load(locale);
        Assert.Equal(expected, translator.T("Main", "message", replacement));
    }

    [Theory]
    [InlineData("Vai a {0}", "la casa", "Vai alla casa")]
    [InlineData("L'ombra di {0}", "l'amico", "L'ombra dell'amico")]
    [InlineData(" {0}", "il gatto", " il gatto")]
    [InlineData("per  {0}", "il gatto", "per  il gatto")]
    public void The_article_of_a_noun_joins_the_word_before_it(string message, string noun, string expected)
    {
        var translator = new PackageFolder()
            .With("it_IT/Main", ("message", new() { Value = message }), ("noun", new() { Value = noun }))
            .Load("it_IT");
        Assert.Equal(expected, translator.T("Main", "message", translator.TK("Main", "noun", 1)));
    }

    [Fact]
    public void A_message_decides_case_possession_and_silence_of_its_nouns()
    {
        var genitive = new LocStringAttributes { Case = Case.Genitive };
        var translator = new PackageFolder()
            .With(
                "en_US/Main",
                ("cat", new() { Value = "cat", Variations = [new([genitive], "of cat")] }),
                ("Anna", new() { Value = "Anna" }),
                (
                    "owner",
                    new() { Value = "{0} {1}", ReplacementAttributes = [new() { IsPossessive = true }, genitive] }
                ),
                (
                    "only_number",
                    new()
                    {
                        Value = "one",
                        Variations = [new([Many], "many{0}")],
                        ReplacementAttributes = [new() { IsSilent = true }],
                    }
                ),
                ("by_form", new() { Value = "?", Variations = [new([genitive], "tail {0}")] })
            )
            .Load();
        var cats = translator.TK("Main", "cat", 2);

        Assert.Equal("Anna's of cat", translator.T("Main", "owner", translator.TK("Main", "Anna"), cats));
        Assert.Equal("tail of cat", translator.T("Main", "by_form", cats));
        object?[] replacements = [cats];
        Assert.Equal("many", translator.T("Main", "only_number", replacements));
        Assert.Same(cats, replacements[0]);
        Assert.Equal("cat", cats.ToString());
    }

    [Fact]
    public void What_is_missing_shows_its_key()
    {
        var translator = new PackageFolder().With("en_US/Main", ("empty", new() { Value = "" })).Load();

        Assert.Equal("[empty]", translator.T("Main", "empty"));
        Assert.Equal("[hello]", translator.T("Main", "hello", 1));
        Assert.Equal("hello", translator.T("Shop", "hello", 1));
        Assert.Equal("", translator.TK("Shop", "coin", 2).ToString());
        Assert.True(translator.Exists("Main", "empty"));
        Assert.False(translator.Exists("Main", "hello"));
        Assert.False(translator.Exists("Shop", "hello"));
        Assert.False(translator.Exists("Shop"));
    }

    [Fact]
    public void One_bundle_is_loaded_anew_and_a_damaged_file_changes_nothing()
    {
        var folder = new PackageFolder()
            .With("en_US/Main", ("hello", new() { Value = "Hello" }), ("old", new() { Value = "Old" }))
            .With("en_US/Shop", ("buy", new() { Value = "Buy" }));
        var translator = folder.Load();

        folder
            .With("en_US/Main", ("hello", new() { Value = "Hi" }))
            .With("en_US/Shop", ("buy", new() { Value = "Get" }));
        Assert.True(translator.ReloadStrings(null, "Main").IsSuccessful);
        Assert.Equal(["Hi", "[old]", "Buy"], Texts());

        folder.Files["en_US/Main"] = folder.Files["en_US/Main"][..^1];
        Assert.Equal(LoadError.InvalidFormat, translator.ReloadStrings().ErrorInfo!.Error);
        Assert.Equal(["Hi", "[old]", "Buy"], Texts());

        translator.UnloadStrings(null, "Main");
        Assert.Equal(["hello", "old", "Buy"], Texts());

        IEnumerable<string> Texts() =>
            [translator.T("Main", "hello"), translator.T("Main", "old"), translator.T("Shop", "buy")];
    }

    [Fact]
    public void Without_a_list_of_files_the_manifest_tells_them()
    {
        var folder = new PackageFolder().With("Main", ("hello", new() { Value = "Hello" }));
        folder.Files["Texts/Main/en_US"] = folder.Files["Main"];
        folder.Files["manifest"] = "Texts/Main\r\n\r\n"u8.ToArray();
        var settings = new TranslatorSettings(folder.Locales) { FindResource = folder.Find };
        var translator = new Translator(settings, new LocalizationSettings { ManifestFile = "manifest" });

        Assert.True(translator.ReloadStrings().IsSuccessful);
        Assert.Equal("Hello", translator.T("Main", "hello"));

        var lost = new Translator(settings, new LocalizationSettings());
        Assert.Equal(LoadError.NotFound, lost.ReloadStrings().ErrorInfo!.Error);
    }

    [Fact]
    public void The_container_translates_once_it_is_told_where_the_files_are()
    {
        var folder = new PackageFolder().With("en_US/Main", ("hello", new() { Value = "Hello" }));
        var builder = new Plenk.Builder(new PlenkSettings("7", "77", "1.2.3"));
        builder.Register<PlenkDependencyContentLocalization>();
        using (var lost = builder.Build(validateDependencyUnions: true))
            Assert.Equal("", lost.Get<TranslatorBase>().T("Main", "hello"));

        builder.AddDecorator<TranslatorSettings>(
            (_, settings) => settings with { FindResource = folder.Find, GetLocaleFiles = _ => folder.Files.Keys }
        );
        using var kit = builder.Build(validateDependencyUnions: true);
        var translator = kit.Get<TranslatorBase>();
        Assert.True(translator.ReloadStrings().IsSuccessful);
        Assert.Equal("Hello", translator.T("Main", "hello"));
    }
}
