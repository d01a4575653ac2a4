namespace Lexaloo.Events;

/// <summary>The day's opponent among the games.</summary>
public sealed class MOTDGameViewModel : ViewModelBase, IEventSubscriber<GamesUpdatedEvent>
{
    public UserModel? Opponent { get; private set; }

    public string OpponentName => Opponent?.DisplayName ?? "";

    public string BodyText => Opponent is null ? "" : ModelRoot.MOTDUIManager.Explain(Opponent);

    public IAssetRef<object>? MysteryBoxThumbnail => ModelRoot.MOTDUIManager.BoxIcon;

    /// <summary>Greets a player who was away for long.</summary>
    public TooltipData Hint { get; private set; } = TooltipData.Hide;

    public void CellClicked()
    {
        if (Hint.TooltipAction == TooltipAction.Show)
            RUXTaxonomy.TrackRuxMotdClicked();
        if (Opponent is { IsBot: false })
            MOTDTaxonomy.TrackMOTDCellPress(ModelRoot.MOTDManager);
        ModelRoot.DialogManager.SpawnDialogWithData<MOTDDialogViewModel>();
    }

    /// <summary>A game with him may have begun in another way.</summary>
    public void OnEvent(GamesUpdatedEvent eventData)
    {
        if (Opponent == ModelRoot.MOTDManager.User)
            return;
        Opponent = ModelRoot.MOTDManager.User;
        NotifyEverything();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GamesUpdatedEvent>(this);
        Opponent = ModelRoot.MOTDManager.User;
        if (ModelRoot.RUXManager.ShouldShowMOTDTooltip)
        {
            Hint = TooltipData.Show();
            ModelRoot.RUXManager.MarkTooltipAsSeen();
            RUXTaxonomy.TrackRuxMotdViewed();
        }
        NotifyEverything();
        if (!IsInitialized)
            MOTDTaxonomy.TrackMOTDCellViewed();
    }
}
