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
        ) ?? call.Data.Text($"select source from ledger group by player, source, product having count(*) > 1");
}
