using System.Runtime.Serialization;
using System.Text;
using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Common.Json.Converters;
using Lexaloo.Common.Observables;
using Newtonsoft.Json;

namespace Lexaloo.Tests.JsonSettings;

public sealed class SettingsTest : IDisposable
{
    public enum Prize
    {
        Invalid,

        [EnumMember(Value = "coin")]
        Coin,
    }

    /// <summary>What any of the settings can write and read.</summary>
    public class Letter
    {
        [JsonProperty("text")]
        public string? Text { get; set; }

        public int Points { get; set; }
        public long? Count { get; set; }
        public bool IsVowel { get; set; }
        public double Frequency { get; set; }
        public decimal Price { get; set; }
        public DateTime Added { get; set; }
        public Prize Prize { get; set; }
        public int[]? Places { get; set; }
        public Dictionary<string, Letter>? Variants { get; set; }
    }

    /// <summary>What the back end sends, with the identifiers and the enumerations of the app.</summary>
    public class Player : Letter
    {
        public Pid Account { get; set; }
        public HqxId User { get; set; }
        public HqxId? Friend { get; set; }
        public GuildId? Guild { get; set; }
        public StringEnum<Prize> Won { get; set; }
        public StringEnum<Prize>? Next { get; set; }
        public Dictionary<HqxId, int>? Scores { get; set; }

        [JsonConverter(typeof(UnixTimestampConverter))]
        public long? LastSeen { get; set; }

        [JsonConverter(typeof(StringBooleanJsonConverter))]
        public bool? IsOnline { get; set; }
    }

    public sealed class Rival : IIdentifiable<HqxId>
    {
        public HqxId Identifier { get; set; }
        public int Wins { get; set; }
    }

    /// <summary>What a manager keeps on the device.</summary>
    public sealed class Model : Player
    {
        public Cas Version { get; set; }
        public Observable<int> Coins { get; } = new(100);
        public Observable<int?> Gems { get; } = new();
        public Observable<bool> HasSound { get; } = new(true);
        public Observable<string?> Name { get; } = new();
        public Observable<HqxId> Opponent { get; } = new();
        public Observable<DateTime> Renewed { get; } = new();
        public Observable<List<int>?> Rounds { get; } = new();
        public Observable<Letter?> LastLetter { get; } = new();

        [JsonConverter(typeof(ListDictionaryConverter<HqxId, Rival>))]
        public Dictionary<HqxId, Rival> Rivals { get; } = [];
    }

    private readonly RecordedLog _log = new();

    public void Dispose() => _log.Dispose();

    private static Letter ALetter() => Fill(new Letter());

    private static Player APlayer() => FillPlayer(new Player());

    private static Model AModel()
    {
        var model = FillPlayer(new Model());
        model.Version = new Cas(7);
        model.Coins.Value = 0;
        model.Gems.Value = 3;
        model.HasSound.Value = false;
        model.Name.Value = "2026-05-01T12:00:00";
        model.Opponent.Value = new HqxId(43);
        model.Renewed.Value = new DateTime(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);
        model.Rounds.Value = [3, 1];
        model.LastLetter.Value = ALetter();
        model.Rivals[new HqxId(9)] = new Rival { Identifier = new HqxId(9), Wins = 2 };
        return model;
    }

    private static T Fill<T>(T letter)
        where T : Letter
    {
        letter.Text = "2026-05-01T12:00:00Z";
        letter.Points = -3;
        letter.Count = long.MaxValue;
        letter.IsVowel = true;
        letter.Frequency = 0.1;
        letter.Price = 1.10m;
        letter.Added = new DateTime(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);
        letter.Prize = Prize.Coin;
        letter.Places = [1, 0];
        letter.Variants = new Dictionary<string, Letter> { ["é"] = new() { Text = "É" } };
        return letter;
    }

    private static T FillPlayer<T>(T player)
        where T : Player
    {
        Fill(player);
        player.Account = new Pid(41);
        player.User = new HqxId(42);
        player.Guild = default(GuildId);
        player.Won = new StringEnum<Prize>(Prize.Invalid, "mystery");
        player.Next = Prize.Coin.WrapStringEnum();
        player.Scores = new Dictionary<HqxId, int> { [new HqxId(42)] = 311 };
        player.LastSeen = 1700000000;
        player.IsOnline = false;
        return player;
    }

