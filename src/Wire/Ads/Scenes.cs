namespace Lexaloo.Wire;

public static class Scenes
{
    /// <summary>So long a scene plays until it gives something.</summary>
    public const int Seconds = 10;
}
