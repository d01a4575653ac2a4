using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lightbox;

namespace Lexaloo.Tests.People;

public sealed class InventoryTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table.AddAllBelowFeatures().AddLoginScreens().AddSafety().AddChat().AddProfiles().AddBoard().AddStore()
    );

    public InventoryTest()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = _app.Get<StoreManager>();
        _ = _app.Get<MyProfileUIManager>();
        _app.Play();
        _app.Until(() => _app.Get<EconomyManager>().HasFetchedPackages.Value);
    }

    public void Dispose() => _app.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Frames_are_sold_only_where_players_have_no_place_for_their_things(bool hasPlace)
    {
        _app.Until(() => _app.Get<ExvoManager>().CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        Tune("enabled", hasPlace ? "true" : "false");
        var package = _app.Get<EconomyManager>().GetPackageModel("lxo3_word_finder_1")!;
        package.PackageIdentifier = "lxo2_profile_frame_gold";
        _app.Get<StoreManager>().OnEvent(new PackagesUpdatedEvent([package]));
        Assert.Equal(!hasPlace, _app.Get<StoreManager>().IsPackageInStore(package));
    }

    private void Tune(string variable, string value) =>
        ((IDictionary<string, string>)_app.Get<ExvoManager>().GetOptimization(ExvoOptimizations.Inventory)!.Variables!)[
            variable
        ] = value;
}
