namespace Lexaloo.Events;

// What is pointed at once in the list of games.
public sealed partial class VadevIdeveUIManager
{
    /// <summary>Whoever has read the news and left it finds the game that waits for him.</summary>
    public void PointAtGame()
    {
        if (!Seen.HasSeenGamesCellFtueTooltip.Value && _event.YourTurnGame is { Id: { } id })
            GameEventBus.Instance.Dispatch(
                new GameCellHighlightEvent("super_score_hint_game", id, () => Take(Seen.HasSeenGamesCellFtueTooltip))
            );
    }

    private void ShowGamesHint()
    {
        if (!_event.IsChallengeActive)
            return;
        if (Seen is { HasSeenStartFtue.Value: true, HasSeenFeatureCarouselFtueTooltip.Value: false })
            GameEventBus.Instance.Dispatch(
                new CarouselHighlightEvent(FeatureCarouselSection.VadevIdeveChallenge, "super_score_hint_card", () =>
                    Take(Seen.HasSeenFeatureCarouselFtueTooltip)
                )
            );
        else
            PointAtAbandonedGame();
    }

    /// <summary>Looked for once in each event.</summary>
    private void PointAtAbandonedGame()
    {
        if (Seen.HasSeenAutoresignFtueTooltip.Value || Seen.LastCheckAutoresignFtueChallengeId.Value == EventId)
            return;
        Seen.LastCheckAutoresignFtueChallengeId.Value = EventId;
        if (_event.AbandonedGame is { Id: { } id })
            GameEventBus.Instance.Dispatch(
                new GameCellHighlightEvent("super_score_hint_abandoned", id, () =>
                    Take(Seen.HasSeenAutoresignFtueTooltip)
                )
            );
    }

    private static void Take(Observable<bool> seen) => seen.Value = true;
}
