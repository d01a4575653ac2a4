using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Lexaloo.Common.Encryption;
using Lexaloo.Tests.Time;

namespace Lexaloo.Tests.Encryption;

public class CryptoUtilsTest
{
    private static readonly Dictionary<string, object?> Grant = new() { ["package_id"] = "gold", ["user_id"] = 42 };

    [Theory]
    [InlineData("2026-02-01T23:59:59Z", "game122026")]
    [InlineData("2026-12-31T00:00:00Z", "game31122026")]
    public void The_back_end_reads_a_payload_with_the_key_of_the_day(string now, string keyText)
    {
        var clock = new TurnedClock(now);

        var (first, second) = (CryptoUtils.EncryptPayload(Grant, "game"), CryptoUtils.EncryptPayload(Grant, "game"));

        Assert.NotEqual(first, second);
        Assert.Equal("""{"package_id":"gold","user_id":42}""", Decrypt(first, keyText));
        Assert.Equal(Decrypt(first, keyText), Decrypt(second, keyText));
    }

    [Theory]
    [InlineData("2026-02-01T23:59:59Z", true)]
    [InlineData("2026-02-02T23:59:59Z", true)]
    [InlineData("2026-02-03T00:00:00Z", false)]
    public void A_payload_is_read_as_many_days_later_as_it_may_be_on_its_way(string now, bool isRead)
    {
        _ = new TurnedClock("2026-02-01T12:00:00Z");
        var payload = CryptoUtils.EncryptPayload(Grant, "game");

        var time = DateTime.Parse(now, null, DateTimeStyles.AdjustToUniversal);

        Assert.Equal(
            isRead ? "gold" : null,
            (string?)CryptoUtils.DecryptPayload(payload, "game", time, days: 1)?["package_id"]
        );
        Assert.Null(CryptoUtils.DecryptPayload(payload[..^4], "game", time, days: 1));
    }

    [Fact]
    public void Without_the_setting_nothing_is_encrypted() =>
        Assert.Throws<ArgumentException>(() => CryptoUtils.EncryptPayload(Grant, ""));

    private static string Decrypt(string payload, string keyText)
    {
        var bytes = Convert.FromBase64String(payload);
        using var aes = Aes.Create();
        aes.Key = SHA256.HashData(Encoding.UTF8.GetBytes(keyText))[..16];
        return Encoding.UTF8.GetString(aes.DecryptCbc(bytes.AsSpan(16), bytes.AsSpan(0, 16)));
    }
}
