namespace Lexaloo.Solo;

internal static class LadderScreenSamples
{
    /// <summary>For who is here for the first time.</summary>
    [Sample]
    public static Task Introduction(ModelRoot root) => Show(root, static _ => { });

    [Sample]
    public static Task FirstPower(ModelRoot root) =>
        Show(root, static seen => seen.CompletedSinglePanelFtueFlow = true);

    /// <summary>Two levels are done, and one of their opponents is beaten.</summary>
    [Sample]
    public static Task Climbed(ModelRoot root) =>
        Show(root, static seen => seen.HasSeenGuidedFtue = true, (88, 93), (104, 91));

    /// <summary>The player has left a game whose target he has reached.</summary>
    [Sample]
    public static async Task Reached(ModelRoot root)
    {
        await LadderSamples.Enter(root, moves: 3);
        root.LegendaryLadderUIManager.Remember(static seen => seen.HasSeenGuidedFtue = true);
        root.DialogManager.SpawnDialogWithData<LegendaryLadderLadderScreenViewModel>();
    }

    /// <summary>The run is over, and none is free any more.</summary>
    [Sample]
    public static async Task Over(ModelRoot root)
    {
        await Show(root, static seen => seen.HasSeenGuidedFtue = true, (88, 93));
        var run = root.LegendaryLadderManager.UserGoalData!;
        (run.RunIsComplete, run.FreeEntriesRemaining) = (true, 0);
        GameEventBus.Instance.Dispatch(new GamesUpdatedEvent());
    }

    [Sample]
    public static async Task Popup(ModelRoot root)
    {
        await LadderSamples.Begin(root);
        root.DialogManager.SpawnDialogWithData<LegendaryLadderPopupDialogViewModel>();
    }

    [Sample]
    public static async Task FeatureCard(ModelRoot root)
    {
        await LadderSamples.Begin(root);
        PanelScreen
            .Show(Content.Load<SceneObject>("ladder/LadderFeatureCard").WaitInPlace()!)
            .Get<LegendaryLadderFeatureCardViewModel>()!
            .Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.LegendaryLadder, 0));
    }

    /// <summary>Among the games, and after a move.</summary>
    [Sample]
    public static async Task Cards(ModelRoot root)
    {
        var game = await LadderSamples.Begin(root);
        var offered = root.Get<LegendaryLadderPlaces>().AfterTurnCells.First();
        PanelScreen.ShowCards(
            ("ladder/LadderGame", [game, 0, new Games()]),
            ("ladder/AfterTurnCard", [offered.Build(1).First()])
        );
    }

    [Sample]
    public static async Task EventCard(ModelRoot root)
    {
        await LadderSamples.Begin(root);
        ShowEventCard();
    }

    /// <summary>The run is over, and the next one costs coins.</summary>
    [Sample]
    public static async Task PaidEventCard(ModelRoot root)
    {
        (await LadderSamples.Begin(root)).IsHiddenByUser = true;
        var run = root.LegendaryLadderManager.UserGoalData!;
        (run.RunIsComplete, run.FreeEntriesRemaining) = (true, 0);
        ShowEventCard();
    }

    internal sealed class Games : ISection
    {
        public string CellType => "Games";
    }

    private static void ShowEventCard() =>
        PanelScreen
            .Show(Content.Load<SceneObject>("ladder/LadderEventCard").WaitInPlace()!)
            .Get<LegendaryLadderEventCellViewModel>()!
            .Initialize(
                new EventCarouselSectionData(EventCarouselSection.LegendaryLadderChallenge, 0, true, false, ""),
                0
            );

    private static async Task Show(
        ModelRoot root,
        Action<LegendaryLadderUIManagerModel> tour,
        params (int Player, int Opponent)[] scores
    )
    {
        var game = await LadderSamples.Begin(root);
        game.IsHiddenByUser = true;
        var ladder = root.LegendaryLadderManager;
        foreach (var (index, (player, opponent)) in scores.Index())
        {
            ladder.ChallengeGoalModels[index].Completed = true;
            ladder.UserGoalData!.CurrentRunScores.Add(
                new()
                {
                    Scores = new()
                    {
                        [$"{root.UserManager.CurrentUserId}"] = player,
                        [$"{game.Opponent!.HqxId}"] = opponent,
                    },
                }
            );
        }
        if (scores.Length > 0)
            LadderSamples.GivePowers(ladder, game);
        root.LegendaryLadderUIManager.Remember(tour);
        root.DialogManager.SpawnDialogWithData<LegendaryLadderLadderScreenViewModel>();
    }
}
