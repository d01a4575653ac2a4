using Lexaloo.Backend;

namespace Lexaloo.Tests;

/// <summary>The back end's book of what players have.</summary>
public static class Ledger
{
    /// <returns>A thing of which there is more or less than was given, or what gave twice; none when all is right.</returns>
    public static string? FindMiscount(Call call) =>
        call.Data.Text(
            $"""
            select product from inventory where count <> (select sum(count) from ledger where ledger.product = inventory.product)
            """
        )
        // A gift is booked once as a whole. What is in it may become coins in several ways.
        ?? call.Data.Text(
            $"""
            select source from ledger where (player, source) not in (select player, source from gifts)
            group by player, source, product having count(*) > 1
            """
        );
}
