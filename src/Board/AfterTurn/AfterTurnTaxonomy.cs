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

    /// <summary>A dialog belongs to the game on the board; without one it isn't counted.</summary>
    public static void TrackDialogView()
    {
        if (GameId is { } game)
            Counters.Count("flows", Feature, "view", genus: ListCells('-'), attribute: game);
    }

    public static void TrackDialogDismiss()
    {
        if (GameId is { } game)
            Counters.Count("flows", Feature, "dismissed", attribute: game);
    }

    public static void TrackCellClick(AfterTurnCellModel cell) =>
        Counters.Count(
            "flows",
            Feature,
            "clicked",
            family: GetCellTypeAbbreviation(cell.CellType),
            genus: ListCells(','),
            value: cell.Index,
            attribute: GameId ?? ""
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
