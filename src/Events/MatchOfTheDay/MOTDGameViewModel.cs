namespace Lexaloo.Events;

/// <summary>The day's opponent among the games.</summary>
public sealed class MOTDGameViewModel : ViewModelBase
{
    public UserModel? Opponent { get; private set; }

    public string OpponentName => Opponent?.DisplayName ?? "";

    public string BodyText => Opponent is null ? "" : ModelRoot.MOTDUIManager.Explain(Opponent);

    public IAssetRef<object>? MysteryBoxThumbnail => ModelRoot.MOTDUIManager.BoxIcon;

    public void CellClicked()
    {
        if (Opponent is { IsBot: false })
            MOTDTaxonomy.TrackMOTDCellPress(ModelRoot.MOTDManager);
        ModelRoot.DialogManager.SpawnDialogWithData<MOTDDialogViewModel>();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Opponent = ModelRoot.MOTDManager.User;
        NotifyEverything();
        MOTDTaxonomy.TrackMOTDCellViewed();
    }
}
