namespace Lexaloo.People;

/// <summary>What a player gets for connecting a social network, and how often he is offered that.</summary>
public sealed class IncentivizedFBConnectManager : InjectableBase, IConnectSuggestion
{
    private readonly RemoteStorageFacade<RemoteStorageModel.IncentivizedFbConnect> _remote;
    private readonly LoginManager _login;
    private readonly ExvoManager _experiments;

    public IncentivizedFBConnectManager(RemoteStorageManager remote, LoginManager login, ExvoManager experiments)
    {
        (_remote, _login, _experiments) = (
            remote.Facade<RemoteStorageModel.IncentivizedFbConnect>(),
            login,
            experiments
        );
        Init(login, experiments);
    }

    public bool IsEnabled => _login.HasFacebook && Rules.IsOn();

    public bool CanLogin => IsEnabled && !_login.IsLoggedInToFacebook;

    /// <summary>After so many starts the offer leaves the first place to players.</summary>
    public bool IsLastCellInDiscoverCarousel =>
        _remote.Model.NumColdLaunches.Value > (Rules?.GetOrDefaultVariable("discover_sessions_last_location", 0) ?? 0);

    /// <summary>Whether the store offers it too.</summary>
    public bool IsStoreSurface => Rules.IsOn("store_surface");

    /// <summary>The offer speaks of friends then, and of coins else.</summary>
    public bool IsAboutFriends => Rules?.GetOrDefaultVariable("creative_type", "") == "friends";

    public int CoinAmount => Rules?.GetOrDefaultVariable("coin_amount", 0) ?? 0;

    /// <summary>Seconds until the next prize.</summary>
    public int ClaimCapSeconds => Rules?.GetOrDefaultVariable("claim_cap_seconds", 0) ?? 0;

    /// <summary>Seconds until the next offer.</summary>
    public int PromptCooldown => Rules?.GetOrDefaultVariable("prompt_cooldown_seconds", 0) ?? 0;

    /// <summary>After so many moves the offer comes; then again and again after as many as the last number.</summary>
    public int[] PromptRate => Rules?.GetJSONVariable<int[]>("prompt_rate") ?? [];

    /// <summary>By the server's clock.</summary>
    public long DateLastAcceptedOffer
    {
        get => _remote.Model.DateLastAcceptedOffer.Value;
        set => _remote.Model.DateLastAcceptedOffer.Value = value;
    }

    private ExvoResult? Rules => _experiments.GetOptimization(ExvoOptimizations.IncentFBConnect);

    protected override async Task DoLogin()
    {
        await _experiments.WhenNetworkDataAvailable;
        if (CanLogin)
            _remote.Model.NumColdLaunches.Value++;
    }
}
