using Brisko.Authentication;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.SocialConnect;

public sealed class SocialConnectTest : IDisposable
{
    private readonly SocialNetwork _network = new("12");
    private SocialLogin _login = null!;
    private TestApp _app;

    public SocialConnectTest()
    {
        _app = new TestApp(
            table =>
                table
                    .AddAllBelowFeatures()
                    .AddFeaturesBeside<GameboardViewModel>()
                    .AddStore()
                    .AddSocialConnect()
                    .AddFriends()
                    .AddLoginScreens()
                    .AddPages()
                    .AddReports()
                    .AddSafety()
                    .AddSettingsScreens()
                    .Add(root => new LoginManager(
                        root.PlenkSession,
                        _login = new SocialLogin(root.Plenk.Get<AuthenticationFlowBase>(), _network),
                        root.Plenk.Get<AuthenticationFlowTracking>(),
                        root.Plenk.Get<AccountStoreBase>(),
                        root.Plenk.Get<ISessionService>(),
                        root.Plenk.Get<IUserService>(),
                        root.Plenk.Get<LoginRecovery>(),
                        root.Plenk.Get<QSRService>(),
                        _network,
                        root.ConfigManager,
                        () => [],
                        () => null,
                        () => null,
                        () => null
                    )),
            // It shows the whole store.
            device: Device.Tablet768 with
            {
                Height = 1600,
            }
        );
        Start();
    }

    private LoginManager Login => _app.Get<LoginManager>();

    private IncentivizedFBConnectUIManager Offer => _app.Get<IncentivizedFBConnectUIManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_connection_lasts_until_the_network_or_the_player_ends_it()
    {
        Assert.True(_app.Wait(Offer.ConnectToFacebook()));
        Assert.True(Login.IsLoggedInToFacebook);
        _app.Run(6);

        _app = _app.Restart();
        Start();
        Assert.True(Login.IsLoggedInToFacebook);

        _network.Knows = false;
        _app = _app.Restart();
        Start();
        var again = _app.Get<FacebookReconnectUIManager>();
        Assert.True(again.ShouldShowDialog());
        Assert.True(_app.Wait(again.ReconnectToFacebook()));
        Assert.False(again.ShouldShowDialog());

        Assert.True(_app.Wait(Login.DisconnectFromFacebook()));
        Assert.False(_network.Knows || Login.IsLoggedInToFacebook || again.ShouldShowDialog());
    }

    [Fact]
    public void The_prize_counts_as_taken_when_it_has_come()
    {
        using var expected = new RecordedLog();
        TakePrize("{}");
        Assert.Equal(0, _app.Get<IncentivizedFBConnectManager>().DateLastAcceptedOffer);
        _app.Stage.Tap(text: "OK");
        _app.Run(1);

        TakePrize("""{"package_products":[{"product_identifier":"lxo2_store_iap_coin","quantity":50}]}""");
        Assert.NotEqual(0, _app.Get<IncentivizedFBConnectManager>().DateLastAcceptedOffer);

        void TakePrize(string answer)
        {
            _app.Answers.Answer("post_packages_grant", answer);
            Assert.True(_app.Wait(Offer.ConnectToFacebook()));
            _app.Until(() => _app.Stage.HasText("50 coins are yours."));
            _app.Run(1);
            _app.Stage.Tap(text: "Take them");
            _app.Run(1);
        }
    }

    [Fact]
    public void Who_had_the_prize_before_hears_only_that_he_is_connected()
    {
        using var expected = new RecordedLog();
        _app.Answers.Answer("post_packages_grant", static _ => (422, "{}"));
        Assert.True(_app.Wait(Offer.ConnectToFacebook()));
        _app.Until(() => _app.Stage.HasText("50 coins are yours."));
        _app.Run(1);
        _app.Stage.Tap(text: "Take them");
        _app.Until(() => _app.Stage.HasText("Your friends can find you now."));
        Assert.NotEqual(0, _app.Get<IncentivizedFBConnectManager>().DateLastAcceptedOffer);
    }

