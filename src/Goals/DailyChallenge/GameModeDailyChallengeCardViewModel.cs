/*
 * Gives the card its line of status and starts the daily challenge on a click. Status is worked
 * out anew at each read, and DailyChallengeProgressedEvent makes the binding read it again.
 */
namespace Lexaloo.Goals;

/// <summary>The day's boards on the events tab.</summary>
public sealed class GameModeDailyChallengeCardViewModel
    : GameModeCardViewModel,
        IEventSubscriber<DailyChallengeProgressedEvent>
{
    /// <summary>
    /// A waiting box goes before the points, as it does in StartDailyChallenge, so the text fits
    /// what a click opens.
    /// </summary>
    public override string Status =>
        Challenge.GetDailyChallengeMysteryBox() is not null
            ? LocMain.Text("daily_challenge_box")
            : LocMain.Text("mode_progress", Challenge.Points, Challenge.TargetPoints);

    private static DailyChallengeManager Challenge => ModelRoot.DailyChallengeManager;

    public override void OnCardClicked()
    {
        // Both places count from 1. Without a games list the -1 makes the section 0, while index 2
        // gives 3.
        DailyChallengeTaxonomy.TrackGameModeCardClicked(
            Challenge,
            CardData.CardIndex + 1,
            1 + (ModelRoot.Find<IGamesListManager>()?.GetIndexOfSectionType(GamesListSectionType.GameMode) ?? -1),
            ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName
        );
        ModelRoot.DailyChallengeUIManager.StartDailyChallenge(DailyChallengeSurfacingContext.Gameslist);
    }

    public void OnEvent(DailyChallengeProgressedEvent eventData) => NotifyPropertyChanged(nameof(Status));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<DailyChallengeProgressedEvent>(this);
    }
}
