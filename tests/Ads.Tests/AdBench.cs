using Brisko.Ads.Engine;
using Brisko.Core.JsonUtil;
using Brisko.Core.Platform;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Members = System.Collections.Generic.Dictionary<string, object?>;

namespace Lexaloo.Tests.Ads;

/// <summary>The ad engine with a server, a screen and a clock that the test plays.</summary>
internal sealed class AdBench : IDisposable
{
    private readonly ManualHeartBeat _heartBeat = new();

    /// <param name="killed">The run before, which goes on no more. The server is the same.</param>
    public AdBench(string settings = "", AdBench? killed = null, string player = "7")
    {
        // The clock and the dispatcher are static, so the newest bench sets them for all; they
        // come first so that the engine's parts are built with them in place.
        TimeUtil.Clock = Time;
        TaskUtil.SetThreadDispatcherFactory(static () => new ImmediateThreadDispatcher());
        // Preferences and web server outlive the killed run; the rest, the clock included, starts
        // anew.
        Preferences = killed?.Preferences ?? new InMemoryPreferences();
        Web = killed?.Web ?? new();
        // The settings are pasted in behind the last member, so they must begin with a comma, as
        // in , "precacheTTL": 3600.
        var configuration = AdEntityMapper.ToConfiguration(
            (Members)Json.Deserialize($$"""{"type": "uni", "name": "house", "set": 1 {{settings}}}""")!
        );
        var storage = new ClientStorage(Preferences);
        User = new() { HqxId = player, FindAuthInfo = () => new("1", player, "secret") };
        Server = new(Web, "https://ads/", User, new(new DeviceInfoDefault(), "1", storage, static () => "en"), storage);
        // Asked through a lambda, so that a test can change IsOnline midway.
        Reports = new(Server, configuration, _heartBeat, () => IsOnline, openStorage: null);
        // The fixed seed makes random choices the same in each run.
        Factory = new(configuration, Server, Reports, Preferences, Layer, new(null, Preferences), new Random(1));
    }

    public ManualTime Time { get; } = new();

    public PreferencesBase Preferences { get; }

    public UserContext User { get; }

    public AdServer Server { get; }

    public ReportService Reports { get; }

    public AdFactory Factory { get; }

    public ScriptedAdServer Web { get; }

    public StandInLayer Layer { get; } = new();

    public bool IsOnline { get; set; } = true;

    /// <summary>What became of ads, as "AdDisplayed".</summary>
    public List<string> Events { get; } = [];

    /// <summary>The types of those that the server has.</summary>
    public IEnumerable<string> Reported =>
        Web.BodiesOf("report")
            .SelectMany(static body => (List<object?>)body["events"]!)
            .Select(static report => $"{((Members)report!)["type"]}");

    /// <summary>
    /// Goes in steps of at most a second and pumps the heartbeat after each, so that what falls due
    /// on the way is seen in turn: 2.5 seconds make steps of 1, 1 and 0.5. Zero or less does
    /// nothing.
    /// </summary>
    public void Pass(double seconds)
    {
        for (var passed = 0.0; passed < seconds; passed += 1)
        {
            Time.Advance(TimeSpan.FromSeconds(Math.Min(1, seconds - passed)));
            _heartBeat.Pump();
        }
    }

    /// <summary>
    /// Notes the events in the order they are raised, and hands the ad back so that the call can
    /// wrap its creation.
    /// </summary>
    public T Listen<T>(T ad)
        where T : InterstitialAd
    {
        ad.AdLoaded += (_, _) => Events.Add("AdLoaded");
        ad.AdFailedToLoad += (_, _) => Events.Add("AdFailedToLoad");
        ad.AdDisplayed += (_, _) => Events.Add("AdDisplayed");
        ad.AdClicked += (_, _) => Events.Add("AdClicked");
        ad.AdFailedToDisplay += (_, _) => Events.Add("AdFailedToDisplay");
        ad.AdSkipped += (_, _) => Events.Add("AdSkipped");
        ad.AdDismissed += (_, args) => Events.Add(args.DidReceiveCredit ? "AdDismissed with credit" : "AdDismissed");
        return ad;
    }

    public void Dispose() => Factory.Dispose();
}
