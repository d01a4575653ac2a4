using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.DLC;
using Brisko.EventBus.Interfaces;
using Brisko.ProtoDB;
using Brisko.Singleton;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Client;
using Lexaloo.Client.Gallery;
using Lexaloo.Common.Loading;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Tests.Services;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>
/// The whole game without a window, with a folder and a back end that outlive it. An error that it logs before it is first
/// closed fails the test, unless a <see cref="RecordedLog"/> takes it, the player has logged out, or the test has a hand in
/// the connection or the time.
/// </summary>
public sealed partial class TestGame : IDisposable
{
    /// <summary>What a day brings depends on its date.</summary>
    private static readonly DateTimeOffset OrdinaryDay = new(2026, 12, 24, 20, 0, 0, TimeSpan.Zero);

    private readonly ClosedPort _port = new();
    private readonly ClosedPort _linePort = new();
    private LocalBackend? _backend;
    private TestStage? _stage;
    private ModelRoot? _root;
    private LoginManager? _login;
    private Connection? _connection;
    private SlowLine? _line;
    private GameTime? _time;

    private readonly Outside? _outside;
    private readonly ManualTime? _frames;
    private TimeSpan _passed;
    private bool _isAsleep;
    private readonly List<string> _errors = [];
    private bool _expectsErrors;

    /// <param name="content">What the back end has instead of the game's own.</param>
    /// <param name="time">When it begins, if not on an ordinary day. The game follows the back end's clock.</param>
    /// <param name="isAlone">Its time goes on with the frames then, however fast the machine is, and else by itself.</param>
    /// <param name="data">Where the back end keeps its data, if not in memory.</param>
    public TestGame(
        BackendContent? content = null,
        DateTimeOffset? time = null,
        bool isAlone = true,
        string? data = null
    )
        : this(null, content, time, isAlone, data) { }

    /// <param name="outside">What there is beyond this machine; players have nothing.</param>
    internal TestGame(
        Outside? outside,
        BackendContent? content = null,
        DateTimeOffset? time = null,
        bool isAlone = true,
        string? data = null
    )
    {
        _outside = outside;
        _frames = isAlone ? new ManualTime() : null;
        TimeProvider clock = _frames ?? TimeProvider.System;
        Machine = new TurnedClock(clock, (time ?? OrdinaryDay) - clock.GetUtcNow());
        Clock = new TurnedClock(Machine);
        var options = new BackendOptions
        {
            Port = _port.Port,
            LinePort = _linePort.Port,
            Folder = data,
            Post = Letters.Add,
            Content = content ?? TestContent.Backend,
            Clock = Clock,
            PartnersPlay = false,
        };
        _backend = LocalBackend.Start(outside is null ? options : options with { MakeFeatures = outside.MakeFeatures });
    }

    /// <summary>With the back end of another game, beside which it plays.</summary>
    internal TestGame(string address, int linePort, TimeSpan ahead)
    {
        Machine = Clock = new TurnedClock(TimeProvider.System, ahead);
        (Address, LinePort) = (address, linePort);
        // Another game that ended in this process before may still be logging what has come to nothing.
        _expectsErrors = true;
    }

    /// <summary>For so long some cards leave a new player to his words.</summary>
    public static TimeSpan FirstWords { get; } = TimeSpan.FromMinutes(15);

    /// <summary>The machine’s clock, however far the back end’s jumps later. It jumps when somebody sets it.</summary>
    internal TurnedClock Machine { get; }

    /// <summary>The back end's.</summary>
    public TurnedClock Clock { get; }

    public string Folder { get; } = Directory.CreateTempSubdirectory().FullName;

    public LocalBackend Backend => _backend ?? throw new InvalidOperationException("Another game has the back end.");

    /// <summary>By which the game reaches the back end, when there is something in between.</summary>
    public string? Address { get; set; }

    /// <summary>Where the real-time connection of another back end is.</summary>
    public int? LinePort { get; set; }

    /// <summary>Where it keeps its data, if it does.</summary>
    public string? BackendFolder { get; set; }

