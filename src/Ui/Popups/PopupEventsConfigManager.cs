/*
 * After hydration, waits for the experiments' network data and then downloads two dictionaries,
 * triggers and contents, from addresses given by experiment variables. What arrives goes into the
 * saved model, where a filled dictionary is used instead of the rows. ConfigAvailable turns true
 * once both downloads have returned, and PopupEventsManager waits for that before it handles a
 * trigger.
 */
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Knows which popups may show at which moment, and how often: from a document on the net, if there is one, or from the rows.</summary>
public sealed class PopupEventsConfigManager : InjectableBaseWithModel<PopupEventsConfigManagerModel>
{
    /// <summary>
    /// The 99999 days differ from the number that PopupRules takes for a session limit, so this
    /// count isn't dropped at login.
    /// </summary>
    private static readonly ProtoPopupContentConfig Once = new()
    {
        CooldownMinutes = 5,
        Limit = new PopupContentLimit { Occurrences = 1, Days = 99999 },
    };

    private readonly ExvoManager _experiments;
    private readonly HttpService _http;
    private readonly IProtoDatabase _rows;
    private readonly Observable<bool> _configAvailable = new(false);

    public PopupEventsConfigManager(ExvoManager experiments, HttpService http, IProtoDatabase rows)
    {
        (_experiments, _http, _rows) = (experiments, http, rows);
        Init(experiments);
    }

    public IReadOnlyObservable<bool> ConfigAvailable => _configAvailable;

    /// <summary>
    /// A filled document replaces the rows entirely: a key that it lacks gives null even where a
    /// row exists, and PopupEventsManager then finds no popup for that moment.
    /// </summary>
    public ProtoPopupTriggerConfig? GetConfigForTrigger(string popupTriggerKey) =>
        Model.PopupTriggers.Count > 0
            ? Model.PopupTriggers.GetValueOrDefault(popupTriggerKey)
            : _rows.GetDataByTypeAndId<ProtoPopupTriggerConfig>(popupTriggerKey);

    /// <summary>What nobody says anything about shows once in a lifetime.</summary>
    public ProtoPopupContentConfig GetConfigForContent(string popupContentKey) =>
        (
            Model.PopupContentOverrides.Count > 0
                ? Model.PopupContentOverrides.GetValueOrDefault(popupContentKey)
                : _rows.GetDataByTypeAndId<ProtoPopupContentConfig>(popupContentKey)
        ) ?? Once;

    protected override void InitializeAfterHydrate()
    {
        _configAvailable.Value = false;
        FetchConfigs().DoNotAwait(Log<PopupEventsConfigManager>.Instance);
    }

    private async Task FetchConfigs()
    {
        await _experiments.CurrentState.WhenValueIsAsync(static state =>
            state == ExvoManager.State.NetworkDataAvailable
        );
        // Null leaves the dictionary from an earlier session in use.
        if (await Fetch<ProtoPopupTriggerConfig>("popup_triggers") is { } triggers)
            Model.PopupTriggers = triggers;
        if (await Fetch<ProtoPopupContentConfig>("popup_content_overrides") is { } contents)
            Model.PopupContentOverrides = contents;
        // Set even if neither fetch brought anything, since the stored documents or the rows can
        // answer then.
        _configAvailable.Value = true;
        Save();
    }

    /// <returns>None if there is nothing new.</returns>
    private async Task<Dictionary<string, T>?> Fetch<T>(string variable)
    {
        var address = _experiments.GetOptimization(ExvoOptimizations.Popups)?.GetOrDefaultVariable(variable, "");
        if (string.IsNullOrEmpty(address) || address == Model.LastFetchedURIs.GetValueOrDefault(variable))
            return null;
        var found = await _http.SendRequestAndDeserializeResponseAsync<Dictionary<string, T>>(address);
        // Remembered only with a result, so that an address that gave nothing is requested again
        // at the next hydration.
        if (found is not null)
            Model.LastFetchedURIs[variable] = address;
        return found;
    }
}
