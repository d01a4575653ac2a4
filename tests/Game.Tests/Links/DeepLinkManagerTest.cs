/*
 * Checks how links are matched to handlers, which pages are passed to the browser, and how long
 * the start of the app waits for its launch link. The constructor fills the table with rows that
 * ask for more and more of a link, and the tests then feed links in through HandleLink,
 * HandleParameters or the fake platform. Platform, Handler and Helper only write down what reaches
 * them, and the assertions read those notes and the recorded log. Tasks finish only as the app is
 * run, so the tests wait with Until or Run.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests.Game;

public sealed class DeepLinkManagerTest : IDisposable
{
    private readonly Platform _platform = new();
    private readonly RecordedLog _log = new();
    private readonly TestApp _app;

    public DeepLinkManagerTest()
    {
        _app = new TestApp(table => table.AddLinks(_platform));
        // The three rows share one action and differ in how much they demand. For
        // lx_action=navigate&lx_screen=store they all match and Store wins, with
        // lx_screen=settings ScreenLink wins over Any, and without a screen only Any is left.
        _app.AddRows(
            Row("Any", "navigate", DeepLinkHandler.NavigationManager),
            Row("ScreenLink", "navigate", DeepLinkHandler.DialogManager, "lx_screen"),
            Row("Store", "navigate", DeepLinkHandler.StoreUIManager, "lx_screen", "store"),
            new ProtoSetting { Id = "DeepLinkMailDomain", StringValue = "mail.test" }
        );
    }

    /// <summary>
    /// The manager is fetched from the app on use, so a test can set up the platform before it
    /// first touches Links.
    /// </summary>
    private DeepLinkManager Links => _app.Get<DeepLinkManager>();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    /// <summary>
    /// The cases also fix the edges. Of a doubled parameter the first value counts, and a fragment,
    /// a game id that is no number or a broken escape doesn't stop the link. A web address needs
    /// the mail domain or a subdomain as its host: having it in the path, or as the tail of
    /// notmail.test, isn't enough.
    /// </summary>
    [Theory]
    [InlineData("?lx_action=navigate&lx_screen=store", DeepLinkHandler.StoreUIManager)]
    [InlineData("lexaloo://open?lx_action=navigate&lx_screen=settings#top", DeepLinkHandler.DialogManager)]
    [InlineData("https://go.mail.test/?lx_action=navigate", DeepLinkHandler.NavigationManager)]
    [InlineData("?lx_action=navigate&lx_screen=store&lx_screen=settings", DeepLinkHandler.StoreUIManager)]
    [InlineData("?lx_action=navigate&lx_game_id=many&lx_word=%E0%A4%A", DeepLinkHandler.NavigationManager)]
    [InlineData("https://elsewhere.test/mail.test?lx_action=navigate", null)]
    [InlineData("https://notmail.test/?lx_action=navigate", null)]
    [InlineData("?lx_action=dance", null)]
    [InlineData("nonsense", null)]
    [InlineData("", null)]
    public void A_link_goes_to_the_one_whose_row_says_most_about_it(string link, DeepLinkHandler? expected)
    {
        // A handler stands behind each enum value, so a link that goes to the wrong one is seen
        // and not just missed.
        var handlers = Enum.GetValues<DeepLinkHandler>().ToDictionary(id => id, _ => new Handler());
        foreach (var (id, handler) in handlers)
            Links.RegisterDeepLinkHandler(id, handler);

        var done = Links.HandleLink(link);
        _app.Until(() => done.IsCompleted);
        Assert.True(done.IsCompletedSuccessfully);
        // The cast to a nullable type makes SingleOrDefault give null when nobody was called,
        // where the plain enum would give its zero value. Two called handlers make it throw.
        var called = handlers.Where(pair => pair.Value.Links.Count > 0).Select(pair => (DeepLinkHandler?)pair.Key);
        Assert.Equal(expected, called.SingleOrDefault());
        Assert.Equal(expected is null, _log.Texts.Contains($"Unrecognized deep link {link}"));
        Assert.Empty(_platform.Pages);
    }

    [Fact]
    public void A_link_that_is_opened_later_is_followed_too()
    {
        var handler = new Handler();
        Links.RegisterDeepLinkHandler(DeepLinkHandler.NavigationManager, handler);
        _app.Run(0.1);
        // This link comes by the platform's event after the app has run for a moment, not by a
        // call of HandleLink.
        _platform.Open("?lx_action=navigate");
        _app.Until(() => handler.Links.Count == 1);
    }

    [Fact]
    public void Mail_links_that_ask_for_nothing_open_in_a_browser()
    {
        // Only the first link has both the https scheme and the mail domain; the second fails on
        // its scheme and the third on its host.
        var links = (string[])["https://mail.test/news", "ftp://mail.test/file", "https://other.test/news"];
        foreach (var link in links)
        {
            var done = Links.HandleLink(link);
            _app.Until(() => done.IsCompleted);
        }
        Assert.Equal(["https://mail.test/news"], _platform.Pages);
    }

    [Fact]
    public void The_start_waits_for_its_link_but_not_for_ever()
    {
        _platform.LaunchLink = "?lx_action=navigate";
        Assert.False(Links.WhenLaunchDeeplinkHandled.IsCompleted);
        // Three seconds go by with no handler registered, and the link must still be waiting for
        // the one that comes next.
        _app.Run(3);
        var handler = new Handler();
        Links.RegisterDeepLinkHandler(DeepLinkHandler.NavigationManager, handler);
        _app.Until(() => Links.WhenLaunchDeeplinkHandled.IsCompleted);
        Assert.Equal(DeepLinkAction.Navigate, Assert.Single(handler.Links).LxAction);
    }

    [Fact]
    public void A_link_that_nobody_takes_holds_the_start_up_for_eight_seconds()
    {
        _platform.LaunchLink = "?lx_action=navigate";
        var handled = Links.WhenLaunchDeeplinkHandled;
        // The steps end at 7.9 and 8.1 seconds, so the limit is caught between them without
        // resting on the exact tick.
        _app.Run(7.9);
        Assert.False(handled.IsCompleted);
        _app.Run(0.2);
        Assert.True(handled.IsCompleted);
    }

    [Fact]
    public void Whoever_prepares_for_a_link_hears_of_its_end_also_when_it_fails()
    {
        var helper = new Helper();
        Links.RegisterDeepLinkHelper(helper);
        Links.RegisterDeepLinkHandler(DeepLinkHandler.StoreUIManager, new Handler { Fails = true });
        var done = Links.HandleParameters(
            new() { LxAction = DeepLinkAction.Navigate, LxScreenEnum = DeepLinkScreen.Store }
        );
        // IsCompleted is true for a failed task too, so the test leaves open how the task ends and
        // looks only at the notes.
        _app.Until(() => done.IsCompleted);
        Assert.Equal(["before", "after"], helper.Notes);
    }

    /// <summary>
    /// Without a parameter and value the row asks for the action alone; with a parameter but no
    /// value, any value will do.
    /// </summary>
    private static ProtoDeepLink Row(
        string id,
        string action,
        DeepLinkHandler handler,
        string? parameter = null,
        string? value = null
    ) =>
        new()
        {
            Id = id,
            Action = action,
            DeepLinkHandler = handler,
            TargetParameterName = parameter,
            TargetParameterValue = value,
        };

    private sealed class Platform : ILinkPlatform
    {
        public List<string> Pages { get; } = [];

        public string? LaunchLink { get; set; }

        public event Action<string>? LinkOpened;

        /// <summary>
        /// Does nothing while nobody has subscribed, so the manager must exist before a test calls
        /// it.
        /// </summary>
        public void Open(string link) => LinkOpened?.Invoke(link);

        public bool OpenOutside(Uri page)
        {
            Pages.Add(page.AbsoluteUri);
            return true;
        }
    }

    private sealed class Handler : IDeepLinkHandler
    {
        public List<DeepLinkParameters> Links { get; } = [];

        public bool Fails { get; init; }

        public Task WhenInitialized => Task.CompletedTask;

        /// <summary>
        /// Notes the link before it fails, and fails through the returned task instead of throwing
        /// at the call.
        /// </summary>
        public Task ExecuteDeepLink(DeepLinkParameters parameters)
        {
            Links.Add(parameters);
            return Fails ? Task.FromException(new InvalidOperationException()) : Task.CompletedTask;
        }
    }

    private sealed class Helper : IDeepLinkHelper
    {
        public List<string> Notes { get; } = [];

        public Task PrepareForDeepLinkExecution(DeepLinkParameters parameters) => Note("before");

        public Task PostProcessDeepLink(DeepLinkParameters parameters) => Note("after");

        private Task Note(string what)
        {
            Notes.Add(what);
            return Task.CompletedTask;
        }
    }
}
