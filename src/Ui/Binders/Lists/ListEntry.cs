using Lightbox;

namespace Lexaloo.Ui;

/// <summary>One cell of a long list, seen or not.</summary>
/// <param name="Data">The entry, or the section that it is in.</param>
/// <param name="DataIndex">Where that stands in its list.</param>
/// <param name="SubDataIndex">Of the item in the section; a separator has that of the item before it.</param>
/// <param name="Number">Which of its kind it is, for its name.</param>
internal readonly record struct ListEntry(
    CellType Type,
    Component Prefab,
    object Data,
    int DataIndex,
    int SubDataIndex,
    int Number
);
