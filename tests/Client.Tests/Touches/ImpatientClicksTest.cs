using System.Numerics;
using Lexaloo.App;
using Lexaloo.Clubs;
using Lexaloo.Events;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Who clicks on and on means what he saw when he began, and loses nothing by it.</summary>
public sealed class ImpatientClicksTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    private static long Coins => Root.EconomyManager.CoinBalance;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1280, 720, 3, 280)]
    [InlineData(600, 600, 3, 280)]
    [InlineData(375, 667, 2, 550)]
    [InlineData(450, 860, 2, 700)]
    [InlineData(450, 860, 4, 250)]
    public void His_account_is_not_deleted(int width, int height, int count, int milliseconds)
    {
        Begin(Device.Window1280 with { Width = width, Height = height });
        _game.Tap("Bar/Profile");
        _game.Tap("MyProfile/Settings");
        _game.Until(() => _game.Stage.Has("SettingsScreen/Panel"));
        _game.Settle();
        while (!_game.Stage.CanTapText("Delete my account"))
        {
            _game.Stage.Drag("SettingsScreen/Panel", new(0, 200));
            _game.Settle();
        }
        _game.TapText("Delete my account");
        _game.Tap("SettingsDeleteAccount/GoOn");
        _game.Until(() => _game.Stage.HasText("Delete forever"));
        _game.Settle();
        var danger = AreaOf("PageDangerButton/Act");
        _game.Back();
        _game.Settle();
        _game.TapText("Delete my account");
        ClickToward(danger, "SettingsDeleteAccount/GoOn", count, milliseconds);
        _game.Until(() => _game.Stage.HasText("Delete forever"));
        _game.Settle();
        Assert.True(_game.Stage.HasText("Delete forever"));
    }

    [Theory]
    [InlineData(5, 260)]
    [InlineData(2, 580)]
    [InlineData(6, 900)]
    public void He_stays_in_his_club(int count, int milliseconds)
    {
        _game.Device = Device.Window1280;
        _game.OpenWithClub("Wasps");
        _game.Tap("Club/Info");
        _game.Tap("ClubPreview/Leave");
        _game.Until(() => _game.Stage.CanTap("StandardDialog/Primary"));
        _game.Settle();
        var danger = AreaOf("StandardDialog/Primary");
        _game.Tap("StandardDialog/Secondary");
        ClickToward(danger, "ClubPreview/Leave", count, milliseconds);
        _game.Settle();
        Assert.True(Root.GuildsManager.IsInGuild);
    }

    [Fact]
    public void He_leaves_his_club_without_coming_into_another_one()
    {
        _game.Device = Device.Window1280 with { Width = 450, Height = 860 };
        _game.OpenWithClub("Wasps");
        _game.Tap("Club/Info");
        _game.Tap("ClubPreview/Leave");
        // "Join" comes to lie there.
        _game.TapOn("StandardDialog/Primary", new(0.9f), 2, 700);
        _game.Until(static () => !Root.GuildsManager.IsInGuild);
        _game.Settle();
        Assert.False(Root.GuildsManager.IsInGuild);
    }

    [Fact]
    public void He_passes_no_turn_and_is_asked_before_he_pays()
    {
        _game.Device = Device.Window1280;
        _game.BeginFirstGame();
        _game.Tap("Tools/More");
        _game.TapOn("Menu/Pass", new(0.5f), 3, 270);
        _game.Settle();
        Assert.True(_game.Stage.HasText("Pass this turn?"));
        _game.Tap("StandardDialog/Secondary");
        _game.Tap("Header/Back");
        _game.Tap("StoreHomeTab");
        _game.TapOn("CoinPack_02/Buy", new(0.5f), 4, 270);
        _game.Until(() => _game.Stage.HasText("Cancel"));
        _game.Settle();
        Assert.True(_game.Stage.HasText("Cancel"));
    }

    [Fact]
    public void He_pays_once_for_help()
    {
        Begin(Device.Window1280);
        _game.Tap("EventsHomeTab");
        _game.TapText("Crossword");
        _game.TapText("Got it");
        _game.Tap("CrosswordPreview/Ok");
        _game.Until(() => _game.Stage.Has("Keys") && Coins > 0);
        CheckPrice("Helpers/Word", 15, 3, 270);
        CheckPrice("Helpers/Word", 15, 2, 700);
        _game.Tap("Crossword/Back");
        _game.TapText("Word search");
        _game.TapText("Got it");
        var hints = Hints;
        _game.TapOn("WordSearch/Hint", new(0.5f), 2, 700);
        _game.Until(() => Hints < hints);
        _game.Settle();
        Assert.Equal(hints - 1, Hints);
    }

    private Area AreaOf(string name)
    {
        _game.Until(() => _game.Stage.Has(name));
        _game.Settle();
        return StageTouch.AreaOf(_game.Stage.Find(name));
    }

    /// <summary>Begins where the button lies nearest to the danger, and comes closer with each click.</summary>
    private void ClickToward(Area danger, string name, int count, int milliseconds)
    {
        var button = AreaOf(name);
        var place = Vector2.Clamp((danger.Center - button.Corner) / button.Size, new(0.1f), new(0.9f));
        var isAbove = danger.Center.Y > button.Center.Y;
        _game.TapOn(name, place, count, milliseconds, drift: new(10, isAbove ? 7 : -7));
    }

    private static int Hints => Root.WordSearchManager.HintRemainingInventory;

    private void CheckPrice(string button, int price, int count, int milliseconds)
    {
        var coins = Coins;
        _game.TapOn(button, new(0.5f), count, milliseconds);
        _game.Until(() => Coins < coins);
        _game.Settle();
        Assert.Equal(coins - price, Coins);
    }

    private void Begin(Device device)
    {
        _game.Device = device;
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
    }
}
