/*
 * Gives both players helpers, spends them during a game and checks that each was paid for once.
 * GiveHelpers fills the wallets and returns what is owned before play; UseInTurn and Use spend
 * helpers and note in _used what counted at the device. AssertPaidOnce then compares these uses,
 * and the swaps found in the game's moves, with the back end's ledger and wallets. Before counts
 * are relied on, AgreeOnHelpers has to run on the device, since uses may still wait there to be
 * sent.
 */
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

// What the two pay with helpers, and what they get for it.
public sealed partial class TwoPlayersTest
{
    /// <summary>Of three helpers of a kind each, so that they last for a game.</summary>
    private const int Gifts = 8;

    /// <summary>
    /// Each product beside the package that grants it: gifts go by the package, uses and counts by
    /// the product.
    /// </summary>
    private static readonly (string Product, string Gift)[] Helpers =
    [
        (EconomyManager.StoreWordFinderProductId, "lxo3_word_finder_ftue"),
        (EconomyManager.StoreHeatMapProductId, "lxo2_heat_map_ftue"),
        (EconomyManager.StoreHindsightProductId, "lxo2_hindsight_ftue"),
        (EconomyManager.StoreSwapPlusProductId, "lxo2_tile_swap_plus_ftue"),
    ];

    /// <summary>What counted at the devices in this game, without the swaps.</summary>
    private readonly List<(HqxId Player, string Product)> _used = [];

    private EconomyManager Economy => _app.Get<EconomyManager>();

    private Dictionary<(HqxId Player, string Product), int> GiveHelpers(long game)
    {
        // Covers one game only, as AssertPaidOnce searches the ledger by the id of one game.
        _used.Clear();
        _backend.Do(call =>
        {
            // Two players, four packages and 8 gifts make 64 gifts. The text differs by game,
            // package and number, so that no two gifts to a player look alike.
            foreach (var player in (HqxId[])[_first, _second])
            foreach (var (_, package) in Helpers)
            foreach (var gift in Enumerable.Range(0, Gifts))
                call.Feature<Wallet>().Give(call, player, package, $"{game} {package} {gift}");
        });
        // Comes before the count, so that no use still waiting at this device lowers the wallet
        // after it was counted.
        AgreeOnHelpers();
        return CountHelpers();
    }

    private Dictionary<(HqxId Player, string Product), int> CountHelpers() =>
        CountHelpers(static (call, player, product) => call.Feature<Wallet>().Count(call, player, product));

    /// <summary>
    /// Fills an entry for each of the two players and four products, so that a lookup by any of
    /// these pairs finds one, also where nothing is owned.
    /// </summary>
    private Dictionary<(HqxId Player, string Product), int> CountHelpers(Func<Call, HqxId, string, int> count)
    {
        var counts = new Dictionary<(HqxId, string), int>();
        _backend.Do(call =>
        {
            foreach (var player in (HqxId[])[_first, _second])
            foreach (var (product, _) in Helpers)
                counts[(player, product)] = count(call, player, product);
        });
        return counts;
    }

    /// <summary>The back end hears of all uses, and the device of what is left.</summary>
    private void AgreeOnHelpers() =>
        _app.Until(() =>
        {
            // Lets tries that wait for their time come due before the next look.
            _app.Skip(TimeSpan.FromSeconds(10));
            Fetch();
            // A use that is taken off at the device but not yet heard of leaves the back end's
            // count one higher, so comparing is pointless until all is sent.
            if (Economy.HasSomethingToSend)
                return false;
            var counts = CountHelpers();
            // Only the player at this device is compared; the other device is off and is asked
            // after a Switch.
            return Helpers.All(one => Economy.GetRemainingUses(one.Product) == counts[(Player, one.Product)]);
        });

    /// <summary>Each line in the ledger is one use at a device or one swap in the game, and the other way round.</summary>
    private void AssertPaidOnce(long id, Dictionary<(HqxId Player, string Product), int> owned)
    {
        // Swaps are read from the moves and not from _used: a move with two partial moves gives
        // two entries for its player.
        var swaps =
            from move in Games.GetGame(id)!.Moves
            from step in Enumerable.Repeat(EconomyManager.StoreSwapPlusProductId, StepsOf(move))
            select (Player: move!.UserId, Product: step);
        var uses = _used.Concat(swaps).CountBy(static use => use).ToDictionary();
        // A game without a swap, or without any other use, fails here, as one way of paying would
        // have gone untested.
        Assert.Contains(uses.Keys, static use => use.Product == EconomyManager.StoreSwapPlusProductId);
        Assert.Contains(uses.Keys, static use => use.Product != EconomyManager.StoreSwapPlusProductId);
        var left = CountHelpers();
        // Counts the lines whose source starts with this game's id. The space after the id keeps
        // game 1 from also matching game 12.
        var lines = CountHelpers(
            (call, player, product) =>
                (int)
                    call.Data.Number(
                        $"""
                        select count(*) from ledger
                        where player = {player.Value} and product = {product} and source like {$"use in game {id} %"}
                        """
                    )!
        );
        // With 24 owned and 3 used, there must be 3 lines and 21 left; an unused product needs 0
        // lines and all 24. The key stands in both tuples only to name the player and product when
        // they differ.
        foreach (var (key, count) in owned)
        {
            var expected = uses.GetValueOrDefault(key);
            Assert.Equal((key, expected, count - expected), (key, lines[key], left[key]));
        }
    }

    /// <summary>Clue and radar are on until the turn ends, whatever is killed after they were paid for.</summary>
    private void UseInTurn(News news, long id)
    {
        var (game, isClue) = (Games.GetGame(id)!, _chance.Next(2) == 0);
        var turn = game.CurrentMoveIndex;
        if (isClue)
            game.GameData.LastWordclueMoveIndex = turn;
        else
            game.GameData.LastHeatMapMoveIndex = turn;
        // Kept before the helper is paid for, since Use may kill the app right after the payment.
        Games.KeepHelpedTurn(game);
        Use(news, id, isClue ? EconomyManager.StoreWordFinderProductId : EconomyManager.StoreHeatMapProductId);
        // Read anew, as Use may have restarted the app and game would then belong to the old one.
        var kept = Games.GetGame(id)!.GameData;
        Assert.Equal(turn, isClue ? kept.LastWordclueMoveIndex : kept.LastHeatMapMoveIndex);
    }

    /// <summary>As a tap at the board does.</summary>
    private void Use(News news, long game, string product)
    {
        var use = new UseInventoryItemParams
        {
            ProductIdentifier = product,
            GameId = game,
            GameType = GameType.Classic,
        };
        // Only a use that the device accepted is noted; a refused one must leave no line in the
        // ledger.
        if (_app.Wait(Economy.UseInventoryItem(queueIfNoNetwork: true, locallyDecrement: true, use)))
            _used.Add((Player, product));
        if (news != News.ByBadLine)
            return;
        // The two draws are independent, so about one use in 16 kills both the back end and the
        // app.
        if (_chance.Next(4) == 0)
            _backend.Kill();
        if (_chance.Next(4) == 0)
            KillApp();
    }

    private static int StepsOf(MoveData? move) => move?.Data?.PartialMoves?.Count() ?? 0;
}
