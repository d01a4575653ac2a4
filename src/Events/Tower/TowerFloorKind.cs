namespace Lexaloo.Events;

public enum TowerFloorKind
{
    Above,
    Top,
    Now,
    Safe,
    Done,
}
