namespace Lexaloo.Events;

/// <summary>Explains what a surprise square may hide, and what fills the meter.</summary>
public sealed class MysteryTileInformationViewModel : DialogViewModelBase
{
    public static IEnumerable<ProtoMysteryTileInfoConfig> MysteryTileInfoConfig =>
        ModelRoot.VadevIdeveUIManager.Surprises;
}
