using Brisko.Content.QLocalization;

namespace Lexaloo.Solo;

/// <summary>Something about a solo game, in which its opponent shows himself and says a word.</summary>
public abstract class SoloGameDialogViewModel : DialogViewModelBase
{
    /// <summary>By which the theme is found.</summary>
    public string SequenceId => $"{Sequence?.Id}";

    public string BotName => ModelRoot.GameUIManager.NameOpponent(Game);

    public string BotPicKey => SoloChallengeThemeHelper.GetBotPicKeyForGoal(Goal);

    /// <summary>What he says.</summary>
    public string BotLine => SoloChallengeTexts.Find(ModelRoot.Plenk.Get<TranslatorBase>(), Sequence, BotLineKey);

    /// <summary>For all stars.</summary>
    public int PointsToEarn => StarThresholds.LastOrDefault();

    protected abstract string BotLineKey { get; }

    protected GameModel? Game { get; private set; }

    /// <summary>None when it has ended meanwhile.</summary>
    protected SoloChallengeSequence? Sequence { get; private set; }

    protected SoloChallengeGoalModel? Goal { get; private set; }

    /// <summary>Over the whole sequence.</summary>
    protected int AbsoluteGoalIndex => Game?.GameData.SoloChallengeExtraData?.GoalAbsoluteIndex ?? 0;

    protected IReadOnlyList<int> StarThresholds => Goal?.StarThresholds ?? [];

    /// <summary>Before the base initialises.</summary>
    protected void Take(GameModel game)
    {
        Game = game;
        Sequence = ModelRoot.SoloChallengeManager.GetSoloChallengeSequenceForGame(game);
        Goal = ModelRoot.SoloChallengeManager.GetGoalModelForGame(game);
    }
}
