namespace Lexaloo.Ui;

/// <summary>A part of a long list, with cells of its own kind.</summary>
public interface ISection
{
    /// <summary>Says which templates show it.</summary>
    string CellType { get; }
}
