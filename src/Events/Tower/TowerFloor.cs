namespace Lexaloo.Events;

/// <summary>A level as the tower shows it.</summary>
public sealed record TowerFloor(int Level, TowerFloorKind Kind);
