/*
 * Keeps the current set of tuning values and renews it from the back end. The constructor fills it
 * from the local settings; Ask, called at initialization and on each warm launch, starts the
 * repeated request when the values are outdated. That request runs FetchWhenOnline, which goes
 * through FetchConfig to Apply, where the new model replaces the old one and the observable, the
 * task and the event bus tell the others. The localized addresses are picked from whichever model
 * is current at the time of the call.
 */
using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>
/// Has the values that tune the features. The back end's are asked for until they have come, whether somebody is logged in
/// or not.
/// </summary>
public sealed class ConfigManager : PersistentInjectableBase
{
    private readonly IConfigService _service;
    private readonly IProtoDatabase _settings;
    private readonly NetStatusBase _connection;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly RepeatedRequest _request;
    private readonly Observable<bool> _updatedFromServer = new(false);

    /// <summary>In seconds of Unix time.</summary>
    private long _updatedAt;
    /// <summary>
    /// Completed from Apply and from FetchWhenOnline, whichever comes first, so both use
    /// TrySetResult: SetResult would throw the second time.
    /// </summary>
    private readonly TaskCompletionSource _firstFetch = new();

    public ConfigManager(
        IConfigService service,
        IProtoDatabase settings,
        NetStatusBase connection,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_service, _settings, _connection, _isOnline) = (service, settings, connection, isOnline);
        _request = Own(new RepeatedRequest(isOnline, FetchWhenOnline, isForEverybody: true));
        // Settings alone fill this first model, so readers find values before any document has
        // come.
        CurrentConfiguration = new ConfigModel(settings);
        Init();
    }

    public ConfigModel CurrentConfiguration { get; private set; }

    /// <summary>
    /// True until a document has been applied, whatever _updatedAt holds. After that, a day
    /// measured by the server's clock decides.
    /// </summary>
    private bool IsOutdated =>
        !_updatedFromServer.Value || TimeUtils.IsLongAgo(_updatedAt, TimeUtils.DayInSeconds, TimeUtils.ServerUnix());

    /// <summary>Ends with the first answer, whatever it is.</summary>
    public Task FirstFetch => _firstFetch.Task;

    /// <summary>Whether the back end's values are in place.</summary>
    public IReadOnlyObservable<bool> UpdatedFromServer => _updatedFromServer;

    /// <summary>
    /// No British address is passed, so "gb" gets the first one, as unlisted languages do.
    /// </summary>
    public string? GetLocalizedPrivacyPolicyUrl() =>
        Choose(
            CurrentConfiguration.PrivacyPolicyURL,
            CurrentConfiguration.PrivacyPolicyURLEs,
            CurrentConfiguration.PrivacyPolicyURLIt,
            CurrentConfiguration.PrivacyPolicyURLPt,
            CurrentConfiguration.PrivacyPolicyURLFr,
            CurrentConfiguration.PrivacyPolicyURLDe
        );

    public string? GetLocalizedTermsAndConditionsUrl() =>
        Choose(
            CurrentConfiguration.TermsOfServiceURL,
            CurrentConfiguration.TermsOfServiceURLEs,
            CurrentConfiguration.TermsOfServiceURLIt,
            CurrentConfiguration.TermsOfServiceURLPt,
            CurrentConfiguration.TermsOfServiceURLFr,
            CurrentConfiguration.TermsOfServiceURLDe
        );

    public string? GetLocalizedBlockListUrl() =>
        Choose(
            CurrentConfiguration.BlockListURL,
            CurrentConfiguration.BlockListURLEs,
            CurrentConfiguration.BlockListURLIt,
            CurrentConfiguration.BlockListURLPt,
            CurrentConfiguration.BlockListURLFr,
            CurrentConfiguration.BlockListURLDe
        );

    public string? GetLocalizedReportUserUrl() =>
        Choose(
            CurrentConfiguration.ReportAbuseWebsiteUrl,
            CurrentConfiguration.ReportAbuseWebsiteUrlEs,
            CurrentConfiguration.ReportAbuseWebsiteUrlIt,
            CurrentConfiguration.ReportAbuseWebsiteUrlPt,
            CurrentConfiguration.ReportAbuseWebsiteUrlFr,
            CurrentConfiguration.ReportAbuseWebsiteUrlDe,
            CurrentConfiguration.ReportAbuseWebsiteUrlGb
        );

    /// <returns>The document, if it came.</returns>
    public async Task<ConfigResponse?> FetchConfig()
    {
        try
        {
            // The try also covers Apply, so an exception thrown there is logged and gives null
            // like a failed request.
            var answer = await _service.Fetch();
            if (answer.IsSuccessful && answer.ResponseValue is { } document)
            {
                Apply(document);
                return document;
            }
            Log<ConfigManager>.Warn("Error received while fetching configs {0}", answer.ErrorInfo);
        }
        catch (Exception e)
        {
            Log<ConfigManager>.Error(e, "Exception during configs fetch!");
        }
        return null;
    }

    /// <summary>Some of it, such as the words of the next days, is for a time only.</summary>
    protected override void InitializeInternal()
    {
        // A long-running app may hold values more than a day old when it comes back, so each warm
        // launch checks again.
        Events.Add<WarmLaunchedEvent>(Ask);
        Ask();
    }

    private void Ask()
    {
        if (IsOutdated)
            _request.Begin().DoNotAwait(Log<ConfigManager>.Instance);
    }

    /// <summary>
    /// The parameters are all strings, so the compiler won't notice two languages swapped by a
    /// caller: keep the order.
    /// </summary>
    private static string? Choose(
        string? other,
        string? spanish,
        string? italian,
        string? portuguese,
        string? french,
        string? german,
        string? british = null
    ) =>
        LocUtils.GetCurrentLanguageCode() switch
        {
            "es" => spanish,
            "it" => italian,
            "pt" => portuguese,
            "fr" => french,
            "de" => german,
            "gb" => british ?? other,
            _ => other,
        };

    private void Apply(ConfigResponse document)
    {
        // The model must be in place before the flag, the task and the event, because whoever
        // reacts to them may read CurrentConfiguration at once.
        CurrentConfiguration = new ConfigModel(_settings, document);
        if (LocalStorageService.Instance is { } storage)
            storage.SaveThrottleMillis = CurrentConfiguration.LocalStorageSaveThrottleMillis;
        _updatedAt = TimeUtils.ServerUnix();
        _updatedFromServer.Value = true;
        _firstFetch.TrySetResult();
        GameEventBus.Instance.Dispatch(new ConfigUpdatedEvent(CurrentConfiguration, document.GetManifestCollection()));
    }

    private async Task<bool> FetchWhenOnline()
    {
        // Another call may have brought the values in the meantime.
        if (!IsOutdated)
            return true;
        // Until the first check ends, nobody knows whether there is a connection. It doesn't end when the app ends first.
        var firstCheck = _connection.WaitForFirstCheck();
        // Tries without waiting for the check, since a document that comes makes its outcome
        // irrelevant. If the check has already ended, this request is skipped and just the one
        // below is sent.
        if (!firstCheck.IsCompleted && await FetchConfig() is not null)
            return true;
        if (!await firstCheck || !_isOnline.Value)
            return false;
        var document = await FetchConfig();
        // Ends the wait after a failure too, so that those waiting go on with the settings'
        // values. After a success, Apply has already done it.
        _firstFetch.TrySetResult();
        return document is not null;
    }
}
