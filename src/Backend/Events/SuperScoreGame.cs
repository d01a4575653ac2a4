/*
 * Sets up a game of the event and says when it ends. Begin checks that the event runs and that no
 * person in the game has too many others, then draws a board and writes the move limit, the time
 * limits and the configuration into the game's data. HasEnded and PatienceOf read these stored
 * values, so a game that has begun keeps its limits even if the rules change. Moves are handed to
 * SuperScoreMove.
 */
using System.Globalization;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A short game on a board with surprises, during the event of that name.</summary>
internal sealed class SuperScoreGame : GameKind
{
    // Clients ask with the first, and know the game by the second.
    private const string AskedPrefix = "VadevIdeve";
    private const string ToldPrefix = "vadev_ideve";

    public override GameType Type => GameType.VadevIdeve;

    public override bool AnswersWithData => true;

    /// <summary>
    /// Both spellings have to match, because Begin stores the create type with the second prefix in
    /// place of the first.
    /// </summary>
    public override bool Is(string createType, GameDataModel data) =>
        createType.StartsWith(AskedPrefix, StringComparison.Ordinal)
        || createType.StartsWith(ToldPrefix, StringComparison.Ordinal);

    /// <summary>
    /// Null means that the game may begin; any other reply refuses it. The checks come before the
    /// first change to the game, so a refused one is left as it was.
    /// </summary>
    public override Reply? Begin(Call call, StoredGame game, GameDataModel sent)
    {
        var rules = SuperScore.Rules(call);
        if (EventCalendar.FindNow(call, ChallengeType.VadevIdeveChallenge) is not { } running)
            return Refuse("vadevideve_event_over");
        // The new game is left out of the count, so with a limit of 5, five others are too many
        // and four are not. The answer depends on whose limit is reached: the caller's own gives
        // 412, another player's 409 with a code.
        foreach (var player in game.Players.Where(static player => !Partners.Has(player)))
            if (SuperScore.CountRunning(call, player, except: game.Id) >= rules.MostGames)
                return player == call.Player
                    ? Reply.Refuse(412, "The player has too many games.")
                    : Refuse("vadevideve_invite_limit_reached");

        var boards = call.Options.Content.Rows<SuperScoreBoard>();
        var layout = boards[call.Shuffles.Next(boards.Count)].ToLayout();
        var data = game.Data;
        data.Board = new BoardLayout { Layout = layout };
        // The limit is for the moves of both players together: 5 each give 10. HasEnded reads the
        // first of the extra rules, so this one must stay in front. Without it the comparison with
        // null is false, and the game wouldn't end by its number of moves.
        data.ExtraRules = [new() { MoveCountGameOverRule = new() { MoveCount = 2 * rules.Moves } }];
        // The variables hold hours and the data seconds, so 48 becomes 172800.
        data.VadevIdeveGameInviteTimeLimit = SecondsOf(call, "playback_time_game_invite");
        data.VadevIdeveGameMoveTimeLimit = SecondsOf(call, "playback_time_move_playback");
        data.VadevIdeveData = new()
        {
            VadevIdeveEventId = running.Id,
            SuperAbilityProgress = new(),
            Configuration = Configure(rules, layout),
        };
        // Swaps the prefix and keeps the rest: VadevIdeveRandom, say, becomes vadev_ideve_Random.
        var createType = ToldPrefix + "_" + game.CreateType[AskedPrefix.Length..];
        call.Data.Run($"update games set create_type = {createType} where id = {game.Id}");
        return null;
    }

    public override bool AddTo(Call call, StoredGame game, MoveData move, Referee referee) =>
        new SuperScoreMove(call, game, move, referee).Add();

    /// <summary>
    /// The limit for invitations holds until two moves are made, and from then on the one for
    /// moves. A missing limit gives a span of zero, not null.
    /// </summary>
    public override TimeSpan? PatienceOf(Call call, StoredGame game) =>
        TimeSpan.FromSeconds(
            (game.Moves.Count < 2 ? game.Data.VadevIdeveGameInviteTimeLimit : game.Data.VadevIdeveGameMoveTimeLimit)
                ?? 0
        );

    /// <summary>Clients don't know yet what lay under the last tiles.</summary>
    public override bool HasEnded(Call call, StoredGame game) =>
        game.Moves.Count >= game.Data.ExtraRules?[0].MoveCountGameOverRule?.MoveCount;

    /// <summary>
    /// The layout is read by rows, so y comes before x. It serves only to find the mystery squares,
    /// and an empty one gives no coordinates, as SuperScore needs when it describes the event
    /// without a board.
    /// </summary>
    public static VadevIdeveConfiguration Configure(SuperScoreRules rules, int[][] layout) =>
        new()
        {
            SuperAbility = new()
            {
                MaxPointsToActivate = SuperScore.FullMeter,
                TilesBoostedCount = rules.FlashTiles,
                BoostedPoints = rules.FlashPoints,
                GoalHookPoints = new()
                {
                    MovesPlayed = rules.MeterForMove,
                    BonusTiles = rules.MeterForSquare,
                    PowerUp = rules.MeterForHelper,
                },
            },
            MysteryTile = new()
            {
                FtueCoords =
                [
                    .. from y in Enumerable.Range(0, layout.Length)
                    from x in Enumerable.Range(0, layout[y].Length)
                    where layout[y][x] == (int)Simulation.Board.BoardBonusTileType.BoardBonusMysteryTile
                    select new FTUECoords { X = x, Y = y },
                ],
            },
            PowerfulTile = new() { BoostedPoints = rules.TilePoints },
            PointsPlus = new() { BoostedPoints = rules.SquarePoints },
            FireTile = new()
            {
                BoostedPoints = rules.HotPoints,
                TilesBoostedCount = rules.HotTiles,
                MaxTurnsBoosted = rules.HotMoves,
            },
        };

    /// <param name="variable">Holds hours.</param>
    private static int SecondsOf(Call call, string variable) =>
        3600
        * int.Parse(
            call.Options.Content.Experiments["lxo3_vadev_ideve"].Variables[variable],
            CultureInfo.InvariantCulture
        );

    /// <summary>
    /// The same code goes out under both names, as the error's code and as its reason.
    /// </summary>
    private static Reply Refuse(string code) => Reply.Refuse(409, new { error_code = code, reason = code });
}
