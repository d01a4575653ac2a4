/*
 * Starts the game while one named request is cut for 20 seconds of the game's clock, and checks
 * that home, the games and the store come up regardless. Start does the work: it notes the name of
 * each request, fails the chosen one, and walks from the login to the store. The explicit test
 * first runs it with nothing lost to learn the names, then once more for each of them.
 */
using System.Text.RegularExpressions;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>One request of the start fails for some seconds. Home opens all the same, and what is missing comes later.</summary>
public sealed partial class LostRequestTest
{
    private static readonly TimeSpan Failure = TimeSpan.FromSeconds(20);

    [Theory]
    [InlineData("hqx/stats/user")]
    [InlineData("hqx/jumps/config")]
    [InlineData("hqx/games")]
    [InlineData("hqx/packages/index_v2")]
    [InlineData("catalog/7/GOOGLE_PLAY.json")]
    [InlineData("conversation/getSubscribedConversations")]
    public void Home_opens_with_games_and_store(string name)
    {
        Start(isNew: true, name, comesLater: true);
        Start(isNew: false, name, comesLater: true);
    }

    /// <summary>Takes some minutes.</summary>
    [Theory(Explicit = true)]
    [InlineData(true)]
    [InlineData(false)]
    public void Whatever_it_is_home_opens_with_games_and_store(bool isNew)
    {
        // No name equals null, so nothing is cut and the result is the full list of what such a
        // start asks for.
        var all = Start(isNew, null);
        Assert.NotEmpty(all);
        foreach (var name in all)
        {
            TestContext.Current.SendDiagnosticMessage(name);
            Start(isNew, name);
        }
    }

    /// <param name="comesLater">Whether the game can't do without it.</param>
    /// <returns>What was asked.</returns>
    private static IReadOnlyCollection<string> Start(bool isNew, string? lost, bool comesLater = false)
    {
        using var game = new TestGame();
        // A player who returns has a whole start behind him before the cut is set, so only his
        // second one is disturbed.
        if (!isNew)
        {
            game.Open();
            game.Tap("Guest");
            game.Until(() => game.Stage.Has("NewGame"));
            game.Settle();
        }
        var asked = new HashSet<string>();
        DateTimeOffset? end = null;
        // True from the beginning when it doesn't matter whether the request comes later; the
        // check at home and the last wait then pass at once.
        var hasCome = !comesLater;
        game.FirstCut = address =>
        {
            // Only the path counts, without host and query. Runs of three or more digits become
            // "N", so "a/1234/b" is "a/N/b" in each run, while the 7 in "catalog/7" stays.
            var name = Number().Replace(new Uri(address).AbsolutePath.TrimStart('/'), "N");
            // Requests may come from several threads at once.
            lock (asked)
                asked.Add(name);
            if (name != lost)
                return Cut.None;
            // The time runs from the first request of that name, not from the start: first asked
            // at second 5, it fails until second 25.
            end ??= game.Clock.GetUtcNow() + Failure;
            var isOver = game.Clock.GetUtcNow() >= end;
            hasCome |= isOver;
            return isOver ? Cut.None : Cut.BeforeRequest;
        };
        game.Open();
        game.Until(() => IsHome(game));
        // For a request that comes later, this proves that home opened while it was still failing.
        Assert.Equal(!comesLater, hasCome);
        var root = ModelRoot.Instance!;
        game.Until(() => root.GamesManager.ActiveGames.Any() && root.EconomyManager.HasFetchedPackages.Value);
        game.TapText("Store");
        game.Until(() => game.Stage.HasText("$0.99"));
        // What it could do without until here the game asks for again some minutes later.
        game.Until(() =>
        {
            // Frames of a whole second make the minutes until the next attempt pass quickly.
            if (!hasCome)
                game.Stage.Frame(TimeSpan.FromSeconds(1));
            return hasCome;
        });
        // The cut requests may have left errors, which are expected here.
        game.Stage.TakeErrors();
        return asked;
    }

    /// <summary>Whoever reads that he can't log in now tries again.</summary>
    private static bool IsHome(TestGame game)
    {
        foreach (var button in (string[])["StandardDialog/Primary", "Sheet/Guest"])
            if (game.Stage.CanTap(button))
                game.Stage.Tap(button);
        return game.Stage.Has("NewGame");
    }

    [GeneratedRegex(@"\d{3,}")]
    private static partial Regex Number();
}
