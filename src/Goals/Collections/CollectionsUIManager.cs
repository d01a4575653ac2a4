using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.People;
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>Leads the player to a collection, lets him use what is his, and knows how all of it looks and what it is called.</summary>
public sealed partial class CollectionsUIManager
    : InjectableBaseWithModel<CollectionsUIModel>,
        IPopupSource,
        IDeepLinkHandler,
        IEventSubscriber<CollectionTokenRewardClaimedEvent>
{
    private const string InfoPages = "ftue_config_collections";

    /// <summary>What an open collection lacks comes while the player looks at it.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(ComesLate.Patience);

    private readonly CollectionsManager _collections;
    private readonly EconomyManager _economy;
    private readonly CustomTilesManager _tiles;
    private readonly ProfileFramesManager _frames;
    private readonly ConfigManager _config;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly FTUEUIManager _introductions;
    private readonly InboxManager _inbox;
    private readonly GameUIManager _games;
    private readonly RewardsPassManager _pass;
    private readonly RewardsPassUIManager _passUI;
    private readonly RewardsUIManager _shows;
    private readonly Func<CollectionsDLCSystem> _looks;
    private readonly IProtoDatabase _rows;
    private CollectionModel? _onScreen;
    private readonly Observable<bool> _isOpening = new(false);

    public CollectionsUIManager(
        CollectionsManager collections,
        EconomyManager economy,
        CustomTilesManager tiles,
        ProfileFramesManager frames,
        ConfigManager config,
        DialogManager dialogs,
        NavigationManager navigation,
        FTUEUIManager introductions,
        InboxManager inbox,
        GameUIManager games,
        RewardsPassManager pass,
        RewardsPassUIManager passUI,
        RewardsUIManager shows,
        Func<CollectionsDLCSystem> looks,
        IProtoDatabase rows,
        DeepLinkManager links,
        Outbox outbox
    )
    {
        (_collections, _economy, _tiles, _frames, _config) = (collections, economy, tiles, frames, config);
        (_dialogs, _navigation, _introductions, _inbox) = (dialogs, navigation, introductions, inbox);
        (_games, _pass, _passUI, _shows, _looks, _rows) = (games, pass, passUI, shows, looks, rows);
        links.RegisterDeepLinkHandler(DeepLinkHandler.CollectionsUIManager, this);
        outbox.ShowLate<TokenExchange, LeaderboardRewardResponse>(this, (_, prize) =>
            shows.ShowExcessTokensExchangeRewardsDialog(prize)
        );
        Init(
            collections,
            economy,
            tiles,
            frames,
            config,
            dialogs,
            navigation,
            introductions,
            inbox,
            pass,
            passUI,
            shows
        );
    }

    /// <summary>The one that the player looks at, or was the last to; else the one that runs.</summary>
    public CollectionModel? CollectionOnScreen => _onScreen ?? _collections.ActiveCollections.FirstOrDefault();

    /// <summary>A second tap changes nothing.</summary>
    public async Task ShowCollectionsScreen(string? collectionId)
    {
        if (_isOpening.Value || _collections.GetCollectionModel(collectionId) is not { } collection)
            return;
        using var opening = _isOpening.Begin();
        await Task.WhenAny(_collections.FetchDataForSessionIfNecessary(collection), TaskUtil.Delay(Patience))
            .WrapWithLoadingPage(_dialogs);
        if (
            !await _navigation.NavigateToAsync(
                NavigationRoute.Collections,
                new CollectionsNavigationRouteParameters(collection)
            )
        )
            return;
        SetOnScreen(collection);
        _collections.MarkCollectionAsViewed(collection);
        ShowIntroFtueDialogIfNecessary(collection);
        ShowFinaleIfDue(collection);
    }

    /// <summary>Whoever goes to one that is known doesn't wait for the others.</summary>
    public async Task WhenKnown(DeepLinkParameters parameters)
    {
        await _pass.WhenFeatureKnown;
        if (_collections.CollectionsEnabled && _pass.IsFeatureUnlocked() && Find(parameters) is null)
            await _collections.FetchCollections(force: false);
    }

    public LinkGoal GoalOf(DeepLinkParameters parameters) =>
        _collections.CollectionsEnabled && _pass.IsFeatureUnlocked()
            ? LinkGoal.Elsewhere
            : LinkGoal.NowhereBecause("CollectionsUnavailableErrorDialog");

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        if (Find(parameters) is { } collection)
        {
            await ShowCollectionsScreen(collection.Id);
            return;
        }
        Log<CollectionsUIManager>.Warn(
            "Failed to deep link to collection. Missing collection with id: {0}",
            parameters.LxCollectionID
        );
        _navigation.NavigateTo(NavigationRoute.MyProfile, new ProfileNavigationRouteParameters { ShowsThings = true });
    }

    /// <summary>What free levels still bring until it ends: the rest of this season, and all of those that follow.</summary>
    public int CountTokensToCome(CollectionModel? collection)
    {
        if (collection is null || _pass.CurrentRewardsPassDooberChallenge is not { } season)
            return 0;
        var levels = _pass
            .Rewards.Where(static prize =>
                !prize.IsVip && EconomyManager.IsProductCollectionCoin(prize.FirstProductIdentifier ?? "")
            )
            .ToList();
        var length = season.EndedAtTimestamp - season.StartedAtTimestamp;
        var seasons = Math.Max(0, (collection.ExpiryAtTimestamp - season.EndedAtTimestamp) / length);
        return levels.Sum(prize =>
            prize.Quantity * ((int)seasons + (_pass.GetState(prize) == RewardsPassRewardState.Claimed ? 0 : 1))
        );
    }

    public CollectionItemState ItemStateFromItem(CollectionItemModel? item) =>
        item is null || !item.Unlocked && _collections.GetCollectionModel(item.CollectionsId)?.IsActive() != true
            ? CollectionItemState.LockedExpired
        : !item.Unlocked
            ? item.CostModel is { } price && _economy.GetRemainingUses(price.CollectionCoin) >= price.Cost
                    ? CollectionItemState.Unlockable
                : CollectionItemState.Locked
        : item.ProductType switch
        {
            CoinProductType.ProfileFrame => StateOf(_frames.ProfileFrameId == item.ProductIdentifier),
            CoinProductType.Tileset => StateOf(_tiles.IsTileEquipped(item.ProductIdentifier, null)),
            _ => CollectionItemState.UnlockedUnequippable,
        };

    /// <summary>Puts it on, if it is his and he doesn't wear it.</summary>
    public async Task EquipCollectionItemAsync(CollectionItemModel item)
    {
        if (ItemStateFromItem(item) != CollectionItemState.UnlockedUnequipped)
            return;
        var wearing =
            item.ProductType == CoinProductType.ProfileFrame
                ? _frames.EquipProfileFrameAsync(item.ProductIdentifier)
                : _tiles.EquipCustomTileSetAsync(new(item.ProductIdentifier, null, nameof(CollectionsUIManager)));
        // The item shows at once, and comes off again if the back end refuses.
        GameEventBus.Instance.Dispatch(CollectionItemEquippedEvent.Instance);
        await wearing;
        GameEventBus.Instance.Dispatch(CollectionItemEquippedEvent.Instance);
    }

    /// <summary>A sticker goes with a word, so a game begins the way to it.</summary>
    public async Task Use(CollectionItemModel item)
    {
        if (item.ProductType != CoinProductType.Sticker)
            await EquipCollectionItemAsync(item);
        else if (_games.FindNextGame(except: null, static type => GameMode.Of(type).HasStickers) is { } game)
            await _games.EnterGame(game, "games_list", showChat: false);
        else
            _navigation.NavigateTo(NavigationRoute.Friends);
    }

    /// <summary>Says that something is the player's. If it was the last, the finale follows.</summary>
    public async Task ShowUnlocked(CollectionItemModel item)
    {
        var collection = _collections.GetCollectionModel(item.CollectionsId);
        // A collection that was told anew meanwhile has other items, and only they know whose they are.
        var known = collection?.Items.Find(one => one.ProductIdentifier == item.ProductIdentifier) ?? item;
        await _dialogs.ShowUntilRead(() => _dialogs.SpawnDialogWithData<CollectionsItemUnlockDialogViewModel>(known));
        ShowFinaleIfDue(collection);
    }

    /// <summary>The player has all, and hasn't seen what comes of it.</summary>
    public static bool IsFinaleDue(CollectionModel? collection) =>
        collection is { IsCapstoneUnlocked: true, HasSeenCapstoneUnlockAnimation: false, Capstone.Unlocked: true };

    public void ShowFinaleIfDue(CollectionModel? collection)
    {
        if (
            IsFinaleDue(collection)
            && _dialogs.SpawnDialogWithData<CollectionsCapstoneRewardDialogViewModel>(collection!) is not null
        )
            _collections.MarkCapstoneUnlockAnimationSeen(collection!);
    }

    public DialogController? ShowInfoDialog(CollectionModel collection)
    {
        CollectionTaxonomy.TrackCollectionInfoButtonClick(collection.Id);
        return _introductions.ShowMultiPanelDialog(InfoPages, customData: collection);
    }

    /// <summary>To where the tokens come from.</summary>
    public void ShowSeason() => _passUI.ShowPrizes();

    public void SetTooltipFTUESeen() => Save(static model => model.HasSeenTooltipFTUE = true);

    protected override void InitializeAfterHydrate() => Events.Add<CollectionTokenRewardClaimedEvent>(this);

    protected override void DeInitializeBeforeModelReset() => _onScreen = null;

    /// <summary>A link that names none leads to that which runs.</summary>
    private CollectionModel? Find(DeepLinkParameters parameters) =>
        parameters.LxCollectionID is { } id
            ? _collections.GetCollectionModel(id)
            : _collections.ActiveCollections.FirstOrDefault();

    private void SetOnScreen(CollectionModel collection)
    {
        _onScreen = collection;
        GameEventBus.Instance.Dispatch(CollectionScreenOpenedEvent.Instance);
    }

    private static CollectionItemState StateOf(bool isWorn) =>
        isWorn ? CollectionItemState.UnlockedEquipped : CollectionItemState.UnlockedUnequipped;
}
