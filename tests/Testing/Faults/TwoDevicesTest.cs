using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>One player on two devices in turn, over a bad line and with programs that are killed.</summary>
/// <remarks>The variable SEED lets other things happen.</remarks>
public abstract class TwoDevicesTest : IDisposable
{
    private readonly RecordedLog _log = new(most: 50);

    /// <param name="play">Begins at the device that was switched on.</param>
    protected TwoDevicesTest(int seed, Action<ManagerTable> features, Action<TestApp> play)
    {
        if (int.TryParse(Environment.GetEnvironmentVariable("SEED"), out var other))
            seed = other;
        Chance = new(seed);
        Devices = new(features, seed + 2, play);
        Devices.Play();
        Player = App.Get<LoginManager>().HqxId;
        Devices.AddDeviceOfPlayer();
        if (App.Get<LoginManager>().HqxId != Player)
            throw new InvalidOperationException("Somebody else plays on the second device.");
    }

    protected Random Chance { get; }

    protected FaultyDevices Devices { get; }

    protected HqxId Player { get; }

    /// <summary>Of the device that is switched on.</summary>
    protected TestApp App => Devices.App;

    protected EconomyManager Economy => App.Get<EconomyManager>();

    public void Dispose()
    {
        Devices.Dispose();
        _log.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Or goes on, so that the next thing happens at the same time.</summary>
    protected void Await(Task task)
    {
        if (Chance.Next(3) > 0)
            RunUntil(() => task.IsCompleted);
    }

    protected void RunUntil(Func<bool> condition) =>
        App.Until(() =>
        {
            App.Run(seconds: 0.1);
            return condition();
        });
}
