/*
 * Backs one opponent's cell on the ladder. Apart from its level index and three tooltips it stores
 * nothing: scores, moves, abilities and texts are read from the shared ladder manager at each
 * access, so the view sees a change only after a notification. InitializeInternal has to run
 * first, because it sets the index, subscribes to the tour event and notifies. In the tour the
 * ladder screen dispatches the event with true, the first cell shows its hint, and dismissing that
 * hint dispatches false, on which the screen goes on.
 */
using Brisko.Content.QLocalization;

namespace Lexaloo.Solo;

/// <summary>An opponent on the ladder: who he is, what he asks for, and how it went.</summary>
public sealed class LegendaryLadderLadderBotCellViewModel
    : ViewModelBase,
        IEventSubscriber<LegendaryLadderToggleChooseAbilityFtueEvent>
{
    private const string GreyMaterial = "grey";

    /// <summary>From 0.</summary>
    public int Index { get; private set; }

    public int DisplayedLevel => Index + 1;
    public string BotName => LegendaryLadderThemeHelper.GetBotNameForGoal(Texts, Ladder.ThemeKey, Index);
    public string BotPicKey => LegendaryLadderThemeHelper.GetBotPicKeyForGoal(Index);
    public int Moves => Ladder.GetGameMoves(Index);

    /// <summary>A running game keeps its own.</summary>
    public int TargetScore =>
        RunningGame?.GameData.LegendaryLadderChallengeExtraData?.TargetScore ?? Ladder.GetGameTargetScore(Index);

    /// <summary>
    /// Counts down only in the cell whose game runs; the others show the full allowance of their
    /// level.
    /// </summary>
    public int MovesRemaining => RunningGame is { } game ? LegendaryLadderManager.GetLocalPlayerMovesLeft(game) : Moves;

    public bool Eligible => Ladder.GetGameEligibility(Index);
    public bool IsGameOver => Ladder.IsGameOverAccordingToChallenge(Index);
    /// <summary>
    /// Neither playable nor completed. Once a run is complete no level is eligible, so the levels
    /// that it didn't complete count as ahead.
    /// </summary>
    public bool IsAhead => !Eligible && !IsGameOver;
    public int PlayerScore => Ladder.GetPlayerScoreForCompletedGame(Index);
    public int OpponentScore => Ladder.GetOpponentScoreForCompletedGame(Index);

    /// <summary>He had fewer points, which counts for the second box.</summary>
    public bool IsBeaten => Ladder.IsBeaten(Index);

    /// <summary>With which the player has won here.</summary>
    public LegendaryLadderAbility? PickedAbility => IsGameOver ? Ladder.GetPickedAbility(Index) : null;

    /// <summary>
    /// The manager finds the pick by its place in the accumulated abilities: for index 2 with only
    /// level 0 beaten that is 2 + 1 = 3. A shorter list gives null.
    /// </summary>
    public bool HasPickedAbility => PickedAbility is not null;

    public string PickedAbilityKey => LegendaryLadderAbilityTexts.GetDescriptionKey(PickedAbility);

    public IReadOnlyDictionary<string, object?> PickedAbilityReplacements =>
        LegendaryLadderAbilityTexts.GetReplacements(PickedAbility);

    public IReadOnlyDictionary<string, object?> WinnerBonusReplacements =>
        new Dictionary<string, object?>
        {
            ["name"] = BotName,
            ["power"] = LegendaryLadderAbilityTexts.GetAbilityTitle(Ladder.GetWonAbility(Index)),
        };

    public bool InProgress => RunningGame is not null;
    public string ButtonKey => InProgress ? "k3_solo_series_button_continue" : "k3_solo_series_button_play";
    public bool HasWayDown => Index > 0;
    public bool HasWayUp => Index < Ladder.NumberOfBots - 1;
    /// <summary>
    /// The first cell is never reached in this sense, as no way leads up to it from below.
    /// </summary>
    public bool IsReached => HasWayDown && !IsAhead;
    public string FaceMaterial => IsAhead ? GreyMaterial : "";
    /// <summary>
    /// The order decides: with a target of 100, a score of 120 and one move left it is the reached
    /// text, not the last-move one. A game without moves reads like one that hasn't begun.
    /// </summary>
    public string NewsKey =>
        IsGameOver ? "ll_cell_result"
        : !Eligible ? "ll_cell_line"
        : RunningGame is not { Moves.Count: > 0 } game ? "ll_start_target"
        : game.LocalPlayerScore >= TargetScore ? "ll_news_reached"
        : MovesRemaining == 1 ? "ll_news_last"
        : "ll_news_left";
    public string BotLine => LegendaryLadderThemeHelper.GetBotLineForGoal(Texts, Ladder.ThemeKey, Index);

    /// <summary>For who is here for the first time.</summary>
    public TooltipData NormalAbilityFtueTooltip { get; private set; } = TooltipData.Hide;

    public TooltipData NormalAbilityTooltip { get; private set; } = TooltipData.Hide;

    public TooltipData WinnerBonusTooltip { get; private set; } = TooltipData.Hide;

    public static bool BeginsRun => !Ladder.HasRun;

    /// <summary>
    /// The manager returns the active ladder game whatever its level, so the index check keeps it
    /// out of the other cells.
    /// </summary>
    private GameModel? RunningGame =>
        Ladder.GetActiveGame() is { } game && game.GameData.GoalIndex == Index ? game : null;

    private static LegendaryLadderManager Ladder => ModelRoot.LegendaryLadderManager;

    private static TranslatorBase Texts => ModelRoot.Plenk.Get<TranslatorBase>();

    public void OnCellClicked()
    {
        // Play isn't told which cell was clicked, so only the cell of the current level may pass.
        if (!Eligible)
            return;
        LegendaryLadderTaxonomy.TrackPlayerClicksBotCellOnLadder(DisplayedLevel);
        // Who follows a hint needs it no more.
        NormalAbilityFtueTooltip = TooltipData.Hide;
        NotifyPropertyChanged(nameof(NormalAbilityFtueTooltip));
        var screens = ModelRoot.LegendaryLadderUIManager;
        screens.Play(screens.CurrentCreateGameSource).DoNotAwait(Log<LegendaryLadderLadderBotCellViewModel>.Instance);
    }

    /// <summary>Says what it does.</summary>
    public void OnNormalAbilityIconClicked()
    {
        NormalAbilityTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(NormalAbilityTooltip));
        LegendaryLadderTaxonomy.TrackPlayerClicksAbilityChoiceIcon(DisplayedLevel);
    }

    /// <summary>Says what it has brought that the opponent was beaten.</summary>
    public void OnWinnerBonusIconClicked()
    {
        // Null for an unbeaten opponent and for the last level; then nothing is shown or tracked.
        if (Ladder.GetWonAbility(Index) is null)
            return;
        WinnerBonusTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(WinnerBonusTooltip));
        LegendaryLadderTaxonomy.TrackPlayerClicksWinnerBonusIcon(DisplayedLevel);
    }

    public void OnNormalAbilityFtueTooltipDismissed(SceneObject hint)
    {
        NormalAbilityFtueTooltip = TooltipData.Hide;
        // The screen answers by remembering this step as done and going on to the wallet hint.
        GameEventBus.Instance.Dispatch(new LegendaryLadderToggleChooseAbilityFtueEvent(false));
    }

    public void OnEvent(LegendaryLadderToggleChooseAbilityFtueEvent eventData)
    {
        // False is the dismissal that a cell itself has sent, and the hint belongs to the first
        // cell alone.
        if (!eventData.ShowFtue || Index != 0)
            return;
        NormalAbilityFtueTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(NormalAbilityFtueTooltip));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Without an int in first place the cell stays unsubscribed and keeps its former state.
        if (data is not [int index, ..])
            return;
        // Must be set before the notification below, since the view then reads properties that
        // depend on it.
        Index = index;
        (NormalAbilityTooltip, WinnerBonusTooltip) = (TooltipData.Hide, TooltipData.Hide);
        base.InitializeInternal(parent, data);
        Events.Add<LegendaryLadderToggleChooseAbilityFtueEvent>(this);
        NotifyEverything();
    }
}
