using Lexaloo.App;
using Lexaloo.Client;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public class StartOrderTest
{
    [Fact]
    public void All_managers_of_the_game_are_made_each_after_those_it_needs()
    {
        var all = new ManagerTable();
        using var app = new TestApp(
            table =>
            {
                Features.Add(table);
                table.AddLinks();
                all = table;
            },
            order: StartOrder.All
        );
        Assert.Empty(all.All.Except(ModelRoot.Instance!.Managers.Select(manager => manager.GetType())));
        // A misspelt one would be made, and end, whenever it pleases.
        var (made, ticked, paused, disposed) = StartOrder.All;
        Assert.Empty(
            new[] { made, ticked, paused, disposed }
                .SelectMany(static names => names)
                .Except(all.All.Select(static type => type.Name))
        );
    }
}
