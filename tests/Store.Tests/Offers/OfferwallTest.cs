using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Store;

/// <summary>Others who pay players, and sometimes don't answer.</summary>
public sealed class OfferwallTest : IDisposable
{
    private readonly Wall _wall = new();
    private readonly TestApp _app;

    public OfferwallTest()
    {
        _app = new TestApp(table =>
            table
                .AddAllBelowFeatures()
                .AddFeaturesBeside<GameboardViewModel>()
                .AddStore()
                .Add(root => new TapjoyOfferwallManager(
                    _wall,
                    root.ExvoManager,
                    root.UserManager,
                    root.SettingsManager,
                    root.FeatureProgressionManager
                ))
        );
        _app.AddRows(new Brisko.ProtoDB.ProtoSetting { Id = "TapjoyPlacementId", StringValue = "offers" });
        _app.Get<ExvoManager>().Model.Results["lxo3_tapjoy_offerwall"] = new(
            "lxo3_tapjoy_offerwall",
            "test",
            new Dictionary<string, string> { ["enabled"] = "true", ["main_store_enabled"] = "true" }
        );
        _app.ShowUIRoot();
        _ = _app.Get<TapjoyOfferwallUIManager>();
        _app.Play();
    }

    private TapjoyOfferwallUIManager Offers => _app.Get<TapjoyOfferwallUIManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void It_is_told_no_consent_that_nobody_gave_and_given_up_after_ten_seconds()
    {
        _app.Until(() => Offers.ShouldDisplayStoreCell);
        Assert.False(_wall.MayPersonalise);
        Offers.DisplayOfferwall();
        Offers.DisplayOfferwall();
        _app.Run(9);
        Assert.False(_app.Stage.HasText("No offers right now"));
        _app.Run(3);
        Assert.True(_app.Stage.HasText("No offers right now"));
        Assert.Equal(1, _wall.Requests);
    }

    [Fact]
    public void Whoever_has_logged_out_hears_nothing_more_of_offers()
    {
        _app.Until(() => Offers.ShouldDisplayStoreCell);
        Offers.DisplayOfferwall();
        _app.Run(1);
        _app.Wait(_app.Get<LoginManager>().Logout());
        _app.Run(12);
        Assert.False(_app.Stage.HasText("No offers right now"));
    }

    private sealed class Wall : IOfferwall
    {
        public bool? MayPersonalise { get; private set; }

        public int Requests { get; private set; }

        public Task<bool> Connect(HqxId player, bool mayPersonalise)
        {
            MayPersonalise = mayPersonalise;
            return Task.FromResult(true);
        }

        public Task<bool> Request(string placement)
        {
            Requests++;
            return new TaskCompletionSource<bool>().Task;
        }

        public Task Show() => Task.CompletedTask;
    }
}