    public static TheoryData<string, object> Records() =>
        new()
        {
            { nameof(LexaJsonSerializer.LocDictionarySettings), ALetter() },
            { nameof(LexaJsonSerializer.ServerResponseSettings), APlayer() },
            { nameof(LexaJsonSerializer.Settings), AModel() },
            { nameof(LexaJsonSerializer.LocalStorageSettings), AModel() },
        };

    [Theory]
    [MemberData(nameof(Records), DisableDiscoveryEnumeration = true)]
    public void Records_come_back_as_they_were(string name, object record)
    {
        var settings = (JsonSerializerSettings)typeof(LexaJsonSerializer).GetProperty(name)!.GetValue(null)!;

        var json = JsonConvert.SerializeObject(record, settings);
        var read = JsonConvert.DeserializeObject(json, record.GetType(), settings);

        Assert.Empty(_log.Texts);
        Assert.Equivalent(record, read, strict: true);
        Assert.Equal(json, JsonConvert.SerializeObject(read, settings));
    }

    public sealed class Popup : NestedSelfObservable, IIdentifiable<long>
    {
        public long Identifier { get; set; }
        public readonly Observable<int> ShownCount = new();
    }

    /// <summary>A document that is stored whenever anything in it changes.</summary>
    public sealed class Document : NestedSelfObservable
    {
        public readonly Popup Tip = new();
        public NestedObservableHashSet<string> Blocked { get; } = [];
        public NestedObservableDictionary<string, Popup> Offers { get; } = [];

        [JsonConverter(typeof(ListDictionaryConverterBase<NestedObservableDictionary<long, Popup>, long, Popup>))]
        public NestedObservableDictionary<long, Popup> Games { get; } = [];
    }

    [Fact]
    public void A_document_that_was_read_still_tells_of_every_change()
    {
        const string json =
            """{"Tip":{"ShownCount":1,"Identifier":0},"Blocked":["Bob"],"Offers":{"sale":{"ShownCount":2,"Identifier":0}},"Games":[{"ShownCount":3,"Identifier":5}]}""";

        var read = JsonConvert.DeserializeObject<Document>(json, LexaJsonSerializer.Settings)!;
        var changes = 0;
        read.Changed += (_, _) => changes++;

        Assert.Equal(json, JsonConvert.SerializeObject(read, LexaJsonSerializer.Settings));
        read.Tip.ShownCount.Value++;
        read.Offers["sale"].ShownCount.Value++;
        read.Games[5].ShownCount.Value++;
        Assert.Equal(3, changes);
    }

    private sealed class Preferences
    {
        public bool HasSound { get; set; } = true;
        public int Volume { get; set; } = 5;
        public string? Theme { get; set; } = "sea";
        public bool IsMuted { get; set; }
        public int Opened { get; set; }
    }

    [Fact]
    public void Models_are_stored_without_defaults_but_keep_what_was_switched_off()
    {
        var off = new Preferences
        {
            HasSound = false,
            Volume = 0,
            Theme = null,
        };

        var stored = JsonConvert.SerializeObject(off, LexaJsonSerializer.LocalStorageSettings);

        Assert.Equal("""{"HasSound":false,"Volume":0,"Theme":null}""", stored);
        Assert.Equivalent(
            off,
            JsonConvert.DeserializeObject<Preferences>(stored, LexaJsonSerializer.LocalStorageSettings)
        );
        Assert.Contains("\"IsMuted\":false", JsonConvert.SerializeObject(off, LexaJsonSerializer.Settings));
    }

    [Fact]
    public void A_member_that_can_not_be_read_is_logged_and_the_others_are_read()
    {
        var player = JsonConvert.DeserializeObject<Player>(
            """{"text": "A", "Points": "many", "User": null, "Account": true, "Guild": [1, {"a": 2}], "Count": 3}""",
            LexaJsonSerializer.ServerResponseSettings
        )!;

        Assert.Equal(("A", 0, 3L), (player.Text, player.Points, player.Count));
        Assert.Equal(["Points", "User", "Account", "Guild"], _log.Texts.Select(text => text.Split(' ')[3]));
        Assert.EndsWith(
            "Null value at User. Not supported for parsing HqxIds, see HqxIdConverter for details and workaround.",
            _log.Texts[1]
        );
    }

    [Fact]
    public void An_alphabet_with_unknown_members_is_read_and_they_are_logged()
    {
        const string json = """{"colour": "red", "text": "A"}""";

        var letter = JsonConvert.DeserializeObject<Letter>(json, LexaJsonSerializer.LocDictionarySettings);

        Assert.Equal("A", letter!.Text);
        Assert.Contains("colour", Assert.Single(_log.Texts));
    }

