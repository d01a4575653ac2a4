namespace Lexaloo.Board;

/// <summary>A card after a move, with a button that does what it offers.</summary>
public abstract class AfterTurnCardViewModel : ViewModelBase
{
    private AfterTurnCellModel? _cell;

    public string Title => _cell?.Title ?? "";

    public string Subtitle => _cell?.Subtitle ?? "";

    public string ButtonText => _cell?.ButtonText ?? "";

    public UserModel? UserModel => _cell?.User;

    /// <summary>It is the advised one, and catches the eye.</summary>
    public bool IsFirst => _cell?.Index == 0 && Dialog is not { IsPlayersTurn: true };

    protected IAfterTurnDialog? Dialog => ParentViewModel as IAfterTurnDialog;

    public void OnCellPress()
    {
        if (_cell is null)
            return;
        AfterTurnTaxonomy.TrackCellClick(_cell);
        Act(_cell);
    }

    public void HandleTurnChanged() => NotifyPropertyChanged(nameof(IsFirst));

    protected abstract void Act(AfterTurnCellModel cell);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out AfterTurnCellModel cell))
            return;
        _cell = cell;
        base.InitializeInternal(parent, data);
    }
}
