/*
 * Checks the dialogs that lead players from one edition of the game to another, and that
 * connecting to a social network stays out of the way where there is none. Each test begins with
 * Start, which asks for the migration's UI manager before it logs the player in; rows and settings
 * that the login should find go in before that. SetMigrationInitiated marks the player as coming
 * from an older edition, and the greeting is due from then until it is answered.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.People;

namespace Lexaloo.Tests.Editions;

public sealed class EditionsTest : IDisposable
{
    private readonly TestApp _app = new(static table => table.AddAllBelowFeatures().AddEditions().AddSocialConnect());

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Who_comes_from_an_older_edition_is_greeted_once()
    {
        Start();
        var greeting = _app.Get<SkuMigrationUIManager>();
        Assert.False(_app.Wait(greeting.ShouldShowMigrationDialogAsync()));

        _app.Get<SkuMigrationManager>().SetMigrationInitiated();
        Assert.True(greeting.ShouldShowMigrationDialog());
        // Opens the greeting by way of its deep link; the tap on OK is what settles it for good.
        greeting.ExecuteDeepLink(new DeepLinkParameters());
        _app.Run(1);
        _app.Stage.Tap(text: "OK");
        _app.Run(1);
        Assert.False(greeting.ShouldShowMigrationDialog());
    }

    [Fact]
    public void Whoever_has_had_the_present_is_asked_no_more()
    {
        Start();
        _app.Choose(ExvoOptimizations.SKUMigration, ("is_incentivized", "true"));
        // The reward is granted before the dialog offers it, so taking it meets a player who
        // already has it.
        _app.Wait(_app.Get<EconomyManager>().GrantPackage("lxo3_sku_migration_reward"));
        var greeting = _app.Get<SkuMigrationUIManager>();
        Assert.False(_app.Wait(greeting.ShouldShowMigrationDialogAsync()));
        _app.Get<SkuMigrationManager>().SetMigrationInitiated();
        greeting.ExecuteDeepLink(new DeepLinkParameters());
        _app.Run(1);
        using var log = new RecordedLog();
        _app.Stage.Tap(text: "Take it");
        _app.Until(() => _app.Stage.HasText("You have it already"));
        // The refusal settles the greeting just as a successful grant would, or it would come
        // back.
        Assert.False(greeting.ShouldShowMigrationDialog());
    }

    [Theory]
    [InlineData("SkuMigrationIncentDialog")]
    [InlineData("SkuMigrationNonIncentDialog")]
    [InlineData("SkuMigrationNonIncentAdsDialog")]
    [InlineData("SkuMigrationReversionDialog")]
    public void An_invitation_leads_to_the_newest_edition(string dialog)
    {
        _app.AddRows(new ProtoSetting { Id = "Lexloo2StoreAdjustURL", StringValue = "https://newest.test/" });
        Start();
        _app.Get<SkuMigrationUIManager>().ShowMigrationDialog(dialog);
        _app.Run(1);
        _app.Stage.Tap(text: "Get it");
        _app.Run(1);
        // The page that opens is the one from the row added above, whichever of the four dialogs
        // was shown.
        Assert.Equal(["https://newest.test/"], _app.Stage.TakePages());
        Assert.False(_app.Stage.HasText("Get it"));
    }

    [Fact]
    public void Where_there_is_no_social_network_nobody_hears_of_one()
    {
        Start();
        Assert.False(_app.Get<IncentivizedFBConnectUIManager>().ShouldShowDialog());
        Assert.False(_app.Get<FacebookReconnectUIManager>().ShouldShowDialog());
        // Both calls end with false instead of throwing.
        Assert.False(_app.Wait(_app.Get<IncentivizedFBConnectUIManager>().ConnectToFacebook()));
        Assert.False(_app.Wait(_app.Get<LoginManager>().DisconnectFromFacebook()));
    }

    private void Start()
    {
        _ = _app.Get<SkuMigrationUIManager>();
        _app.Play();
    }
}