    [Fact]
    public void The_store_offers_it_until_the_player_is_connected()
    {
        using var expected = new RecordedLog();
        var tab = _app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("StoreHomeTab");
        _app.Stage.Show("store/StorePanel", panel => panel.Get<StoreSectionContainerViewModel>()!.Initialize(tab));
        _app.Until(() => _app.Stage.HasText("Connect your social network, and get 50 coins."));
        Assert.Equal(1, Offer.CardCount);
        _app.Run(1);
        _app.Stage.Tap(text: "Connect");
        _app.Until(() => _app.Stage.HasText("50 coins are yours."));
        _app.Run(1);
        Assert.False(_app.Stage.HasText("Connect your social network, and get 50 coins."));
        Assert.Equal(0, Offer.CardCount);
    }

    [Fact]
    public void Friends_suggestions_and_settings_lead_to_it()
    {
        var (friends, suggestions) = (_app.Get<FriendsScreenManager>(), _app.Get<DiscoverManager>());
        _app.Get<DialogManager>().SpawnDialogWithData<SettingsScreenViewModel>(SettingsListSectionType.Account, 0);
        _app.Until(() => _app.Stage.HasText("Connect a social network"));
        _app.Until(() => suggestions.DiscoverCandidates.Count > 0);
        _app.Until(IsOfferedToFriends);
        Assert.Equal(DiscoverCandidate.FacebookConnect, suggestions.DiscoverCandidates[0]);
        _app.Get<RemoteStorageManager>()
            .Facade<RemoteStorageModel.IncentivizedFbConnect>()
            .Model.NumColdLaunches.Value = 9;
        Assert.Equal(DiscoverCandidate.FacebookConnect, suggestions.DiscoverCandidates[^1]);

        Assert.True(_app.Wait(Offer.ConnectToFacebook()));
        _app.Until(() => !IsOfferedToFriends());
        Assert.DoesNotContain(DiscoverCandidate.FacebookConnect, suggestions.DiscoverCandidates);
        _app.Until(() => _app.Stage.HasText("Disconnect your network"));

        bool IsOfferedToFriends() =>
            friends.Sections.Any(static section => section.CellType == FriendsSections.FacebookConnect);
    }

    [Fact]
    public void Whose_network_belongs_to_another_player_hears_so()
    {
        _login.BelongsToAnother = true;
        var connecting = Offer.ConnectToFacebook();
        _app.Until(() => _app.Stage.HasText("Somebody plays with this already"));
        _app.Run(1);
        _app.Stage.Tap(text: "Cancel");
        _app.Run(1);
        Assert.False(_app.Wait(connecting));
        Assert.False(Login.IsLoggedInToFacebook);
    }

    [Fact]
    public void The_offer_comes_again_after_ever_more_moves()
    {
        Assert.True(Offer.ShouldShowDialog());
        Offer.Model.LastShown = 0;
        int[] due = [.. Enumerable.Range(0, 41).Where(IsDue)];
        Assert.Equal([0, 3, 10, 20, 30, 40], due);

        bool IsDue(int moves)
        {
            Offer.Model.GameMoveCount = moves;
            return Offer.ShouldShowDialog();
        }
    }

    private void Start()
    {
        // Else other services would be asked for the experiments.
        _app.Answers.Answer("get_jumps_config", """{"UseOptimizationServiceEXVO":false}""");
        _app.Answers.Answer(
            "post_assignments",
            """
            {"data":[
              {"experiment":"lxo3_fb_data_reauthorization","variant":"on","variables":{"enabled":"true"}},
              {"experiment":"lxo3_incent_fb_connect","variant":"on","variables":{
                "enabled":"true","creative_type":"coins","store_surface":"true","coin_amount":"50","claim_cap_seconds":"60","prompt_cooldown_seconds":"60","prompt_rate":"[3,10]",
                "discover_sessions_last_location":"3"
              }}
            ]}
            """
        );
        _ = (Offer, _app.Get<FacebookReconnectUIManager>(), _app.Get<FriendsScreenManager>());
        _ = (_app.Get<ExternalAssetManager>(), _app.Get<SettingsManager>());
        _app.Play();
        var experiments = _app.Get<ExvoManager>();
        _app.Until(() => experiments.CurrentState.Value == ExvoManager.State.NetworkDataAvailable);
        _app.Until(() => Offer.IsInitialized.Value);
    }
}
