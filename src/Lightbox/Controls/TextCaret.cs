/*
 * Draws one quad for each area last handed to Show, in the graphic's colour, or at a lower alpha
 * for a selection.
 */
namespace Lightbox;

/// <summary>Draws the caret of a text field, or the selection.</summary>
public sealed class TextCaret : Graphic
{
    private const float SelectionAlpha = 0.3f;

    /// <summary>
    /// The caller's list itself, not a copy, read again at each Build.
    /// </summary>
    private IReadOnlyList<Area> _areas = [];
    private bool _isSelection;

    internal void Show(IReadOnlyList<Area> areas, bool isSelection)
    {
        (_areas, _isSelection) = (areas, isSelection);
        MarkShape();
    }

    protected override void Build(MeshBuilder mesh)
    {
        foreach (var area in _areas)
            mesh.AddQuad(area, new(0, 0, 1, 1), _isSelection ? Color.WithAlpha(SelectionAlpha) : Color);
    }
}
