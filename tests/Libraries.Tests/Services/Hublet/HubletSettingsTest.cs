using Brisko.Plenk.Services.Hublet;

namespace Lexaloo.Tests.Services;

public class HubletSettingsTest
{
    private static readonly Dictionary<string, Action<HubletSettings.Builder>> SenselessChanges = new()
    {
        ["no host"] = settings => settings.Host = "",
        ["port 0"] = settings => settings.Port = 0,
        ["negative time-out"] = settings => settings.ServiceTimeout = TimeSpan.FromTicks(-1),
        ["pings at once"] = settings => settings.PingTimeout = TimeSpan.Zero,
        ["pings without pause"] = settings => settings.PingInterval = TimeSpan.Zero,
        ["no interval"] = settings => settings.ReconnectionInterval = TimeSpan.Zero,
        ["longest interval 0"] = settings => settings.ReconnectionIntervalMax = TimeSpan.Zero,
        ["no reconnections"] = settings => settings.MaxReconnectionAttempts = 0,
        ["fewer than unlimited"] = settings => settings.MaxReconnectionAttempts = -2,
        ["no session requests"] = settings => settings.MaxReestablishSessionAttempts = 0,
        ["tiny buffer"] = settings => settings.TransportBufferSize = 1023,
        ["custom without function"] = settings => settings.ReconnectionStrategy = ReconnectionStrategy.CustomFunction,
    };

    public static TheoryData<string> Senseless => [.. SenselessChanges.Keys];

    [Theory]
    [MemberData(nameof(Senseless))]
    public void Senseless_values_make_no_settings(string name)
    {
        var settings = new HubletSettings.Builder();
        SenselessChanges[name](settings);

        Assert.Null(settings.Build());
    }

    [Fact]
    public void Limits_may_be_at_their_edge_or_missing()
    {
        var settings = new HubletSettings.Builder
        {
            ServiceTimeout = TimeSpan.Zero,
            ReconnectionIntervalMax = null,
            MaxReconnectionAttempts = 1,
            TransportBufferSize = 1024,
        }.Build();

        Assert.Equal(1024, settings?.TransportBufferSize);
        Assert.NotNull(settings?.JitterRandom);
    }
}
