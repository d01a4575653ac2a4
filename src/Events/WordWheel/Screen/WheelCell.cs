namespace Lexaloo.Events;

/// <summary>A square of the grid above the wheel.</summary>
/// <param name="Letter">Empty as long as it is hidden; none where the grid has no square.</param>
public sealed record WheelCell(string? Letter);
