using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.People;

public sealed class InventoryTest : IDisposable
{
    private readonly TestApp _app = new(
        static table => table.AddProfilesAndBelow().AddStore().Add(static _ => new SeasonPass()),
        // It shows whole pages.
        device: Device.Phone375 with
        {
            Height = 1600,
        }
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
        _ = _app.Get<ExternalAssetManager>();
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

    [Theory]
    [InlineData("ProfileFrames", "ProfileFrames", "ProfileFrameCell_12", "ProfileFrameSmall_01/Worn")]
    [InlineData("TileStylesProfile", "TileStyles", "TileStyleCellWide_12", "TileStyleSmall_01/Worn")]
    public void What_he_has_put_on_among_all_his_things_stands_first_in_the_row(
        string page,
        string view,
        string cell,
        string first
    )
    {
        var economy = _app.Get<EconomyManager>();
        var (tiles, frames) = (_app.Get<CustomTilesManager>(), _app.Get<ProfileFramesManager>());
        _app.Until(() => tiles.HasStyles);
        var player = _app.Get<UserManager>().CurrentUserId;
        var things = economy
            .CoinProductMap.Keys.Where(EconomyManager.IsProductCustomProfileFrame)
            .Take(11)
            .Concat(tiles.Model.StaticData.Keys.Where(economy.PackageMap.ContainsKey).Take(11))
            .ToArray();
        _app.Backend.Do(call =>
            Array.ForEach(things, thing => call.Feature<Wallet>().Give(call, player, thing, $"test {thing}"))
        );
        economy.FetchCurrentUserInventory();
        _ = tiles.FetchUserData();
        _app.Until(() => frames.OwnedProfileFrames.Count == 12 && tiles.OwnedTilesets.Count() == 12);
        _app.Get<DialogManager>().ForceCloseAllDialogs();
        _app.Get<DialogManager>().SpawnDialogWithData<MyProfileViewModel>();
        _app.Run(1);
        _app.Stage.Tap("Parts/YourThings");
        _app.Run(1);
        Assert.True(_app.Stage.Has(first));
        _app.Get<DialogManager>().SpawnDialogByNameWithData(page, bypassShowAnimation: false);
        _app.Run(1);
        _app.Stage.Tap(cell);
        _app.Run(0.1);
        if (_app.Stage.Has("PutOn"))
            _app.Stage.Tap("PutOn");
        _app.Run(0.1);
        Assert.False(_app.Stage.Has(first));
        _app.Stage.Tap($"{view}/Screen/Sheet/Panel/Bar/Back");
        _app.Run(1);
        _app.Until(() => _app.Stage.Has(first));
    }

    private void Tune(string variable, string value) =>
        ((IDictionary<string, string>)_app.Get<ExvoManager>().GetOptimization(ExvoOptimizations.Inventory)!.Variables!)[
            variable
        ] = value;
}
