/*
 * Searches the game breadth first for buttons that lead to errors, dead ends or missing texts. A
 * way is the list of buttons tapped one after the other from a route; Follow walks it from the
 * start, and the test then gathers the problems and queues a longer way for each button not met
 * before. Ways and names met are kept per instance, and xUnit makes a new one for each route, so
 * the routes don't share what they have seen.
 */
using System.Text.RegularExpressions;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>Somebody who tries each button of the game once, wherever it first shows up.</summary>
public sealed partial class EveryButtonTest : IDisposable
{
    /// <summary>
    /// Ways of four taps are still walked and checked, but the buttons found at their end are not
    /// followed.
    /// </summary>
    private const int Depth = 4;

    /// <summary>They say that something isn't there, or went wrong.</summary>
    private static readonly string[] DeadEnds = ["That didn’t work", "No invitations today", "No offers right now"];

    private readonly TestGame _game = new();
    private readonly HashSet<string> _seen = [];
    private readonly Queue<string[]> _ways = [];

    private static ModelRoot? Root => ModelRoot.Instance;

    public void Dispose() => _game.Dispose();

    /// <summary>Each takes some minutes.</summary>
    [Theory(Explicit = true)]
    [InlineData(NavigationRoute.Games)]
    [InlineData(NavigationRoute.Friends)]
    [InlineData(NavigationRoute.Events)]
    [InlineData(NavigationRoute.Store)]
    [InlineData(NavigationRoute.Settings)]
    [InlineData(NavigationRoute.MyProfile)]
    public void None_ends_in_an_error_or_before_a_closed_door(NavigationRoute first)
    {
        var problems = new HashSet<string>();
        // The empty way stands for the route itself, before anything is tapped.
        _ways.Enqueue([]);
        while (_ways.TryDequeue(out var way))
        {
            using var log = new RecordedLog();
            if (!Follow(first, way))
            {
                // Something may lie over it that only a new start takes away.
                _game.Close();
                // A way that can't be walked after a new start either is dropped and doesn't count
                // as a problem.
                if (!Follow(first, way))
                    continue;
            }
            var errors = log.Messages.Where(static message => message.Level == LogLevel.Error);
            // Problems are gathered instead of asserted at once, so that one run names them all,
            // each with the way that led there. A missing text shows as a key in brackets right
            // before a quote, like [title]".
            problems.UnionWith(
                errors
                    .Select(static message => message.Message)
                    .Concat(_game.Stage.TakeErrors())
                    .Concat(DeadEnds.Where(_game.Stage.HasText))
                    .Concat(MissingText().Matches(_game.Stage.Describe()).Select(static text => text.Value))
                    .Select(problem => $"{string.Join(" > ", way)}: {problem}")
            );
            if (way.Length == Depth)
                continue;
            // The filter also remembers: Add is true for a new name alone. Numbers are cut first,
            // so after StartGameOpponent_02 the button StartGameOpponent_03 counts as seen, while
            // the way keeps the full name that has to be tapped.
            foreach (
                var name in _game
                    .Stage.FindButtons()
                    .Select(static item => item.Path)
                    .Where(name => _seen.Add(Numbers().Replace(name, "")))
            )
                _ways.Enqueue([.. way, name]);
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
        Assert.Empty(_game.Backend.UnknownRequests);
    }

    /// <returns>Whether all is still there that has to be tapped.</returns>
    private bool Follow(NavigationRoute first, string[] way)
    {
        if (Root?.Find<UserManager>()?.CurrentUser is null)
        {
            // The last button has led out of the game.
            _game.Open();
            _game.Until(() => _game.Stage.Has("Guest") || Root?.Find<UserManager>()?.CurrentUser is not null);
            if (_game.Stage.Has("Guest"))
                _game.Tap("Guest");
            _game.UntilHome();
        }
        var root = Root!;
        root.DialogManager.ForceCloseAllDialogs();
        // Going by way of Games leaves the route on which the last way ended, so that it is
        // entered afresh.
        foreach (var route in new[] { NavigationRoute.Games, first })
        {
            _game.Until(() => !root.NavigationManager.IsNavigating.Value);
            root.NavigationManager.NavigateTo(route);
            Settle();
        }
        foreach (var name in way)
        {
            // Checked before each tap, because a button seen on an earlier walk may since be gone
            // or covered.
            if (!_game.Stage.Has(name) || !_game.Stage.CanTap(name))
                return false;
            _game.Stage.Tap(name);
            Settle();
            if (Root is null)
                return false;
        }
        return true;
    }

    /// <summary>What costs something takes no tap in its first second.</summary>
    private void Settle()
    {
        _game.Settle();
        _game.Stage.Run(0.6f);
    }

    [GeneratedRegex("_[0-9]+")]
    private static partial Regex Numbers();

    /// <summary>Its key stands in its place.</summary>
    [GeneratedRegex(@"\[\w+\]""")]
    private static partial Regex MissingText();
}
