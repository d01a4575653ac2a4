namespace Lexaloo.Solo;

/// <summary>Asks whether the player really gives up. It ends his run.</summary>
public sealed class LegendaryLadderResignDialogViewModel : LegendaryLadderGameDialogViewModel
{
    private Action? _resign;

    public void OnResignPressed()
    {
        Close();
        _resign?.Invoke();
    }

    public void OnCancelPressed() => Close();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameModel, Action>(data, out var game, out _resign))
            return;
        Take(game);
        base.InitializeInternal(parent, data);
    }
}
