/*
 * Puts a line between the game and its back end that can be broken and mended, and breaks it while
 * a card is being opened. He has to get out without an answer and find the first floor playable
 * once the line is back.
 */
using Lexaloo.App;
using Lexaloo.Events;

namespace Lexaloo.Tests;

/// <summary>The connection is gone while a guest is in the tower.</summary>
public sealed class TowerWithoutConnectionTest : IDisposable
{
    private readonly TestGame _game = new(time: new DateTimeOffset(2026, 3, 19, 12, 0, 0, TimeSpan.Zero));
    private readonly BadLine _line;

    public TowerWithoutConnectionTest() =>
        _line = Task.Run(() => BadLine.Start(() => _game.Backend.Address, seed: 3)).GetAwaiter().GetResult();

    public void Dispose()
    {
        // The game goes first, since it still talks over the line.
        _game.Dispose();
        Task.Run(async () => await _line.DisposeAsync()).GetAwaiter().GetResult();
    }

    [Fact]
    public void He_can_leave_and_goes_on_later()
    {
        (_line.Badness, _game.Address) = (0, _line.Address);
        _game.OpenEvents();
        _game.EnterTower();
        _game.Until(() => _game.Stage.Has("TowerCard_01/Closed/Chest"));
        // Broken after the cards are there, so what gets lost is the opening of the card.
        _line.Badness = 1;
        _game.Tap("Cards/TowerCard_01");
        _game.Tap("TowerScreen/Sheet/Panel/Bar/Back");
        _game.Until(() => !_game.Stage.Has("TowerScreen"));

        _line.Badness = 0;
        ModelRoot.Instance!.DedidAdozavUIManager.AttemptToEnterDedidAdozav(SurfacingPoint.EventScreen);
        _game.Until(() => _game.Stage.Has("TowerCard_01/Closed/Chest"));
        _game.Tap("Cards/TowerCard_01");
        _game.Until(() => ModelRoot.Instance!.DedidAdozavManager.UserGoalData!.CurrentLevel == 2);
    }
}
