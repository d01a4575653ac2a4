namespace Lexaloo.Solo;

/// <summary>How near the player is to the target of a game on the ladder, and how near a word on the board brings him.</summary>
public sealed class LegendaryLadderTargetBarViewModel : StagedWordViewModel
{
    public int TargetScore => Game?.GameData.LegendaryLadderChallengeExtraData?.TargetScore ?? 0;

    public float Share => ShareOf(Simulation?.LocalPlayerScore ?? 0);

    public float ShareWithStaged => ShareOf((Simulation?.LocalPlayerScore ?? 0) + StagedScore);

    public TooltipData Hint { get; private set; } = TooltipData.Hide;

    public string HintKey { get; private set; } = "";

    public IReadOnlyDictionary<string, object?> HintReplacements =>
        new Dictionary<string, object?>
        {
            ["score"] = TargetScore,
            ["name"] = ModelRoot.GameUIManager.NameOpponent(Game),
        };

    /// <summary>Who has reached the target wonders what the other moves are for.</summary>
    protected override void TakeState(GameboardUIStateChangedEvent change)
    {
        if (
            change.NextState is not (GameboardUIState.Thinking or GameboardUIState.ThinkingOffline)
            || Simulation is not { Game: GameModel game } simulation
            || !LegendaryLadderManager.IsTargetReached(simulation)
            || LegendaryLadderManager.GetLocalPlayerMovesLeft(game) == 0
            || !ModelRoot.LegendaryLadderUIManager.TakeFirst(OncePerGame.MovesLeft, game)
        )
            return;
        ShowHint("ll_hint_moves_left");
        LegendaryLadderTaxonomy.TrackPlayerViewsGameboardRemainingTooltip();
    }

    public void OnClicked()
    {
        if (Simulation is { } simulation && LegendaryLadderManager.IsTargetReached(simulation))
        {
            ShowHint("ll_hint_beat");
            LegendaryLadderTaxonomy.TrackPlayerViewsGameboardBonusTooltip();
        }
        else
        {
            ShowHint("ll_hint_target");
            LegendaryLadderTaxonomy.TrackPlayerViewsGameboardTargetScoreTooltip();
        }
    }

    protected override void ShowChange()
    {
        NotifyPropertyChanged(nameof(Share));
        NotifyPropertyChanged(nameof(ShareWithStaged));
    }

    private void ShowHint(string key)
    {
        (HintKey, Hint) = (key, TooltipData.Show());
        NotifyPropertyChanged(nameof(HintKey));
        NotifyPropertyChanged(nameof(Hint));
    }

    private float ShareOf(int points) => TargetScore > 0 ? Math.Clamp((float)points / TargetScore, 0, 1) : 0;
}
