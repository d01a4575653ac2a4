using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>What happens in a club while its member looks at his games is news when he comes back, and not before.</summary>
public sealed class ClubOutOfSightTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_boost_that_another_member_buys()
    {
        var ben = OpenWithBen();
        _game.Tap("Choices/League");
        _game.Tap("FTUEDialog/Continue");
        LeaveForGames();
        _game.Backend.Do(call => call.Feature<Wallet>().Give(call, ben, "club_boost_1h", "a boost")).Finish();
        _game.Until(static () => Root.GuildsTrophyManager.IsTrophyBoostActive);
        _game.Settle();
        Assert.True(Root.GuildsTrophyUIManager.HasNewBoost);
        _game.Tap("ClubsHomeTab");
        _game.Until(static () => !Root.GuildsTrophyUIManager.HasNewBoost);
    }

    [Fact]
    public void Coins_that_would_buy_something_in_the_store()
    {
        OpenWithBen();
        _game.Tap("Choices/Store");
        _game.Tap("StoreCoins/Take");
        _game.Until(static () => !Root.DialogManager.HasDialogs);
        _game.Settle();
        LeaveForGames();
        _game
            .Backend.Do(static call =>
            {
                for (var day = 0; day < 3; day++)
                    call.Feature<Wallet>().Give(call, Root.LoginManager.HqxId, "daily_puzzle_stars_3", $"day {day}");
            })
            .Finish();
        Root.EconomyManager.FetchCurrentUserInventory();
        _game.Until(static () => Root.GuildsStoreUIManager.CoinBalance == 50);
        _game.Settle();
        var isNews = Root.GuildsStoreUIManager.NewItemsCount > 0;
        _game.Tap("ClubsHomeTab");
        _game.Settle();
        Assert.Equal((true, 0), (isNews, Root.GuildsStoreUIManager.NewItemsCount));
    }

    [Fact]
    public void The_last_place_that_is_taken()
    {
        OpenWithBen();
        _game.Tap("Choices/Members");
        LeaveForGames();
        var club = Root.GuildsManager.CurrentGuild!;
        for (var member = club.MemberCount; member < 30; member++)
            _game.NewMember(club.GuildId, $"Member{member}");
        _game.Until(() => Root.GuildsManager.IsGuildFull(club));
        _game.Settle();
        Assert.False(Root.DialogManager.HasDialogs);
    }

    private Common.Identifiers.HqxId OpenWithBen()
    {
        var ben = _game.NewMember(_game.OpenWithClub("Bees"), "Ben");
        // It would be introduced among the games.
        Root.GuildsDailyPuzzleUIManager.Seen.HasSeenOneClickJoinDialog.Value = true;
        // He would be pointed at.
        Root.GuildsUIManager.Seen.HasSeenContextMenuFTUE.Value = true;
        return ben;
    }

    private void LeaveForGames()
    {
        _game.Settle();
        _game.Tap("GamesHomeTab");
        _game.Until(static () => Root.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Games);
        _game.Settle();
    }
}
