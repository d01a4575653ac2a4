/*
 * Shows an opponent's name and picture in the theme of the ladder's sequence. The caller passes
 * the goal first and then its ladder; until both are taken, the properties have nothing to read
 * from.
 */
namespace Lexaloo.Solo;

/// <summary>An opponent from whom there is nothing more to win now.</summary>
public sealed class SoloChallengeMasteryEarnedDialogViewModel : DialogViewModelBase
{
    private SoloChallengeGoalModel _goal = null!;
    private SoloChallenge _ladder = null!;

    public string BotNameKey => SoloChallengeThemeHelper.GetBotNameKeyForGoal(_goal);
    public string BotPicKey => SoloChallengeThemeHelper.GetBotPicKeyForGoal(_goal);
    public string ThemeKey => _ladder.ParentSequence.ThemeKey ?? "";
    public string SequenceId => _ladder.ParentSequence.Id.ToString(CultureInfo.InvariantCulture);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // If either is missing, the fields keep their values and nothing is notified.
        if (!ValidateArguments(data, out SoloChallengeGoalModel goal, out SoloChallenge ladder))
            return;
        (_goal, _ladder) = (goal, ladder);
        base.InitializeInternal(parent, data);
        // The getters read plain fields, so bindings learn of the new opponent here.
        NotifyEverything();
    }
}
