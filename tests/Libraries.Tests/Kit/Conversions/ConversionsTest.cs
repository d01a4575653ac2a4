/*
 * Checks conversions between text, loose values, flags, variable-length integers and cultures.
 * Most tests pair an input with the exact result, so rounding, defaults and the kind of exception
 * are part of what is pinned down. The helpers fall into two groups: some give a default for bad
 * input, while others throw.
 */
using System.Globalization;
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class ConversionsTest
{
    /// <summary>
    /// AB equals A | B, which lets the tests tell a union from the single bits it is made of.
    /// </summary>
    [Flags]
    public enum Marks
    {
        None = 0,
        A = 1,
        B = 2,
        AB = 3,
        C = 4,
    }

    [Fact]
    public void Numbers_read_and_write_the_same_in_every_locale()
    {
        var before = CultureInfo.CurrentCulture;
        try
        {
            // German swaps the roles of comma and point, so a helper that used the current culture
            // would misread "1,000.5".
            CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");

            Assert.True(StringUtil.TryParseInvariant("1,000.5", out double number));
            Assert.Equal(1000.5, number);
            Assert.Equal("1000.5", StringUtil.ToStringInvariant(number));
            Assert.Equal(1000.5, ConvertInvariant.ToDouble("1,000.5"));
        }
        finally
        {
            // Restored even when an assertion fails, or later code in this context would run with
            // German formats.
            CultureInfo.CurrentCulture = before;
        }
    }

    /// <summary>
    /// Blanks around a number are accepted. A fraction, int.MaxValue + 1 and null give the caller's
    /// default of -1.
    /// </summary>
    [Theory]
    [InlineData(" 42 ", 42)]
    [InlineData("4.2", -1)]
    [InlineData("2147483648", -1)]
    [InlineData(null, -1)]
    public void What_is_no_number_gives_the_default(string? text, int number) =>
        Assert.Equal(number, StringUtil.ParseInt(text, -1));

    /// <summary>
    /// 0.1 + 0.2 is stored as 0.30000000000000004, yet its text must be "0.3". A decimal keeps its
    /// trailing zero, and 8, which no mark has, comes out as a number.
    /// </summary>
    public static TheoryData<object?, string> Texts =>
        new()
        {
            { null, "" },
            { 0.1 + 0.2, "0.3" },
            { 0.1f, "0.1" },
            { 1.50m, "1.50" },
            { 1e20, "1E+20" },
            { true, "True" },
            { Marks.A | Marks.C, "A, C" },
            { (Marks)8, "8" },
        };

    [Theory]
    [MemberData(nameof(Texts), DisableDiscoveryEnumeration = true)]
    public void Any_value_has_a_text(object? value, string text) =>
        Assert.Equal(text, ConvertInvariant.ToString(value));

    [Fact]
    public void Loose_values_become_numbers_and_flags()
    {
        // Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
        Assert.Equal((2, 4), (ConvertInvariant.ToInt32(2.5), ConvertInvariant.ToInt32(3.5)));
        Assert.Equal(4, ConvertInvariant.ToInt64(Marks.C));
        Assert.True(ConvertInvariant.ToBoolean(" true "));
        Assert.Equal(0, ConvertInvariant.ToDecimal(null));
        Assert.Throws<FormatException>(() => ConvertInvariant.ToInt32("2.5"));
        Assert.Throws<OverflowException>(() => ConvertInvariant.ToUInt64(-1));
    }

    [Theory]
    [InlineData(Marks.A | Marks.B, false, false, "A B")]
    [InlineData(Marks.A | Marks.B, true, false, "None A B")]
    [InlineData(Marks.A | Marks.B, false, true, "A B AB")]
    [InlineData(Marks.None, false, true, "")]
    public void A_set_of_flags_is_taken_apart(Marks value, bool includeZero, bool includeUnions, string flags) =>
        Assert.Equal(flags, string.Join(' ', EnumUtils.GetFlags(value, includeZero, includeUnions)));

    /// <summary>
    /// The first byte holds a continuation bit (80), a sign bit (40) and six value bits; later
    /// bytes add seven bits each, lowest first. A set sign bit inverts the result: 45 holds 5 and
    /// gives ~5 = -6, and 8101 gives 1 + (1 &lt;&lt; 6) = 65.
    /// </summary>
    [Theory]
    [InlineData("05", 5)]
    [InlineData("45", -6)]
    [InlineData("40", -1)]
    [InlineData("7F", -64)]
    [InlineData("8101", 65)]
    [InlineData("C001", -65)]
    [InlineData("BFFFFFFFFFFFFFFFFF01", long.MaxValue)]
    [InlineData("80808080808080808080808001", 0)]
    public void Integers_of_variable_length_are_read_whole(string bytes, long number)
    {
        using var reader = new BinaryReader(new MemoryStream(Convert.FromHexString(bytes)));

        Assert.Equal(number, reader.ReadVLQInt64());
        // Even surplus bytes of a long encoding must be consumed, or the next read would start in
        // the middle of this number.
        Assert.Equal(reader.BaseStream.Length, reader.BaseStream.Position);
    }

    [Fact]
    public void An_integer_that_is_cut_off_or_too_large_is_an_error()
    {
        // The continuation bit of 80 promises another byte, and none follows.
        Assert.Throws<EndOfStreamException>(() => Read("80"));
        // Here 6 + 4 * 7 = 34 value bits are set, more than an int holds.
        Assert.Throws<OverflowException>(() => Read("BFFFFFFF7F"));

        static int Read(string bytes) =>
            new BinaryReader(new MemoryStream(Convert.FromHexString(bytes))).ReadVLQInt32();
    }

    [Fact]
    public void An_unknown_language_is_an_error()
    {
        Assert.Equal("fr-FR", CultureUtil.GetCultureInfo("fr-FR").Name);
        Assert.Throws<CultureNotFoundException>(() => CultureUtil.GetCultureInfo("no-such-language"));
    }
}
