using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Store;

public sealed class FirstLookTest
{
    [Fact]
    public void The_screen_may_be_the_first_that_asks_for_the_store()
    {
        using var log = new RecordedLog();
        using var app = new TestApp(static table => table.AddAllBelowFeatures().AddBoard().AddStore());
        _ = (app.Get<DialogManager>(), app.Get<NavigationManager>(), app.Get<OffersManager>());
        app.Play();
        app.Until(() =>
            app.Get<EconomyManager>().HasFetchedPackages.Value && app.Get<OffersManager>().IsInitialized.Value
        );
        var tab = app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("StoreHomeTab");
        app.Stage.Show("store/StorePanel", panel => panel.Get<ScreenViewModel>()!.Initialize(tab));
        app.Until(() => app.Stage.HasText("Find them in your games"));
        Assert.DoesNotContain(log.Texts, static text => text.Contains("threw", StringComparison.Ordinal));
        Assert.DoesNotContain(log.Messages, static one => one.Exception is InvalidOperationException);
    }
}
