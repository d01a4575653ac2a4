using System.Numerics;
using Brisko.Plenk.Services.Common;
using Lexaloo.Backend;
using Lexaloo.Common.Events;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Goals;

public sealed class CollectionsTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private TestApp _app = new(static table =>
        table.AddProfilesAndBelow().AddStore().AddGoals().AddThemes().AddCollections()
    );

    private CollectionModel _collection;

    public CollectionsTest()
    {
        _collection = Begin();
        GiveTokens(30);
    }

    private CollectionsManager Manager => _app.Get<CollectionsManager>();

    private CollectionsUIManager UI => _app.Get<CollectionsUIManager>();

    private DialogManager Dialogs => _app.Get<DialogManager>();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Nothing_is_called_the_players_before_it_is_and_then_the_others_cost_what_is_left()
    {
        var dear = _collection.Items.First(static item => item.Cost == 30);
        var cheap = _collection.Items.First(static item => item.Cost == 10);
        Dialogs.SpawnDialogWithData<CollectionsScreenViewModel>(new CollectionsNavigationRouteParameters(_collection));
        _app.Run(1);
        Lose(Loss.Request);
        Dialogs.SpawnDialogWithData<CollectionItemDialogViewModel>(dear);
        _app.Run(1);
        _app.Stage.Tap("CollectionItemDialog/Screen/Panel/Unlock");
        _app.Until(() => _app.Stage.HasText("On its way"));
        _app.Run(1);
        Assert.Equal((false, false), (dear.Unlocked, _app.Stage.HasText("It’s yours!")));
        Dialogs.ForceCloseAllDialogs();
        _app.Run(1);

        // The back end has sold it, and the answer is lost.
        Lose(Loss.Answer);
        Assert.Equal(Verdict.Taken, _app.Wait(Manager.UnlockItem(dear.ProductIdentifier, _collection.Id)));
        _app.Until(() => Manager.GetCoinBalance(_collection) == 0);
        Assert.Equal(
            (true, CollectionItemState.Locked),
            (
                _collection.Items.Single(item => item.ProductIdentifier == dear.ProductIdentifier).Unlocked,
                UI.ItemStateFromItem(cheap)
            )
        );
    }

    [Fact]
    public void Tokens_are_paid_once_though_the_inventory_knows_of_it_before_the_answer_comes()
    {
        var cheap = _collection.Items.First(static item => item.Cost == 10);
        var answer = new TaskCompletionSource();
        _app.Answers.Held = request =>
            request.RequestId == "post_collections_unlock_item" ? answer.Task : Task.CompletedTask;
        var unlocking = Manager.UnlockItem(cheap.ProductIdentifier, _collection.Id);
        _app.Run(1);
        _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _app.Run(1);
        var balances = new HashSet<int>();
        var heard = new Heard<InventoryBalanceUpdatedEvent>(_ => balances.Add(Manager.GetCoinBalance(_collection)));
        answer.SetResult();
        Assert.Equal(Verdict.Taken, _app.Wait(unlocking));
        _app.Run(1);
        Assert.Equal([20], balances);
        GC.KeepAlive(heard);
    }

    [Fact]
    public void A_frame_is_put_on_where_it_stands_among_the_others()
    {
        var frame = _collection.Items.First(static item => item.ProductType == CoinProductType.ProfileFrame);
        Assert.Equal(Verdict.Taken, _app.Wait(Manager.UnlockItem(frame.ProductIdentifier, _collection.Id)));
        Dialogs.SpawnDialogWithData<CollectionsScreenViewModel>(new CollectionsNavigationRouteParameters(_collection));
        _app.Run(1);
        _app.Stage.Tap(text: "Put on");
        _app.Until(() => UI.ItemStateFromItem(frame) == CollectionItemState.UnlockedEquipped);
        _app.Run(1);
        Assert.Equal((false, false), (_app.Stage.HasText("Put on"), _app.Stage.Has("CollectionItemDialog")));
    }

    [Fact]
    public void What_ends_while_the_player_looks_at_it_is_called_over()
    {
        Dialogs.SpawnDialogWithData<CollectionItemDialogViewModel>(
            _collection.Items.First(static item => item.Cost == 10)
        );
        _app.Run(1);
        _collection.ExpiryAtTimestamp = TimeUtils.ServerUnix();
        _app.Stage.Tap("CollectionItemDialog/Screen/Panel/Unlock");
        _app.Run(1);
        Assert.True(_app.Stage.HasText("The collection is over"));
        _app.Stage.Tap("CollectionItemDialog/Screen/Panel/Ok");
        _app.Run(1);
        Assert.False(Dialogs.HasDialogs);

        // Left-over tokens are worth something for a month more.
        foreach (var item in _collection.Items)
            item.Unlocked = true;
        UI.ShowCollectionExchangeTokensDialog(_collection, "test");
        _app.Run(1);
        _app.Stage.Tap("Prizes/First");
        _collection.ExpiryAtTimestamp -= CollectionModel.NumDaysForExchangeExpiry * TimeUtils.DayInSeconds;
        _app.Stage.Tap("CollectionExchange/Screen/Panel/Exchange");
        _app.Run(1);
        Assert.True(_app.Stage.HasText("They can’t be swapped anymore."));
        Assert.False(_app.Stage.Has("CollectionExchange/Screen/Panel/GetMore"));
    }

    [Theory]
    [InlineData("collection_night_sky", true)]
    [InlineData("collection_deep_sea", false)]
    public void A_theme_says_whether_its_dialogs_are_dark(string theme, bool isDark)
    {
        _collection.ClientConfigs.ThemeKey = theme;
        Dialogs.SpawnDialogWithData<CollectionItemDialogViewModel>(_collection.Items[0]);
        _app.Run(1);
        Assert.Equal((!isDark, isDark), (IsWhite("Ground"), IsWhite("Name")));

        bool IsWhite(string part) =>
            _app.Stage.Find($"CollectionItemDialog/Screen/Panel/{part}").Get<Graphic>()!.Color == Color.White;
    }

    [Fact]
    public void Whoever_is_cut_off_after_the_last_thing_sees_the_finale_when_he_comes_back()
    {
        GiveTokens(110);
        foreach (var item in _collection.Items.ToList())
            Assert.Equal(Verdict.Taken, _app.Wait(Manager.UnlockItem(item.ProductIdentifier, _collection.Id)));
        _app = _app.Restart();
        _collection = Begin();
        Assert.True(CollectionsUIManager.IsFinaleDue(_collection));
        UI.ShowFinaleIfDue(_collection);
        _app.Until(() => _app.Stage.HasText("You have them all!"));
        Assert.False(CollectionsUIManager.IsFinaleDue(_collection));
    }

    [Theory]
    [InlineData(Loss.Request)]
    [InlineData(Loss.Answer)]
    public void Tokens_become_coins_once_when_nobody_answers(Loss loss)
    {
        GiveTokens(130);
        foreach (var item in _collection.Items.ToList())
            Assert.Equal(Verdict.Taken, _app.Wait(Manager.UnlockItem(item.ProductIdentifier, _collection.Id)));
        var economy = _app.Get<EconomyManager>();
        _app.Skip(TimeSpan.FromSeconds(_collection.TimeRemainingInSeconds + 60));
        var coins = economy.CoinBalance;
        var prize = Manager.GetExcessTokenRewards(_collection)[^1];
        _app.Answers.Lost = request => request.RequestId == "post_collections_convert_tokens" ? loss : Loss.Nothing;
        var exchange = UI.ExchangeTokens(_collection, prize);
        _app.Until(() => exchange.IsCompleted);
        _app.Run(1);
        Assert.Equal(loss == Loss.Request, _app.Stage.HasText("On its way"));
        _app.Answers.Lost = null;
        _app.Until(() =>
        {
            _app.Run(1);
            return Manager.GetCoinBalance(_collection) == 0;
        });
        Assert.Equal(coins + prize.Quantity, economy.CoinBalance);
    }

    [Fact]
    public void A_collection_presents_itself_once_and_again_before_its_end()
    {
        var (intro, reminder) = (UI.Popups.First(), UI.Popups.Last());
        // Whoever has tokens gets to where they come from.
        _app.Until(() => IsDue(intro));
        Assert.False(IsDue(reminder));
        _collection.ExpiryAtTimestamp = TimeUtils.ServerUnix() + 30 * TimeUtils.DayInSeconds;
        Assert.NotNull(intro.Show());
        _app.Run(1);
        Assert.Equal((false, false), (IsDue(intro), IsDue(reminder)));
        // Nobody was introduced to the next one.
        _collection.ReminderDialogSurfaceCount = 0;
        Assert.True(IsDue(reminder));
        Assert.NotNull(reminder.Show());
        _app.Run(1);
        Assert.False(IsDue(reminder));
        _collection.ExpiryAtTimestamp = TimeUtils.ServerUnix() + 6 * TimeUtils.DayInSeconds;
        Assert.NotNull(reminder.Show());
        _app.Run(1);
        Assert.False(IsDue(reminder));
        // Nobody has heard yet that another one ends.
        _collection.HasAnnouncedEnd = false;
        Assert.True(IsDue(reminder));
        // Whoever has just been there knows.
        Manager.MarkCollectionAsViewed(_collection);
        Assert.False(IsDue(reminder));
    }

    [Fact]
    public void Whatever_speaks_of_a_collection_is_put_away_by_a_tap_beside_it()
    {
        _app.ShowUIRoot();
        var item = _collection.Items[0];
        Func<DialogController?>[] cards =
        [
            () => Dialogs.SpawnDialogWithData<CollectionsIntroDialogViewModel>(null, [_collection, true]),
            () => Dialogs.SpawnDialogWithData<CollectionItemDialogViewModel>(item),
            () => Dialogs.SpawnDialogWithData<CollectionsNeedMoreTokensDialogViewModel>(item),
        ];
        foreach (var show in cards)
        {
            var card = show()!;
            _app.Run(2);
            Assert.False(card.IsClosed);
            _app.Stage.Tap(new Vector2(10, 400));
            _app.Run(1);
            Assert.True(card.IsClosed);
        }
    }

    [Fact]
    public void Who_follows_his_first_tokens_to_the_collection_needs_no_second_introduction()
    {
        var intro = UI.Popups.First();
        _app.Until(() => IsDue(intro));
        var token = _collection.Items[0].CostModel!.CollectionCoin;
        GameEventBus.Instance.Dispatch(new CollectionTokenRewardClaimedEvent(token));
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Your first sparks!"));
        _app.Stage.Tap(text: "Show me");
        _app.Run(1);
        Assert.False(IsDue(intro));
    }

    /// <summary>Those that he has then came without a word, as at a season's end.</summary>
    [Fact]
    public void Who_was_introduced_with_tokens_in_his_purse_isnt_told_of_his_first_ones()
    {
        var intro = UI.Popups.First();
        _app.Until(() => IsDue(intro));
        Assert.NotNull(intro.Show());
        _app.Run(1);
        Dialogs.ForceCloseAllDialogs();
        _app.Run(1);
        GameEventBus.Instance.Dispatch(
            new CollectionTokenRewardClaimedEvent(_collection.Items[0].CostModel!.CollectionCoin)
        );
        _app.Run(1);
        Assert.False(_app.Stage.HasText("Your first sparks!"));
        Assert.True(_app.Stage.HasText("Time to choose!"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_hint_to_unlock_things_goes_when_the_player_opens_one_and_never_comes_after_that(bool isFaster)
    {
        UI.SetHasSeenMainIntroFTUE();
        Dialogs.SpawnDialogWithData<CollectionsScreenViewModel>(new CollectionsNavigationRouteParameters(_collection));
        _app.Until(() => _app.Stage.HasText("Unlock these one by one, in any order") || isFaster && CanTap());
        if (!isFaster)
            _app.Run(1);
        _app.Stage.Tap("CollectionItem_01");
        _app.Run(2);
        Assert.False(_app.Stage.HasText("Unlock these one by one, in any order"));
        Assert.True(_app.Stage.Has("CollectionItemDialog"));
        Assert.False(UI.ShouldShowTooltips(_collection));
        Dialogs.DialogStack.Dismiss();
        _app.Run(5);
        Assert.False(_app.Stage.HasText("Unlock these one by one, in any order"));

        bool CanTap() => _app.Stage.CanTap("CollectionItem_01");
    }

    [Fact]
    public void The_next_collection_is_there_as_soon_as_the_last_one_ends()
    {
        _app.Skip(TimeSpan.FromSeconds(_collection.TimeRemainingInSeconds + 1));
        _app.Until(() => Manager.ActiveCollections.Any(next => next.Id != _collection.Id));
    }

    [Theory]
    [InlineData("""{ "client_configs": "{" }""")]
    [InlineData("""{ "items": {} }""")]
    [InlineData("""{ "capstone": {} }""")]
    [InlineData("""{ "collection_coins": { "collection_token_7": {} } }""")]
    [InlineData("""{ "items": { "sticker_nobody": { "product_type": "sticker" } } }""")]
    [InlineData("""{ "min_versions": "{ \"Lexaloo3\": 1000 }" }""")]
    public void What_this_game_cannot_show_is_left_out(string told)
    {
        _app.Answers.Answer("get_users_collections", $$"""{ "{{_collection.Id}}": {{told}} }""");
        _collection.SessionDataFetched = false;
        _ = Manager.FetchDataForSessionIfNecessary(_collection);
        _app.Until(() => Manager.GetCollectionModel(_collection.Id) is null);
        Assert.False(Manager.HasCollections);
    }

    private CollectionModel Begin()
    {
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<CollectionsDLCSystem>();
        _ = UI;
        _app.Play();
        _app.Until(() => Manager.ActiveCollections.Any());
        return Manager.ActiveCollections.Single();
    }

    private void GiveTokens(int count)
    {
        var (player, before) = (_app.Get<UserManager>().CurrentUserId, Manager.GetCoinBalance(_collection));
        _app.Backend.Do(call =>
        {
            for (var given = 0; given < count; given += 10)
                call.Feature<Wallet>().Give(call, player, "season_tokens_10", $"gift {before + given}");
        });
        _ = _app.Get<EconomyManager>().FetchCurrentUserInventory();
        _app.Until(() => Manager.GetCoinBalance(_collection) == before + count);
    }

    private void Lose(Loss what) =>
        _app.Answers.Lost = request => request.RequestId == "post_collections_unlock_item" ? what : Loss.Nothing;

    private static bool IsDue(PopupConfig popup) =>
        popup.ShouldShow() is { IsCompletedSuccessfully: true, Result: true };
}
