namespace Lexaloo.Solo;

/// <summary>Asks whether the player really gives up. It ends his run.</summary>
public sealed class LegendaryLadderResignDialogViewModel : LegendaryLadderGameDialogViewModel
{
    private Action? _resign;

    /// <summary>Who has no free run left reads what he gives up.</summary>
    public LocKey Question => LocMain.Key(Ladder.FreeEntriesRemaining > 0 ? "ll_resign_body" : "ll_resign_body_paid");

    public int EntryCost => Ladder.EntryCost;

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
