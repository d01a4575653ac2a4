using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;

namespace Lexaloo.Clubs;

internal static class OneWordSamples
{
    [Sample]
    public static async Task Button(ModelRoot root)
    {
        await ClubScreenSamples.Own(root);
        await root.OneWordManager.Refresh();
    }

    [Sample]
    public static async Task Words(ModelRoot root)
    {
        await Prepare(root);
        root.OneWordUIManager.ShowWords(isCurrent: false);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task OwnWord(ModelRoot root)
    {
        await Prepare(root);
        var (game, _) = await root.OneWordManager.Open();
        var simulation = GameSimulation.Create(game!);
        simulation.Init();
        simulation.StepToLastMove();
        new Bot().TryPlayMove(simulation, root.UserManager.CurrentUser!.HqxId, out var move, out _);
        await root.OneWordManager.OnMoveSend(move!, simulation);
        // Somebody's time has run out.
        var slow = root.GuildsManager.GetGuildMembers(root.GuildsManager.CurrentGuild)[0].HqxId;
        root.OneWordManager.Hour!.CurrentLeaderboard!.Add(new() { Id = slow.Value, StartTime = 1 });
        root.OneWordUIManager.ShowWords(isCurrent: true);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Board(ModelRoot root)
    {
        await Prepare(root);
        var (game, _) = await root.OneWordManager.Open();
        await root.GameUIManager.EnterGame(game, "games_list", showChat: false);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1.5));
    }

    [Sample]
    public static async Task Introduction(ModelRoot root)
    {
        await Prepare(root);
        root.OneWordUIManager.ShowFTUE();
    }

    private static async Task Prepare(ModelRoot root)
    {
        _ = root.OneWordUIManager;
        await ClubScreenSamples.LogIn(root);
        await root.GuildsUIManager.FetchMoreRecommendationsAsync();
        await root.GuildsUIManager.TryJoinFirstOpenRecommendation(JoinSource.Recommended);
        await root.OneWordManager.Refresh();
    }
}
