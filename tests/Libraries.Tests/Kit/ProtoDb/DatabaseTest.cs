/*
 * Checks the database that features query: loading and reloading files, lookup by type and id,
 * conversion of settings, and overrides. Load writes records to a temporary file and has the
 * database read it, so the tests go through the real file path. A later load adds to or replaces
 * earlier records, and IsLoaded announces each stage. Shelf and RenamesDialogs are small helpers
 * for the override test.
 */
using Brisko.ProtoDB;

namespace Lexaloo.Tests.ProtoDb;

public sealed class DatabaseTest : IDisposable
{
    private static readonly ProtoDatabaseSerializer Serializer = new([
        .. ProtoDatabaseSerializer.KitRecordTypes,
        typeof(Prefab),
        typeof(Dialog),
        typeof(Shelf),
    ]);

    /// <summary>
    /// xUnit creates and disposes one instance per test, so each test has its own file, and Dispose
    /// deletes it.
    /// </summary>
    private readonly string _path = Path.GetTempFileName();

    public void Dispose() => File.Delete(_path);

    [Fact]
    public void Features_read_their_tuning_and_follow_a_reload()
    {
        var database = new ProtoDatabase(Serializer);
        var heard = new List<string>();
        // Reads the setting inside the handler, to show what a feature would see at that very
        // moment.
        database.IsLoaded.Changed += (_, _) =>
            heard.Add($"loaded: {database.IsLoaded}, coins: {(int)database.GetSetting("coins")}");

        Assert.True(Load(database, Setting("coins", "25"), Setting("speed", "0.5")));
        Assert.True(Load(database, Setting("coins", "30")));
        database.Clear();

        // A reload first announces false while the old 25 is still readable, then true with 30.
        // After Clear the record is already gone when false is announced, and a missing setting
        // converts to 0.
        Assert.Equal(
            [
                "loaded: True, coins: 25",
                "loaded: False, coins: 25",
                "loaded: True, coins: 30",
                "loaded: False, coins: 0",
            ],
            heard
        );
    }

    [Fact]
    public void A_file_without_a_record_leaves_the_one_of_an_earlier_file()
    {
        var database = new ProtoDatabase(Serializer);
        Load(database, Setting("coins", "25"), Setting("speed", "0.5"));
        Load(database, Setting("coins", "30"));
        // The second file holds only coins, yet speed survives: loading merges by id and does not
        // start from nothing.
        Assert.Equal(0.5f, database.GetSetting("speed"));
    }

    [Fact]
    public void Nothing_of_a_bad_file_is_taken()
    {
        var database = new ProtoDatabase(Serializer);
        Load(database, Setting("coins", "25"));

        Write(Setting("coins", "30"), Setting("speed", "0.5"));
        // Cuts off the last byte only. The coins record comes first and is still whole, so the old
        // value 25 below shows that not even the readable part was taken.
        File.WriteAllBytes(_path, File.ReadAllBytes(_path)[..^1]);

        Assert.False(database.LoadFile(_path));
        Assert.False(database.IsLoaded.Value);
        Assert.Equal("25", database.GetSetting("coins"));
        // A missing file and an empty path are reported by false as well, not by an exception.
        Assert.False(database.LoadFile(_path + ".missing"));
        Assert.False(database.LoadFile(""));
    }

    [Fact]
    public void Records_are_found_by_type_and_by_the_types_they_derive_from()
    {
        var database = new ProtoDatabase(Serializer);
        Load(database, Setting("coins", "25"), new Dialog { Id = "shop" }, new Prefab { Id = "board" });

        Assert.Equal(["shop", "board"], database.GetDataByType<Prefab>().Keys);
        // Repeated queries return the same cached dictionary, so it has to be brought up to date
        // by a load; the last check of this test relies on that.
        Assert.Same(database.GetDataByType<Prefab>(), database.GetDataByType<Prefab>());
        Assert.NotNull(database.GetDataByTypeAndId<Prefab>("shop"));
        // The lookup works in one direction: the dialog is found as a Prefab, but a plain Prefab
        // is not a Dialog.
        Assert.Null(database.GetDataByTypeAndId<Dialog>("board"));
        Assert.Null(database.GetSetting("shop"));

        Load(database, new Prefab { Id = "rack" });
        Assert.Equal(["shop", "board", "rack"], database.GetDataByType<Prefab>().Keys);
    }

