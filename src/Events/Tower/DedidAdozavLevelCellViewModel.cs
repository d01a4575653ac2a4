/*
 * Turns one TowerFloor into the text, picture and style flags of a cell in the tower column. The
 * floor comes in through InitializeInternal, and the properties are all computed from its kind and
 * level, so one NotifyEverything refreshes the cell.
 */
namespace Lexaloo.Events;

public sealed class DedidAdozavLevelCellViewModel : ViewModelBase
{
    private TowerFloor _floor = new(0, TowerFloorKind.Above);

    /// <summary>All that shows of it.</summary>
    [Set, RequireField]
    public Box? Face { get; set; }

    /// <summary>
    /// For a gap, Level is a count of hidden floors, not a height: with 10 levels and the player on
    /// 1, the screen shows floors 4 to 1 and a gap of 5, for floors 5 to 9.
    /// </summary>
    public string Text =>
        _floor.Kind switch
        {
            TowerFloorKind.Top => LocMain.Text("tower_top"),
            TowerFloorKind.Now => LocMain.Text("tower_floor", _floor.Level),
            TowerFloorKind.Gap => LocMain.Text("tower_more_floors", _floor.Level),
            TowerFloorKind.Safe => LocMain.Text("tower_safe", _floor.Level),
            _ => $"{_floor.Level}",
        };

    public bool IsTop => _floor.Kind == TowerFloorKind.Top;

    public bool IsLevel => _floor.Kind is not (TowerFloorKind.Top or TowerFloorKind.Gap);

    public bool IsNow => _floor.Kind == TowerFloorKind.Now;

    public bool IsSafe => _floor.Kind == TowerFloorKind.Safe;

    public bool IsDone => _floor.Kind == TowerFloorKind.Done;

    public bool IsBright => IsTop || IsNow;

    /// <summary>
    /// True for safe, done and ordinary floors above; a gap is neither bright nor plain.
    /// </summary>
    public bool IsPlain => !IsBright && _floor.Kind != TowerFloorKind.Gap;

    public IAssetRef<object>? Picture =>
        AssetRef.Of(
            "pictures/events/tower/"
                + _floor.Kind switch
                {
                    TowerFloorKind.Top => "floor-top",
                    TowerFloorKind.Now => "floor-now",
                    TowerFloorKind.Safe => "floor-safe",
                    TowerFloorKind.Done => "floor-done",
                    _ => "floor",
                }
        );

    /// <summary>
    /// Under another kind of parent the cast gives null and the press does nothing.
    /// </summary>
    public void OnPressed() => (ParentViewModel as DedidAdozavScreenViewModel)?.OnGrandPrizeCellPressed();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _floor, out int _))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
