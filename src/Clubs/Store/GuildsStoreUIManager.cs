/*
 * Builds the clubs' store from the leaderboard's items, tells whether an offer is locked, for sale
 * or owned, sells it for club coins and equips frames and tiles. Offers aren't kept:
 * GetItemDataForLeague makes new records on each call. ShowFTUEAsync grants the free coins and
 * sets IsFirstPurchase, which the cells read and ShowBought clears. A sale runs through
 * GuildsItemPurchase, guarded by IsPurchasing, and then ShowBought. Remote storage keeps whether
 * the introduction was seen and how many affordable goods were last counted.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.People;
using Lexaloo.Store;

namespace Lexaloo.Clubs;

/// <summary>The store in which players spend what their clubs' places have won. Each league adds goods.</summary>
public sealed class GuildsStoreUIManager : InjectableBase, IThingSource
{
    private const string FreeCoinsPackage = "lxo3_guilds_store_ftue_club_coins_reward";

    private readonly GuildsManager _guilds;
    private readonly GuildsLeaderboardManager _boards;
    private readonly EconomyManager _economy;
    private readonly ProfileFramesManager _frames;
    private readonly CustomTilesManager _tiles;
    private readonly DialogManager _dialogs;
    private readonly RewardsUIManager _shows;
    private readonly RemoteStorageFacade<RemoteStorageModel.UIGuildsStore> _remote;

    public GuildsStoreUIManager(
        GuildsManager guilds,
        GuildsLeaderboardManager boards,
        EconomyManager economy,
        ProfileFramesManager frames,
        CustomTilesManager tiles,
        DialogManager dialogs,
        RewardsUIManager shows,
        RemoteStorageManager remoteStorage
    )
    {
        (_guilds, _boards, _economy, _frames, _tiles) = (guilds, boards, economy, frames, tiles);
        (_dialogs, _shows) = (dialogs, shows);
        _remote = remoteStorage.Facade<RemoteStorageModel.UIGuildsStore>();
        Init(guilds, boards, economy, frames, tiles, dialogs, shows, remoteStorage);
    }

    /// <summary>The player has coins that he was given, and bought nothing yet.</summary>
    public bool IsFirstPurchase { get; private set; }

    /// <summary>Whether a purchase is on its way.</summary>
    public Observable<bool> IsPurchasing { get; } = new(false);

    public int CoinBalance => _economy.GetRemainingUses(EconomyManager.GuildsCoin);

    /// <summary>The club's own league first, then those below it, then what it still has to reach.</summary>
    public IReadOnlyList<string> Leagues =>
        [
            .. _boards
                .Leagues.Index()
                .OrderByDescending(league => _boards.HasUnlockedLeague(league.Item))
                .ThenBy(league => _boards.HasUnlockedLeague(league.Item) ? league.Index : -league.Index)
                .Select(static league => league.Item),
        ];

    public bool ShouldShowStore => _boards.IsEnabled.Value && _boards.StoreItems.Count > 0;

    /// <summary>The player hasn't bought anything here yet.</summary>
    public bool ShouldShowFTUE =>
        ShouldShowStore && _economy.HasFetchedPackages.Value && !_remote.Model.HasSeenGuildsStoreFTUE.Value;

    /// <summary>How many goods the player can afford, once these are more than when he last looked.</summary>
    public int NewItemsCount =>
        ShouldShowStore && AffordableItems is var count && count > _remote.Model.PreviousPurchasableItemsLength.Value
            ? count
            : 0;

    /// <summary>
    /// Measures each offer by itself against the whole balance: with 100 coins, two offers of 80
    /// count as 2, although the coins pay for only one. Locked and owned offers are left out.
    /// </summary>
    private int AffordableItems =>
        _boards
            .Leagues.SelectMany(GetItemDataForLeague)
            .Count(item => GetLockState(item) == CellLockState.Unlocked && CoinBalance >= item.ItemData.Cost);

    /// <summary>
    /// A package that the economy can't find gives false, just as a purchased one does.
    /// ShouldShowFTUE therefore waits for HasFetchedPackages; without that, ShowFTUEAsync would
    /// skip the coins and still mark the introduction as seen.
    /// </summary>
    public bool ShouldGrantFreeCoins => _economy.GetPackageModel(FreeCoinsPackage) is { Purchased: false };

    /// <summary>The player looks at them.</summary>
    public void MarkItemsSeen() => _remote.Model.PreviousPurchasableItemsLength.Value = AffordableItems;

    /// <summary>A new week has begun, and all that the player can afford is worth a look again.</summary>
    public void ForgetSeenItems() => _remote.Model.PreviousPurchasableItemsLength.Value = 0;

    /// <summary>
    /// The league is the part of the key before the first hyphen, so "silver-12" belongs to
    /// "silver", and a key without a hyphen is taken whole. The comparison is exact, case included,
    /// so keys must begin with the league as the leaderboard spells it. A league without goods
    /// gives an empty list.
    /// </summary>
    public IReadOnlyList<GuildsStoreItemData> GetItemDataForLeague(string league) =>
        [
            .. _boards
                .StoreItems.Select(static item => new GuildsStoreItemData(item.Key, item.Key.Split('-')[0], item.Value))
                .Where(item => item.League == league),
        ];

    /// <summary>It is for sale here.</summary>
    public Action? GetWayTo(string productId) =>
        ShouldShowStore
        && _boards
            .Leagues.SelectMany(GetItemDataForLeague)
            .FirstOrDefault(item => item.ItemData.ProductIdentifier == productId)
            is { } item
            ? () => _dialogs.SpawnDialogWithData<GuildsStoreItemDialogViewModel>(item)
            : null;

    /// <summary>
    /// Owning comes before the league, so a frame that the player has stays Purchased even where
    /// its league is locked. HasProduct asks only about frames and tilesets; helpers and boxes fall
    /// through to the league and can be bought repeatedly.
    /// </summary>
    public CellLockState GetLockState(GuildsStoreItemData item) =>
        HasProduct(item.ItemData) ? CellLockState.Purchased
        : _boards.HasUnlockedLeague(item.League) ? CellLockState.Unlocked
        : CellLockState.Locked;

    /// <summary>
    /// An offer with a roll definition is a box, and all boxes share one name. Otherwise the
    /// product identifier is itself the key of the text.
    /// </summary>
    public string ProductName(GuildsStoreScreenCoinProductItemData item) =>
        LocMain.Text(item.RollDefinition is null ? item.ProductIdentifier! : "guilds_store_box");

    /// <summary>
    /// The reward is made only to ask for its picture; nothing is granted by it.
    /// </summary>
    public IAssetRef<object>? IconOf(GuildsStoreScreenCoinProductItemData item) =>
        _shows.GetRewardIcon(new MysteryBoxNormalReward(item.ProductIdentifier!));

    /// <summary>The free coins come with the first visit. What they buy is the player's choice.</summary>
    public async Task ShowFTUEAsync()
    {
        // Coins that were granted on an earlier visit skip the grant and its dialog, and the
        // introduction goes straight on to the first purchase.
        if (ShouldGrantFreeCoins)
        {
            // However the player closes their dialog, they are his.
            var granting = GrantFreeCoins();
            await _dialogs.ShowUntilRead(() => _dialogs.SpawnDialogWithData<GuildsStoreFTUEOverlayViewModel>());
            // Without an answer they come with the next visit.
            if (!await granting)
                return;
        }
        // Reached only when the grant has succeeded or wasn't needed. A failed one returns above
        // and leaves HasSeenGuildsStoreFTUE false, which is why ShouldShowFTUE stays true.
        IsFirstPurchase = true;
        GuildsLeaderboardTaxonomy.TrackStoreFreePowerupFtueViewed();
        _remote.Model.HasSeenGuildsStoreFTUE.Value = true;
    }

    /// <summary>Sells it, or tells where the clubs' coins come from.</summary>
    public async Task GuildsItemPurchase(GuildsStoreItemData item, string source)
    {
        // A second tap during a purchase, and an offer that is locked or owned, end here without
        // dialog or event. Keep any await out from between this check and Begin, or two taps could
        // both pass.
        if (IsPurchasing.Value || GetLockState(item) != CellLockState.Unlocked)
            return;
        // Held until the method is left, whether by the early return, at the end or by an
        // exception, so a failed purchase doesn't block the next one.
        using var purchase = IsPurchasing.Begin();
        // The economy is told the offer's key and the address of the store's configuration, not
        // the product. Products that come back as null mean that nothing was sold, and the verdict
        // then says why.
        var (verdict, products) = await _economy.PurchaseCoinProduct(
            new() { ItemIdentifier = item.ItemKey, StoreConfigUrl = _boards.StoreAddress },
            new Price(item.ItemData.Cost, source)
            {
                Product = EconomyManager.GuildsCoin,
                ShowMore = () => ShowHowToEarnCoins("not_enough_club_currency"),
            }
        );
        // Reported for failed purchases too; whether there are products tells the two apart.
        GuildsLeaderboardTaxonomy.TrackStoreItemPurchase(
            source,
            products is not null,
            item.ItemData.ProductIdentifier!
        );
        if (products is null)
        {
            // The refresh has to come before the verdict's dialog, because isSeen there depends on
            // IsInGuild, which the refresh may change.
            if (verdict == Verdict.Refused)
                await _guilds.RefreshCurrentGuild().WrapWithLoadingPage(_dialogs);
            _dialogs.SpawnVerdictDialog(verdict, isSeen: !_guilds.IsInGuild);
            return;
        }
        // Not awaited, so IsPurchasing ends with this method and not only when the player has
        // finished with his rewards.
        ShowBought(item, products).DoNotAwait(Log<GuildsStoreUIManager>.Instance);
    }

    public void ShowHowItWorks()
    {
        GuildsLeaderboardTaxonomy.TrackHowItWorksDialogView();
        _dialogs.SpawnStandardDialog(
            _dialogs.GetStandardDialogDataForProtoId("ClubsStoreHowItWorksDialog") with
            {
                OnClose = GuildsLeaderboardTaxonomy.TrackHowItWorksDialogDismiss,
            }
        );
    }

    /// <summary>
    /// The same source is reported on opening and on closing. ShowBought calls the private overload
    /// instead, because its closing has an event of its own.
    /// </summary>
    public void ShowHowToEarnCoins(string source)
    {
        GuildsLeaderboardTaxonomy.TrackHowToEarnCoinsDialogView(source);
        ShowHowToEarnCoins(() => GuildsLeaderboardTaxonomy.TrackHowToEarnCoinsDialogDismiss(source));
    }

    /// <summary>Puts on a frame or tiles that the player has.</summary>
    public Task Equip(GuildsStoreItemData item) =>
        EconomyManager.IsProductCustomTile(item.ItemData.ProductIdentifier!)
            ? _tiles.EquipCustomTileSetAsync(
                new(item.ItemData.ProductIdentifier!, GameId: null, nameof(GuildsStoreUIManager))
            )
            : _frames.EquipProfileFrameAsync(item.ItemData.ProductIdentifier!);

    /// <summary>
    /// A null game asks for the tiles that the player wears in general, in line with Equip, which
    /// also sets them without a game.
    /// </summary>
    public bool IsEquipped(GuildsStoreItemData item) =>
        _frames.ProfileFrameId == item.ItemData.ProductIdentifier
        || _tiles.IsTileEquipped(item.ItemData.ProductIdentifier!, gameId: null);

    /// <summary>
    /// IsFirstPurchase lives only in memory, unlike HasSeenGuildsStoreFTUE. After a reset the
    /// introduction doesn't come back, and the next purchase is treated as an ordinary one.
    /// </summary>
    protected override void InitializeDefaults() => IsFirstPurchase = false;

    /// <returns>Whether the player has them.</returns>
    private async Task<bool> GrantFreeCoins()
    {
        if (!(await _economy.GrantPackage(FreeCoinsPackage)).IsSuccessful)
        {
            Log<GuildsStoreUIManager>.Warn("Failed Granting Free Club Coins");
            return false;
        }
        // From here on ShouldGrantFreeCoins is false, so the coins aren't asked for again. It must
        // follow the success check, or a failed grant would lose them.
        _economy.UpdatePackageToPurchased(FreeCoinsPackage);
        return true;
    }

    private void ShowHowToEarnCoins(Action onClose) =>
        _dialogs.SpawnStandardDialog(
            _dialogs.GetStandardDialogDataForProtoId("ClubCoinsDialog") with
            {
                OnClose = onClose,
            }
        );

    private async Task ShowBought(GuildsStoreItemData offer, IEnumerable<PackageProductResponse> products)
    {
        var item = offer.ItemData;
        // Copied and cleared before the first await: a second purchase made while the rewards are
        // on show counts as an ordinary one, and this call still knows which kind it was.
        var isFirst = IsFirstPurchase;
        IsFirstPurchase = false;
        if (isFirst)
            GuildsLeaderboardTaxonomy.TrackStorePurchaseOverlayFtueViewed();
        else
            GuildsLeaderboardTaxonomy.TrackPurchaseOverlayView(item.ProductIdentifier!);
        // The closing events and the dialogs below wait for this, so they don't cover the rewards.
        await _shows.ShowRewards(products, item.Thumbnail);
        if (isFirst)
        {
            GuildsLeaderboardTaxonomy.TrackStorePurchaseOverlayFtueClicked();
            GuildsLeaderboardTaxonomy.TrackStoreGetMoreClubCoinFtueViewed();
            ShowHowToEarnCoins(GuildsLeaderboardTaxonomy.TrackStoreGetMoreClubCoinFtueClicked);
        }
        else
            GuildsLeaderboardTaxonomy.TrackPurchaseOverlayDismiss(item.ProductIdentifier!);
        // What can be put on is. New tiles ask that themselves.
        if (
            GetLockState(offer) == CellLockState.Purchased
            && !EconomyManager.IsProductCustomTile(item.ProductIdentifier!)
        )
            _dialogs.SpawnDialogWithData<GuildsStoreItemDialogViewModel>(offer);
    }

    /// <summary>What one needs only once.</summary>
    private bool HasProduct(GuildsStoreScreenCoinProductItemData item) =>
        EconomyManager.IsProductCustomProfileFrame(item.ProductIdentifier!)
            && _economy.HasProduct(item.ProductIdentifier!)
        || _tiles.IsTilesetOwned(item.ProductIdentifier!);
}
