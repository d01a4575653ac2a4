namespace Lexaloo.Solo;

/// <summary>What is counted of tickets.</summary>
public static class EnergyTaxonomy
{
    private const string Counter = "fast_solo_series";
    private const string Dialog = "coin_ticket_screen";

    /// <param name="status">"under_cap", "over_cap" or "max_cap".</param>
    /// <param name="from">Where the player was.</param>
    public static void TrackTicketButtonClicked(int count, string from, string status) =>
        Counters.Count(Counter, from, "click_ticket_button", status, genus: $"{count}");

    /// <param name="eventAndLevel">As <see cref="SoloChallengeManager.GetEventAndLevelString"/> names it.</param>
    /// <inheritdoc cref="TrackTicketButtonClicked"/>
    public static void TrackGetEnergyButtonClicked(
        string from,
        bool isBought,
        int cost,
        int costOfOne,
        string eventAndLevel
    ) =>
        Counters.Count(
            Counter,
            Dialog,
            from,
            "refill_button_coin",
            isBought ? "purchase_successful" : "purchase_unsuccessful",
            $"{cost}",
            costOfOne,
            eventAndLevel
        );

    /// <inheritdoc cref="TrackGetEnergyButtonClicked"/>
    public static void TrackGetEnergyCloseButtonClicked(string from, int cost, int costOfOne, string eventAndLevel) =>
        Counters.Count(Counter, Dialog, from, "close", genus: $"{cost}", value: costOfOne, attribute: eventAndLevel);
}
