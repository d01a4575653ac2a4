using System.Numerics;

namespace Lexaloo.Ui;

/// <summary>Stands on the template of a cell and says how large it is for one entry.</summary>
public interface IScrollPoolElementSizeProvider
{
    /// <param name="expectedSize">The template's.</param>
    Vector2 GetExpectedSize(ScrollPoolDriver scrollPoolDriver, Vector2 expectedSize, int index);
}
