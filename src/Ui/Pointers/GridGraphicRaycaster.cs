using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Looks only at the square below the finger, so that a full board costs no more than an empty one. Nothing is hit where
/// a square has nothing.
/// </summary>
public sealed class GridGraphicRaycaster : CanvasRaycaster
{
    private int _cellsWide;
    private int _cellsTall;
    private Graphic?[] _raycastableCells = [];

    [Set]
    public bool GridTestEnabled { get; set; } = true;

    private bool HasValidState => _cellsWide > 0 && _cellsTall > 0;

    /// <param name="raycastableCells">Row by row from the upper left; whoever gives them may change them.</param>
    public void SetState(int cellsWide, int cellsTall, Graphic?[] raycastableCells) =>
        (_cellsWide, _cellsTall, _raycastableCells) = (cellsWide, cellsTall, raycastableCells);

    public override void Raycast(PointerEvent eventData, List<Hit> resultAppendList)
    {
        if (!GridTestEnabled || !HasValidState)
        {
            if (!HasValidState)
                Log<GridGraphicRaycaster>.Warn("Invalid state; falling back to GraphicRaycaster");
            base.Raycast(eventData, resultAppendList);
            return;
        }
        if (Box is not { } box || !box.TryLocalPoint(eventData.Position, Camera, out var point))
            return;
        var area = box.Area;
        var column = (int)MathF.Floor((point.X - area.X) / area.Width * _cellsWide);
        var row = (int)MathF.Floor((area.Top - point.Y) / area.Height * _cellsTall);
        if (column < 0 || row < 0 || column >= _cellsWide || row >= _cellsTall)
            return;
        if (_raycastableCells[column + row * _cellsWide].OrNull() is { } cell && IsTouched(cell, eventData.Position))
            resultAppendList.Add(Found(cell, eventData.Position, resultAppendList.Count));
    }
}
