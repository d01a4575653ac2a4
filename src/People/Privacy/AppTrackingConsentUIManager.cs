using Lexaloo.Common.Enumerations;

namespace Lexaloo.People;

/// <summary>
/// Some systems ask players before an app may follow them across others. This prepares for that question, where there is
/// one.
/// </summary>
public sealed class AppTrackingConsentUIManager : InjectableBaseWithModel<AppTrackingConsentModel>, IPopupSource
{
    private readonly Func<Task<ATTrackingManagerAuthorizationStatus>>? _system;
    private readonly DialogManager _dialogs;
    private readonly ExvoManager _experiments;

    /// <param name="system">Asks, or shows where the answer can be changed. None on most systems.</param>
    public AppTrackingConsentUIManager(
        Func<Task<ATTrackingManagerAuthorizationStatus>>? system,
        DialogManager dialogs,
        ExvoManager experiments
    )
    {
        (_system, _dialogs, _experiments) = (system, dialogs, experiments);
        Init(dialogs, experiments);
    }

    public IEnumerable<PopupConfig> Popups =>
        [new("AppTrackingConsentPrompt", ShouldShowConsentPrompt, ShowConsentPrompt)];

    private bool IsUndecided => Model.Status == ATTrackingManagerAuthorizationStatus.NotDetermined;

    public bool ShouldShowConsentPrompt() =>
        _system is not null
        && IsOn("enabled")
        && (IsUndecided || Model.Status == ATTrackingManagerAuthorizationStatus.Denied && IsOn("show_postprompt"));

    /// <summary>Says why the question comes, or that the answer can be changed.</summary>
    public void ShowConsentPrompt()
    {
        if (!IsUndecided)
            _dialogs.SpawnDialogWithData<IDFAPostPromtDialogViewModel>();
        else if (IsOn("show_preprompt"))
            _dialogs.SpawnDialogWithData<IDFAPrePromptDialogViewModel>();
        else
            ShowNativeConsentPrompt().DoNotAwait(Log<AppTrackingConsentUIManager>.Instance);
    }

    public async Task ShowNativeConsentPrompt()
    {
        if (_system is null)
            return;
        Model.Status = await _system();
        Save();
        Counters.Count(
            "ios_att_consent_update_preprompt",
            Model.Status == ATTrackingManagerAuthorizationStatus.Authorized ? "allowed" : "denied",
            Model.Status.GetEnumStringValue()
        );
    }

    private bool IsOn(string variable) => _experiments.IsOn(ExvoOptimizations.AppTrackingConsent, variable);
}
