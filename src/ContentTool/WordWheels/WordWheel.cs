namespace Lexaloo.ContentTool;

/// <summary>Words from the letters of the first, which cross each other. The last is one of the shortest.</summary>
internal sealed record WordWheel(int Width, int Height, IReadOnlyList<WheelWord> Words);