    /// <summary>
    /// Expected bool, int and float for each text. Only "true" in any case and "1" are true; 2 is
    /// not. Spaces around a value are ignored. In "1,5" the comma passes as a group separator for
    /// the float, giving 15, but not for the int. 9999999999 is too large for an int and gives 0.
    /// </summary>
    [Theory]
    [InlineData("TRUE", true, 0, 0f)]
    [InlineData(" true ", true, 0, 0f)]
    [InlineData("1", true, 1, 1f)]
    [InlineData("0", false, 0, 0f)]
    [InlineData("2", false, 2, 2f)]
    [InlineData("yes", false, 0, 0f)]
    [InlineData(" -12 ", false, -12, -12f)]
    [InlineData("12a", false, 0, 0f)]
    [InlineData("1,5", false, 0, 15f)]
    [InlineData("9999999999", false, 0, 9999999999f)]
    [InlineData("", false, 0, 0f)]
    [InlineData(null, false, 0, 0f)]
    public void A_setting_converts_to_what_its_text_says(string? text, bool flag, int number, float real)
    {
        var setting = text is null ? null : Setting("any", text);
        // The type of the expected value picks the implicit conversion, and each one also has to
        // accept a null setting.
        Assert.Equal(flag, setting);
        Assert.Equal(number, setting);
        Assert.Equal(real, setting);
        // As text the value comes back with its spaces untouched, but an empty text becomes null.
        Assert.Equal(text == "" ? null : text, setting);
    }

    [Fact]
    public void An_override_is_announced_once_the_records_that_stand_on_it_are_fixed_up()
    {
        var overrides = new RenamesDialogs();
        var database = new ProtoDatabase(Serializer, overrides, enableUsedByMap: true);
        Load(database, new Dialog { Id = "shop", Path = "old" }, new Shelf { Id = "shelf", DialogId = "shop" });
        var shelf = database.GetDataByTypeAndId<Shelf>("shelf")!;
        Assert.Equal("old", shelf.DialogPath);

        var variants = new Dictionary<string, object> { ["shop_name"] = "new" };
        IReadOnlyDictionary<string, object>? announced = null;
        database.Changed += (_, e) =>
        {
            announced = e.VariantsDict;
            // Checked inside the handler, because the shelf's copy of the path must already be
            // renewed when listeners hear of the override.
            Assert.Equal("new", shelf.DialogPath);
        };
        database.ApplyOverrides(variants);

        // Also proves that the handler ran, since announced would otherwise still be null.
        Assert.Same(variants, announced);
        // An overrides object belongs to one database; handing it to a second is refused.
        Assert.Throws<InvalidOperationException>(() => new ProtoDatabase(Serializer, overrides));
    }

    private static ProtoSetting Setting(string key, string text) => new() { Id = key, StringValue = text };

    private bool Load(ProtoDatabase database, params ProtoData[] records)
    {
        Write(records);
        return database.LoadFile(_path);
    }

    private void Write(params ProtoData[] records)
    {
        // File.Create empties an existing file, so each load sees only its own records. The file
        // is closed on return, before LoadFile opens it.
        using var file = File.Create(_path);
        Serializer.Serialize(file, records);
    }

    [ProtoClass(500)]
    private sealed class Shelf : ProtoData
    {
        [ProtoMember(1)]
        public string DialogId { get; set; } = "";

        public string? DialogPath { get; private set; }

        /// <summary>
        /// Copies a value out of another record, so the copy goes stale when the dialog changes
        /// unless the database runs the fixup again. A missing dialog gives null.
        /// </summary>
        public override void PostLoadFixup(IProtoDatabaseFixupMapper mapper) =>
            DialogPath = mapper.GetDataByTypeAndId<Dialog>(DialogId, Id)?.Path;
    }

    private sealed class RenamesDialogs : IExperimentOverrides
    {
        public IProtoDatabase? ProtoDB { get; set; }

        public bool TrackOriginalValues { get; set; }

        /// <summary>
        /// Changes the dialogs in place and returns only those. The shelf is not among them, so the
        /// database has to find out by itself that it depends on one. ProtoDB must be set before
        /// this runs; the test leaves that to the database.
        /// </summary>
        public IReadOnlyDictionary<string, ProtoData> Apply(IReadOnlyDictionary<string, object> variants)
        {
            var dialogs = ProtoDB!.GetDataByTypeUncached<Dialog>();
            foreach (var dialog in dialogs.Values)
                dialog.Path = (string)variants["shop_name"];
            return dialogs.ToDictionary(pair => pair.Key, pair => (ProtoData)pair.Value);
        }

        public void Clear() { }
    }
}
