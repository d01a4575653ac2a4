using System.Runtime.Serialization;
using Lexaloo.Common.Enumerations;

namespace Lexaloo.Tests.Enumerations;

public class StringEnumTest
{
    public enum Prize
    {
        Invalid = 0,

        [EnumMember(Value = "avatar")]
        ProfileFrame = 2,

        [EnumMember(Value = "coin")]
        Coin = 1,

        Sticker = 3,
    }

    [Theory]
    [InlineData("coin", Prize.Coin, "Coin")]
    [InlineData("avatar", Prize.ProfileFrame, "ProfileFrame")]
    [InlineData("Sticker", Prize.Sticker, "Sticker")]
    [InlineData("Coin", Prize.Invalid, "Invalid(Coin)")]
    [InlineData("Invalid", Prize.Invalid, "Invalid(Invalid)")]
    [InlineData("", Prize.Invalid, "Invalid()")]
    [InlineData(null, Prize.Invalid, "Invalid()")]
    public void A_text_names_a_member_or_is_kept(string? text, Prize prize, string shown)
    {
        var entry = new StringEnum<Prize>(text.StringEnumOrDefault<Prize>(), text);

        Assert.True(entry == prize);
        Assert.Equal((text, shown), (entry.BackingValue, entry.ToString()));
        Assert.Equal(prize != Prize.Invalid, entry.IsValid);
    }

    [Fact]
    public void Members_have_their_wire_texts()
    {
        Assert.Equal("avatar", Prize.ProfileFrame.GetEnumStringValue());
        Assert.Equal("99", ((Prize)99).GetEnumStringValue());
        Assert.Equal("coin", Prize.Coin.WrapStringEnum().BackingValue);
        Assert.Null(Prize.Invalid.WrapStringEnum().BackingValue);
        Assert.Equal(["coin", "avatar", "Sticker"], EnumUtils.GetValidNames<Prize>());
        Assert.Equal([Prize.Invalid, Prize.Coin, Prize.ProfileFrame, Prize.Sticker], EnumUtils.GetAllValues<Prize>());
    }

    [Fact]
    public void Known_entries_are_equal_by_member_and_unknown_ones_by_text()
    {
        StringEnum<Prize> coin = new(Prize.Coin, "gold"),
            newPrize = new(Prize.Invalid, "gold");

        Assert.Equal(Prize.Coin.WrapStringEnum(), coin);
        Assert.Equal(Prize.Coin.WrapStringEnum().GetHashCode(), coin.GetHashCode());
        Assert.NotEqual(coin, newPrize);
        Assert.NotEqual(newPrize, coin);
        Assert.Equal(new StringEnum<Prize>(Prize.Invalid, "gold"), newPrize);
        Assert.NotEqual(new StringEnum<Prize>(Prize.Invalid, "Gold"), newPrize);
        Assert.Equal(default, Prize.Invalid.WrapStringEnum());
        Assert.Equal(Prize.Sticker, newPrize.ValidOrDefault(Prize.Sticker));
        Assert.Equal(
            [Prize.Coin, Prize.Sticker],
            new[] { coin, newPrize, Prize.Sticker.WrapStringEnum() }.EnumerateValidEntries()
        );
    }
}
