/*
 * Checks how the overrides in a ConfigUpdatedEvent change the built-in network policies, and how
 * they survive in the device's preferences. Say dispatches a new set on the bus, the table under
 * test takes it over and stores it, and another table built on the same preferences reads it back.
 */
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Tests.App;

public class NetworkCallConfigTest
{
    private readonly ConcurrentEventBus _bus = new();
    private readonly InMemoryPreferences _device = new();

    [Fact]
    public void What_the_back_end_said_last_holds_also_after_a_restart_and_nothing_else_does()
    {
        using var policies = new NetworkCallConfig(_device, _bus);
        Say(
            new() { RequestId = "post_assignments", RetryCount = 0 },
            new() { RequestId = "get_games", JitterSeconds = -1 },
            new()
            {
                RequestId = "get_user_data",
                FetchType = "warm_launch_offerwall",
                JitterSeconds = 7,
            }
        );
        // The second table is built after the event, from the preferences that the first one
        // wrote.
        foreach (var table in new[] { policies, new NetworkCallConfig(_device, _bus) })
        {
            Assert.Equal(new RetryPolicy(0), table.GetRetryPolicy("post_assignments", null));
            // The override of -1 is raised to 0.
            Assert.Equal(0, table.GetJitterSeconds("get_games", null));
            // A field that the override leaves out keeps its built-in value, here 60, while the
            // jitter becomes 7. Another fetch type of the same request isn't touched and stays at
            // 300 and 0.
            Assert.Equal(60, table.GetFreshnessSeconds("get_user_data", "warm_launch_offerwall"));
            Assert.Equal(7, table.GetJitterSeconds("get_user_data", "warm_launch_offerwall"));
            Assert.Equal(
                (300, 0),
                (table.GetFreshnessSeconds("get_user_data", "x"), table.GetJitterSeconds("get_user_data", "x"))
            );
        }
        // An empty set takes back the earlier overrides, in the table and in the preferences.
        Say();
        Assert.Equal(4, policies.GetRetryPolicy("post_assignments", null).RetryCount);
        Assert.Equal("", _device.GetString(NetworkCallConfig.ConfigOverridesPlayerPref));
    }

    [Fact]
    public void A_damaged_memory_means_the_built_in_policies()
    {
        using var log = new RecordedLog();
        // The text breaks off inside a key, so it can't be parsed.
        _device.SetString(NetworkCallConfig.ConfigOverridesPlayerPref, """[{"request_id":"post_assignments","retr""");
        using var policies = new NetworkCallConfig(_device, _bus);
        Assert.Equal(4, policies.GetRetryPolicy("post_assignments", null).RetryCount);
    }

    private void Say(params List<NetworkCallConfigOverride> overrides) =>
        _bus.Dispatch(
            new ConfigUpdatedEvent(
                new ConfigModel(new ProtoDatabase(), new() { NetworkCallOverrides = overrides }),
                new()
            )
        );
}
