using Lexaloo.Simulation.Moves;

namespace Lexaloo.Backend;

/// <summary>Says what goes with an account, and deletes it for ever.</summary>
internal sealed class DeletionPage : IBackendFeature
{
    private const string Path = "pages/delete";
    private const string Delete = "delete";

    public void Map(Routes routes)
    {
        routes.Plain.Get(Path, Show);
        routes.Plain.Post(Path, Act);
    }

    private static bool IsOwn(Call call) => Pins.IsPin(call, call.Player, call.Question.Query("token"));

    private static Reply Show(Call call) =>
        IsOwn(call)
            ? Page.With(
                Page.Heading(call.Text("delete_goes")),
                Page.Paragraph(call.Text("delete_goes_what")),
                Page.Heading(call.Text("delete_ends")),
                Page.Paragraph(call.Text("delete_ends_what", GameRequests.CountRunning(call, call.Player))),
                Page.Heading(call.Text("delete_stays")),
                Page.Paragraph(call.Text("delete_stays_what")),
                Page.DangerButton(call.Text("delete_for_ever"), Delete)
            )
            : Reply.Refuse(403);

    /// <summary>Answers as every request is answered from then on, so that the client hears of it at once.</summary>
    private static Reply Act(Call call)
    {
        if (!IsOwn(call) || Page.ActionOf(call) != Delete)
            return Reply.Refuse(403);
        ResignAll(call);
        call.Forget(call.Player);
        return Accounts.RefuseGone() with { KeepsChanges = true };
    }

    private static void ResignAll(Call call)
    {
        var running = call.Data.All(
            $"select game from seats where player = {call.Player.Value} and ended = {GameStore.Never}",
            row => row.GetInt64(0)
        );
        foreach (var id in running)
        {
            var game = call.Feature<GameStore>().Find(call, id)!;
            var move = new MoveData { UserId = call.Player, FromX = BoardConstants.MetaMoveResign };
            call.Feature<GameBook>().Play(call, game, move);
        }
    }
}
