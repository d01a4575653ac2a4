/*
 * Lets a seeded player do random things on a board and keeps accounts of them. After each deed
 * CountEffects adds the price of whatever has newly taken effect to _worth. At the end, when
 * nothing is left to send, coins and unused helpers together must have lost exactly that sum. Do
 * can call itself through WhilePaying, so that something else happens in the middle of a payment.
 */
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Simulation.Opponents;

namespace Lexaloo.Tests.Board;

/// <summary>Taps on helpers at any time, whatever the opponent, the line and the board do meanwhile.</summary>
public sealed class RestlessBuyerTest
{
    private const int HindSightPrice = 10;

    private const int Deeds = 150;

    private static readonly string[] Buttons = ["WordClue", "WordRadar", "SwapPlus", "HindSightButton"];

    /// <summary>
    /// What one unused helper is worth. Buying a clue turns 30 coins into a use worth 30, so Wealth
    /// changes only when it is used.
    /// </summary>
    private static readonly (string Id, int Price)[] Products =
    [
        (EconomyManager.StoreWordFinderProductId, 30),
        (EconomyManager.StoreHeatMapProductId, 20),
        (EconomyManager.StoreSwapPlusProductId, 10),
        (EconomyManager.StoreHindsightProductId, HindSightPrice),
        ("vision_plus", 30),
        ("radar_plus", 20),
    ];

    /// <summary>Of a clue, of more of it, of the radar and of more of that.</summary>
    private static readonly int[] EffectPrices = [30, 30, 20, 20];

    private PlayedBoard _board = null!;
    private Random _chance = new(0);

    /// <summary>What all effects have cost.</summary>
    private int _worth;
    /// <summary>
    /// As of the last count, so that an effect that lasts for several deeds is charged once.
    /// </summary>
    private bool[] _wasOn = [];
    private SeenWords _seen = new(0, 0);

    private static ModelRoot Root => ModelRoot.Instance!;

    /// <summary>In coins. Swaps leave it as it is, since this back end never hears of them.</summary>
    private static int Wealth =>
        Root.EconomyManager.CoinBalance
        + Products.Sum(static one => Root.EconomyManager.GetRemainingUses(one.Id) * one.Price);

    private bool IsPlayersTurn => _board.Game is { IsLocalPlayersTurn: true, IsGameOver: false };

    [Fact]
    public void Each_price_has_one_effect() => Play(seed: 56);

    /// <summary>
    /// Runs only when asked for explicitly.
    /// </summary>
    [Fact(Explicit = true)]
    public void So_it_has_in_200_games()
    {
        for (var seed = 1; seed <= 200; seed++)
            Play(seed);
    }

    private void Play(int seed)
    {
        // He may ask for more than he has coins for.
        using var log = new RecordedLog();
        using var board = _board = new("FRIENDS" + "RAINOUT");
        board.GetHelpers();
        (_chance, _worth, _wasOn, _seen) = (new(seed), 0, [false, false, false, false], new(0, 0));
        // Taken after GetHelpers, so that the helpers given at the start belong to it.
        var wealth = Wealth;
        for (var deed = 0; deed < Deeds && !_board.Game.IsGameOver; deed++)
        {
            // Draws 0 to 13. Closing the board, 14, happens only during a payment.
            Do(_chance.Next(14));
            _board.Settle(_chance.NextDouble());
            CountEffects();
            // The board may have been closed meanwhile, and the next deed needs an open one.
            if (Root.GameboardManager.GameboardState is null)
                _board.Open();
        }
        _board.Settle(seconds: 40);
        // Purchases on their way would still change coins and uses, so the accounts are compared
        // only after them.
        _board.Until(static () => !Root.EconomyManager.HasSomethingToSend);
        CountEffects();
        Assert.Equal(wealth - _worth, Wealth);
        // Turns are indexed from zero, so the last index is one less than the number of moves when
        // the board has caught up with the game.
        Assert.Equal(
            (_board.Game.Moves.Count - 1, false),
            (_board.Simulation.LastTurnIndex, _board.Simulation.IsOutOfSync)
        );
    }

