namespace Lexaloo.Board;

public sealed class HindSightUIManager(PowerupManager powerups, HindSightManager hindSight)
    : HelperUIManager(PowerupType.HindSight, "HindsightFtue", powerups, () => hindSight.HasMoreMoves, static _ => null)
{
    public override IEnumerable<PopupConfig> Popups =>
        [.. base.Popups, TellFree("TimedHindsightFtueTooltip", () => hindSight.HasMoreMoves)];

    /// <summary>The helper is explained by the word that the player has just played.</summary>
    public override bool CanShowFtue => base.CanShowFtue && hindSight.IsAfterWord;
}
