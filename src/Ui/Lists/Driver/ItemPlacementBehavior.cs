namespace Lexaloo.Ui;

public enum ItemPlacementBehavior
{
    /// <summary>Cells fill the list from side to side.</summary>
    Stretch,

    /// <summary>Cells keep their size, and what is left of the list lies at both sides.</summary>
    AdaptivePadding,
}
