namespace Lexaloo.Events;

/// <summary>The day's opponent among the games.</summary>
public sealed class MOTDGameViewModel : ViewModelBase
{
    public UserModel? Opponent { get; private set; }

    public string OpponentName => Opponent?.DisplayName ?? "";

    public string BodyText => Opponent is null ? "" : ModelRoot.MOTDUIManager.Explain(Opponent);

    public IAssetRef<object>? MysteryBoxThumbnail => ModelRoot.MOTDUIManager.BoxIcon;

    /// <summary>So many of his own bring the box.</summary>
    public static int MovesCount => ModelRoot.MOTDManager.UserFacingNumMovesForReward;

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

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Opponent = ModelRoot.MOTDManager.User;
        // The list keeps still while a hint is there, so the games of now come first.
        if (ModelRoot.RUXManager.ShouldShowMOTDTooltip && ModelRoot.GamesManager.HasFetchedGamesSinceColdLaunch.Value)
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
