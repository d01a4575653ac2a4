using Brisko.ProtoDB;
using Lexaloo.Common.Configuration;
using Lexaloo.Common.Json;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;

namespace Lexaloo.Tests.Localisation;

public class LocUtilsTest
{
    private const string Wins = """
        {"en": {"singular": "win", "plural": "wins"}, "fr": {"singular": "victoire", "plural": "victoires"}}
        """;

    [Theory]
    [InlineData("en_US", LocaleCode.EN, "banner", "wins win wins")]
    [InlineData("en_GB", LocaleCode.EN, "banner", "wins win wins")]
    [InlineData("fr_FR", LocaleCode.FR, "banner_fr", "victoire victoire victoires")]
    [InlineData("pt_BR", LocaleCode.PT, "banner_pt", "  ")]
    [InlineData("ja_JP", LocaleCode.EN, "banner", "wins win wins")]
    public void The_app_speaks_the_players_language_or_English(
        string locale,
        LocaleCode language,
        string address,
        string zeroOneAndTwoWins
    )
    {
        using var app = new RunningApp(locale);
        var wins = JsonConvert.DeserializeObject<PluralizableLocaleMap>(Wins, LexaJsonSerializer.Settings);

        Assert.Equal(language, LocUtils.GetCurrentLocaleCode());
        Assert.Equal(address, LocUtils.SuffixAddressWithLoc("banner"));
        Assert.Equal(
            zeroOneAndTwoWins,
            string.Join(' ', new[] { 0, 1, 2 }.Select(count => LocUtils.PluralizeWithLocaleMap(wins, count)))
        );
    }

    [Fact]
    public void A_map_of_languages_is_written_with_their_short_names()
    {
        using var app = new RunningApp("de_DE", ("win", "Sieg {0}"));
        var map = app.Translator.TLocaleMap(new LocKey("Main", "win"), 3);

        Assert.Equal("""{"de":"Sieg 3"}""", JsonConvert.SerializeObject(map, LexaJsonSerializer.Settings));
        Assert.Equal("Sieg 3", LocUtils.ChooseFromLocaleMap(map));
    }

    [Theory]
    [InlineData("de_DE", LocaleCode.DE, "language_display_name_de")]
    [InlineData("en_US", LocaleCode.EN, "language_display_name_merged_en")]
    [InlineData("en_GB", LocaleCode.Invalid, "language_display_name_Invalid")]
    [InlineData("pt_br", LocaleCode.Invalid, "language_display_name_Invalid")]
    [InlineData(null, LocaleCode.Invalid, "language_display_name_Invalid")]
    public void The_languages_of_the_back_end_have_exact_codes(string? locale, LocaleCode code, string nameKey)
    {
        Assert.Equal(code, LocUtils.GetLocaleCodeFromLocale(locale));
        Assert.Equal(nameKey, LocUtils.GetLanguageDisplayLocKey(code));
    }

    [Fact]
    public void Nothing_is_said_before_the_app_runs()
    {
        Assert.Null(LocTimeUtils.SecondsAsFormattedString(5, 1));
        Assert.Equal("", LocTimeUtils.GetLocalizedTimeIntervalText(5, isCapitalized: true));
        Assert.Null(LocUtils.GetCountryLocalizedDisplayName("DE"));
        Assert.Empty(LocUtils.GetAllLocalizedCountryNamesSorted());
        Assert.Equal("en", LocUtils.GetCurrentLanguageCode());
    }

    [Fact]
    public void Countries_are_listed_in_the_players_language()
    {
        using var records = new CountryDatabase(
            new ProtoCountryInfo { Id = "US", CountryName = "United States" },
            new ProtoCountryInfo { Id = "AT", CountryName = "Austria" },
            new ProtoCountryInfo { Id = "ZZ", CountryName = "International" },
            new ProtoStateInfo { Id = "state_code_CA", StateName = "California" }
        );
        using (
            new RunningApp("de_DE", Name("us", "USA"), Name("at", "Österreich"), Name("zz", "Welt"))
            {
                ProtoDB = records.Database,
            }
        )
        {
            Assert.Equal(["Österreich", "USA"], LocUtils.GetAllLocalizedCountryNamesSorted());
            Assert.Equal("Austria", LocUtils.GetCountryEnglishName("Österreich"));
            Assert.Equal("", LocUtils.GetCountryEnglishName("Welt"));
            Assert.Equal("Austria", LocUtils.GetEnglishDisplayNameForCountryCode("at"));
            Assert.Equal("California", LocUtils.GetUSStateDisplayNameForCode("CA"));
        }
        using (new RunningApp("fr_FR", Name("us", "États-Unis"), Name("at", "Autriche")) { ProtoDB = records.Database })
            Assert.Equal(["Autriche", "États-Unis"], LocUtils.GetAllLocalizedCountryNamesSorted());

        static (string, string) Name(string country, string name) => ($"country_name_key_{country}", name);
    }

    /// <summary>A configuration database as it is downloaded.</summary>
    private sealed class CountryDatabase : IDisposable
    {
        private readonly string _file = Path.GetTempFileName();

        public CountryDatabase(params ProtoData[] records)
        {
            var serializer = new ProtoDatabaseSerializer([typeof(ProtoCountryInfo), typeof(ProtoStateInfo)]);
            using (var stream = File.Create(_file))
                serializer.Serialize(stream, records);
            Database = new ProtoDatabase(serializer);
            Assert.True(Database.LoadFile(_file));
        }

        public ProtoDatabase Database { get; }

        public void Dispose() => File.Delete(_file);
    }

    [Theory]
    [InlineData(LocaleCode.DE, "Woche")]
    [InlineData(LocaleCode.GB, "Week")]
    [InlineData(LocaleCode.FR, null)]
    [InlineData(LocaleCode.Invalid, null)]
    public void A_challenge_brings_its_title_in_each_language(LocaleCode locale, string? header)
    {
        var titles = JsonConvert.DeserializeObject<WeeklyChallengeTitleData>(
            """
            {
              "en": {"weekly_challenge_widget_v2": {"weekly_challenge_widget_header_text": "Week"}},
              "de": {"weekly_challenge_widget_v2": {"weekly_challenge_widget_header_text": "Woche"}}
            }
            """
        )!;

        Assert.Equal(header, titles.GetTexts(locale)?.WeeklyChallengeWidgetV2?.HeaderText);
    }
}
