using System.Net;
using System.Net.Sockets;
using Brisko.Core.Net;
using Brisko.Core.Util;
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
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>The whole game without a window, with a folder and a back end that outlive it.</summary>
public sealed class TestGame : IDisposable
{
    /// <summary>What a day brings depends on its date.</summary>
    private static readonly DateTimeOffset OrdinaryDay = new(2026, 12, 24, 20, 0, 0, TimeSpan.Zero);

    private readonly int _linePort;
    private LocalBackend? _backend;
    private TestStage? _stage;
    private ModelRoot? _root;
    private Connection? _connection;
    private GameTime? _time;

    private readonly Outside? _outside;

    /// <param name="content">What the back end has instead of the game's own.</param>
    /// <param name="time">When it begins, if not on an ordinary day. The game follows the back end's clock.</param>
    public TestGame(BackendContent? content = null, DateTimeOffset? time = null)
        : this(null, content, time) { }

    /// <param name="outside">What there is beyond this machine; players have nothing.</param>
    internal TestGame(Outside? outside, BackendContent? content = null, DateTimeOffset? time = null)
    {
        _outside = outside;
        Clock = new MovedTime(time ?? OrdinaryDay);
        Ahead = Clock.GetUtcNow() - TimeProvider.System.GetUtcNow();
        var options = new BackendOptions
        {
            Post = Letters.Add,
            Content = content ?? TestContent.Backend,
            Clock = Clock,
        };
        _backend = LocalBackend.Start(outside is null ? options : options with { MakeFeatures = outside.MakeFeatures });
    }

    /// <summary>With the back end of another game, which <see cref="OtherGame"/> starts beside this one.</summary>
    internal TestGame(string address, int linePort, TimeSpan ahead)
    {
        Ahead = ahead;
        Clock = new MovedTime(TimeProvider.System.GetUtcNow() + ahead);
        (Address, _linePort) = (address, linePort);
    }

    /// <summary>How far the machine's clock is ahead of the real time, however far the back end's jumps later.</summary>
    internal TimeSpan Ahead { get; }

    /// <summary>The back end's.</summary>
    public MovedTime Clock { get; }

    public string Folder { get; } = Directory.CreateTempSubdirectory().FullName;

    public LocalBackend Backend => _backend ?? throw new InvalidOperationException("Another game has the back end.");

    /// <summary>By which the game reaches the back end, when there is something in between.</summary>
    public string? Address { get; set; }

    /// <summary>Leads to a back end in another process, which the game starts when it isn't there.</summary>
    public BackendFinder? Finder { get; set; }

    public Device Device { get; set; } = Device.Phone375;

    /// <summary>What comes with the game.</summary>
    public IShippedFiles Files { get; set; } = TestContent.Files;

    /// <summary>Whether new players are led through their first minutes. That stands before all that they could touch.</summary>
    public bool GuidesNewPlayers { get; set; }

    /// <summary>What players got by e-mail.</summary>
    public List<Letter> Letters { get; } = [];

    /// <summary>Whether something is asked that isn't answered yet. Time must stand still then, or requests run out.</summary>
    public bool IsBusy => _connection is { IsBusy: true };

    /// <summary>Asked with the address of each request, until the game is opened again.</summary>
    public Func<string, Cut> NextCut
    {
        set => _connection!.NextCut = value;
    }

    public TestStage Stage => _stage ?? throw new InvalidOperationException("The game isn't open.");

