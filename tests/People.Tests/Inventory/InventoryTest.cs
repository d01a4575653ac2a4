using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests.People;

public sealed class InventoryTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table.AddProfilesAndBelow().AddStore().Add(static _ => new SeasonPass())
    );

    public InventoryTest()
    {
        var picture = _app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoCoinProductDefinition>("sticker_turtle")!;
        _app.AddRows(
            new ProtoCoinProductDefinition { Id = "sticker_rare", IconAddress = picture.IconAddress },
            new ProtoCoinProductDefinition { Id = "sticker_rarer", IconAddress = picture.IconAddress }
        );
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

    [Fact]
    public void What_a_season_offers_is_new_until_the_player_has_seen_it_and_gone_when_it_ends()
    {
        var inventory = _app.Get<InventoryUIManager>();
        _app.Until(() => inventory.GetOwnedStickers().Count > 0);
        foreach (var one in inventory.GetLimitedStickers())
            one.CoinProduct.ClientConfigs = new() { FeatureSource = "season_pass" };
        // He hasn't got them yet.
        Assert.Equal((2, 0), (inventory.GetLimitedStickers().Count, inventory.NewThingsCount));

        _app.Get<DialogManager>().SpawnDialogWithData<StickersProfileViewModel>();
        _app.Run(1);
        Assert.True(_app.Stage.Has("StickerToEarn_01/Gift") && _app.Stage.Has("StickerToEarn_02/Lock"));
        Assert.Equal("3d", _app.Stage.Text("StickerToEarn_02/Time"));
        _app.Stage.Tap("ToEarnGroup");
        _app.Run(0.1);
        Assert.False(_app.Stage.Has("StickerCellLarge_01"));
        _app.Run(5);
        Assert.False(_app.Stage.Has("StickerToEarn_01/New"));

        _app.Get<SeasonPass>().End();
        _app.Run(0.1);
        Assert.False(_app.Stage.Has("ToEarnGroup"));
        Assert.True(_app.Stage.Has("StickerCellLarge_01"));
    }

    private void Tune(string variable, string value) =>
        ((IDictionary<string, string>)_app.Get<ExvoManager>().GetOptimization(ExvoOptimizations.Inventory)!.Variables!)[
            variable
        ] = value;
}
