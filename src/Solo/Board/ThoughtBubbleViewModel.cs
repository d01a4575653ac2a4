/*
 * Drives the opponent's speech bubble on a solo board. Each change of the board's state comes in
 * through TakeState, which stops the running routine, sets the bubble and may start one new
 * routine that changes it later. Say sets the kind of bubble and notifies, and the texts are
 * worked out from that kind. The kind starts as Disabled, so nothing is shown before the first
 * state that calls for it.
 */
using System.Collections;
using Brisko.Content.QLocalization;

namespace Lexaloo.Solo;

/// <summary>What the opponent says: that he thinks, and for how long, or something to pass the player's time.</summary>
public sealed class ThoughtBubbleViewModel : BoardPartViewModel
{
    private const float BanterDelaySeconds = 10;
    private const float BanterSeconds = 10;

    /// <summary>
    /// Set when the banter is about to be shown. A chat that a change of state cuts off during its
    /// quiet wait leaves it false, so the next Idle tries again.
    /// </summary>
    private bool _hasSeenBanter;
    private Routine? _talk;

    public ThoughtBubbleType ThinkingBubbleType { get; private set; } = ThoughtBubbleType.Disabled;

    public bool IsShown => ThinkingBubbleType != ThoughtBubbleType.Disabled;
    public bool IsThinking => ThinkingBubbleType == ThoughtBubbleType.Thinking;

    /// <summary>In the package <see cref="TextPackage"/>.</summary>
    public string TextKey =>
        ThinkingBubbleType switch
        {
            ThoughtBubbleType.Thinking => "solo_bot_thinking",
            ThoughtBubbleType.Banter => BanterKey,
            _ => "solo_bot_waiting",
        };

    /// <summary>
    /// Banter is looked up in the theme's package, and in the main one if the sequence has no
    /// theme.
    /// </summary>
    public string TextPackage =>
        ThinkingBubbleType == ThoughtBubbleType.Banter && Sequence?.ThemeKey is { } theme ? theme : LocMain.Package;

    public string BotName => ModelRoot.GameUIManager.NameOpponent(Game);

    /// <summary>Of the time that he thinks.</summary>
    public float ProgressBarPercent { get; private set; }

    private SoloChallengeSequence? Sequence => ModelRoot.SoloChallengeManager.GetSoloChallengeSequenceForGame(Game);

    /// <summary>
    /// Without challenge data the goal index falls back to 0.
    /// </summary>
    private string BanterKey =>
        SoloChallengeThemeHelper.GetBotGBChatMessageKeyForGoalIndex(
            Game?.GameData.SoloChallengeExtraData?.GoalAbsoluteIndex ?? 0
        );

    private IBotUIStatesCoordinator? Coordinator => Gameboard?.Coordinator as IBotUIStatesCoordinator;

    protected override void TakeState(GameboardUIStateChangedEvent change)
    {
        // An older routine that went on could silence or change the bubble in the new state.
        StopRoutine(_talk);
        // A promise that the result is coming stays readable for a moment, whatever the next state
        // is, instead of vanishing at once.
        if (ThinkingBubbleType == ThoughtBubbleType.Processing)
        {
            _talk = StartRoutine(FallSilent());
            return;
        }
        Say(change.NextState == GameboardUIState.Thinking ? ThoughtBubbleType.Thinking : ThoughtBubbleType.Disabled);
        if (IsThinking)
            _talk = StartRoutine(Think());
        else if (
            change.NextState
            is GameboardUIState.GameFinishing
                or GameboardUIState.SoloSeriesGameFinishing
                or GameboardUIState.LegendaryLadderGameFinishing
        )
            _talk = StartRoutine(AskForPatience());
        else if (change.NextState == GameboardUIState.Idle && !_hasSeenBanter && Sequence is not null)
            _talk = StartRoutine(Chat());
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    private IEnumerator Think()
    {
        // Ends when the timer reaches zero or the coordinator is gone. The bubble itself stays
        // until the next change of state.
        while (Coordinator is { TimerSeconds: > 0, TimerProgress: var progress })
        {
            ProgressBarPercent = progress;
            NotifyPropertyChanged(nameof(ProgressBarPercent));
            yield return Wait.Frame;
        }
    }

    private IEnumerator AskForPatience()
    {
        // If the state changes during this wait, TakeState stops the routine and the bubble
        // doesn't appear.
        yield return Wait.Seconds(ComesLate.Patience);
        Say(ThoughtBubbleType.Processing);
    }

    private IEnumerator FallSilent()
    {
        yield return Wait.Seconds(ComesLate.ReadingSeconds);
        Say(ThoughtBubbleType.Disabled);
    }

    private IEnumerator Chat()
    {
        // He speaks where the stars are, which a hint may be about.
        for (var quiet = 0f; quiet < BanterDelaySeconds; quiet += Clock.Delta)
        {
            // The quiet time must be unbroken: a tooltip after nine seconds starts the ten seconds
            // again.
            if (!ModelRoot.ActiveTooltipManager.HasRoom)
                quiet = 0;
            yield return Wait.Frame;
        }
        // Without a text nothing is marked as seen.
        if (SoloChallengeTexts.Find(ModelRoot.Plenk.Get<TranslatorBase>(), Sequence, BanterKey).Length == 0)
            yield break;
        _hasSeenBanter = true;
        Say(ThoughtBubbleType.Banter);
        SoloChallengeTaxonomy.TrackBotPersonalityBoardTextViewed();
        // Whoever goes on playing has heard it.
        for (var shown = 0f; shown < BanterSeconds && Touches.Count == 0; shown += Clock.Delta)
            yield return Wait.Frame;
        Say(ThoughtBubbleType.Disabled);
    }

    private void Say(ThoughtBubbleType type)
    {
        ThinkingBubbleType = type;
        NotifyEverything();
    }
}
