namespace Lexaloo.Events;

public enum TowerFloorKind
{
    Above,
    Top,
    Now,
    Safe,
    Done,

    /// <summary>Stands for several, and holds their number instead of a level.</summary>
    Gap,
}