    /// <summary>Leads to a back end in another process, which the game starts when it isn't there.</summary>
    public BackendFinder? Finder { get; set; }

    public Device Device { get; set; } = Device.Phone375;

    /// <summary>What comes with the game.</summary>
    public IShippedFiles Files { get; set; } = TestContent.Files;

    /// <summary>Whether new players are led through their first minutes. That stands before all that they could touch.</summary>
    public bool GuidesNewPlayers { get; set; }

    /// <summary>What players got by e-mail.</summary>
    public List<Letter> Letters { get; } = [];

    /// <summary>Whether something has arrived that isn't answered or heard yet, so that time must stand still.</summary>
    public bool IsBusy => _line is { IsBusy: true } || HasWorkers;

    // Each of the others hands on to a worker what it has done. Without a back end the network may keep silent for ever.
    private bool HasWorkers =>
        _backend is { IsDisposed: false } backend
            && (_connection is { IsOnNetwork: true } || backend.IsAtWork || backend.Feature<Partners>().AreThinking)
        || FetchThread.AreAwake
        || Workers.AreBusy;

    /// <summary>Asked with the address of each request, until the game is opened again.</summary>
    public Func<string, Cut> NextCut
    {
        set
        {
            ExpectErrors();
            _connection!.NextCut = value;
        }
    }

    /// <inheritdoc cref="Connection.HasFasterTwin"/>
    public bool HasFasterTwin
    {
        set => _connection!.HasFasterTwin = value;
    }

    /// <summary>The same from the very first request of the next start on.</summary>
    public Func<string, Cut>? FirstCut { get; set; }

    public TestStage Stage => _stage ?? throw new InvalidOperationException("The game isn't open.");

    /// <summary>Whether the real-time connection is cut now.</summary>
    public Func<bool>? CutsLine { get; set; }

    /// <summary>Opens it again if it is open.</summary>
    /// <param name="link">Where the player wants to go.</param>
    public void Open(string locale = "en_US", string? link = null)
    {
        Close();
        _expectsErrors |= FirstCut is not null || Address is not null || _frames is null;
        Singleton<IEventBus>.Replace(null);
        Singleton<LoadingProfiler>.Replace(null);
        if (TimeUtil.Clock == TimeProvider.System)
            TimeUtil.Clock = _time = new GameTime(Machine);
        // As in a new process.
        TimeUtils.ProcessServerDate(TimeUtils.ClientDateTime());
        TimeUtils.ShouldRevalidateClientServerOffset = true;
        _stage = new TestStage(Device with { Locale = locale }, Folder)
        {
            IsHeld = () => IsBusy || Stage.HasNews,
            HasWorkers = () => HasWorkers,
        };
        // Beside others it has no time of its own.
        var line = _line = new SlowLine(_frames is null ? null : _stage);
        if (_frames is not null)
            _stage.Passing += seconds => Pass(_frames, seconds);
        var keeper = new BackendKeeper(
            isFirst => Finder?.Find(isFirst) ?? Task.FromResult(BackendProblem.None),
            Finder is null ? null : Finder.WhenEnded
        );
        GameComponent.Open(
            new GamePlace(
                Files,
                new AppInfo
                {
                    AppId = "7",
                    MasterAppId = "7",
                    HqxBundleNamePhone = "Lexaloo3",
                    HqxBundleNameTablet = "Lexaloo3Tablet",
                    DlcAppVersion = TestContent.App.DlcAppVersion,
                },
                keeper,
                Finder?.Address.Url ?? Address ?? Backend.Address,
                Finder?.HealthUrl ?? (Address ?? Backend.Address) + "_local/health",
                Finder?.Address.LinePort ?? LinePort ?? Backend.LinePort,
                link,
                kit =>
                {
                    kit.Set(new Random(1));
                    kit.AddDecorator<WebClientBase>(
                        (_, client) =>
                            _connection = new Connection(client, Stage, line)
                            {
                                NextCut = FirstCut ?? (static _ => Cut.None),
                            }
                    );
                    if (_frames is not null && Finder is null && Address is null && LinePort is null)
                        kit.AddDecorator<TransportFactoryBase>((_, _) => new BackendLines(() => Backend));
                    if (CutsLine is { } isCut)
                        kit.AddDecorator<TransportFactoryBase>((_, lines) => new CutLines(lines, isCut));
                    kit.AddDecorator<TransportFactoryBase>((_, lines) => new LateLines(lines, line));
                    _outside?.AddTo(kit);
                },
                table => _outside?.AddTo(table),
                BackendFolder
            )
        );
    }

