using Lexaloo.App;

namespace Lexaloo.Tests;

/// <summary>
/// A device or two, of which one is switched on. Between them and the game's own back end lies a bad line, and all programs
/// can be killed.
/// </summary>
public sealed class FaultyDevices : IDisposable
{
    private const string StoredAccounts = "brisko_accounts_v2_7";

    private readonly Action<TestApp> _play;
    private TestApp? _off;

    /// <param name="seed">The same one brings the same faults of the line.</param>
    /// <param name="play">Begins at the device that was switched on.</param>
    public FaultyDevices(Action<ManagerTable> features, int seed, Action<TestApp> play)
    {
        _play = play;
        Line = Task.Run(() => BadLine.Start(() => Backend!.Address, seed)).GetAwaiter().GetResult();
        App = new TestApp(features, address: Line.Address);
        Backend = new MortalBackend(App.Clock);
    }

    public BadLine Line { get; }

    public MortalBackend Backend { get; }

    /// <summary>Of the device that is switched on.</summary>
    public TestApp App { get; private set; }

    public void OverGoodLine(Action act)
    {
        var badness = Line.Badness;
        Line.Badness = 0;
        act();
        Line.Badness = badness;
    }

    /// <summary>Begins over a good line.</summary>
    public void Play() => OverGoodLine(() => _play(App));

    /// <summary>Switches on a new device in the place of the first.</summary>
    public void AddDevice()
    {
        _off = App;
        App = App.Restart(onNewDevice: true);
    }

    /// <summary>The same, and who has played on the first plays there too.</summary>
    public void AddDeviceOfPlayer()
    {
        var account = App.Preferences.GetString(StoredAccounts, "");
        AddDevice();
        App.Preferences.SetString(StoredAccounts, account);
        Play();
    }

    public void Switch()
    {
        (_off, App) = (App, App.RestartOn(_off!));
        Play();
    }

    /// <summary>Nothing is stored on the way out.</summary>
    public void KillApp()
    {
        App.Storage.Failure = new IOException("The app was killed.");
        App = App.Restart();
        App.Storage.Failure = null;
        Play();
    }

    /// <param name="fault">0 to 2; nothing happens for others.</param>
    public void Suffer(int fault)
    {
        switch (fault)
        {
            case 0:
                Backend.Kill();
                break;
            case 1:
                KillApp();
                break;
            case 2:
                Switch();
                break;
        }
    }

    public void Dispose()
    {
        App.Dispose();
        Backend.Dispose();
        Task.Run(async () => await Line.DisposeAsync()).GetAwaiter().GetResult();
    }
}
