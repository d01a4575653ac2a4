namespace Lexaloo.Ui;

/// <summary>Lets a cell ask its list to take it out.</summary>
public sealed record CellMetaData(ScrollPoolDriver ScrollPoolDriver, int ConcreteItemIndex);
