namespace Lexaloo.Backend;

/// <summary>Shows the leaderboards of all features.</summary>
internal sealed class Leaderboards : IBackendFeature
{
    /// <summary>By which clients know that nothing is wrong.</summary>
    private const string NoScore = "303";

    private List<Board> _boards = [];

    public void Map(Routes routes)
    {
        _boards = routes.Boards;
        routes.Kit.Get("leaderboards/v2/app/{app}/leaderboard/{board}/id/{id}", Show);
    }

    private Reply Show(Call call)
    {
        var (name, id) = (call.Question.Path("board"), call.Question.Path("id"));
        var board = _boards.Find(board => board.Name == name);
        var periodsBack = (int)(call.Question.QueryNumber("period_offset") ?? 0);
        if (board?.Find(call, call.Question.PathNumber("id"), periodsBack) is not { } page)
            return Reply.Refuse(404) with { Headers = new Dictionary<string, string> { ["Error-Code"] = NoScore } };
        var metadata = new
        {
            is_active = page.End > call.Now,
            start_time = page.Start.ToUnixTimeSeconds(),
            end_time = page.End.ToUnixTimeSeconds(),
            time_left = Math.Max(0, page.End.ToUnixTimeSeconds() - call.Unix),
            bucket = page.Bucket,
            card = page.Entries.Count,
        };
        var rows = page.Entries.Select(
            static (entry, rank) =>
                new
                {
                    id = $"{entry.Id}",
                    rank,
                    score = entry.Score,
                }
        );
        return Reply.With(
            new Dictionary<string, object>
            {
                [name] = new Dictionary<string, object> { [id] = rows },
                ["metadata"] = new Dictionary<string, object> { [name] = metadata },
            }
        );
    }
}
