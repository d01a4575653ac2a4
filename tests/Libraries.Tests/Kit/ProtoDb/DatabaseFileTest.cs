/*
 * Checks the binary format of the record database: exact bytes, round trips, input from other
 * writers, and refusal of bad files. Write and Read pass records through one shared serializer,
 * while Entry, Field and Hex build byte sequences by hand, including ones the serializer would not
 * write. Bad input has to end in an IOException, and a damaged file must not cause large
 * allocations either.
 */
using Brisko.ProtoDB;
using Brisko.ProtoDB.Expressions;
using Brisko.ProtoSerializer;

namespace Lexaloo.Tests.ProtoDb;

public class DatabaseFileTest
{
    /// <summary>
    /// The serializer knows only the record types listed here, so a test that writes another type
    /// has to add it. A type it does not know is read back as a bare ProtoData.
    /// </summary>
    private static readonly ProtoDatabaseSerializer Serializer = new([
        .. ProtoDatabaseSerializer.KitRecordTypes,
        typeof(Prefab),
        typeof(Dialog),
        typeof(Limit),
    ]);

    [Fact]
    public void A_setting_lies_under_its_id_in_an_envelope_that_tells_its_type()
    {
        var file = Write(new ProtoSetting { Id = "Foo", StringValue = "bar" });
        // In terms of the helpers below, these bytes are Field(1, [Field(1, "Foo"), Field(2,
        // Field(300, Field(2, "bar")))]): an entry with an id and an envelope, in which field
        // number 300 tells that the record is a setting. Files already written depend on this
        // layout.
        Assert.Equal("0A0F0A03466F6F1208E212051203626172", Convert.ToHexString(file));

        var setting = Assert.IsType<ProtoSetting>(Read(file)["Foo"]);
        Assert.Equal("bar", setting.StringValue);
        Assert.Equal("[ProtoSetting : \"Foo\" (not cloned)]", setting.ToString());
    }

    [Fact]
    public void Every_kind_of_field_comes_back_as_it_was_written()
    {
        // Sunday (0), false, the empty tab and the empty Limit are values that a writer skipping
        // defaults could lose, and -1 covers negative numbers.
        var dialog = new Dialog
        {
            Id = "Shop",
            Path = "Dialogs/Shop",
            Style = DayOfWeek.Friday,
            Blocker = DayOfWeek.Sunday,
            Rank = -1,
            Cooldown = -1,
            Volume = 0.25f,
            IsShown = false,
            Tabs = ["coins", ""],
            Limits = [new Limit { Days = 7 }, new Limit()],
            Condition = new ProtoExpression { RPNStream = [2.5, new Variant(), true] },
        };
        var dataOverride = new ProtoDataOverride
        {
            Id = "Test",
            OverrideKeyValuePairs = [new() { Key = "a", Value = "1" }, new() { Key = "a", Value = "2" }],
            OverrideBinaries = [new() { Key = "b", Value = [3, 4] }],
        };

        var records = Read(Write(dialog, dataOverride));

        Assert.Equivalent(dialog, records["Shop"], strict: true);
        var overrideRead = Assert.IsType<ProtoDataOverride>(records["Test"]);
        // Key "a" was written twice with the values 1 and 2; the lookup returns the first.
        Assert.Equal("1", overrideRead.GetValueForString("a"));
        Assert.Equal([3, 4], overrideRead.GetBinaryForString("b"));
        Assert.Null(overrideRead.GetValueForString("c"));
    }

    public static TheoryData<string, string?> Settings =>
        new()
        {
            // An empty text is stored, a missing one is not.
            { "1200", "" },
            { "", null },
            // Fields of another version, of each wire type, stand before the text.
            { "2805" + "290102030405060708" + "2A0101" + "2D01020304" + "120178", "x" },
            // Bytes that are no text.
            { "1202C328", "\uFFFD(" },
        };

    [Theory]
    [MemberData(nameof(Settings))]
    public void Settings_are_read_as_other_writers_may_write_them(string setting, string? text) =>
        Assert.Equal(text, Assert.IsType<ProtoSetting>(Read(Entry(Field(300, Hex(setting))))["a"]).StringValue);

    [Fact]
    public void A_record_of_an_unknown_type_is_only_its_id()
    {
        // Three ways to lack a known type: an unknown field number in the envelope, an empty
        // envelope, and no envelope at all.
        foreach (var entry in new[] { Entry(Field(999, Hex("0101"))), Entry([]), Field(1, Field(1, "a"u8)) })
        {
            var record = Read(entry)["a"];
            // Compares the exact type, since a derived record would also pass as a ProtoData.
            Assert.Equal(typeof(ProtoData), record.GetType());
            Assert.Equal("a", record.Id);
        }
    }

    [Fact]
    public void An_empty_file_holds_no_records() => Assert.Empty(Read([]));

