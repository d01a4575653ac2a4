using Brisko.Core.Util;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Time;
using Lexaloo.Tests.Time;

namespace Lexaloo.Tests.Identifiers;

public class HqxIdTest
{
    [Theory]
    [InlineData(" 42 ", 42)]
    [InlineData("+42", 42)]
    [InlineData("-42", 0)]
    [InlineData("4.2", 0)]
    [InlineData("1,000", 0)]
    [InlineData("0x2A", 0)]
    [InlineData("9223372036854775808", 0)]
    [InlineData("", 0)]
    [InlineData(null, 0)]
    public void A_text_that_names_no_user_gives_the_empty_id(string? text, long number)
    {
        var id = new HqxId(text);

        Assert.True(id == number);
        Assert.Equal(number == 0, id.IsEmpty());
    }

    [Fact]
    public void Negative_numbers_are_no_users()
    {
        Assert.Equal([new HqxId(5), HqxId.Empty, HqxId.Empty], new long[] { 5, -1, 0 }.ToHqxIds());
        Assert.True(HqxId.Empty != -1);
        Assert.True(((HqxId?)null).IsEmpty());
        Assert.True(((HqxId?)HqxId.Empty).IsEmpty());
        Assert.True(IdUtils.IsEmpty(default(Pid)));
    }

    [Fact]
    public void A_unique_id_ends_with_the_servers_time()
    {
        var clock = new TurnedClock("2026-05-01T12:00Z");
        var random = new Random(1);

        var ids = Enumerable.Range(0, 20).Select(_ => IdUtils.UniqueNumericId(random)).ToArray();

        Assert.All(ids, id => Assert.Equal(TimeUtils.ServerUnixMS(), id % 10_000_000_000_000));
        Assert.All(ids, id => Assert.InRange(id / 10_000_000_000_000, 0, 999));
        Assert.True(ids.Distinct().Count() > 15);
    }
}
