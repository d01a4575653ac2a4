/*
 * Checks DesktopNotices against a real D-Bus daemon that the constructor starts and Dispose kills.
 * Desktop takes the name of the notification service on that bus, notes the calls it gets in Told
 * and can send back a tap. Calls and signals travel in the background, so the test waits for each
 * result before it goes on. Desktop has to hold its name before DesktopNotices is made, which is
 * why Begin returns only then.
 */
using System.Diagnostics;
using Lightbox;
using Tmds.DBus.Protocol;

namespace Lexaloo.Tests.Scenes;

/// <summary>With a message bus of its own, on which the test plays the desktop.</summary>
public sealed class DesktopNoticesTest : IDisposable
{
    /// <summary>
    /// How long a condition may take before the test fails.
    /// </summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    private readonly Process _process;
    private readonly string _bus;
    private readonly HeardOnStage _stage = new();

    public DesktopNoticesTest()
    {
        Assert.SkipUnless(File.Exists("/usr/bin/dbus-daemon"), "There is no message bus on this machine.");
        // With --nofork the daemon stays this very process, so killing it later ends the bus.
        _process = Process.Start(
            new ProcessStartInfo("dbus-daemon", "--session --nofork --print-address")
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            }
        )!;
        // Blocks until the daemon prints its address, the one thing clients need to connect.
        _bus = _process.StandardOutput.ReadLine()!;
    }

    public void Dispose()
    {
        _process.Kill();
        _process.Dispose();
    }

    [Fact]
    public void A_notice_is_shown_replaced_tapped_and_withdrawn()
    {
        using var desktop = Desktop.Begin(_bus);
        using var notices = new DesktopNotices("Game", "game.svg", _stage, _bus);
        Wait(() => notices.AreThere);
        var tapped = "";
        // Both notices have the key "turn". The first replaces nothing, so it sends 0; the second
        // sends 1, the number Desktop gave the first. The text is escaped, since this desktop says
        // it reads markup.
        notices.Show(new("turn", "Ann", "<b>1 & 2</b>", () => tapped += "first"));
        notices.Show(new("turn", "Ann", "3", () => tapped += "second"));
        Wait(() => desktop.Told.Count == 2);
        Assert.Equal(["Game 0 game.svg Ann: &lt;b&gt;1 &amp; 2&lt;/b&gt;", "Game 1 game.svg Ann: 3"], desktop.Told);

        desktop.Tap(1);
        Wait(() => tapped.Length > 0);
        // The replaced notice's action must not run, or "first" would be in the text too.
        Assert.Equal("second", tapped);
        notices.WithdrawAll();
        Wait(() => desktop.Told.Count == 3);
        Assert.Equal("close 1", desktop.Told[2]);
    }

    [Fact]
    public void Without_a_desktop_that_shows_them_there_are_none()
    {
        // One bus has nobody to show notices, the other address leads to no bus. Neither may
        // throw, and Show is then without effect.
        using var nobody = new DesktopNotices("Game", "game.svg", _stage, _bus);
        using var noBus = new DesktopNotices("Game", "game.svg", _stage, "unix:path=/nowhere");
        nobody.Show(new("turn", "Ann", "", () => { }));
        Assert.False(nobody.AreThere || noBus.AreThere);
    }

    private static void Wait(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(condition, Patience));

    private sealed class HeardOnStage : SynchronizationContext
    {
        /// <summary>
        /// Runs the call at once on the thread that posts it, as no stage is there to run it later.
        /// </summary>
        public override void Post(SendOrPostCallback call, object? state) => call(state);
    }

    private sealed class Desktop(DBusConnection bus) : IPathMethodHandler, IDisposable
    {
        private const string Service = "org.freedesktop.Notifications";

        public List<string> Told { get; } = [];

        public string Path => "/org/freedesktop/Notifications";

        public bool HandlesChildPaths => false;

        public static Desktop Begin(string address)
        {
            var desktop = new Desktop(new DBusConnection(address));
            // Started on the thread pool, so blocking here can't hold up a context that the awaits
            // want to return to.
            Task.Run(desktop.Begin).GetAwaiter().GetResult();
            return desktop;
        }

        public void Dispose() => bus.Dispose();

        public void Tap(uint number)
        {
            using var writer = bus.GetMessageWriter();
            // "us" announces a number and a text, which must follow in that order. Without a
            // destination the signal goes to all who listen.
            writer.WriteSignalHeader(null, Path, Service, "ActionInvoked", "us");
            writer.WriteUInt32(number);
            writer.WriteString("default");
            bus.TrySendMessage(writer.CreateMessage());
        }

        public ValueTask HandleMethodAsync(MethodContext context)
        {
            var reader = context.Request.GetBodyReader();
            switch (context.Request.MemberAsString)
            {
                case "GetCapabilities":
                    using (var skills = context.CreateReplyWriter("as"))
                    {
                        skills.WriteArray((string[])["body", "body-markup", "actions"]);
                        context.Reply(skills.CreateMessage());
                    }
                    break;
                case "Notify":
                    var app = reader.ReadString();
                    var replaced = reader.ReadUInt32();
                    // The reader only moves forward, so icon, title and text have to be read in
                    // the order they were sent.
                    Told.Add($"{app} {replaced} {reader.ReadString()} {reader.ReadString()}: {reader.ReadString()}");
                    using (var number = context.CreateReplyWriter("u"))
                    {
                        // The same number for each notice, which the test then expects in the
                        // replacement, the tap and the closing.
                        number.WriteUInt32(1);
                        context.Reply(number.CreateMessage());
                    }
                    break;
                case "CloseNotification":
                    Told.Add($"close {reader.ReadUInt32()}");
                    break;
            }
            return default;
        }

        private async Task Begin()
        {
            await bus.ConnectAsync();
            // The handler comes before the name, so that no call can arrive while nobody answers.
            bus.AddMethodHandler(this);
            await bus.RequestNameAsync(Service, RequestNameOptions.None);
        }
    }
}
