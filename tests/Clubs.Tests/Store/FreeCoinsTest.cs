using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Clubs;

/// <summary>The first coins of the clubs' store reach the player, whatever he and his line do.</summary>
public sealed class FreeCoinsTest()
    : ClubsTest(static table =>
        table.AddFeaturesBeside<UserViewModel>().AddFeaturesBeside<GameboardViewModel>().AddThemes().AddStore()
    )
{
    private GuildsStoreUIManager Store => App.Get<GuildsStoreUIManager>();

    private DialogStack Dialogs => App.Get<DialogManager>().DialogStack;

    [Fact]
    public void They_are_his_also_when_he_leaves_their_dialog_by_the_back_key()
    {
        Found("Anteaters");
        Visit();
        App.Until(() => Store.CoinBalance == 20);
        Assert.False(Store.ShouldShowFTUE);
    }

    [Fact]
    public void Without_a_connection_they_come_with_the_next_visit()
    {
        using var log = new RecordedLog();
        Found("Anteaters");
        App.Connection.NextCut = static _ => Cut.Offline;
        Visit();
        Assert.True(Store.ShouldShowFTUE);
        App.Connection.NextCut = static _ => Cut.None;
        App.Run(20);
        Visit();
        App.Until(() => Store.CoinBalance == 20);
    }

    [Fact]
    public void They_pay_for_his_first_helper_though_they_are_still_on_their_way()
    {
        Found("Anteaters");
        App.Until(() => Store.ShouldShowFTUE);
        var comes = new TaskCompletionSource();
        App.Answers.Held = request => request.RequestId == "post_packages_grant" ? comes.Task : Task.CompletedTask;
        _ = Store.ShowFTUEAsync();
        App.Until(() => Dialogs.TopDialog.Value?.ViewModel is GuildsStoreFTUEOverlayViewModel);
        App.Run(1);
        Dialogs.OnBackButton();
        App.Run(1);
        var helper = Store
            .Leagues.SelectMany(Store.GetItemDataForLeague)
            .First(item => item.ItemData.Cost == 20 && Store.GetLockState(item) == CellLockState.Unlocked);
        var purchase = Store.GuildsItemPurchase(helper, "test");
        App.Run(2);
        Assert.False(purchase.IsCompleted || App.Stage.HasText("Coins for your club’s place"));
        comes.SetResult();
        App.Until(() => purchase.IsCompleted && App.Stage.HasText("All yours"));
    }

    private void Visit()
    {
        App.Until(() => Store.ShouldShowFTUE);
        var shown = Store.ShowFTUEAsync();
        App.Until(() => Dialogs.TopDialog.Value?.ViewModel is GuildsStoreFTUEOverlayViewModel);
        App.Run(1);
        Dialogs.OnBackButton();
        App.Until(() => shown.IsCompleted);
        App.Get<DialogManager>().ForceCloseAllDialogs();
        App.Run(1);
    }
}
