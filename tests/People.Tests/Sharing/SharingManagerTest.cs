using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.People;

public sealed class SharingManagerTest : IDisposable
{
    private readonly Service _service = new();
    private readonly TestApp _app;

    public SharingManagerTest()
    {
        _app = new TestApp(table =>
        {
            table.AddAllBelowFeatures();
            table.AddFeaturesBeside<GameboardViewModel>();
            table.AddSharedLinks(_service);
        });
        _app.AddRows(new ProtoSetting { Id = "DeepLinkDynamicDomain", StringValue = "short.test" });
        _ = _app.Get<SharingManager>();
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().CurrentUser is not null);
        Clipboard.Text = "";
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_link_leads_to_whoever_shares_it()
    {
        var sharing = Share();
        _service.Answer.SetResult("https://short.test/1");
        Assert.True(_app.Wait(sharing));
        Assert.Equal("Play with me! https://short.test/1", Clipboard.Text);
        Assert.Contains(
            $"lx_opponent_id={_app.Get<UserManager>().CurrentUserId}",
            _service.Asked!,
            StringComparison.Ordinal
        );
    }

    [Fact]
    public void Who_logs_out_meanwhile_invites_nobody()
    {
        var sharing = Share();
        _app.Wait(_app.Get<LoginManager>().Logout());
        _service.Answer.SetResult("https://short.test/1");
        Assert.False(_app.Wait(sharing));
        Assert.Equal("", Clipboard.Text);
    }

    [Fact]
    public void A_service_that_never_answers_ends_with_an_error()
    {
        _app.ShowUIRoot();
        var sharing = Share();
        Assert.False(_app.Wait(Share()));
        _app.Run(12);
        Assert.False(_app.Wait(sharing));
        _app.Run(1);
        Assert.True(_app.Stage.HasText("That didn’t work"));
        Assert.Equal("", Clipboard.Text);
    }

    private Task<bool> Share() =>
        _app.Get<SharingManager>().ShareLinkToPlayer(ShareMethod.More, "invite", "Play with me!", "A game");

    private sealed class Service : ILinkService
    {
        public TaskCompletionSource<string?> Answer { get; } = new();

        public string? Asked { get; private set; }

        public IReadOnlyObservable<bool> IsReady { get; } = new Observable<bool>(true);

        public Task<string?> MakeShortLink(string query, DynamicLinkParameters parameters)
        {
            Asked = query;
            return Answer.Task;
        }

        public Task<string> Follow(string shortLink) => Task.FromResult(shortLink);
    }
}
