using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

internal sealed partial record Belonging
{
    public static readonly Belonging Words = new(
        "words",
        static root =>
            root.GamesManager.AllGames.Sum(game =>
                game.Moves.Count(move => move is { IsPass: false } && move.UserId == root.UserManager.CurrentUserId)
            ),
        static (call, player) => call.Data.Number($"select count(*) from plays where player = {player.Value}") ?? 0
    );

    /// <summary>Words, and all else that ends a turn.</summary>
    public static readonly Belonging Turns = new(
        "turns",
        static root =>
            root.GamesManager.AllGames.Sum(game =>
                game.Moves.Count(move => move?.UserId == root.UserManager.CurrentUserId)
            ),
        static (call, player) => GamesOf(call, player).Sum(game => game.Moves.Count(move => move.UserId == player))
    );

    /// <summary>In the turn that goes on.</summary>
    public static readonly Belonging Steps = new(
        "steps",
        static root =>
            root.GamesManager.AllGames.Sum(static game =>
                (game.GameData.IntermediateState?.PartialMoves?.Count() ?? 0) + game.PendingPartialMoves.Count
            ),
        static (call, player) =>
            GamesOf(call, player).Sum(static game => game.Data.IntermediateState?.PartialMoves?.Count() ?? 0)
    );

    public static readonly Belonging Boosts = OfProduct("tile_boost_powerup");

    public static readonly Belonging Freezes = OfProduct("tile_freeze_product");

    /// <summary>On the boards.</summary>
    public static readonly Belonging Ice = new(
        "ice",
        static root => root.GamesManager.AllGames.Sum(static game => CountIce(game.GameData)),
        static (call, player) => GamesOf(call, player).Sum(static game => CountIce(game.Data))
    );

    /// <summary>Turns in which a word shows. Each has used up a clue.</summary>
    public static readonly Belonging SeenClues = new(
        "seen clues",
        static root =>
            root.GamesManager.AllGames.Count(static game =>
                game.GameData.LastWordclueMoveIndex == game.CurrentMoveIndex
            ),
        static (call, player) =>
            call.Data.Number(
                $"select count(*) from ledger where player = {player.Value} and product = {EconomyManager.StoreWordFinderProductId} and count < 0"
            ) ?? 0
    );

    /// <summary>Boards for one word on which one shows.</summary>
    public static readonly Belonging HelpedBoards = new(
        "helped boards",
        static root =>
            root.RemoteStorageManager.Facade<RemoteStorageModel.Helpers>()
                .Model.Boards.Values.Count(static board => board.Clue is not null),
        SeenClues.Had
    );

    public static readonly Belonging Hindsights = OfProduct(EconomyManager.StoreHindsightProductId);

    /// <summary>Those that the player sees again for nothing.</summary>
    public static readonly Belonging BetterWords = new(
        "better words",
        static root => root.HindSightManager.Seen.Values.Sum(static seen => seen.Count),
        static (call, player) =>
            call.Data.Number(
                $"select count(*) from ledger where player = {player.Value} and product = {EconomyManager.StoreHindsightProductId} and count < 0"
            ) ?? 0
    );

    public static Belonging BoughtClues => Clues.And(SeenClues);

    public static Belonging BoughtSwaps => Swaps.And(Steps);

    /// <summary>Also one that waits for his next tap.</summary>
    public static readonly Belonging CluesForFilms = new(
        "clues for films",
        static root =>
            SeenClues.Shown!(root)
            + (root.WatchToEarnUIManager.IsOwed(WatchToEarnSurfacingPoint.WatchToEarnPowerups) ? 1 : 0),
        static (call, player) => CountFilms(call, player, WatchToEarnSurfacingPoint.WatchToEarnPowerups)
    );

    /// <summary>Some hours of it, begun or not.</summary>
    public static readonly Belonging Meters = new(
        "word meters",
        static root =>
            root.EconomyManager.GetRemainingUses(WordStrengthManager.FreeProductId)
            + (root.WordStrengthManager.TimeRemainingSeconds > 0 ? 1 : 0),
        static (call, player) =>
            call.Data.Number(
                $"select count(*) from ledger where player = {player.Value} and product = {WordStrengthManager.FreeProductId} and count > 0"
            ) ?? 0
    );

    /// <summary>Also one that begins with his next tap.</summary>
    public static readonly Belonging MetersForFilms = new(
        "word meters for films",
        static root =>
            root.WordStrengthManager.TimeRemainingSeconds > 0
            || root.WatchToEarnUIManager.IsOwed(WatchToEarnSurfacingPoint.WordStrengthMeter)
                ? 1
                : 0,
        static (call, player) => CountFilms(call, player, WatchToEarnSurfacingPoint.WordStrengthMeter)
    );

    /// <summary>One more when the last one is made.</summary>
    public static readonly Belonging MovesMore = new(
        "moves more",
        static root => root.GamesManager.AllGames.Sum(static game => game.GameData.NumOfDesperateBuyUses ?? 0),
        static (call, player) => GamesOf(call, player).Sum(static game => game.Data.NumOfDesperateBuyUses ?? 0)
    );

    public static readonly Belonging Nudges = new(
        "nudges",
        static root => root.GamesManager.AllGames.Count(static game => game.IsNudged),
        static (call, player) => GamesOf(call, player).Count(static game => game.Data.NudgedTimestamp > game.LastAction)
    );

    /// <summary>His other devices hide them too.</summary>
    public static readonly Belonging HiddenGames = new(
        "hidden games",
        static root => root.GamesManager.AllGames.Count(static game => game.IsHiddenByUser),
        static (call, player) =>
            call.Data.Number(
                $"""
                select json_array_length(content, '$."Screen.GamesList".hiddenGames') from documents
                where player = {player.Value} and name = 'ClientData'
                """
            ) ?? 0
    );

    public static readonly Belonging Games = new(
        "games",
        static root => root.GamesManager.AllGames.Count,
        static (call, player) => call.Data.Number($"select count(*) from seats where player = {player.Value}") ?? 0
    );

    public static readonly Belonging EndedGames = new(
        "ended games",
        static root => root.GamesManager.AllGames.Count(static game => game.IsGameOver),
        static (call, player) =>
            call.Data.Number(
                $"select count(*) from games join seats on game = id where player = {player.Value} and is_over"
            ) ?? 0
    );

    private static int CountIce(GameDataModel game) =>
        game.ExtraRules?.Sum(static rule => rule.TileFreezeRule?.TileFreezeInfo?.Count ?? 0) ?? 0;

    private static long CountFilms(Call call, HqxId player, WatchToEarnSurfacingPoint place) =>
        call.Data.Number(
            $"select count(*) from seen_scenes where player = {player.Value} and surface = {place.ToString()}"
        ) ?? 0;

    private static IEnumerable<StoredGame> GamesOf(Call call, HqxId player) =>
        call
            .Data.All($"select game from seats where player = {player.Value}", static row => row.GetInt64(0))
            .Select(game => call.Feature<GameStore>().Find(call, game)!);
}
