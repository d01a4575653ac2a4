using Brisko.ProtoDB;
using Lexaloo.Common.Configuration;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Tests.Configuration;

public sealed class ProtoSettingExtensionsTest : IDisposable
{
    private readonly RecordedLog _log = new();

    public void Dispose() => _log.Dispose();

    [Fact]
    public void Lists_stand_in_the_texts_of_settings()
    {
        Assert.Equal([5, 7], Setting("5, 7,").ParseLongArray());
        Assert.Equal(["5", " 7"], Setting("5,, 7").ParseStringArray());
        Assert.Equal([1.5f, 2], Setting("1.5,2").ParseFloatArray());
        Assert.Equal([HqxId.Empty, new HqxId(9)], Setting("-4,9").ParseHqxIdArray());
        Assert.Equal(3, Setting("""{"gold": 3}""").ParseStringToIntDictionary()!["gold"]);
        Assert.Equal([1, 2], Setting("""{"days": [1, 2]}""").ParseJsonStringToObject<int[]>()!["days"]);
        Assert.Empty(_log.Texts);
    }

    [Fact]
    public void What_can_not_be_read_is_logged()
    {
        Assert.Equal([1, 0, 3], Setting("1,x,3").ParseLongArray());
        Assert.Empty(Setting("").ParseFloatArray());
        Assert.Empty(((ProtoSetting?)null).ParseStringArray());
        Assert.Null(Setting("gold").ParseStringToIntDictionary());

        Assert.Equal(
            ["Failed to parse value x for setting Prizes.", "No value for setting Prizes.", "No value for setting ."],
            _log.Texts[..3]
        );
        Assert.StartsWith("Failed to parse value gold to Dictionary<string, int>\nmessage: ", _log.Texts[3]);
    }

    private static ProtoSetting Setting(string value) => new() { Id = "Prizes", StringValue = value };
}
