using Lexaloo.App;
using Lexaloo.Events;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>A guest climbs the tower on a day on which it is open.</summary>
public sealed class TowerGameTest : IDisposable
{
    private readonly TestGame _game = new(time: new DateTimeOffset(2026, 3, 19, 12, 0, 0, TimeSpan.Zero));

    private static ModelRoot Root => ModelRoot.Instance!;

    private static DedidAdozavManager Tower => Root.DedidAdozavManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_opens_cards_is_rescued_and_leaves_with_his_prizes()
    {
        _game.OpenEvents();
        _game.Tap("TowerEventCard_01");
        _game.Tap("TowerEntry/Play");
        var hasBeenRescued = false;
        for (var level = 1; level <= 4; )
        {
            _game.Until(() => _game.Stage.HasText($"Floor {level}"));
            Open(level % 2 + 1);
            _game.Until(() => Tower.UserGoalData is { IsBust: true } || Tower.UserGoalData!.CurrentLevel > level);
            if (Tower.UserGoalData is { IsBust: true, DesperateBuyCost: var cost })
            {
                Assert.Equal(hasBeenRescued, cost > 0);
                if (hasBeenRescued)
                    break;
                _game.Tap("TowerRescue/Go");
                _game.Until(() => !Tower.UserGoalData.IsBust);
                hasBeenRescued = true;
                Open(3);
                _game.Until(() => Tower.UserGoalData!.CurrentLevel > level);
            }
            level = Tower.UserGoalData!.CurrentLevel;
        }
        var isLost = Tower.UserGoalData!.IsBust;
        var coins = Root.EconomyManager.CoinBalance;
        var won = Tower.UserGoalData.Rewards.Find(static prize => prize.Id == "mystery_box_coin")!.Quantity;
        if (isLost)
            _game.Tap("TowerRescue/GiveUp");
        else
        {
            _game.Until(() => _game.Stage.HasText("Floor 5"));
            _game.Tap("TowerScreen/Leave");
            _game.TapText("Leave");
        }
        _game.Until(() => !Tower.IsClimbing);
        _game.Until(() => Root.EconomyManager.CoinBalance == coins + (isLost ? 0 : won));
    }

    private void Open(int card)
    {
        _game.Until(() => _game.Stage.Has($"TowerCard_0{card}/Closed/Chest"));
        _game.Tap($"Cards/TowerCard_0{card}");
    }
}
