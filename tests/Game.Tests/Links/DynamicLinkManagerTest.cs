/*
 * Checks that short links are made only when the link service is ready, and that incoming short
 * links are replaced by what they stand for. The fake Service holds its answers back until a test
 * sets Answer, which lets a test look at a request that is still under way. Both making and
 * following a link wait on that one source.
 */
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.Game;

namespace Lexaloo.Tests.Game;

public sealed class DynamicLinkManagerTest : IDisposable
{
    private readonly Service _service = new();
    private readonly TestApp _app;

    public DynamicLinkManagerTest()
    {
        _app = new TestApp(table =>
        {
            table.AddLinks();
            table.AddExperiments();
            table.AddSharedLinks(_service);
        });
        _app.AddRows(new ProtoSetting { Id = "DeepLinkDynamicDomain", StringValue = "short.test" });
    }

    private DynamicLinkManager Links => _app.Get<DynamicLinkManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Players_share_one_link_at_a_time_once_the_service_is_ready()
    {
        var profile = new DynamicLinkParameters(
            new Dictionary<string, string?>
            {
                ["lx_screen"] = "profile",
                ["name"] = "a&b",
                ["none"] = null,
            }
        );
        // Before the service is ready the result is null and no request is made, which the single
        // entry in Asked confirms at the end.
        Assert.Equal((false, null), (Links.AreDynamicLinksAvailable, _app.Wait(Links.GenerateShortUrl(profile))));
        _service.Ready.Value = true;
        var first = Links.GenerateShortUrl(profile);
        // The second call comes while the first is unanswered and must get the very same task.
        Assert.Same(first, Links.GenerateShortUrl(profile));
        _service.Answer.SetResult("https://short.test/x");
        Assert.Equal("https://short.test/x", _app.Wait(first));
        // The null entry is left out, the ampersand in a&b becomes %26, and lx_phylum is added at
        // the end.
        Assert.Equal(["lx_screen=profile&name=a%26b&lx_phylum=dynamicLink"], _service.Asked);
    }

    /// <summary>
    /// A short link is found as a subdomain or escaped inside another address's query, but
    /// notshort.test merely ends alike and stays as it is.
    /// </summary>
    [Theory]
    [InlineData("https://go.short.test/x", "?lx_screen=store")]
    [InlineData("https://page.test/?a=https%3A%2F%2Fshort.test%2Fx", "?lx_screen=store")]
    [InlineData("https://notshort.test/x", "https://notshort.test/x")]
    [InlineData("?lx_screen=games", "?lx_screen=games")]
    public void Only_a_short_link_stands_for_another_one(string link, string followed)
    {
        var following = Links.PreprocessDeepLinkURL(link);
        _service.Answer.SetResult("?lx_screen=store");
        Assert.Equal(followed, _app.Wait(following));
    }

    [Fact]
    public void A_link_that_nobody_knows_holds_nobody_up()
    {
        var following = Links.PreprocessDeepLinkURL("https://short.test/x");
        // Answer is never set here, so only a time limit under nine seconds can bring the link
        // back unchanged.
        _app.Run(9);
        Assert.Equal("https://short.test/x", _app.Wait(following));
    }

    private sealed class Service : ILinkService
    {
        public Observable<bool> Ready { get; } = new(false);

        public TaskCompletionSource<string> Answer { get; } = new();

        public List<string> Asked { get; } = [];

        public IReadOnlyObservable<bool> IsReady => Ready;

        public async Task<string?> MakeShortLink(string query, DynamicLinkParameters parameters)
        {
            Asked.Add(query);
            return await Answer.Task;
        }

        public Task<string> Follow(string shortLink) => Answer.Task;
    }
}
