using Brisko.Content.QLocalization;

namespace Lexaloo.Solo;

/// <summary>Something about a game on the ladder, in which its opponent shows himself.</summary>
public abstract class LegendaryLadderGameDialogViewModel : DialogViewModelBase
{
    /// <summary>From 0.</summary>
    public int GoalIndex => Game?.GameData.GoalIndex ?? 0;

    public int Level => GoalIndex + 1;

    public string BotName => NameOf(GoalIndex);

    public string BotPicKey => LegendaryLadderThemeHelper.GetBotPicKeyForGoal(GoalIndex);

    public int TargetScore => Game?.GameData.LegendaryLadderChallengeExtraData?.TargetScore ?? 0;

    /// <summary>Of the player.</summary>
    public int Moves => Ladder.GetGameMoves(GoalIndex);

    protected static LegendaryLadderManager Ladder => ModelRoot.LegendaryLadderManager;

    protected GameModel? Game { get; private set; }

    protected static string NameOf(int goalIndex) =>
        LegendaryLadderThemeHelper.GetBotNameForGoal(ModelRoot.Plenk.Get<TranslatorBase>(), Ladder.ThemeKey, goalIndex);

    /// <summary>Before the base initialises.</summary>
    protected void Take(GameModel game) => Game = game;
}
