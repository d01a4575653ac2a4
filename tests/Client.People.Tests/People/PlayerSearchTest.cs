namespace Lexaloo.Tests;

public sealed class PlayerSearchTest : IDisposable
{
    private const string Nobody = "Nobody has exactly this player name. It stands on their profile.";

    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Only_an_answer_says_that_nobody_has_a_name()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("FriendsHomeTab");
        _game.Settle();
        _game.NextCut = static address =>
            address.Contains("name=Zoelina", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        _game.Tap("SearchField");
        _game.Stage.Type("Zoelina");
        _game.Until(() => _game.Stage.HasText("There’s no connection. We’ll look again when it’s back."));
        Assert.False(_game.Stage.HasText(Nobody));

        _game.NextCut = static _ => Cut.None;
        _game.Until(() => _game.Stage.HasText(Nobody));
    }
}
