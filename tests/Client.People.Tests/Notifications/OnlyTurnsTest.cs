using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.People;

namespace Lexaloo.Tests;

public sealed class OnlyTurnsTest : IDisposable
{
    private static readonly DateTimeOffset BeforeWordOfTheDay = new(2026, 12, 25, 16, 59, 58, TimeSpan.Zero);

    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_wants_to_hear_only_of_his_turn_is_reminded_of_nothing_else(bool wantsOnlyTurns)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        var root = ModelRoot.Instance!;
        // First all is offered, and later only this.
        root.Get<IncentivizedNotificationUIManager>().Popups.ElementAt(wantsOnlyTurns ? 1 : 0).Show();
        _game.TapText("Yes, please");
        _game.Until(() => root.UserManager.HearsOnlyOfTurns == wantsOnlyTurns);
        _game.Settle();
        // What is planned from now on must not show either.
        _game.Open();
        _game.Until(() => _game.Stage.Has("NewGame"));
        _game.Settle();

        _game.Stage.Desktop.Leave();
        _game.GoTo(BeforeWordOfTheDay);
        if (!wantsOnlyTurns)
            _game.Until(HasOther);
        _game.Stage.Run(5);
        // No time goes by while the back end is asked.
        _game.Settle();
        Assert.NotEqual(wantsOnlyTurns, HasOther());
    }

    /// <summary>An invitation may come at any time, and is his turn.</summary>
    private bool HasOther() =>
        _game.Stage.Desktop.Notices.Any(static notice =>
            !notice.Title.EndsWith(" invites you to a game", StringComparison.Ordinal)
        );
}
