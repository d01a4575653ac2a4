using Lexaloo.Backend;

namespace Lexaloo.Tests;

public sealed class RouteTest
{
    [Theory]
    [InlineData("games/show", "games/{id}", "games/show")]
    [InlineData("games/7/nudge", "games/{**rest}", "games/{id}/nudge")]
    [InlineData("users/7/new", "users/{id}/{what}", "users/{id}/new")]
    [InlineData("a/b/c", "a/{x}/c", "a/b/{y}")]
    public void The_narrower_path_wins_whichever_came_first(string asked, string wide, string narrow)
    {
        foreach (
            var paths in (string[][])
                [
                    [wide, narrow],
                    [narrow, wide],
                ]
        )
        {
            var routes = new Routes();
            foreach (var path in paths)
                routes.Plain.Get(path, _ => Reply.Done);
            Assert.Equal(narrow.Split('/'), routes.Find("GET", asked.Split('/'))!.Words);
        }
    }
}