    /// <summary>Opens it again if it is open.</summary>
    /// <param name="link">Where the player wants to go.</param>
    public void Open(string locale = "en_US", string? link = null)
    {
        Close();
        Singleton<IEventBus>.Replace(null);
        Singleton<LoadingProfiler>.Replace(null);
        // As in a new process.
        TimeUtils.ShouldRevalidateClientServerOffset = true;
        if (TimeUtil.Clock == TimeProvider.System)
            TimeUtil.Clock = _time = new GameTime(Ahead);
        _stage = new TestStage(Device with { Locale = locale }, Folder);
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
                },
                keeper,
                Finder?.Address.Url ?? Address ?? Backend.Address,
                Finder?.HealthUrl ?? (Address ?? Backend.Address) + "_local/health",
                Finder?.Address.LinePort ?? _backend?.LinePort ?? _linePort,
                link,
                kit =>
                {
                    kit.Set(new Random(1));
                    kit.AddDecorator<WebClientBase>((_, client) => _connection = new Connection(client));
                    _outside?.AddTo(kit);
                },
                table => _outside?.AddTo(table)
            )
        );
    }

    /// <summary>Ends the back end and begins another one in its place, which knows nobody.</summary>
    public void ReplaceBackend(Action meanwhile)
    {
        var (address, line) = (new Uri(Backend.Address), Backend.LinePort);
        Backend.Dispose();
        // Bound but deaf, so that no other test gets them meanwhile.
        using (Hold(address.Port))
        using (Hold(line))
            meanwhile();
        _backend = LocalBackend.Start(
            new BackendOptions
            {
                Port = address.Port,
                LinePort = line,
                Content = TestContent.Backend,
                Clock = Clock,
            }
        );
    }

    private static Socket Hold(int port)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
        return socket;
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
        _stage?.Dispose();
        _stage = null;
        if (_time is null)
            return;
        _time.End();
        _time = null;
        TimeUtil.Clock = TimeProvider.System;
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

    /// <summary>Plays on until it is so. The back end answers in its own time.</summary>
    public void Until(Func<bool> condition)
    {
        var patience = new Patience();
        while (!condition())
        {
            Assert.True(!patience.IsOver(), Stage.Describe());
            if (IsBusy)
                Stage.StandStill();
            else
                Stage.Frame();
            if (!GuidesNewPlayers && _root != ModelRoot.Instance)
                LeaveOutGuidance();
            Thread.Yield();
        }
    }

    /// <summary>The same while nothing on the screen moves on.</summary>
    public void UntilStill(Func<bool> condition)
    {
        var patience = new Patience();
        while (!condition())
        {
            Assert.True(!patience.IsOver(), Stage.Describe());
            Stage.StandStill();
            Thread.Yield();
        }
    }

    /// <summary>
    /// It is later, and the game knows it. However slow the machine was until here, the next moments pass in the open game.
    /// </summary>
    public void GoTo(DateTimeOffset time)
    {
        Clock.Jump(time - Clock.GetUtcNow());
        // An answer from before the jump may still come.
        do
        {
            TimeUtils.ShouldRevalidateClientServerOffset = true;
            var challenges = ModelRoot.Instance!.ChallengesManager;
            var known = Task.WhenAll(
                challenges.FetchPersonalChallenges(ChallengePollType.ChallengeUpdate, force: true),
                challenges.FetchClassicChallenges(ChallengePollType.ChallengeUpdate, force: true)
            );
            Until(() => known.IsCompleted);
        } while (TimeUtils.ServerUnix() < time.ToUnixTimeSeconds());
    }

    /// <summary>Scrolls home to the cards above the games, which may lie below others. They turn by themselves.</summary>
    public void UntilCard(Func<bool> isShown) =>
        Until(() =>
        {
            if (isShown())
                return true;
            if (!Stage.Has("Pages/Cards"))
                Stage.Drag("GamesPanel/Columns/List", new(0, 300));
            return false;
        });

    /// <summary>Taps on it as soon as it is there and stands still, and no banner lies over it.</summary>
    public void Tap(string name)
    {
        Until(() => Stage.Has(name));
        Settle();
        Until(() => Stage.CanTap(name) || !Stage.Has("BannerScreen/Ground"));
        Stage.Tap(name);
    }

    /// <summary>The same for what players read.</summary>
    public void TapText(string text)
    {
        Until(() => Stage.HasText(text));
        Settle();
        Stage.Tap(text: text);
    }

    /// <summary>What comes late moves what is there already, and a finger would miss it.</summary>
    public void Settle()
    {
        do
        {
            Until(() => !IsBusy);
            Stage.Run(0.5f);
        } while (IsBusy);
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
        var launch = rows.GetDataByTypeAndId<ProtoPopupTriggerConfig>("OnColdLaunch")!;
        rows.Add([
            new ProtoPopupTriggerConfig
            {
                Id = launch.Id,
                PopupPriority = [.. launch.PopupPriority.Where(static popup => popup != "NuxStartGameDialog")],
            },
            new ProtoPopupTriggerConfig { Id = "OnEnterGameboard" },
            new ProtoPopupTriggerConfig { Id = "OnValidMovePlaced" },
            new ProtoPopupTriggerConfig { Id = "OnAfterTurn" },
            new ProtoPopupTriggerConfig { Id = "OnEnterClubs" },
        ]);
    }

    public void Dispose()
    {
        Close();
        _backend?.Dispose();
        Directory.Delete(Folder, recursive: true);
    }
}
