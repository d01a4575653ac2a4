namespace Lexaloo.Board;

/// <summary>Explains what the coloured squares do.</summary>
public sealed class NuxBonusTileViewModel : DialogViewModelBase;
