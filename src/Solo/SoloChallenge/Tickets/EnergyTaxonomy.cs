namespace Lexaloo.Solo;

/// <summary>What is counted of tickets.</summary>
public static class EnergyTaxonomy
{
    private const string Counter = "fast_solo_series";

    /// <param name="status">"under_cap", "over_cap" or "max_cap".</param>
    /// <param name="from">Where the player was.</param>
    public static void TrackTicketButtonClicked(int count, string from, string status) =>
        Counters.Count(Counter, from, "click_ticket_button", status, genus: $"{count}");

    /// <param name="offersScene">Whether a scene brings tickets, too.</param>
    /// <param name="isBought">None for a ticket that a scene brings.</param>
    /// <param name="eventAndLevel">As <see cref="SoloChallengeManager.GetEventAndLevelString"/> names it.</param>
    /// <inheritdoc cref="TrackTicketButtonClicked"/>
    public static void TrackGetEnergyButtonClicked(
        string from,
        bool offersScene,
        bool? isBought,
        int cost,
        int costOfOne,
        string eventAndLevel
    ) =>
        Counters.Count(
            Counter,
            DialogWith(offersScene),
            from,
            isBought is null ? "refill_button_w2e" : "refill_button_coin",
            isBought switch
            {
                true => "purchase_successful",
                false => "purchase_unsuccessful",
                null => "",
            },
            $"{cost}",
            costOfOne,
            eventAndLevel
        );

    /// <inheritdoc cref="TrackGetEnergyButtonClicked"/>
    public static void TrackGetEnergyCloseButtonClicked(
        string from,
        bool offersScene,
        int cost,
        int costOfOne,
        string eventAndLevel
    ) =>
        Counters.Count(
            Counter,
            DialogWith(offersScene),
            from,
            "close",
            genus: $"{cost}",
            value: costOfOne,
            attribute: eventAndLevel
        );

    private static string DialogWith(bool scene) => scene ? "w2e_coin_ticket_screen" : "coin_ticket_screen";
}
