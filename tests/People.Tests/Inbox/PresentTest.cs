using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;

namespace Lexaloo.Tests.Inbox;

public sealed class PresentTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly TestApp _app = new(static table =>
        table
            .AddAllBelowFeatures()
            .AddFeaturesBeside<GameboardViewModel>()
            .AddStore()
            .AddFeaturesBeside<UIScreenInboxViewModel>()
    );

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Theory]
    [InlineData(Loss.Request)]
    [InlineData(Loss.Answer)]
    public void A_present_comes_by_itself_when_nobody_answers(Loss loss)
    {
        var (economy, presents) = (_app.Get<EconomyManager>(), _app.Get<IncentivizedDeeplinkUIManager>());
        _app.Play();
        _app.Until(() => economy.HasFetchedPackages.Value && economy.CoinBalance == 100);
        _app.Answers.Lost = request => request.RequestId == "post_packages_grant" ? loss : Loss.Nothing;
        _ = presents.HandleDeeplink(new() { LxGrantID = "news_welcome" }, static () => { });
        _app.Until(() => _app.Stage.HasText("On its way"));
        _app.Answers.Lost = null;
        _app.Run(1);
        _app.Stage.Tap("StandardDialog/Primary");
        _app.Until(() =>
        {
            _app.Run(1);
            return economy.CoinBalance == 120 && _app.Stage.HasText("All yours");
        });
    }
}