    private void Do(int deed)
    {
        switch (deed)
        {
            // Five of the fourteen numbers touch a helper, so purchases are more frequent than the
            // other deeds.
            case < 5:
                Touch(Buttons[_chance.Next(Buttons.Length)]);
                break;
            case < 8:
                Touch(deed == 5 ? "Toggle" : "Cta");
                break;
            case 8:
                _board.Settle(_chance.NextDouble() * 7);
                break;
            case 9:
                _board.LoseReceipts();
                break;
            case 10:
                // From 11 to 15: an answer, a word, a swap, closing the board or, as 15 has no
                // case, nothing.
                var meanwhile = _chance.Next(11, 16);
                _board.WhilePaying(() => Do(meanwhile));
                break;
            case 11:
                Answer();
                break;
            case 12:
                PlayWord();
                break;
            case 13:
                Swap();
                break;
            case 14:
                Root.GameboardManager.Deactivate();
                break;
        }
    }

    private void Touch(string name)
    {
        if (!_board.Stage.Has(name))
            return;
        try
        {
            _board.Stage.Tap(name);
        }
        catch (InvalidOperationException)
        {
            // Something lies over it.
        }
    }

    private void Answer()
    {
        if (_board.Game is { IsLocalPlayersTurn: false, IsGameOver: false })
            _board.Answer();
    }

    private void PlayWord()
    {
        // The game and the simulation each have their own idea of whose turn it is, and both must
        // agree.
        if (!IsPlayersTurn || !_board.Simulation.IsLocalPlayersTurn)
            return;
        var state = _board.Screen.GameboardState!;
        var moves = new Bot().FindPossibleMoves(state.Simulation);
        if (moves.Count == 0)
            return;
        // Tiles that lie on the board already go back first, as the word may need them.
        state.RecallTiles(isLocalPlayerAction: true);
        state.LayWord(moves[_chance.Next(moves.Count)]);
        state.PlayStagedMove();
    }

    private void Swap()
    {
        // This swap goes straight to the board without a payment, so the limit of two a turn and
        // the need for tiles in the bag are checked here.
        if (
            IsPlayersTurn
            && _board.Simulation
                is { IsLocalPlayersTurn: true, SwapPlusUsedThisTurnCount: < 2, RemainingTileCount: > 0 }
        )
            _board.Screen.GameboardState!.PlaySwapPlusMove([_board.Simulation.GetLocalPlayerTileRack().Tiles[0]]);
    }

    private void CountEffects()
    {
        var data = _board.Game.GameData;
        // In the order of EffectPrices, because Zip pairs them by position. An effect is on while
        // its index is that of the current move; null matches none.
        int?[] turns =
        [
            data.LastWordclueMoveIndex,
            data.LastWordclueSuperchargeMoveIndex,
            data.LastHeatMapMoveIndex,
            data.LastHeatMapPlusMoveIndex,
        ];
        bool[] isOn = [.. turns.Select(turn => turn == _board.Game.CurrentMoveIndex)];
        // Charges only the step from off to on: if a clue was on and its better form joins it, 30
        // is added and not 60.
        _worth += isOn.Zip(_wasOn, EffectPrices).Sum(static one => one is (true, false, var price) ? price : 0);
        _wasOn = isOn;

        // With no entry for this game the former value stays, which adds nothing.
        var seen = Root.HindSightManager.Seen.TryGetValue(_board.Game.Id!.Value, out var now) ? now : _seen;
        // Within one turn only the increase counts, in a new turn the whole count. From one word
        // seen to two in the same turn adds 10; two seen in another turn add 20.
        _worth += (seen.Turn == _seen.Turn ? seen.Count - _seen.Count : seen.Count) * HindSightPrice;
        _seen = seen;
    }
}
