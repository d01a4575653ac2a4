/*
 * Tests the comparison of hashes and two streams that pass a download on, one checking its hash
 * and one limiting its speed.
 */
using System.Diagnostics;
using Brisko.DLC;

namespace Lexaloo.Tests.Services.Downloads;

public class StreamsTest
{
    /// <summary>
    /// Text that is missing, too short or not hexadecimal counts as different and throws nothing.
    /// </summary>
    [Theory]
    [InlineData("0FA0", true)]
    [InlineData("0fa0", true)]
    [InlineData("0FA1", false)]
    [InlineData("1gA0", false)]
    [InlineData("0FA", false)]
    [InlineData(null, false)]
    public void A_hash_is_compared_by_its_digits(string? text, bool same) =>
        Assert.Equal(same, HashUtil.HashesAreEquivalent(text, [0x0F, 0xA0]));

    [Fact]
    public void An_empty_file_is_valid_from_the_beginning()
    {
        using var verifier = new Sha1VerifierStream(HashUtil.ComputeSHA1HashString([]), 0);

        Assert.True(verifier.HasValidHash);
        // One byte beyond the expected length of 0 ends the validity.
        verifier.WriteByte(1);
        Assert.False(verifier.HasValidHash);
    }

    [Fact]
    public void A_limited_stream_is_no_faster_than_its_limit()
    {
        using var target = new MemoryStream();
        using var limited = new RateLimiterStream(limitToBytesPerSecond: 100_000) { Stream = target };
        var start = Stopwatch.GetTimestamp();

        limited.Write(new byte[5000]);

        // 5,000 bytes at 100,000 a second take 50 ms. There is no upper bound, since a busy
        // machine may need longer.
        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalMilliseconds, 50, double.MaxValue);
        Assert.Equal((5000, 5000), (target.Length, limited.AmountWritten));
    }
}
