namespace Lexaloo.Backend;

/// <param name="Words">The first has all letters of the wheel.</param>
internal sealed record Wheel(int Width, int Height, IReadOnlyList<Wheel.Place> Words)
{
    internal sealed record Place(string Word, int X, int Y, bool IsAcross);
}
