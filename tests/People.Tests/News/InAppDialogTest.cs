using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.News;

public sealed class InAppDialogTest : IDisposable
{
    private readonly TestApp _app = new(table =>
        table
            .AddAllBelowFeatures()
            .AddFeaturesBeside<GameboardViewModel>()
            .AddStore()
            .AddFeaturesBeside<InAppDialogUIManager>()
    );

    private PopupConfig Popup => Assert.Single(_app.Get<InAppDialogUIManager>().Popups);

    private PopupConfig OfferPopup => Assert.Single(_app.Get<OffersUIManager>().Popups);

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Who_leaves_his_present_in_the_inbox_is_told_of_it_once_on_the_next_day()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = _app.Get<InAppDialogUIManager>();
        _app.Play();
        var experiments = _app.Get<ExvoManager>();
        _app.Until(() => experiments.CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        Assert.False(_app.Wait(Popup.ShouldShow()));
        _app.Clock.Advance(TimeSpan.FromHours(25));
        Assert.True(_app.Wait(Popup.ShouldShow()));
        Assert.NotNull(Popup.Show());
        _app.Until(() => _app.Stage.HasText("A present is waiting"));
        Assert.False(_app.Wait(Popup.ShouldShow()));
    }

    [Fact]
    public void An_offer_tells_of_itself_once_while_it_is_on()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = _app.Get<OffersUIManager>();
        var economy = _app.Get<EconomyManager>();
        var player = _app.Play();
        _app.Until(() => economy.HasFetchedPackages.Value);
        Assert.False(_app.Wait(OfferPopup.ShouldShow()));

        _app.Backend.Do(call => Offers.Open(call, player, "lxo3_offer_weekend"));
        _app.Skip(TimeSpan.FromHours(8));
        while (_app.Clock.GetUtcNow().DayOfWeek != DayOfWeek.Saturday)
            _app.Skip(TimeSpan.FromDays(1));
        _app.Wait(_app.Get<ExvoManager>().FetchPostAuthExperiments());
        Assert.True(_app.Wait(OfferPopup.ShouldShow()));
        Assert.NotNull(OfferPopup.Show());
        _app.Until(() => _app.Stage.HasText("The word lover’s box"));
        _app.Skip(TimeSpan.FromDays(1));
        Assert.False(_app.Wait(OfferPopup.ShouldShow()));
    }
}