    private sealed class Shelf
    {
        public int Opened { get; set; }
        public List<int> Tiles { get; } = [1, 2, 3];
        public ObservableList<int> Frames { get; } = [1];
        public HashSet<string> Seen { get; } = ["tip"];
        public Dictionary<string, int> Prices { get; } = new() { ["red"] = 1 };

        [JsonConverter(typeof(ListDictionaryConverter<HqxId, Rival>))]
        public Dictionary<HqxId, Rival> Rivals { get; } =
            new() { [new HqxId(1)] = new() { Identifier = new HqxId(1) } };
    }

    [Fact]
    public void A_new_model_ends_up_with_what_was_stored_and_a_living_one_with_both()
    {
        var settings = LexaJsonSerializer.LocalStorageSettings;
        var emptied = """{"Tiles":[],"Frames":[],"Seen":[],"Prices":{},"Rivals":[]}""";
        var grown = """{"Tiles":[3,4],"Frames":[2],"Seen":["ad"],"Prices":{"blue":2},"Rivals":[{"Identifier":2}]}""";

        var (full, living) = (new Shelf(), new Shelf());
        Assert.True(LexaJsonSerializer.TryFill(full, grown, settings));
        Assert.True(LexaJsonSerializer.TryMerge(living, emptied));

        Assert.Equal(grown, JsonConvert.SerializeObject(full, settings));
        Assert.Equal(
            emptied,
            JsonConvert.SerializeObject(JsonConvert.DeserializeObject<Shelf>(emptied, settings), settings)
        );
        Assert.Equal(JsonConvert.SerializeObject(new Shelf(), settings), JsonConvert.SerializeObject(living, settings));
        Assert.True(LexaJsonSerializer.TryMerge(living, grown));
        Assert.Equal([1, 2, 3, 3, 4], living.Tiles);
        Assert.Equal(["red", "blue"], living.Prices.Keys);
        Assert.Equal([new HqxId(1), new HqxId(2)], living.Rivals.Keys);
    }

    private sealed class Desk
    {
        public Shelf Shelf { get; set; } = new();
        public List<int> Drawers { get; set; } = [1];
        public int? Lamps { get; set; } = 1;
        public string? Owner { get; set; } = "Ann";
    }

    [Fact]
    public void No_stored_null_takes_the_place_of_an_object_or_a_collection()
    {
        const string text = """{"Shelf":null,"Drawers":null,"Lamps":null,"Owner":null}""";
        var desk = new Desk();
        Assert.True(LexaJsonSerializer.TryFill(desk, text, LexaJsonSerializer.LocalStorageSettings));
        Assert.NotNull(desk.Shelf);
        Assert.NotNull(desk.Drawers);
        Assert.Equal((null, null), (desk.Lamps, desk.Owner));
    }

    [Fact]
    public void Only_a_whole_text_fills_a_model()
    {
        const string text = """{"Opened":5,"Tiles":[4,{"x":1}],"Seen":["ad"]}""";
        var untouched = JsonConvert.SerializeObject(new Shelf());

        for (var length = 0; length < text.Length; length++)
            AssertRefused(text[..length]);
        foreach (var other in new[] { "", "null", "5", "[1]", text + "}", text + text, text.Replace(',', ';') })
            AssertRefused(other);

        var shelf = new Shelf();
        Assert.True(LexaJsonSerializer.TryFill(shelf, text, LexaJsonSerializer.Settings));
        Assert.Equal((5, "ad"), (shelf.Opened, Assert.Single(shelf.Seen)));

        void AssertRefused(string damaged)
        {
            var shelf = new Shelf();
            Assert.False(LexaJsonSerializer.TryFill(shelf, damaged, LexaJsonSerializer.Settings), damaged);
            Assert.Equal(untouched, JsonConvert.SerializeObject(shelf));
        }
    }

    [Fact]
    public void A_damaged_document_throws_nothing()
    {
        var document = JsonConvert.SerializeObject(AModel(), LexaJsonSerializer.Settings);

        foreach (var copy in Damage.CopiesOf(Encoding.UTF8.GetBytes(document)))
        {
            var text = Encoding.UTF8.GetString(copy);
            JsonConvert.DeserializeObject<Model>(text, LexaJsonSerializer.Settings);
            LexaJsonSerializer.TryFill(new Model(), text, LexaJsonSerializer.LocalStorageSettings);
        }
    }
}
