using Brisko.Content.QLocalization;

namespace Lexaloo.App;

/// <summary>A text as it stands in its file.</summary>
/// <param name="Placeholders">What it holds in braces: numbers, or names in the order in which they first stand.</param>
internal sealed record WrittenText(LocString Text, IReadOnlyList<string> Placeholders, Place Place);
