namespace Lexaloo.Events;

/// <summary>Explains what a surprise square may hide, and what fills the meter.</summary>
public sealed class MysteryTileInformationViewModel : DialogViewModelBase
{
    public static IEnumerable<ProtoMysteryTileInfoConfig> MysteryTileInfoConfig =>
        ModelRoot.VadevIdeveUIManager.MovesLeft is 0 or 1
            ? ModelRoot.VadevIdeveUIManager.SurprisesOfLastMove
            : ModelRoot.VadevIdeveUIManager.Surprises;

    public override void WillClose() => VadevIdeveTaxonomy.TrackMysteryTileInfoDialog(isOpening: false);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        VadevIdeveTaxonomy.TrackMysteryTileInfoDialog(isOpening: true);
    }
}
