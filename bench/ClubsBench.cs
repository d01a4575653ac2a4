/*
 * Measures the club screens of the sample app against a local back end in the same process. Run
 * opens a sample to get a club, fills that club behind the client's back, and times how the client
 * fetches it. It then opens the panel itself and times the tab, flings of the member list and the
 * frames of flying trophies. Everything advances only through Frame, so tasks are waited for with
 * Wait, which runs frames until they end.
 */
using Brisko.Core.Util;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Client.Gallery;
using Lexaloo.Clubs;
using Lexaloo.Common.Identifiers;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Bench;

/// <summary>A club of 30 with its talk, people and league at 1080 x 1920, and trophies that fly to it.</summary>
internal static class ClubsBench
{
    private const int Members = 30;
    private const int Messages = 100;

    public static void Run()
    {
        var clock = new ManualClock();
        using var stage = new Stage(clock, new Host(DrawnScreen.Device));
        using var app = new SampleApp();
        using var screen = new DrawnScreen(stage);
        var root = app.Root;
        // As in the game, it is there before the club is known.
        _ = root.GuildsTrophyMomentUIManager;
        Wait(SampleIndex.Show("LeagueSamples/League", root)!);
        var club = root.GuildsManager.CurrentGuild!;
        // Goes straight to the back end, so the client doesn't have these members until the fetch
        // below, which is the one that is timed.
        root.Plenk.Get<LocalBackend>().Do(call => Fill(call, club.GuildId));

        var time = Measure.Once(() =>
        {
            Wait(root.GuildsManager.FetchGuildFullAsync(club.GuildId));
            Wait(root.GuildsManager.FetchPlayersInGuildAsync(club));
        });
        Measure.Print($"clubs: {club.MemberCount} members fetched", time, 0);
        time = Measure.Once(() => Wait(root.GuildsLeaderboardManager.FetchAsync()));
        Measure.Print("clubs: the boards of its league fetched", time, 0);

        // The sample's own panels go, or they would run in every frame beside the one measured.
        // The array is needed because destroying changes the stage's roots during the loop.
        foreach (var sample in stage.Roots.Where(static item => item.Find("ClubsPanel") is not null).ToArray())
            sample.Destroy();
        var tab = root.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("ClubsHomeTab");
        var template = Content.Load<SceneObject>("clubs/ClubsPanel").WaitInPlace()!;
        var canvas = DesignScreen.Make();
        // As home does, it lies below all dialogs.
        canvas.Get<Canvas>()!.Camera = new SceneObject("Camera", box: false).Add<Camera>();
        canvas.Get<Canvas>()!.Mode = CanvasMode.Camera;
        // Chosen before the panel is opened, so that the case includes building the page with the
        // talk.
        root.GuildsUIManager.SelectedTab.Value = GuildsMainTab.Chat;
        Measure.Case("clubs: the tab with its talk opened", () => Open().Destroy());

        var panel = Open();
        root.GuildsUIManager.SelectedTab.Value = GuildsMainTab.Members;
        // One second of drawn frames lets the change of page finish before the list is flung.
        for (var i = 0; i < 60; i++)
            Frame(draws: true);
        var list = panel.Find("MembersPage")!.Get<LiteScrollRect>()!;
        ListBench.MeasureFlings("clubs: members", list, Frame);
        // Else what explains the first trophies would show them too.
        root.GuildsLeaderboardUIManager.MarkGuildLeaderboardTrophyMomentFtueSeen();
        // The first one also compiles what a published game brings compiled.
        MeasureFlight("for the first time");
        MeasureFlight("once more");

        void MeasureFlight(string which)
        {
            var times = new List<double>();
            var flight = root.GuildsTrophyMomentUIManager.ShowTrophyMomentAsync(
                TrophySourcesType.TrophySourceOneWord,
                10
            );
            // The new standings come after it, and move the members below.
            while (!flight.IsCompleted)
            {
                var time = Measure.Once(() => Frame(draws: true));
                // Every frame is run and drawn, but only those with the trophy wallet on the
                // screen count as part of the flight.
                if (root.DialogManager.DialogStack.GetDialog<TrophyWalletHudViewModel>() is not null)
                    times.Add(time);
            }
            // The loop ends for a failed task too; this throws its error.
            flight.GetAwaiter().GetResult();
            for (var i = 0; i < 60; i++)
                Frame(draws: true);
            // While pictures load nothing moves, and a frame takes no time.
            times.RemoveAll(static time => time < 10_000);
            Measure.PrintMedian($"clubs: a frame while trophies fly {which}, median", times);
            Measure.PrintSlowest("clubs: the same, the slowest but 1 in 100", times);
        }

        SceneObject Open()
        {
            var shown = template.Clone(canvas);
            shown.Get<GuildsScreenViewModel>()!.Initialize(tab);
            Frame(draws: false);
            return shown;
        }

        // Frames run here without drawing, so the timed fetches don't include the cost of
        // pictures. An error in the task is thrown on.
        void Wait(Task task)
        {
            while (!task.IsCompleted)
                Frame(draws: false);
            task.GetAwaiter().GetResult();
        }

        void Frame(bool draws)
        {
            clock.Advance(1 / 60.0);
            stage.RunFrame();
            if (draws)
                screen.Draw();
        }
    }

    /// <summary>
    /// Fills the club up to 30 members with partners from the content, then lets its first member
    /// write 100 messages. A club of 7 takes in 23 partners.
    /// </summary>
    private static void Fill(Call call, GuildId id)
    {
        foreach (var partner in call.Options.Content.Rows<Partner>().Select(static row => new HqxId(row.Id)))
            if (BackendClubs.Find(call, id) is { MemberCount: < Members } club)
            {
                // A partner of another club must leave it before joining; one who is already in
                // this club is passed over, and so isn't taken out and put back.
                if (BackendClubs.FindOf(call, partner) is { } own)
                {
                    if (own.Id == id)
                        continue;
                    BackendClubs.Leave(call, own, partner, isRemoved: false);
                }
                BackendClubs.Join(call, club, partner);
            }
        var writer = BackendClubs.MembersOf(call, id)[0].Player;
        for (var message = 0; message < Messages; message++)
            call.Feature<Conversations>()
                .Tell(
                    call,
                    GuildTalk.IdOf(id)!,
                    new() { Type = new(MessageType.Plaintext) },
                    $"Word {message}",
                    writer
                );
    }
}
