using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>The game is open on two devices of a player.</summary>
public sealed class TwoOpenDevicesTest : IDisposable
{
    /// <summary>What the other device was told. It is known there alone.</summary>
    private static Heard<ChangedElsewhereEvent>? _told;

    private readonly TestGame _game = new(isAlone: false);
    private readonly OtherGame _other;

    public TwoOpenDevicesTest() => _other = new(_game);

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose()
    {
        _other.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void What_helps_in_a_turn_is_paid_once_and_shows_on_both()
    {
        _game.BeginFirstGame();
        _game.Until(static () => Root.PowerupManager.GetRemainingUses(PowerupType.WordClue) > 0);
        var clues = Count(EconomyManager.StoreWordFinderProductId);
        // He knows them.
        Root.WordClueUIManager.ShowFtueTooltip();
        Root.WordRadarUIManager.ShowFtueTooltip();
        _game.Settle();
        _game.Close();
        _other.TakePlayer();
        _game.Open();
        EnterGame(_game);

        // Nobody tells this one at once, so he taps there as well.
        _other.Play(static game =>
        {
            game.CutsLine = static () => true;
            game.Open();
            EnterGame(game);
        });
        _game.Tap("WordClue");
        _game.Until(static () => Root.WordClueManager.IsWordClueHintsVisible);
        _other.Play(static game =>
        {
            game.Tap("WordClue");
            game.Until(static () =>
                Root.WordClueManager.IsWordClueHintsVisible && !Root.EconomyManager.HasSomethingToSend
            );
        });
        _game.Until(static () => !Root.EconomyManager.HasSomethingToSend);
        Assert.Equal(clues - 1, Count(EconomyManager.StoreWordFinderProductId));

        _other.Play(static game =>
        {
            game.CutsLine = null;
            game.Open();
            EnterGame(game);
            game.Until(static () => Root.HubletHelper.IsConnectedAndLogin.Value);
            Assert.False(Root.WordRadarManager.IsWordRadarActivated);
        });
        TellApart();
        _other.Play(static _ => _told = new());
        var seen = _other.BeginToAsk(static game =>
        {
            // Some time later it would ask by itself.
            game.Until(static () => _told!.Count > 0);
            game.Until(static () => Root.WordRadarManager.IsWordRadarActivated);
            return "";
        });
        _game.Tap("WordRadar");
        _game.UntilStill(() => seen.IsCompleted);
        End(seen);
    }

    [Fact]
    public void Time_with_the_word_meter_that_was_bought_on_both_is_used_up_once()
    {
        _game.BeginFirstGame();
        // The first time is a present.
        Root.RemoteStorageManager.Facade<RemoteStorageModel.WordStrengthMeter>().Model.HasSeenFreeTrial.Value = true;
        _game.Until(static () => Root.WordStrengthManager.ActivationType == WordStrengthActivationType.Coins);
        _game.Close();
        _other.TakePlayer();
        _game.Open();
        EnterGame(_game);
        _other.Play(static game =>
        {
            game.CutsLine = static () => true;
            game.Open();
            EnterGame(game);
            OpenMeterOffer(game);
        });
        OpenMeterOffer(_game);
        BuyMeter(_game);
        _other.Play(BuyMeter);
        Assert.Equal(1, Count(WordStrengthManager.FreeProductId));
    }

    [Fact]
    public void A_gift_that_was_taken_on_one_waits_on_the_other_no_more()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.DailyLoginCalendarV2);
        _game.Settle();
        _game.Close();
        _game.Clock.Jump(TestGame.FirstWords);
        _other.TakePlayer();
        _other.Play(static game =>
        {
            game.Open();
            game.ComeFromBoard();
            game.Until(() => game.Stage.Has("Week/Claim") && Root.HubletHelper.IsConnectedAndLogin.Value);
        });
        _game.Open();
        _game.ComeFromBoard();
        _game.Until(() => _game.Stage.Has("Week/Claim"));
        TellApart();
        _game.Tap("Week/Claim");
        _game.Until(() => _game.Stage.HasText("All yours"));
        _other.Play(static game => game.Until(() => !game.Stage.Has("Week/Claim")));
    }

    private static void OpenMeterOffer(TestGame game)
    {
        Root.WordStrengthUIManager.HandleMeterClicked();
        game.Tap("ForCoins");
        game.Until(() => game.Stage.Has("Buy"));
    }

    private static void BuyMeter(TestGame game)
    {
        game.Tap("Buy");
        game.Until(static () => Root.WordStrengthManager.IsActive);
        game.Settle();
        game.Until(static () => !Root.EconomyManager.HasSomethingToSend);
    }

    /// <summary>Both came from one folder, and the back end would take them for one device.</summary>
    private void TellApart() =>
        _game.Backend.Do(static call => call.Data.Run($"update tokens set install = install + 1"));

    private static void End(Task<string> steps) => steps.GetAwaiter().GetResult();

    private int Count(string product)
    {
        var count = 0;
        var player = Root.UserManager.CurrentUserId;
        _game.Backend.Do(call => count = call.Feature<Wallet>().Count(call, player, product));
        return count;
    }

    private static void EnterGame(TestGame game)
    {
        game.Until(static () =>
            ModelRoot.Instance?.AllManagersInitialized.Value == true
            && Root.GamesManager.ActiveGames.Any(static game => !game.IsSoloSeries)
        );
        // Nobody enters a game before he sees his games.
        game.Tap("GamesHomeTab");
        _ = Root.GameUIManager.EnterGame(
            Root.GamesManager.ActiveGames.First(static game => !game.IsSoloSeries),
            "test",
            showChat: false
        );
        game.Until(static () => BoardPlay.IsIdle);
    }
}
