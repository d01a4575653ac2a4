namespace Lexaloo.App;

/// <param name="Tower">The challenge's id. In another one nobody has asked for a climb.</param>
public sealed record TowerEntry(int Tower);
