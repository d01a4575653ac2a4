using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Tests.Services;
using Lexaloo.Ui;
using Lightbox;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests;

/// <summary>What can be wrong when the game starts. It comes home all the same, or says in plain words what is missing.</summary>
public sealed class StartFaultTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("ProtoDatabase.protodb")]
    [InlineData("catalog.json")]
    [InlineData("manifest.zip")]
    public void A_game_whose_own_files_are_damaged_says_so(string path)
    {
        using var expected = new RecordedLog();
        foreach (var length in (int?[])[null, 0, 100])
        {
            _game.Files = new DamagedFiles(path, length);
            _game.Open();
            _game.Until(() => _game.Stage.HasText("Something went wrong"));
        }
    }

    [Fact]
    public void What_a_kill_left_of_any_file_costs_no_more_than_that_file()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Close();
        var files = Directory
            .EnumerateFiles(_game.Folder, "*", SearchOption.AllDirectories)
            .ToDictionary(static file => file, File.ReadAllBytes);
        // Each damaged file is named.
        using var expected = new RecordedLog();
        foreach (var part in (double[])[0, 0.1, 0.5, 0.9])
        {
            foreach (var (file, content) in files)
                File.WriteAllBytes(file, content[..(int)(content.Length * part)]);
            _game.Open();
            _game.Until(() => _game.Stage.HasText("New game") || _game.Stage.HasText("Play as a guest"));
            _game.Close();
        }
    }

    [Fact]
    public void A_file_that_another_program_holds_for_a_while_costs_nobody_his_games()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var player = ModelRoot.Instance!.LoginManager.HqxId;
        _game.Close();
        var held = Directory
            .EnumerateFiles(_game.Folder, "*", SearchOption.AllDirectories)
            .Where(static file => Path.GetExtension(file) is ".db" or ".json" or ".key" or ".copy")
            .Select(static file => new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None))
            .ToList();
        Assert.NotEmpty(held);
        using var scanner = new Timer(
            _ => held.ForEach(static file => file.Dispose()),
            null,
            TimeSpan.FromSeconds(3),
            Timeout.InfiniteTimeSpan
        );
        _game.Open();
        _game.UntilHome();
        Assert.Equal(player, ModelRoot.Instance!.LoginManager.HqxId);
    }

    [Fact]
    public void Who_has_freed_what_another_program_held_goes_on_from_there()
    {
        _game.Open();
        _game.Until(() => _game.Stage.HasText("Play as a guest"));
        _game.Close();
        using var expected = new RecordedLog();
        var models = Directory.GetDirectories(_game.Folder, "localstorage", SearchOption.AllDirectories).Single();
        using (new FileStream(Directory.GetFiles(models)[0], FileMode.Open, FileAccess.Read, FileShare.None))
        {
            _game.Open();
            _game.Until(() => _game.Stage.HasText("Try again"));
        }
        Assert.True(_game.Stage.CanTapText("Try again"));
        _game.Stage.Press(Key.Enter);
        _game.Until(() => _game.Stage.HasText("Play as a guest"));
    }

    [Fact]
    public void What_fails_after_the_title_is_said_above_it()
    {
        _game.Open();
        _game.Until(() => _game.Stage.CanTapText("Play as a guest"));
        using var expected = new RecordedLog();
        var loading = _game.Stage.Find("Loading/Screen").Above<LoadingScreenViewModel>()!;
        var wish = loading.HandleException(new OfflineException("Home doesn't open."));
        _game.TapText("Try again");
        _game.Until(() => wish.IsCompleted && _game.Stage.CanTapText("Play as a guest"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Without_its_back_end_the_game_says_so_and_goes_on_when_that_is_back(bool isSilent)
    {
        var clock = new ManualTime();
        TimeUtil.Clock = clock;
        _game.ReplaceBackend(() =>
        {
            using var silent = isSilent
                ? new TcpListener(IPAddress.Loopback, new Uri(_game.Backend.Address).Port)
                : null;
            silent?.Start();
            _game.Open();
            Until(() => _game.Stage.HasText("No connection"));
        });
        Until(() => _game.Stage.HasText("Play as a guest"));

        void Until(Func<bool> condition) =>
            _game.Until(() =>
            {
                clock.Advance(TimeSpan.FromSeconds(0.02));
                return condition();
            });
    }

    /// <summary>Only after years it has much to sort. Others wait for a busy machine.</summary>
    [Theory]
    [InlineData(false, "Setting the table")]
    [InlineData(true, "One moment: sorting all your games")]
    public void Whoever_waits_for_a_back_end_that_takes_long_to_begin_reads_why(bool isSorting, string text)
    {
        var folder = Directory.CreateDirectory(Path.Combine(_game.Folder, "backend")).FullName;
        if (isSorting)
            File.WriteAllText(Path.Combine(folder, "data.sqlite-reading"), "");
        using var finder = new BackendFinder(folder, Process.GetCurrentProcess, new FastClock());
        _game.Finder = finder;
        _game.Open();
        _game.Until(() => _game.Stage.HasText(text));
        _game.Stage.Run(8);
        Assert.True(_game.Stage.HasText(text) && !_game.Stage.HasText("No connection"));
        _game.Stage.Run(5);
        Assert.Equal(!isSorting, _game.Stage.HasText("No connection"));
        _game.Close();
    }

    [Fact]
    public void Answers_that_take_some_seconds_are_no_missing_connection()
    {
        SlowLine.Steady = 3.5;
        _game.Open();
        UntilTitle();
    }

    /// <param name="way">How many seconds a request takes to it, and its answer back.</param>
    [Theory]
    [InlineData(0.1)]
    [InlineData(2)]
    public void A_back_end_that_is_found_late_leads_on_without_a_word_of_the_connection(double way)
    {
        SlowLine.Steady = way;
        var folder = Directory.CreateDirectory(Path.Combine(_game.Folder, "backend")).FullName;
        File.WriteAllText(Path.Combine(folder, "data.sqlite-reading"), "");
        using var finder = new BackendFinder(folder, Process.GetCurrentProcess, new FastClock());
        _game.Finder = finder;
        _game.Open();
        _game.Until(() => _game.Stage.HasText("One moment: sorting all your games"));
        using var late = LocalBackend.Start(
            new BackendOptions
            {
                Port = finder.Address.Port,
                LinePort = finder.Address.LinePort,
                Secret = finder.Address.Secret,
                Content = TestContent.Backend,
            }
        );
        UntilTitle();
        _game.Close();
    }

    [Fact]
    public void Nobody_is_asked_who_he_is_because_the_back_end_has_trouble()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Close();
        var clock = new ManualTime();
        TimeUtil.Clock = clock;
        _game.ReplaceBackend(() =>
        {
            var port = new Uri(_game.Backend.Address).Port;
            var troubled = Task.Run(() => LoopbackServer.Start(Refuse, port: port)).GetAwaiter().GetResult();
            _game.Open();
            _game.Until(() =>
            {
                clock.Advance(TimeSpan.FromSeconds(0.02));
                return _game.Stage.HasText("No connection");
            });
            Assert.False(_game.Stage.HasText("Play as a guest"));
            Task.Run(async () => await troubled.DisposeAsync()).GetAwaiter().GetResult();
        });

        static Task Refuse(HttpContext http)
        {
            http.Response.StatusCode = 500;
            return Task.CompletedTask;
        }
    }

    /// <summary>It may give the number of the last player to the next one.</summary>
    [Fact]
    public void A_new_back_end_that_knows_nobody_asks_who_plays()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Close();
        _game.ReplaceBackend(static () => { });
        _game.Open();
        _game.Until(() => _game.Stage.Has("GamesHomeTab") || _game.Stage.CanTapText("Play as a guest"));
        Assert.False(_game.Stage.Has("GamesHomeTab"));
    }

    [Fact]
    public void Whose_clock_was_set_back_or_ahead_comes_home_too()
    {
        foreach (var years in (int[])[10, 0, 20])
        {
            var clock = new ManualTime();
            clock.Advance(TimeSpan.FromDays(365 * years));
            TimeUtil.Clock = clock;
            _game.Open();
            if (years == 10)
                _game.Tap("Guest");
            _game.Until(() =>
            {
                if (!_game.IsBusy)
                    clock.Advance(TimeSpan.FromSeconds(0.02));
                return _game.Stage.HasText("New game");
            });
        }
    }

    private void UntilTitle() =>
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText("No connection"));
            return _game.Stage.HasText("Play as a guest");
        });

    /// <param name="length">What is left of the file; none when it is missing.</param>
    private sealed class DamagedFiles(string damaged, int? length) : IShippedFiles
    {
        public Stream? Open(string path)
        {
            var file = TestContent.Files.Open(path);
            if (path != damaged || file is null)
                return file;
            if (length is null)
                return null;
            var content = new byte[length.Value];
            file.ReadAtLeast(content, content.Length, throwOnEndOfStream: false);
            return new MemoryStream(content);
        }

        public IEnumerable<string> List(string folder) => TestContent.Files.List(folder);
    }
}
