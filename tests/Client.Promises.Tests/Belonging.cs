using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>Something that can be counted on both sides.</summary>
/// <param name="Shown">What the game shows of it; none for what it has only said once.</param>
/// <param name="Had">What the back end has.</param>
internal sealed partial record Belonging(string Name, Func<ModelRoot, long>? Shown, Func<Call, HqxId, long> Had)
{
    public static readonly Belonging Coins = new(
        "coins",
        static root => root.EconomyManager.CoinBalance,
        static (call, player) => call.Feature<Wallet>().Count(call, player, Wallet.Coins)
    );

    public static readonly Belonging Swaps = OfProduct("tile_swap_plus");

    /// <summary>Both together, for what is had and can be used up at once.</summary>
    private Belonging And(Belonging used) =>
        new(
            $"{Name} and {used.Name}",
            root => Shown!(root) + used.Shown!(root),
            (call, player) => Had(call, player) + used.Had(call, player)
        );

    private static long CountPayments(Call call, HqxId player) =>
        call.Data.Number(
            $"select count(*) from ledger where player = {player.Value} and product = {Wallet.Coins} and count < 0"
        ) ?? 0;

    private static Belonging OfProduct(string product) =>
        new(
            product,
            root => root.EconomyManager.GetRemainingUses(product),
            (call, player) => call.Feature<Wallet>().Count(call, player, product)
        );
}
