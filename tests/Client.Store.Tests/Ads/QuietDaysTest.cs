using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class QuietDaysTest : IDisposable
{
    private const string NewGame = "?lx_action=create&lx_user_id=1001";

    private TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void After_a_card_quiet_days_are_offered_and_no_other_card_comes()
    {
        var game = CloseCard();
        _game.Until(() => _game.Stage.HasText("30 quiet days"));
        _game.Stage.Run(1);
        _game.TapText("$1.99");
        _game.Tap("Panel/Buy");
        _game.Until(() => Root.EconomyManager.HasNoAds());
        Assert.True(Root.AdsManager.ShowInterstitial(game).IsCompleted);
    }

    [Theory]
    [InlineData("true", "The gold pass")]
    [InlineData("false", "30 quiet days")]
    public void After_a_card_the_gold_pass_is_offered_if_it_keeps_others_away(string isQuiet, string offer)
    {
        _game.Dispose();
        _game = new(
            TestContent.With(
                ("lxo3_sochal_tokens", "ads_free_sp_enabled", isQuiet),
                ("lxo3_after_ad_offers", "dd_prediction", """["pass", "quiet_days"]"""),
                (
                    "lxo3_after_ad_offers",
                    "offers",
                    """
                    [{"identifier": "pass", "offer_type": "reward_pass"},
                    {"identifier": "quiet_days", "iapOfferConfig": {"package_ids": ["lxo3_ads_free_iap_1"]}}]
                    """
                )
            )
        );
        CloseCard();
        _game.Until(() => _game.Stage.HasText(offer));
    }

    [Fact]
    public void Quiet_that_is_bought_on_one_device_holds_on_the_others_at_once_until_it_ends()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Close();
        using var other = new OtherGame(_game);
        other.TakePlayer();
        other.Play(static game =>
        {
            game.Open();
            game.UntilHome();
            game.Until(static () => Root.HubletHelper.IsConnectedAndLogin.Value);
            Assert.False(Root.EconomyManager.HasNoAds());
        });

        _game.Open(link: "?lx_action=navigate&lx_package_id=lxo3_ads_free_iap_1");
        _game.Tap("Panel/Buy");
        _game.Until(() => Root.EconomyManager.HasNoAds());

        other.Play(static game => game.Until(() => Root.EconomyManager.HasNoAds()));
        _game.Backend.Do(call =>
            call.Data.Run($"update inventory set expires = {call.Unix} where expires is not null")
        );
        _game.Open();
        _game.UntilHome();
        _game.Until(static () => !Root.EconomyManager.HasNoAds());
    }

    /// <summary>It comes after a move.</summary>
    private GameModel CloseCard()
    {
        _game.Open(link: NewGame);
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("Tools/Play"));
        // New players see no cards.
        _game.Backend.Do(call => call.Data.Run($"update players set created = created - {8 * 24 * 3600}"));
        _game.Open(link: NewGame);
        _game.Until(() => _game.Stage.Has("Tools/Play"));
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        ((ProtoDatabase)Root.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoSetting { Id = "DravInterstitialAdName", StringValue = "turn" },
            new ProtoPopupTriggerConfig { Id = "OnAfterTurn", PopupPriority = ["AfterAdOffers"] },
        ]);
        // No move waits for a card that hasn't come yet. The first that is wanted has it loaded.
        Assert.True(Root.AdsManager.ShowInterstitial(null).IsCompleted);
        _game.Until(static () => Root.AdsManager.DravManager.InterstitialAds.Find("turn") is { Available: true });
        var game = Root.GamesManager.Games.Single(game => game.Id == BoardPlay.Board.Simulation.Game.Id);

        _game.PlayWord(game);
        // A partner who answers meanwhile would keep the offer away.
        _game.Backend.Do(static call => call.Data.Run($"delete from later where name = 'partners.move'"));
        _game.Until(() => _game.Stage.HasText("Have a look"));
        _game.Tap("AdScreen/Close");
        return game;
    }
}
