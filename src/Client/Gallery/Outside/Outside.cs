using Brisko.Authentication;
using Brisko.Core;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.Client.Gallery;

/// <summary>
/// Stands in for what lies outside of this machine, so that one can walk through the screens that lead there. Players have
/// none of it.
/// </summary>
internal sealed class Outside
{
    private readonly Dictionary<Door, Observable<bool>> _doors = Enum.GetValues<Door>()
        .ToDictionary(static door => door, static _ => new Observable<bool>(false));

    private readonly SampleNetwork _network = new();

    public Outside(params IEnumerable<Door> open)
    {
        foreach (var door in open)
            _doors[door].Value = true;
    }

    /// <summary>A game that is running knows some of them as they were at its start.</summary>
    public Observable<bool> this[Door door] => _doors[door];

    /// <summary>For the back end.</summary>
    public IEnumerable<IBackendFeature> MakeFeatures() =>
        [
            new OutsideRequests(this),
            new OutsideStores(this),
            new OutsideFriends(),
            new OutsidePartner(this),
            new OutsideGoals(),
            .. Backend.Features.Make(),
        ];

    /// <summary>What the game looks for only once, at its start.</summary>
    public void AddTo(Plenk.Builder kit)
    {
        kit.Set(this);
        if (this[Door.FirstEdition].Value)
            kit.AddDecorator<AppInfo>(static (_, app) => app with { Sku = LexaSKU.Lexa1 });
        if (!this[Door.SocialNetwork].Value)
            return;
        kit.Register<PlenkDependencyAuthenticationFacebook>();
        kit.Set(new LoginChannelFacebookSettings("7", LoginChannelFacebookSettings.DefaultPermissions, null));
        kit.Set<FacebookWrapperBase>(_network);
    }

    /// <summary>In place of the managers that reach nobody.</summary>
    public void AddTo(ManagerTable table)
    {
        if (this[Door.SocialNetwork].Value)
            table
                .AddLogin(_network)
                .Add(root => new FacebookFriendsManager(
                    _network,
                    root.Plenk.Get<IUserService>(),
                    root.UserManager,
                    root.LoginManager,
                    root.IsOnline
                ));
        if (this[Door.OfferWall].Value)
            table.Add(root => new TapjoyOfferwallManager(
                new SampleOfferwall(root.Plenk.Get<IQSRService>()),
                root.ExvoManager,
                root.UserManager,
                root.SettingsManager,
                root.FeatureProgressionManager
            ));
        if (this[Door.AdPartner].Value)
            table.AddAds(new SampleConsentPlatform());
        if (this[Door.TrackingConsent].Value)
            table.Add(static root => new AppTrackingConsentUIManager(
                static () => Task.FromResult(ATTrackingManagerAuthorizationStatus.Denied),
                root.DialogManager,
                root.ExvoManager
            ));
        table
            .Add(static root => new OutsideRows(root.Plenk.Get<IProtoDatabase>()))
            .Add(root => new DynamicLinkManager(
                root.DeepLinkManager,
                root.ExvoManager,
                new SampleLinks(root.Plenk.Get<IQSRService>(), this[Door.Links]),
                null
            ));
    }
}
