namespace Lexaloo.Store;

/// <summary>What a section of the store is called.</summary>
public sealed class StoreSectionRibbonViewModel : ViewModelBase
{
    private StoreSectionPackagesModel? _model;

    public LocKey TitleKey => LocMain.Key($"store_section_{_model?.Name}");

    public bool ShouldShowInfo => _model?.ShouldShowInfo == true;

    public string TooltipTextKey => _model is null ? "" : $"{_model.Data[0].StoreSubTabId}_description";

    public TooltipData TooltipState { get; private set; } = TooltipData.Hide;

    public void OnTapTooltip()
    {
        StoreTaxonomy.TrackOptimizedInfoButtonClicked(_model!.Type, "");
        TooltipState = TooltipData.Show();
        NotifyPropertyChanged(nameof(TooltipState));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _model))
            return;
        base.InitializeInternal(parent, data);
        TooltipState = TooltipData.Hide;
        NotifyEverything();
    }
}
