using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

/// <summary>Explains what a surprise square may hide, and what fills the meter.</summary>
public sealed class MysteryTileInformationViewModel : DialogViewModelBase
{
    /// <summary>Nobody gets better tiles for his last move.</summary>
    public static IEnumerable<ProtoMysteryTileInfoConfig> MysteryTileInfoConfig =>
        ModelRoot.VadevIdeveUIManager.Surprises.Where(static surprise =>
            !IsLastMove
            || surprise.TileType
                is not (BoardBonusTileType.BoardBonusPowerfulTile or BoardBonusTileType.BoardBonusFireTile)
        );

    private static bool IsLastMove => ModelRoot.GameboardManager.GameSimulation?.GetRemainingMoveCount() is 0 or 1;

    public override void WillClose() => VadevIdeveTaxonomy.TrackMysteryTileInfoDialog(isOpening: false);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        VadevIdeveTaxonomy.TrackMysteryTileInfoDialog(isOpening: true);
    }
}
