namespace Lexaloo.Events;

public enum Orientation
{
    Across = 0,
    Down = 1,
}
