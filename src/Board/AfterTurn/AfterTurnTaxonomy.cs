using System.Globalization;

namespace Lexaloo.Board;

/// <summary>What is counted of the cards after a move.</summary>
public static class AfterTurnTaxonomy
{
    private const string Feature = "after_turn_ux";

    private static readonly Dictionary<AfterTurnCellType, string> Abbreviations = new()
    {
        [AfterTurnCellType.DailyChallenge] = "dwp",
        [AfterTurnCellType.Invite] = "inv",
        [AfterTurnCellType.LightningRound] = "lr",
        [AfterTurnCellType.Motd] = "motd",
        [AfterTurnCellType.Nudge] = "ng",
        [AfterTurnCellType.PickMyMatch] = "pmm",
        [AfterTurnCellType.PlaySomeoneNew] = "psn",
        [AfterTurnCellType.PushNotif] = "pn",
        [AfterTurnCellType.QPE] = "qpe",
        [AfterTurnCellType.Rematch] = "rmtch",
        [AfterTurnCellType.SoloChallengePayEnergy] = "sc_energy",
        [AfterTurnCellType.FlashSoloChallengePayEnergy] = "sc_flash_energy",
        [AfterTurnCellType.SoloChallengePlay] = "sc_play",
        [AfterTurnCellType.FlashSoloChallengePlay] = "sc_flash_play",
        [AfterTurnCellType.YourMove] = "ym",
        [AfterTurnCellType.ClubQuickJoin] = "clubjoin",
        [AfterTurnCellType.WordHuntPlayableMove] = "event_free",
        [AfterTurnCellType.MemoryMatchPlayableMove] = "event_free",
        [AfterTurnCellType.WordHuntResourceBuythrough] = "event_upsell",
        [AfterTurnCellType.MemoryMatchResourceBuythrough] = "event_upsell",
        [AfterTurnCellType.VadevIdeveYourTurn] = "vadevideve_ym",
        [AfterTurnCellType.VadevIdeveRematch] = "vadevideve_rematch",
        [AfterTurnCellType.VadevIdevePickMyMatch] = "vadevideve_pmm",
        [AfterTurnCellType.WordSearch] = "word_search",
        [AfterTurnCellType.Crosswords] = "crosswords",
        [AfterTurnCellType.LegendaryLadder] = "legendary_ladder",
    };

    private static string? GameId =>
        ModelRoot.Instance?.Find<GameboardManager>()?.ActiveGameId.Value?.ToString(CultureInfo.InvariantCulture);

    public static string GetCellTypeAbbreviation(AfterTurnCellType type) =>
        Abbreviations.GetValueOrDefault(type, "err");

    /// <param name="puzzle">After which it comes. Else it belongs to the game on the board, or isn't counted.</param>
    public static void TrackDialogView(string? puzzle)
    {
        if ((puzzle ?? GameId) is { } subject)
            Counters.Count("flows", Feature, "view", genus: ListCells('-'), attribute: subject);
    }

    /// <inheritdoc cref="TrackDialogView"/>
    public static void TrackDialogDismiss(string? puzzle)
    {
        if ((puzzle ?? GameId) is { } subject)
            Counters.Count("flows", Feature, "dismissed", attribute: subject);
    }

    public static void TrackCellClick(AfterTurnCellModel cell) => TrackCell("clicked", cell);

    public static void TrackCellView(AfterTurnCellModel cell) => TrackCell("view", cell);

    private static void TrackCell(string phylum, AfterTurnCellModel cell) =>
        Counters.Count(
            "flows",
            Feature,
            phylum,
            cell.CellType is AfterTurnCellType.Crosswords or AfterTurnCellType.LegendaryLadder
                ? GetCellTypeAbbreviation(cell.CellType)
                : null,
            family: GetCellTypeAbbreviation(cell.CellType),
            genus: ListCells(','),
            value: cell.Index,
            attribute: cell.Subject ?? GameId ?? ""
        );

    public static void TrackExperimentVariant(string? variant, bool isEnabled) =>
        Counters.Count("exvo", "atux", isEnabled ? "enabled" : "disabled", variant);

    private static string ListCells(char separator) =>
        string.Join(
            separator,
            (ModelRoot.Instance?.Find<IAfterTurnUIManager>()?.Cells ?? []).Select(cell =>
                GetCellTypeAbbreviation(cell.CellType)
            )
        );
}
