using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Common.Json.Converters;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;

namespace Lexaloo.Tests.JsonSettings;

public sealed class ConvertersTest : IDisposable
{
    /// <summary>Members that start with a value, so that a failed reading shows.</summary>
    private sealed class Members
    {
        public Pid Pid { get; set; } = new(99);
        public HqxId User { get; set; } = new(99);
        public HqxId? OptionalUser { get; set; } = new HqxId(99);
        public GuildId Guild { get; set; } = new(99);
        public GuildId? OptionalGuild { get; set; } = new GuildId(99);
        public Cas Cas { get; set; } = new(99);
        public StringEnum<LocaleCode> Locale { get; set; } = new(LocaleCode.PT);
        public StringEnum<LocaleCode>? OptionalLocale { get; set; } = new StringEnum<LocaleCode>(LocaleCode.PT);

        [JsonConverter(typeof(UnixTimestampConverter))]
        public long? Time { get; set; } = 99;

        [JsonConverter(typeof(StringBooleanJsonConverter))]
        public bool? Flag { get; set; }

        public Observable<bool> Sound { get; } = new(true);
        public Observable<int> Coins { get; } = new(99);
        public Observable<long> Score { get; } = new(99);
        public Observable<float> Volume { get; } = new(99);
        public Observable<string?> Name { get; } = new("99");
        public Observable<HqxId> Friend { get; } = new(new HqxId(99));
        public Observable<int[]?> Rounds { get; } = new([99]);

        public int Last { get; set; }
    }

    private readonly RecordedLog _log = new();

    public void Dispose() => _log.Dispose();

    [Theory]
    [InlineData("Pid", "0", 0L)]
    [InlineData("Pid", "'7'", 7L)]
    [InlineData("Pid", "''", 0L)]
    [InlineData("Pid", "7.9", 7L)]
    [InlineData("Pid", "null", 99L, "Value  of Type  is not supported for parsing Pids.")]
    [InlineData("Pid", "true", 99L, "Value True of Type System.Boolean is not supported for parsing Pids.")]
    [InlineData("User", "-7", 0L)]
    [InlineData("User", "'7'", 7L)]
    [InlineData("OptionalUser", "7", 7L)]
    [InlineData("OptionalUser", "null", null)]
    [InlineData("Guild", "null", 0L)]
    [InlineData("OptionalGuild", "null", null)]
    [InlineData("OptionalGuild", "0", 0L)]
    [InlineData("OptionalGuild", "'7'", 7L)]
    [InlineData(
        "OptionalGuild",
        "false",
        99L,
        "of Type System.Boolean is not supported for parsing nullable GuildIds."
    )]
    [InlineData("Cas", "-7", -7L)]
    [InlineData("Cas", "true", 0L)]
    [InlineData("Cas", "{'a': [1]}", 0L)]
    [InlineData("Locale", "'de'", "DE")]
    [InlineData("Locale", "'DE'", "Invalid(DE)")]
    [InlineData("Locale", "3", "Invalid(3)")]
    [InlineData("Locale", "null", "Invalid()")]
    [InlineData("OptionalLocale", "null", null)]
    [InlineData("Time", "1700000000", 1700000000L)]
    [InlineData("Time", "'1700000000'", 1700000000L)]
    [InlineData("Time", "1700000000.9", 1700000000L)]
    [InlineData("Time", "'2023-11-14T22:13:20Z'", 1700000000L)]
    [InlineData("Time", "''", null)]
    [InlineData("Time", "null", null)]
    [InlineData("Time", "'soon'", null, "String value soon at path Time is in unsupported DateTime format!")]
    [InlineData("Time", "true", null, "Value True of Type System.Boolean at path Time is not supported")]
    [InlineData("Flag", "' YES '", true)]
    [InlineData("Flag", "0", false)]
    [InlineData("Flag", "2", true)]
    [InlineData("Flag", "null", null)]
    [InlineData("Flag", "'maybe'", null, "maybe")]
    [InlineData("Sound", "null", false)]
    [InlineData("Sound", "'false'", true)]
    [InlineData("Coins", "'5'", 5)]
    [InlineData("Coins", "2.5", 2)]
    [InlineData("Coins", "'five'", 99, "Error trying to serialize Observable<System.Int32>: System.FormatException")]
    [InlineData("Coins", "[5]", 99, "Error trying to serialize Observable<System.Int32>: ")]
    [InlineData("Score", "5", 5L)]
    [InlineData("Score", "'5'", 99L)]
    [InlineData("Volume", "1", 1f)]
    [InlineData("Name", "{'first': 'Ada'}", "99")]
    [InlineData("Friend", "7", 7L)]
    [InlineData("Friend", "true", 99L, "Value True of Type System.Boolean is not supported for parsing HqxIds.")]
    [InlineData("Rounds", "null", "null")]
    public void Values_are_read_however_they_are_written(
        string name,
        string json,
        object? expected,
        string? error = null
    )
    {
        var members = JsonConvert.DeserializeObject<Members>(
            $"{{'{name}': {json}, 'Last': 1}}",
            LexaJsonSerializer.Settings
        )!;

        var value = typeof(Members).GetProperty(name)!.GetValue(members);
        Assert.Equal(Convert.ToString(expected), Convert.ToString(value));
        Assert.Equal(1, members.Last);
        Assert.Equal(error is not null, _log.Texts.Any(text => text.Contains(error ?? "Failed")));
    }