    /// <summary>Ends the back end and begins another one in its place, which knows nobody.</summary>
    public void ReplaceBackend(Action meanwhile)
    {
        ExpectErrors();
        Backend.Dispose();
        meanwhile();
        _backend = LocalBackend.Start(
            new BackendOptions
            {
                Port = _port.Port,
                LinePort = _linePort.Port,
                Content = TestContent.Backend,
                Clock = Clock,
            }
        );
    }

    /// <summary>The next start is the first one of another device.</summary>
    public void ChangeDevice()
    {
        Close();
        Directory.Delete(Folder, recursive: true);
        Directory.CreateDirectory(Folder);
    }

    /// <summary>All that it writes is written then.</summary>
    public void Close()
    {
        // As the window does when the player closes it.
        _stage?.Stage.Notices.Quit();
        TakeErrors();
        if (RecordedLog.Current is not null)
            _stage?.TakeErrors();
        // What has come to nothing because the game has ended may be logged after the next one has begun.
        _expectsErrors |= _stage is not null;
        _stage?.Dispose();
        _stage = null;
        if (_time is null)
            return;
        _time.End();
        _time = null;
        TimeUtil.Clock = TimeProvider.System;
    }

    /// <summary>Like <see cref="Close"/>, but what others wait for goes out before, as long as the window gives it.</summary>
    public void Leave()
    {
        for (var frame = 0; frame < 120 && !Stage.Stage.Notices.Finish(); frame++)
            Stage.Frame();
        Close();
    }

    /// <summary>Ends it without a warning: the next start finds what is in the folder now.</summary>
    /// <param name="isWritten">Whether the folder has what the test counts on; the game writes on other threads.</param>
    public void Kill(Func<string, bool> isWritten)
    {
        var left = Directory.CreateTempSubdirectory().FullName;
        var patience = new Patience();
        while (!TryCopy(left) || !isWritten(left))
        {
            Assert.True(!patience.IsOver(), "The game doesn't write what the test waits for.");
            Thread.Yield();
        }
        Close();
        Directory.Delete(Folder, recursive: true);
        Directory.Move(left, Folder);
    }

    /// <summary>The machine sleeps, and the game with it.</summary>
    public void Sleep(TimeSpan time)
    {
        Machine.Sleep(time);
        _isAsleep = true;
        Stage.Frame(time);
        _isAsleep = false;
    }

    /// <summary>Plays on until it is so. The back end answers in its own time.</summary>
    public void Until(Func<bool> condition)
    {
        var patience = new Patience();
        while (!condition())
        {
            if (patience.IsOver())
                Fail();
            if (IsBusy)
                Stage.StandStill();
            else
                Stage.Frame();
            if (!GuidesNewPlayers && _root != ModelRoot.Instance)
                LeaveOutGuidance();
        }
    }

    /// <summary>The same as <see cref="Until"/> while nothing on the screen moves on.</summary>
    public void UntilStill(Func<bool> condition)
    {
        var patience = new Patience();
        while (!condition())
        {
            if (patience.IsOver())
                Fail();
            Stage.StandStill();
        }
    }

