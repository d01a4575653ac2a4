/*
 * Confirms a resignation before running the action that its opener passed in. InitializeInternal
 * stores that action and the game, and the text depends on whether a streak is at stake. Both
 * answers are tracked and close the dialog, but only resigning runs the action.
 */
namespace Lexaloo.Solo;

/// <summary>Asks whether the player really gives up, and says what he would lose.</summary>
public sealed class SoloChallengeResignDialogViewModel : SoloGameDialogViewModel
{
    private Action? _resign;

    public int CurrentStreak => SoloChallengeManager.GetCurrentStreakForSequence(Sequence);

    public SoloChallengeStreakState StreakState => ModelRoot.SoloChallengeManager.GetStreakStateForSequence(Sequence);

    public string BodyKey =>
        StreakState == SoloChallengeStreakState.Inactive ? "solo_resign_body" : "solo_resign_body_streak";

    protected override string BotLineKey => "";

    public void OnResignPressed()
    {
        Track("resign");
        // Closed first, so the dialog is already told to go when the resignation runs.
        Close();
        _resign?.Invoke();
    }

    public void OnCancelPressed()
    {
        Track("cancel");
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameModel, Action>(data, out var game, out _resign))
            return;
        Take(game);
        base.InitializeInternal(parent, data);
    }

    private void Track(string action)
    {
        // Games without a sequence have no streak to report, so nothing is sent.
        if (Sequence is not null && Game is not null)
            SoloChallengeTaxonomy.TrackStreaksResignAction(action, Sequence, StreakState, Game.Id);
    }
}
