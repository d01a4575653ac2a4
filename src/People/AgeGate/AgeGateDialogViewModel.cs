namespace Lexaloo.People;

/// <summary>Asks how old the player is.</summary>
public sealed class AgeGateDialogViewModel
    : DialogViewModelBase,
        IBackButtonHandler,
        IEventSubscriber<AgeGateRangeSelectedEvent>
{
    private AgeRange? _selected;

    public static IReadOnlyList<AgeRange> AvailableRanges => ModelRoot.AgeGateManager.AvailableRanges;

    public bool ContinueButtonEnabled => _selected is not null;

    public bool OnBackButton() => true;

    public void OnEvent(AgeGateRangeSelectedEvent eventData)
    {
        _selected = eventData.SelectedRange;
        NotifyPropertyChanged(nameof(ContinueButtonEnabled));
    }

    public void OnEnterPressed()
    {
        if (_selected is not { } range)
            return;
        ModelRoot.AgeGateManager.SetAgeGatePassedFromAgeRange(range);
        ModelRoot.AgeGateManager.ShowAgeGateDialogFlowIfNeeded();
        Close();
    }

    public static void OnPrivacyPolicyPressed(string link) => ModelRoot.ShowPrivacyPolicy();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<AgeGateRangeSelectedEvent>(this);
        AgeGateTaxonomy.TrackDialogView();
    }
}
