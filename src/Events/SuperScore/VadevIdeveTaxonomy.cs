using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Events;

/// <summary>Counts what players make of super score.</summary>
internal static class VadevIdeveTaxonomy
{
    /// <summary>The step of a hot tile that has just cooled down.</summary>
    private const int Cooled = 1;

    private static VadevIdeveManager Event => ModelRoot.Instance!.VadevIdeveManager;

    private static string Challenge => $"{Event.VadevIdeveChallengeModel?.Id}";

    private static string Game => $"{ModelRoot.Instance!.GameboardManager.ActiveGameId.Value}-{Challenge}";

    /// <param name="dialog">"start_event_dialog", "start_3_games", "event_ending_soon" or "event_ended".</param>
    /// <param name="action">"view", "click" or "dismiss".</param>
    public static void TrackDialog(string dialog, string action, int? gamesStarted = null) =>
        Count(action, dialog, gamesStarted is { } count ? $"{count}" : null, attribute: Challenge);

    /// <param name="action">"view", "click" or "dismiss".</param>
    public static void TrackHub(string action, string entryPoint) =>
        Count(
            action,
            "hub_dialog",
            entryPoint,
            genus: $"{Event.VadevIdeveChallengeModel?.Progress?.FirstOrDefault()?.Progress}",
            attribute: Challenge,
            value: Event.VadevIdeveGames.Count()
        );

    /// <summary>What the board explains, as "moves_left_tooltip".</summary>
    public static void TrackTooltip(string name) => Count("view", name, attribute: Game);

    public static void TrackMysteryTileInfoDialog(bool isOpening) =>
        Count(isOpening ? "view" : "dismiss", "mystery_tile_dialog", attribute: Game);

    public static void TrackSuperAbilityIconTap() => Count("view", "super_ability_dialog", attribute: Game);

    public static void TrackLastMoveBanner() => Count("view", "final_turn_banner", attribute: Game);

    public static void TrackRewardClaim() => Count("claim", "reward");

    public static void TrackInlineGoalProgressNotification(int progress) =>
        Count("view", "inline_goal_notif", $"{progress}");

    public static void TrackEndOfDialog(bool isClick, GameModel? game, bool isWon) =>
        Count(isClick ? "click" : "view", "eog_screen", genus: isWon ? "won" : "lost", attribute: $"{game?.Id}");

    public static void TrackGameCreateFail(string reason) =>
        Counters.Count("new_game_creations", "vadev_ideve", "failed", reason);

    public static void TrackPowerupUsage(string boost, GameModel game) =>
        Counters.Count(
            "currency",
            "boosts",
            boost,
            "activated",
            "vadev_ideve",
            $"{ModelRoot.Instance!.EconomyManager.GetRemainingUses(boost)}",
            game.Moves.Count,
            $"{game.Id}"
        );

    /// <summary>Counts what the player has done, and which charged tiles he has laid or lost by it.</summary>
    public static void TrackMove(GameModel game, GameSimulation simulation, MoveHistory move)
    {
        var opponent = game.IsAgainstBot ? "bot" : "player";
        var movesLeft = simulation.GetRemainingMoveCount();
        if (move.MoveType == MoveType.SwapPlus)
            Counters.Count(
                "game_actions",
                "swapped",
                $"{move.SwappedPieces.Count}",
                "vadev_ideve",
                opponent,
                value: movesLeft,
                attribute: $"{game.Id}"
            );
        if (move.MoveType == MoveType.Pass)
            Counters.Count(
                "game_actions",
                "passed",
                null,
                "vadev_ideve",
                opponent,
                $"{movesLeft}",
                attribute: $"{game.Id}"
            );
        if (MoveUtils.IsPartialMove(move.MoveType) || game.GameData.VadevIdeveData?.Configuration is not { } rules)
            return;
        var limit = game.GameData.ExtraRules?.Find(static rule => rule.MoveCountGameOverRule is not null);
        var turn = $"{simulation.LastTurnIndex + 1}-{limit?.MoveCountGameOverRule?.MoveCount}";
        foreach (var tile in move.PieceMoves.Select(static piece => piece.Tile))
        {
            if (tile.IsPowerfulTileBoosted)
                Count("played", "powerful_tile", $"{rules.PowerfulTile?.BoostedPoints}", turn, Game);
            if (tile.FireTileBoostStep > Cooled && rules.FireTile is { } hot)
                Count(
                    "played",
                    "fire_tile",
                    $"{hot.TilesBoostedCount}-{hot.BoostedPoints}-{hot.MaxTurnsBoosted}",
                    turn,
                    Game
                );
        }
        foreach (
            var _ in simulation.GetLocalPlayerTileRack().Tiles.Where(static tile => tile.FireTileBoostStep == Cooled)
        )
            Count("off", "fire_tile", $"{rules.FireTile?.MaxTurnsBoosted}", turn, Game);
    }

    private static void Count(
        string kingdom,
        string phylum,
        string? clazz = null,
        string? genus = null,
        string? attribute = null,
        long? value = null
    ) => Counters.Count("vadev_ideve", kingdom, phylum, clazz, genus: genus, value: value, attribute: attribute);
}
