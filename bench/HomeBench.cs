/*
 * Measures the games list and the panels of the home screen on a stage with a manual clock. Run
 * shows an empty list, has AddGames fill it, then times the sorting into sections and hands the
 * list to ListBench for flings. After that it destroys the sample and lets MeasureSlides launch
 * the home screen and move between two panels. The local function Frame drives it all: nothing on
 * the stage advances unless it is called.
 */
using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>The games list of somebody with 500 games at 1080 x 1920.</summary>
internal static class HomeBench
{
    private const int Games = 500;
    /// <summary>
    /// 40 slides, or 1 in a trial.
    /// </summary>
    private static readonly int Slides = Measure.Times(40);

    public static void Run()
    {
        var clock = new ManualClock();
        using var stage = new Stage(clock, new Host(DrawnScreen.Device));
        using var app = new SampleApp();
        using var screen = new DrawnScreen(stage);
        var shown = SampleIndex.Show("GamesListSamples/Empty", app.Root)!;
        // The sample finishes loading only while frames run, so waiting without them wouldn't end.
        while (!shown.IsCompleted)
            Frame(draws: true);
        var root = ModelRoot.Instance!;
        AddGames(root);
        for (var i = 0; i < 60; i++)
            Frame(draws: true);

        // No frame runs between the calls, so this times what the handlers do during the dispatch
        // itself.
        Measure.Case($"home: {Games} games into sections", () =>
            GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance)
        );
        ListBench.MeasureFlings("home", stage.Find("GamesPanel")!.Find("List")!.Get<LiteScrollRect>()!, Frame);

        // The sample's panel goes before the real home screen is launched. ToArray takes the list
        // first, so that destroying items can't disturb the enumeration.
        foreach (var sample in stage.Roots.Where(static item => item.Find("GamesPanel") is not null).ToArray())
            sample.Destroy();
        MeasureSlides(root.NavigationManager, Frame);

        void Frame(bool draws)
        {
            clock.Advance(1 / 60.0);
            stage.RunFrame();
            if (draws)
                screen.Draw();
        }
    }

    /// <summary>The strip goes to and fro between two panels.</summary>
    private static void MeasureSlides(NavigationManager navigation, Action<bool> runFrame)
    {
        GameEventBus.Instance.Dispatch(new ColdLaunchEvent());
        // A controller that is still null counts as not initialised. These frames aren't drawn, as
        // nothing is timed yet.
        while (navigation.HomeLayoutController.Value?.IsInitialized.Value != true || navigation.IsNavigating.Value)
            runFrame(false);
        var times = new List<double>();
        for (var slide = 0; slide < Slides; slide++)
        {
            // Even slides go to Friends and odd ones to Games, so each leaves the panel where the
            // one before it ended.
            navigation.NavigateTo(slide % 2 == 0 ? NavigationRoute.Friends : NavigationRoute.Games);
            while (navigation.IsNavigating.Value)
            {
                // Slides 0 to 3 of 40 are dropped. In a trial 1 / 10 is 0, so the only slide
                // counts and the lists printed below have entries.
                var time = Measure.Once(() => runFrame(true));
                // What loads at first is no part of it.
                if (slide >= Slides / 10)
                    times.Add(time);
            }
        }
        Measure.PrintMedian("home: a frame while the panels slide, median", times);
        Measure.PrintSlowest("home: the same, the slowest but 1 in 100", times);
    }

    private static void AddGames(ModelRoot root)
    {
        // Needs a current user, so the sample must have been shown before.
        var self = root.UserManager.CurrentUser!;
        var now = TimeUtils.ServerUnix();
        for (var number = 1; number <= Games; number++)
        {
            // Ids run from -1 to -500, and each game is 600 seconds older than the one before,
            // which spreads them over about three and a half days. The move is with the current
            // user in all of them.
            var game = new GameModel
            {
                Id = -number,
                CreateType = nameof(GameCreateType.Rematch),
                CreatedByUserId = self.HqxId,
                CreatedAtTimestamp = now - number * 600,
                CurrentMoveUserId = self.HqxId,
            };
            // The remainder gives nine opponents, 1001 to 1009, who share the games among them.
            var opponent = root.UserManager.GetOrAddUser(new HqxId(1001 + number % 9), UserGroup.CurrentOpponents);
            game.Users.AddRange([self, opponent]);
            // Even games get two moves and odd ones three. The index modulo 2 makes the players
            // take turns, beginning with the current user.
            for (var index = 0; index < 2 + number % 2; index++)
                game.AddMove(
                    new MoveData
                    {
                        Id = 1 + index,
                        UserId = game.Users[index % 2].HqxId,
                        MoveIndex = index,
                        Text = "1,",
                        Words = ["word"],
                        Points = 12,
                    }
                );
            root.GamesManager.CacheLocalGame(game);
        }
    }
}
