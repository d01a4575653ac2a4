using Lexaloo.App;
using Lexaloo.Client;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public class StartOrderTest
{
    [Fact]
    public void All_managers_of_the_game_are_made_each_after_those_it_needs()
    {
        using var app = new TestApp(
            static table =>
            {
                Features.Add(table);
                table.AddLinks();
            },
            order: StartOrder.All
        );
        Assert.NotNull(ModelRoot.Instance);
    }
}
