namespace Lexaloo.Ui;

/// <param name="Percentage">0 for a cell at the upper or right edge, 0.5 in the middle, 1 at the other edge.</param>
public sealed record VisibilityPercentageEvent(int Index, float Percentage);