    /// <summary>
    /// It is later, and the game knows it. However slow the machine was until here, the next moments pass in the open game.
    /// </summary>
    public void GoTo(DateTimeOffset time)
    {
        // The game counts in milliseconds, and must not be a part of one ahead.
        Clock.Jump(time.AddMilliseconds(1) - Clock.GetUtcNow());
        TimeUtils.ShouldRevalidateClientServerOffset = true;
        // On a line as on a train more than a moment would pass until the game knows it.
        var steady = SlowLine.Steady;
        if (SlowLine.Seed is not null)
            SlowLine.Steady = 0;
        var challenges = ModelRoot.Instance!.ChallengesManager;
        var known = Task.WhenAll(
            challenges.FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true),
            challenges.FetchClassicChallenges(ChallengePollType.ChallengeUpdate, force: true)
        );
        Until(() => known.IsCompleted && TimeUtils.ServerUnix() >= time.ToUnixTimeSeconds());
        SlowLine.Steady = steady;
    }

    /// <summary>What was logged is often the reason.</summary>
    private void Fail()
    {
        TakeErrors();
        Assert.Fail(string.Join('\n', [.. _errors, "Shown is:", Stage.Describe()]));
    }

    /// <summary>Those from now on tell nothing against the game.</summary>
    private void ExpectErrors()
    {
        TakeErrors();
        _expectsErrors = true;
    }

    private void TakeErrors()
    {
        var errors = TestProcess.TakeErrors();
        if (!_expectsErrors)
            _errors.AddRange(errors);
    }

    /// <summary>Time that goes by on the screen while the back end is busy is made up for when it has answered.</summary>
    private void Pass(ManualTime frames, double seconds)
    {
        if (ModelRoot.Instance?.Find<LoginManager>() is { } login && login != _login)
        {
            _login = login;
            // What was asked for a player comes to nothing from the moment on in which he logs out.
            login.IsInLogoutFlow.ChangedValue += (_, _) => ExpectErrors();
        }
        // Timers stand still in a sleep, and the machine's clock knows of it already.
        if (!_isAsleep)
            _passed += TimeSpan.FromSeconds(seconds);
        if (IsBusy)
            return;
        // As with any clock, what is due comes from another thread. Whoever waits for a task may do its work himself.
        ((IAsyncResult)Task.Run(() => frames.Advance(_passed))).AsyncWaitHandle.WaitOne();
        _passed = TimeSpan.Zero;
    }

    /// <returns>False when something was written meanwhile.</returns>
    private bool TryCopy(string folder)
    {
        try
        {
            Directory.Delete(folder, recursive: true);
            var before = List();
            foreach (var (file, _, _) in before)
            {
                var copy = Path.Combine(folder, Path.GetRelativePath(Folder, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
            return before.SequenceEqual(List());
        }
        catch (IOException)
        {
            Directory.CreateDirectory(folder);
            return false;
        }

        List<(string, long, DateTime)> List() =>
            [
                .. new DirectoryInfo(Folder)
                    .EnumerateFiles("*", SearchOption.AllDirectories)
                    .Select(static file => (file.FullName, file.Length, file.LastWriteTimeUtc))
                    .Order(),
            ];
    }

    private void LeaveOutGuidance()
    {
        _root = ModelRoot.Instance;
        if (_root?.Plenk.Get<IProtoDatabase>() is not ProtoDatabase rows)
            return;
        rows.Add([
            Without("OnColdLaunch", "NuxStartGameDialog"),
            Without("OnEnterGamelist", "NuxStartGameDialog"),
            Without("OnAfterSoloBotMove", "SpellAWordFtue"),
            new ProtoPopupTriggerConfig { Id = "OnEnterGameboard" },
            new ProtoPopupTriggerConfig { Id = "OnValidMovePlaced" },
            new ProtoPopupTriggerConfig { Id = "OnAfterTurn" },
            new ProtoPopupTriggerConfig { Id = "OnEnterClubs" },
        ]);

        ProtoPopupTriggerConfig Without(string moment, string popup)
        {
            var known = rows.GetDataByTypeAndId<ProtoPopupTriggerConfig>(moment)!;
            return new()
            {
                Id = moment,
                CooldownMinutes = known.CooldownMinutes,
                PopupPriority = [.. known.PopupPriority.Where(one => one != popup)],
            };
        }
    }

    public void Dispose()
    {
        Close();
        _backend?.Dispose();
        _port.Dispose();
        _linePort.Dispose();
        SlowLine.Forget();
        TestApp.DeleteFolder(Folder);
        Assert.True(_errors.Count == 0, $"Errors were logged:\n{string.Join('\n', _errors)}");
    }
}
