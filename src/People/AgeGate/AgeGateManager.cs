using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>Asks for a player's age where two experiments say so, and lets who is too young answer again only after a while.</summary>
public sealed class AgeGateManager : InjectableBaseWithModel<AgeGateManagerModel>, IAgeGateManager
{
    private readonly ExvoManager _experiments;
    private readonly DialogManager _dialogs;
    private readonly Observable<bool> _ageGatePassed = new(false);
    private readonly Observable<bool> _optimizationsLoaded = new(false);
    private bool _isSwitchedOn;
    private int _cooldownSeconds;
    private int _minAgeToPass;

    public AgeGateManager(ExvoManager experiments, DialogManager dialogs)
    {
        (_experiments, _dialogs) = (experiments, dialogs);
        Init(experiments);
    }

    /// <summary>Those that make sense, in the order of the experiment.</summary>
    public IReadOnlyList<AgeRange> AvailableRanges { get; private set; } = [];

    /// <summary>Without any range there would be no way through.</summary>
    public bool ShouldShowAgeGate => _isSwitchedOn && AvailableRanges.Count > 0 && !Model.AgeGatePassed;

    /// <summary>The last answer was too young.</summary>
    public bool ShouldShowAgeGateDenied => ShouldShowAgeGate && Model.LastUpdateDateTime is not null;

    public DateTime UpdateAvailableTime => (Model.LastUpdateDateTime ?? default).AddSeconds(_cooldownSeconds);

    public string ExvoVariant => _experiments.GetOptimization(ExvoOptimizations.AgeGateTest)?.Variant ?? "";

    public Task HasPassedAgeGate => _ageGatePassed.WhenValueIsTrueAsync();

    public async Task<bool> ShouldShowAgeGateAsync()
    {
        await _optimizationsLoaded.WhenValueIsTrueAsync();
        return ShouldShowAgeGate;
    }

    public void ShowAgeGateDialogFlowIfNeeded()
    {
        if (ShouldShowAgeGateDenied)
            _dialogs.SpawnDialogWithData<AgeGateDeniedDialogViewModel>();
        else if (ShouldShowAgeGate)
            _dialogs.SpawnDialogWithData<AgeGateDialogViewModel>();
    }

    public void SetAgeGatePassedFromAgeRange(AgeRange range)
    {
        Model.LastUpdateDateTime = TimeUtils.ServerDateTime();
        Model.AgeGatePassed = range.Low >= _minAgeToPass;
        Save();
        _ageGatePassed.Value = Model.AgeGatePassed;
        AgeGateTaxonomy.TrackDialogSubmit(Model.AgeGatePassed, range);
    }

    protected override void InitializeAfterHydrate() => _ageGatePassed.Value = Model.AgeGatePassed;

    protected override void DoLogout()
    {
        _isSwitchedOn = _ageGatePassed.Value = _optimizationsLoaded.Value = false;
        AvailableRanges = [];
    }

    protected override async Task DoLogin()
    {
        await _experiments.WhenNetworkDataAvailable;
        var regional = _experiments.GetOptimization(ExvoOptimizations.RegionalAgeGate);
        _isSwitchedOn = _experiments.IsOn(ExvoOptimizations.AgeGateTest, "enabled_final") && regional.IsOn("show");
        _cooldownSeconds = regional?.GetOrDefaultVariable("cooldown", 0) ?? 0;
        _minAgeToPass = regional?.GetOrDefaultVariable("min_age", 0) ?? 0;
        var ranges = regional?.GetJSONVariable<List<string?[]>>("ranges");
        AvailableRanges = [.. (ranges ?? []).Select(AgeRange.ValidateAndCreate).OfType<AgeRange>()];
        _optimizationsLoaded.Value = true;
    }
}