    private sealed class Settings
    {
        public Observable<Sound?> Sound { get; } = new(new Sound { Volume = 5, Theme = "sea" });
    }

    private sealed class Sound
    {
        public int Volume { get; set; }
        public string? Theme { get; set; }
    }

    [Fact]
    public void A_record_in_an_observable_is_filled_in_place()
    {
        var settings = new Settings();
        var (observable, sound, changes) = (settings.Sound, settings.Sound.Value, 0);
        settings.Sound.Changed += (_, _) => changes++;

        Assert.True(LexaJsonSerializer.TryMerge(settings, """{"Sound": {"Volume": 0}}"""));

        Assert.Same(observable, settings.Sound);
        Assert.Same(sound, settings.Sound.Value);
        Assert.Equal((0, "sea", 0), (sound!.Volume, sound.Theme, changes));
    }

    private sealed record Badge(int Identifier, string Name) : IIdentifiable<int>;

    private sealed class Badges
    {
        [JsonConverter(typeof(ListDictionaryConverterBase<ObservableDictionary<int, Badge>, int, Badge>))]
        public ObservableDictionary<int, Badge> Earned { get; } = new() { [1] = new(1, "old"), [2] = new(2, "old") };
    }

    [Theory]
    [InlineData("[{'Identifier': 2, 'Name': 'new'}, {'Identifier': 3, 'Name': 'new'}]", "1 old, 2 new, 3 new")]
    [InlineData("[]", "1 old, 2 old")]
    [InlineData("null", "1 old, 2 old")]
    [InlineData(
        "[{'Identifier': 1, 'Name': 'a'}, {'Identifier': 1, 'Name': 'b'}]",
        "1 b, 2 old",
        "Duplicate key found in serialization 1"
    )]
    [InlineData("[{'Identifier': 1, 'Name': 'a'}, null]", "1 a, 2 old", "There is an empty entry")]
    public void A_stored_list_is_added_to_the_dictionary(string json, string expected, string? error = null)
    {
        var badges = new Badges();
        Assert.True(LexaJsonSerializer.TryMerge(badges, $"{{'Earned': {json}}}"));

        Assert.Equal(
            expected,
            string.Join(", ", badges.Earned.Values.Select(badge => $"{badge.Identifier} {badge.Name}"))
        );
        Assert.Equal(error is null ? 0 : 1, _log.Texts.Length);
        Assert.All(_log.Texts, text => Assert.Contains(error!, text));
    }
}
