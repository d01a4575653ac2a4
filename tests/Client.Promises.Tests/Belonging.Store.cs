using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

internal sealed partial record Belonging
{
    public static readonly Belonging Clues = OfProduct("word_finder_product");

    /// <summary>One comes every twenty minutes, until there are five. Prizes may bring more.</summary>
    public static readonly Belonging Tickets = new(
        "tickets",
        static root => root.EnergyManager.GetEnergy(EnergyType.SoloSeriesEnergy),
        static (call, player) =>
            call.Data.Number(
                $"""
                select max(count, min(5, count + ({call.Unix} - since) / 1200)) from solo_tickets
                where player = {player.Value}
                """
            ) ?? 0
    );

    public static readonly Belonging Quiet = new(
        "no ads",
        static root => root.EconomyManager.HasNoAds() ? 1 : 0,
        static (call, player) => call.Feature<Wallet>().Has(call, player, "lxo2_ads_free_item_expiring") ? 1 : 0
    );
}
