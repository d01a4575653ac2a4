/*
 * Checks the binary format of a LocPackage, both byte for byte and against damage.
 * StringBinarySerializer writes a package and reads it back as a result that holds either the
 * package or an error. Bad input has to end in such an error, not in an exception, an endless read
 * or a huge allocation. Damage that gets past loading can still show up during translation, so one
 * test runs damaged files through both steps.
 */
using Brisko.Content.QLocalization;

namespace Lexaloo.Tests.Localisation;

public class PackageFormatTest
{
    [Fact]
    public void A_package_holds_its_texts_first_then_its_bundles()
    {
        var package = new LocPackage { Bundles = { ["M"] = [] } };
        package.Bundles["M"]["a"] = new LocString
        {
            Value = "A",
            Attributes = new() { IsObject = true },
            ReplacementAttributes = [new() { Gender = Gender.Feminine }],
            Variations = [new([new() { Plural = Plural.Few }], "B"), new([], "A")],
            NamedParameters = new Dictionary<string, int> { ["n"] = -1 },
        };

        var file = Write(package);

        // Each text is stored once with a zero byte behind it, which makes 4 bytes for A and B.
        // The second variation is "A" again and shares offset 00 with the value, while B is at 02.
        Assert.Equal(
            "01"
                + "04"
                + "41004200" // version, texts
                + "01"
                + "014D" // one bundle, M
                + "01"
                + "0161" // one text, a
                + "00"
                + "80808004"
                + "01"
                + "02" // its offset, its labels, those of its replacement
                + "02"
                + "01"
                + "8018"
                + "02"
                + "00"
                + "00" // its other forms
                + "01"
                + "016E"
                + "40", // its named replacement
            Convert.ToHexString(file)
        );
        // Reading and writing again must give the same bytes, which covers what the format stores
        // without comparing the objects member by member.
        Assert.Equal(file, Write(Read(file)));
    }

    /// <summary>
    /// The first byte carries six bits of the number, a sign bit and a continuation bit, and later
    /// bytes carry seven bits each. So 300 is AC04: 44 from the first byte plus 4 * 64. A negative
    /// number is stored as its complement, which gives -1 the magnitude 0 and lets int.MinValue
    /// fit.
    /// </summary>
    [Theory]
    [InlineData("00", 0)]
    [InlineData("3F", 63)]
    [InlineData("8001", 64)]
    [InlineData("AC04", 300)]
    [InlineData("40", -1)]
    [InlineData("7F", -64)]
    [InlineData("C001", -65)]
    [InlineData("BFFFFFFF0F", int.MaxValue)]
    [InlineData("FFFFFFFF0F", int.MinValue)]
    public void Numbers_are_as_short_as_they_can_be(string bytes, int number)
    {
        Assert.Equal(number, new PackageReader(Convert.FromHexString(bytes)).ReadNumber());

        // The number of a named parameter is the last thing written, so the file has to end in
        // exactly its bytes.
        var named = new LocString
        {
            Value = "",
            NamedParameters = new Dictionary<string, int> { ["n"] = number },
        };
        var package = new LocPackage { Bundles = { [""] = new() { [""] = named } } };
        Assert.EndsWith(bytes, Convert.ToHexString(Write(package)));
    }

    /// <summary>
    /// The version is judged first and has an error of its own. The damaged rows include a length
    /// of 5 with 4 bytes behind it, a length of -1, a bundle count of int.MaxValue and a number
    /// that runs on for too many bytes.
    /// </summary>
    [Theory]
    [InlineData("02", DeserializationError.WrongVersion, "Expected locale version 1, found 2")]
    [InlineData("40", DeserializationError.WrongVersion, "Expected locale version 1, found -1")]
    [InlineData("", DeserializationError.InvalidFormat, "The package is damaged")]
    [InlineData("010541004200", DeserializationError.InvalidFormat, "The package is damaged")]
    [InlineData("0140", DeserializationError.InvalidFormat, "The package is damaged")]
    [InlineData("0100BFFFFFFF0F", DeserializationError.InvalidFormat, "The package is damaged")]
    [InlineData("01808080808080808080808080808000", DeserializationError.InvalidFormat, "The package is damaged")]
    public void A_bad_package_is_refused_with_its_reason(string bytes, DeserializationError error, string reason)
    {
        var result = StringBinarySerializer.Deserialize(new MemoryStream(Convert.FromHexString(bytes)));
        Assert.False(result.IsSuccessful);
        Assert.Equal(error, result.ErrorInfo.Error);
        // Only the start is compared, which leaves room for details behind the reason.
        Assert.StartsWith(reason, result.ErrorInfo.Message);
    }

    [Fact]
    public void Endless_input_is_refused()
    {
        // Reading to the end of the stream before checking anything would never finish here.
        using var endless = new EndlessStream(1);
        Assert.False(StringBinarySerializer.Deserialize(endless).IsSuccessful);
    }

    [Fact]
    public void A_damaged_package_is_read_or_refused_but_never_does_harm()
    {
        var one = new LocStringAttributes { Plural = Plural.Singular };
        var names = new Dictionary<string, int> { ["who"] = 0, ["what"] = 1 };
        // Undamaged, this file gives "Ada won cat": the second replacement asks for the singular,
        // which selects the variation "cat" over the value "cats".
        var file = new PackageFolder()
            .With(
                "Main",
                (
                    "won",
                    new()
                    {
                        Value = "{0} won {1}",
                        NamedParameters = names,
                        ReplacementAttributes = [new(), one],
                    }
                ),
                ("cat", new() { Value = "cats", Variations = [new([one], "cat"), new([], "?")] })
            )
            .Files["Main"];
        var results = new HashSet<string>();
        foreach (var copy in Damage.CopiesOf(file))
        {
            // The count is kept per thread, so tests running in parallel do not disturb it. The
            // limit catches a damaged length or count that is turned into an allocation before it
            // is checked.
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            results.Add(TranslateWith(copy));
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - allocated, 0, 1_000_000);
        }
        // The outcomes must include these four, which shows that the damage reaches loading as
        // well as translation. Others are allowed, since a changed letter still gives a readable
        // text.
        Assert.Superset(new HashSet<string> { "refused", "no text", "Ada won cat", "[won]" }, results);
    }

    /// <summary>
    /// Reduces a file to a short outcome. Only InvalidDataException is an accepted failure after
    /// loading; any other exception gets out and fails the test.
    /// </summary>
    private static string TranslateWith(byte[] file)
    {
        var package = StringBinarySerializer.Deserialize(new MemoryStream(file));
        if (!package.IsSuccessful)
            return "refused";
        var localizer = new FastLocalizer(new Locale("it_IT"), package.SuccessValue);
        var replacements = new Dictionary<string, object?>
        {
            ["who"] = "Ada",
            ["what"] = localizer.CreateToken("Main", "cat", 1),
        };
        try
        {
            // The result is not needed: the call is there so that this lookup meets the damaged
            // data too.
            localizer.GetOriginalString("Main", "won");
            return localizer.TranslateNamed("Main", "won", replacements);
        }
        catch (InvalidDataException)
        {
            return "no text";
        }
    }

    private static byte[] Write(LocPackage package)
    {
        using var file = new MemoryStream();
        StringBinarySerializer.Serialize(file, package);
        return file.ToArray();
    }

    /// <summary>
    /// Meant for files that Write has made, since it takes the package without looking at whether
    /// reading succeeded.
    /// </summary>
    private static LocPackage Read(byte[] file) =>
        StringBinarySerializer.Deserialize(new MemoryStream(file)).SuccessValue;
}