    /// <summary>
    /// Each row pairs the start of the expected message with the bytes that cause it. In the first,
    /// the entry announces 15 bytes but only 4 follow; the second announces 4294967295. The row
    /// with ten 0x80 bytes has a varint that runs past the ten bytes protobuf allows. An entry that
    /// announces 4 or 2 bytes around a field of 3 ends too late or too early.
    /// </summary>
    public static TheoryData<string, byte[]> BadFiles =>
        new()
        {
            { "Not enough data in stream", Hex("0A0F0A03466F") },
            { "Not enough data in stream", Hex("0AFFFFFFFF0F") },
            { "Malformed varint", Hex("0A0F0A") },
            { "Malformed varint", [0x08, .. Enumerable.Repeat((byte)0x80, 10), 0x00] },
            // A message that ends before or after its last field.
            { "While parsing a protocol message", Hex("0A040A0161") },
            { "While parsing a protocol message", Hex("0A020A0161") },
            { "A record has no id", Field(1, Field(2, [])) },
            { "Two records have the id a", [.. Entry([]), .. Entry([])] },
            // A file cut short and filled up with zeros must not pass for a smaller database.
            { "Malformed field number", [.. Entry([]), 0, 0, 0, 0] },
            { "A Limit stands in place of a Dialog", Entry(Field(310, Field(103, Field(49, Field(102, []))))) },
        };

    [Theory]
    [MemberData(nameof(BadFiles))]
    public void A_bad_file_is_refused_with_its_reason(string reason, byte[] file) =>
        Assert.StartsWith(reason, Assert.ThrowsAny<IOException>(() => Read(file)).Message);

    [Fact]
    public void Endless_input_is_refused()
    {
        // The stream never ends, so the reader has to give up by itself; reading until the end
        // would hang the test.
        using var endless = new EndlessStream();
        Assert.Throws<IOException>(() => Serializer.Deserialize(endless));
    }

    [Fact]
    public void Endless_nesting_is_refused()
    {
        byte[] dialog = [];
        // Each round wraps the bytes in three more fields, so 100 rounds give 300 levels, far
        // beyond the limit of 64. Without a limit, recursive reading could overflow the stack,
        // which .NET cannot catch.
        for (var depth = 0; depth < 100; depth++)
            dialog = Field(310, Field(103, Field(49, dialog)));
        var error = Assert.ThrowsAny<IOException>(() => Read(Entry(dialog)));
        Assert.Equal("Messages are nested more than 64 deep", error.Message);
    }

    [Fact]
    public void A_damaged_file_is_read_or_refused_but_never_does_harm()
    {
        var file = Write(
            new ProtoSetting { Id = "Foo", StringValue = "bar" },
            new Dialog
            {
                Id = "Shop",
                Path = "Dialogs/Shop",
                Rank = 3,
                Tabs = ["coins", "gems"],
                Limits = [new Limit { Days = 7 }],
                Condition = new ProtoExpression { RPNStream = [1.5, 2, true] },
            },
            new ProtoDataOverride { Id = "Test", OverrideBinaries = [new() { Key = "b", Value = [3, 4] }] }
        );
        var refused = 0;
        foreach (var copy in Damage.CopiesOf(file))
        {
            // Counted for this thread alone, so tests running in parallel do not disturb the
            // figure.
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            try
            {
                // Only an IOException from reading counts as a refusal; any other exception from
                // Read fails the test. Evaluating a damaged condition may throw, and
                // Record.Exception swallows that.
                foreach (var dialog in Read(copy).Values.OfType<Dialog>())
                    Record.Exception(() => dialog.Condition?.RPNEvaluate(new ProtoExpressionEvalContext(null)));
            }
            catch (IOException)
            {
                refused++;
            }
            // Applies to copies that were read and to those refused, so a damaged length must not
            // lead to a huge buffer.
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - allocated, 0, 1_000_000);
        }
        // Guards against an empty pass: at least one copy must have been refused.
        Assert.NotEqual(0, refused);
    }

    private static byte[] Write(params ProtoData[] records)
    {
        using var file = new MemoryStream();
        Serializer.Serialize(file, records);
        return file.ToArray();
    }

    private static Dictionary<string, ProtoData> Read(byte[] file) => Serializer.Deserialize(new MemoryStream(file));

    /// <summary>
    /// Builds one file entry with the id "a" and the given envelope; entries joined one after
    /// another form a file.
    /// </summary>
    private static byte[] Entry(byte[] envelope) => Field(1, [.. Field(1, "a"u8), .. Field(2, envelope)]);

    /// <summary>
    /// Nested messages, text and raw bytes share the length-delimited wire type, so calls can be
    /// nested to build any message from them.
    /// </summary>
    private static byte[] Field(int number, ReadOnlySpan<byte> content)
    {
        var writer = new ProtoWriter();
        writer.WriteFieldHeader(number, WireType.String);
        writer.WriteBytes(content);
        return writer.WrittenBytes.ToArray();
    }

    private static byte[] Hex(string bytes) => Convert.FromHexString(bytes);
}
