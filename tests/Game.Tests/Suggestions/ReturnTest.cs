/*
 * Tests that a player who comes back after a month is greeted on one of his two devices and not on
 * the other. Begin is handed to the devices to start an app and waits for its first remote fetch.
 * IsGreeted reads the device that the last Switch brought up.
 */
using Lexaloo.Game;

namespace Lexaloo.Tests.Game;

public sealed class ReturnTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly FaultyDevices _devices = new(static table => table.AddAllBelowFeatures(), seed: 1, Begin);

    private bool IsGreeted => _devices.App.Get<RUXManager>().ShouldShowMOTDTooltip;

    public void Dispose()
    {
        _devices.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Whoever_was_away_for_a_month_is_greeted_and_not_again_on_his_other_device()
    {
        _devices.Play();
        _devices.App.Run(seconds: 10);
        _devices.AddDeviceOfPlayer();
        _devices.App.Run(seconds: 10);
        // It ends before it could tell the other one that he was here.
        _devices.Switch();
        _devices.App.Skip(TimeSpan.FromDays(31));
        _devices.Switch();
        Assert.True(IsGreeted);
        // The device that greeted needs this time to pass the news on before the other one is
        // asked.
        _devices.App.Run(seconds: 10);
        _devices.Switch();
        Assert.False(IsGreeted);
    }

    private static void Begin(TestApp app)
    {
        var remote = app.Get<RemoteStorageManager>();
        app.Get<RUXManager>();
        app.Play();
        app.Until(() => remote.WhenFirstFetchComplete.IsCompleted);
    }
}
