/*
 * Holds back the answers about the player's data and energy, opens the ladder screen, and checks
 * that its wallet shows no number and no "Wallet/Next". A tap on the wallet then gives a waiting
 * text, and once the requests get through the tooltip and the count of 7 follow.
 */
using Lexaloo.App;
using Lexaloo.Solo;

namespace Lexaloo.Tests;

/// <summary>Somebody has just logged in, and how many tickets he has is still on its way.</summary>
public sealed class UntoldTicketsTest : IDisposable
{
    private readonly TestGame _game = new(time: new DateTimeOffset(2026, 3, 17, 12, 0, 0, TimeSpan.Zero));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void He_neither_reads_that_he_has_none_nor_is_sold_any()
    {
        // Both delegates below capture this local and not its value, so setting it to true near
        // the end lets later requests through without any change to the game.
        var isTold = false;
        _game.CutsLine = () => !isTold;
        _game.FirstCut = address =>
            !isTold
            && (
                address.Contains("/user_data", StringComparison.Ordinal)
                || address.Contains("/current_energy", StringComparison.Ordinal)
            )
                ? Cut.BeforeRequest
                : Cut.None;
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Until(static () =>
            ModelRoot.Instance!.SoloChallengeManager.EarliestActiveMiniLaddersSequence is not null
        );
        ModelRoot.Instance!.SoloChallengeUIManager.NavigateToEarliestLadderScreen();
        _game.TapText("Got it");
        Assert.Equal("", _game.Stage.Text("Wallet/Capsule/Count"));
        Assert.False(_game.Stage.Has("Wallet/Next"));
        _game.Tap("Ladder/Screen/Sheet/Panel/Bar/Wallet");
        _game.Until(() => _game.Stage.HasText("One moment…"));
        isTold = true;
        // He reads what they are.
        _game.Until(() => _game.Stage.Has("Wallet/Tooltip"));
        Assert.Equal("7", _game.Stage.Text("Wallet/Capsule/Count"));
    }
}
