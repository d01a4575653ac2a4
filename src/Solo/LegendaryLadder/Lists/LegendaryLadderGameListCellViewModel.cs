using Brisko.Content.QLocalization;

namespace Lexaloo.Solo;

/// <summary>In the games list: the next opponent on the ladder, or the game that the player has with him.</summary>
public sealed class LegendaryLadderGameListCellViewModel : ViewModelBase
{
    private GameModel? _game;

    public string BotName => LegendaryLadderThemeHelper.GetBotNameForGoal(Texts, Ladder.ThemeKey, GoalIndex);
    public string EventName => LegendaryLadderThemeHelper.GetTranslatedEventName(Texts, Ladder.ThemeKey);
    public string BotPicKey => LegendaryLadderThemeHelper.GetBotPicKeyForGoal(GoalIndex);
    public bool HasScores => _game?.Moves.Count > 0;

    /// <summary>The opponent begins, but not before the player has chosen a power.</summary>
    public bool IsPlayersTurn =>
        !HasScores || _game is { IsLocalPlayersTurn: true } or { IsWaitingForDesperateBuyDecision: true };

    public int LocalScore => _game?.LocalPlayerScore ?? 0;
    public int OpponentScore => _game?.OpponentScore ?? 0;
    public int Moves => Ladder.GetGameMoves(GoalIndex);
    public int MovesRemaining => _game is null ? Moves : LegendaryLadderManager.GetLocalPlayerMovesLeft(_game);

    public int TargetScore =>
        _game?.GameData.LegendaryLadderChallengeExtraData?.TargetScore ?? Ladder.GetGameTargetScore(GoalIndex);

    public string NewsKey =>
        !HasScores ? "ll_start_target"
        : LocalScore >= TargetScore ? "ll_news_reached"
        : MovesRemaining == 1 ? "ll_news_last"
        : "ll_news_left";

    public string ButtonKey => HasScores ? "k3_solo_series_button_continue" : "k3_solo_series_button_play";

    public static bool BeginsRun => ModelRoot.LegendaryLadderUIManager.BeginsRunOnceIntroduced;

    private static LegendaryLadderManager Ladder => ModelRoot.LegendaryLadderManager;

    private static TranslatorBase Texts => ModelRoot.Plenk.Get<TranslatorBase>();

    private int GoalIndex => _game?.GameData.GoalIndex ?? Ladder.GetGoalIndex();

    public void OnCellPress()
    {
        if (IsPlayersTurn)
            LegendaryLadderTaxonomy.TrackPlayerClicksYourTurnGamesListCell(GoalIndex + 1);
        else
            LegendaryLadderTaxonomy.TrackPlayerClicksTheirTurnGamesListCell(GoalIndex + 1);
        ModelRoot
            .LegendaryLadderUIManager.PlayOnceIntroduced(LegendaryLadderCreateGameSource.YourTurnAutoStart)
            .DoNotAwait(Log<LegendaryLadderGameListCellViewModel>.Instance);
    }

    /// <summary>His face leads to the ladder.</summary>
    public void OnOpponentPress() => ModelRoot.LegendaryLadderUIManager.GoToLadder();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out object item, out int _, out ISection _))
            return;
        _game = item as GameModel;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
