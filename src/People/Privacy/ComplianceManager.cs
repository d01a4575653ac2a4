using Brisko.Core.Util;
using Brisko.Plenk.Services.Compliance;

namespace Lexaloo.People;

/// <summary>The ways to what is stored about a player, which a PIN opens.</summary>
public sealed class ComplianceManager : InjectableBase, ICompliancePortal
{
    private readonly AppInfo _appInfo;
    private readonly CompliancePinCacheBase _pins;
    private readonly ConfigManager _config;
    private readonly UserManager _users;
    private readonly ExvoManager _experiments;
    private readonly DialogManager _dialogs;

    public ComplianceManager(
        AppInfo appInfo,
        CompliancePinCacheBase pins,
        ConfigManager config,
        UserManager users,
        ExvoManager experiments,
        DialogManager dialogs
    )
    {
        (_appInfo, _pins, _config) = (appInfo, pins, config);
        (_users, _experiments, _dialogs) = (users, experiments, dialogs);
        Init(config, users, experiments);
    }

    /// <summary>Empty until one has come.</summary>
    public string Pin { get; private set; } = "";

    public CCPAStatus CcpaOptInStatus { get; private set; }

    /// <summary>Whether the player may forbid that his data are sold.</summary>
    public bool ShouldShowCcpaCell =>
        CcpaOptInStatus is CCPAStatus.InCaNoStatus or CCPAStatus.OptedIn or CCPAStatus.OptedOut;

    public bool HasOptedOutOfSale => CcpaOptInStatus == CCPAStatus.OptedOut;

    private static string Language => LocUtils.GetCurrentLocaleCode().ToString();

    private Pid Player => _users.CurrentUser?.BriskoAccountId ?? default;

    public async Task FetchPin()
    {
        Pin = "";
        var pin = await _pins.Get();
        if (pin.IsSuccessful)
            Pin = pin.SuccessValue;
        else
            Log<ComplianceManager>.Error("Error fetching pin for user ({0}): {1}", Player, pin.ErrorInfo);
    }

    public string? GetPortalUrl(Pid player) =>
        Pin == ""
            ? Fill(_config.CurrentConfiguration.ComplianceDefaultPortalURL, Language)
            : Fill(_config.CurrentConfiguration.CompliancePortalURL, player, Pin, Language);

    /// <returns>None without a PIN.</returns>
    public string? GetDeleteMyAccountUrl() =>
        Pin == "" ? null : Fill(_config.CurrentConfiguration.DeleteMyAccountUrl, Player, Pin, Language);

    public string? GetCCPAUrl() => Fill(_config.CurrentConfiguration.ComplianceCCPAPortalUrl, Player, Pin, Language);

    public async Task OpenPortalURL(Pid player)
    {
        await FetchPin();
        _dialogs.ShowSettingsWebviewScreen(LocMain.SettingsCompliancePortal, GetPortalUrl(player), asPlayer: false);
    }

    public async Task FetchCcpaOptimization()
    {
        if (!await _experiments.FetchCCPAAllGamesExperimentAsync())
            return;
        var variant = _experiments.GetOptimization(ExvoOptimizations.CCPAAllGames)?.Variant;
        CcpaOptInStatus = Enum.GetValues<CCPAStatus>().FirstOrDefault(status => NameOf(status) == variant);
        GameEventBus.Instance.Dispatch(AccountSettingsUpdatedEvent.Instance);

        static string NameOf(CCPAStatus status) => status == CCPAStatus.HoldOut ? "holdout" : status.ToString();
    }

    protected override async Task DoLogin()
    {
        await _users.WhenCurrentUser;
        await _experiments.WhenNetworkDataAvailable;
        await FetchCcpaOptimization();
    }

    private string? Fill(string? template, params object[] values) =>
        template is null ? null : string.Format(null, template, [_appInfo.MasterAppId, .. values]);
}
