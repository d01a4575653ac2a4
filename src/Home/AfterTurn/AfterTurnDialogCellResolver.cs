namespace Lexaloo.Home;

/// <summary>Each kind of card has its template.</summary>
public sealed class AfterTurnDialogCellResolver : PrefabResolverBase<AfterTurnCellType, ViewModelBase>
{
    protected override AfterTurnCellType GetSwitchDataFromObject(object? data) =>
        data is AfterTurnCellModel cell ? cell.CellType : AfterTurnCellType.None;
}
