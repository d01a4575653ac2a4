/*
 * Keeps games in memory and answers the app's requests for them as a server would. Start registers
 * the answers with the test app and logs the player in; from then on the routes for games and
 * moves read and change one dictionary, which a test can also change directly. Moves posted by the
 * app and moves played by the test both go through the private Add, which numbers them and passes
 * the turn. Games leave as JSON text, so the app never shares objects with this state.
 */
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Tests.Game;

/// <summary>
/// The back end's side of the player's games, and the opponent's. It outlives the app, so that a test can end the app and
/// start it again.
/// </summary>
internal sealed class ScriptedGames
{
    public static readonly HqxId Opponent = new(700002);

    /// <summary>
    /// Sorted by id, so that Create can take the last key plus one as a free id.
    /// </summary>
    private readonly SortedDictionary<long, GameResponse> _games = [];
    private readonly List<long> _resting = [];
    /// <summary>
    /// Accepted moves by idempotency key. They are the same objects as in the games' move lists.
    /// </summary>
    private readonly Dictionary<string, MoveData> _taken = [];
    /// <summary>
    /// Shared by all games and raised before use: the first move gets 101, and a later move has a
    /// greater id whatever its game. The filters by "since" rely on that.
    /// </summary>
    private long _lastMoveId = 100;
    private HqxId _player;

    /// <summary>Answers in the place of the back end; none for it to answer as it should.</summary>
    public Func<QSRRequest, (int Status, string Text)?>? Instead { get; set; }

    /// <summary>The moves that were played here, each as "player's id: text".</summary>
    public string[] MovesOf(long gameId) => [.. _games[gameId].Moves!.Select(move => $"{move.UserId}: {move.Text}")];

    /// <summary>
    /// The live record and not a copy: what a test changes in it, the app is told next time.
    /// </summary>
    public GameResponse this[long gameId] => _games[gameId];

    /// <summary>Starts the app, logs the player in and waits for the games.</summary>
    public void Start(TestApp app)
    {
        // Registered before the log-in, which may already ask for them.
        Answer(app);
        app.Get<MovesManager>();
        _player = app.Play();
        // Games added before the player was known get their creator, turn and movers only now.
        foreach (var game in _games.Values)
            AddPlayers(game);
        app.Until(() => app.Get<UserManager>().HasCurrentUser.Value);
    }

    /// <summary>
    /// The words are played in turn, beginning with the player: one word leaves the opponent to
    /// move, two leave the player.
    /// </summary>
    public void Add(long gameId, params string[] words)
    {
        var game = new GameResponse
        {
            Id = gameId,
            CreateType = nameof(GameCreateType.Rematch),
            CreatedAtTimestamp = TimeUtils.ServerUnix(),
            RandomSeed = gameId,
            Moves = [],
            GameData = new() { GameVersion = 1 },
        };
        _games[gameId] = game;
        // Has to come before the words, since Play takes the mover of even moves from the game's
        // creator.
        AddPlayers(game);
        foreach (var word in words)
            Play(gameId, word);
    }

    public void Remove(long gameId) => _games.Remove(gameId);

    /// <summary>Until it is added again.</summary>
    public void Rest(long gameId)
    {
        // The game is no longer listed or found, but its id is told among the resting ones.
        Remove(gameId);
        _resting.Add(gameId);
    }

    public void Add(GameResponse game)
    {
        // Replaces a game with the same id. Its players and turn stay as given until the next
        // Start.
        _games[game.Id!.Value] = game;
        _resting.Remove(game.Id.Value);
    }

    /// <summary>Whoever's turn it is plays here, on another device.</summary>
    public MoveData Play(long gameId, string word)
    {
        var game = _games[gameId];
        // Even indexes are the creator's and odd ones the opponent's, so the third word, at index
        // 2, is the player's again.
        var index = game.Moves!.Count;
        // The squares and points only follow the word's length and aren't checked against a board:
        // a word of 3 letters goes from 7,7 to 10,7 for 3 points.
        return Add(
            game,
            new()
            {
                GameId = gameId,
                UserId = index % 2 == 0 ? game.CreatedByUserId : Opponent,
                MoveIndex = index,
                FromX = 7,
                FromY = 7,
                ToX = 7 + word.Length,
                ToY = 7,
                Text = word,
                Words = [word],
                Points = word.Length,
            }
        );
    }

    /// <summary>Tells the app of a move at once.</summary>
    public static void Push(MoveData move) =>
        GameEventBus.Instance.Dispatch(
            new GameMessageReceivedHubletEvent(
                new() { GameEvent = HubletHqxGameMessageResponse.MoveAddEvent, Data = new(Copy(move)) }
            )
        );

    /// <summary>
    /// The routes for games and moves ask Instead first; if it is unset or returns null, the answer
    /// comes from the state at the time of the request, so what a test changes after Start still
    /// counts.
    /// </summary>
    private void Answer(TestApp app)
    {
        app.Answers.Answer("get_blocked_list", "{}");
        app.Answers.Answer("get_user_data", "{}");
        app.Answers.Answer("post_users_presence", "{}");
        app.Answers.Answer("get_pellow_stats", "{}");
        app.Answers.Answer("get_users_matching_hqxids", request =>
            (
                200,
                $"[{string.Join(',', request.Parameters!["hqx_ids"]!.Split(',').Select(id => $$"""{"id":{{id}},"name":"Ben"}"""))}]"
            )
        );
        app.Answers.Answer("get_games", request =>
            Instead?.Invoke(request) ?? AllGames(long.Parse(request.Parameters?["moves_since"] ?? "0"))
        );
        // Ids that aren't among the games are left out of the answer instead of failing it.
        app.Answers.Answer("get_games_show_multiple", request =>
            Instead?.Invoke(request)
            ?? Text(
                request.Parameters!["game_ids"]!
                    .Split(',')
                    .Select(long.Parse)
                    .Where(_games.ContainsKey)
                    .Select(id => Tell(_games[id], 0))
            )
        );
        app.Answers.Answer("post_games", request =>
            Instead?.Invoke(request)
            ?? Create(LexaJsonSerializer.ReadResponse<CreateGameParams>(app.Answers.Bodies("post_games")[^1])!)
        );
        app.Answers.Answer("post_moves", request => Instead?.Invoke(request) ?? Take(request));
    }

    /// <param name="since">The last move that the app has.</param>
    public (int Status, string Text) AllGames(long since = 0)
    {
        var yours = _games
            .Values.Where(game => game.CurrentMoveUserId == _player)
            .Select(game => game.Id!.Value)
            .ToList();
        // With a since of 105, a game whose last move is 105, or which has no moves, is missing
        // from Games. Its id is still in ServerGameIds and in one of the two turn lists, since
        // those are built from all games.
        return Text(
            new FetchGamesResponse
            {
                Games =
                [
                    .. _games
                        .Values.Where(game => since == 0 || game.Moves!.Exists(move => move.Id > since))
                        .Select(game => Tell(game, since)),
                ],
                User = new()
                {
                    Id = _player,
                    RestingServerGameIds = _resting,
                    ServerGameIds = [.. _games.Keys],
                    YourTurnServerGameIds = yours,
                    TheirTurnServerGameIds = [.. _games.Keys.Except(yours)],
                },
            }
        );
    }

    private (int Status, string Text) Create(CreateGameParams created)
    {
        // Without games the last key counts as 0, so the first id is 1; after games 3 and 8 comes
        // 9.
        var id = _games.Keys.LastOrDefault() + 1;
        Add(id);
        _games[id].CreateType = created.CreateType;
        return Text(Tell(_games[id], 0));
    }

    /// <summary>The same request again gets the same answer.</summary>
    public (int Status, string Text) Take(QSRRequest request)
    {
        var move = ((MoveCreateParams)request.Data!).Move!;
        var game = _games[move.GameId];
        // Has to come before the check of the index: a move sent again is already in the game, so
        // its index is below the count and it would get a 409 instead of its first answer.
        if (_taken.TryGetValue(request.IdempotencyKey!, out var earlier))
            return Text(new MoveCreateResponse { Move = earlier });
        // A game with 4 moves takes only index 4 next. A refused move leaves nothing behind, so
        // its key can be used again.
        if (move.MoveIndex != game.Moves!.Count)
            return (409, """{"error":"not your turn"}""");
        var taken = Add(
            game,
            new()
            {
                GameId = move.GameId,
                UserId = move.UserId,
                MoveIndex = move.MoveIndex,
                FromX = move.FromX,
                FromY = move.FromY,
                ToX = move.ToX,
                ToY = move.ToY,
                Text = move.Text,
                Words = move.Words?.Split(','),
                Points = move.Points,
                BoardChecksum = move.BoardChecksum,
                Data = move.PartialMoves is null ? null : new() { PartialMoves = [.. move.PartialMoves] },
            }
        );
        _taken[request.IdempotencyKey!] = taken;
        return Text(new MoveCreateResponse { Move = taken });
    }

    /// <summary>
    /// Keeps the count and the turn in step with the list of moves: after the opponent's move it is
    /// the creator's turn, after any other the opponent's.
    /// </summary>
    private MoveData Add(GameResponse game, MoveData move)
    {
        move.Id = ++_lastMoveId;
        move.CreatedAt = TimeUtils.ServerDateTime().ToString("yyyy-MM-ddTHH:mm:ssZ");
        game.Moves!.Add(move);
        game.MovesCount = game.Moves.Count;
        game.CurrentMoveUserId = move.UserId == Opponent ? game.CreatedByUserId : Opponent;
        return move;
    }

    /// <summary>
    /// Works out the turn and the movers from the count and the indexes and not from the ids
    /// already there, so it can run again once the player's id is known.
    /// </summary>
    private void AddPlayers(GameResponse game)
    {
        game.CreatedByUserId = _player;
        game.CurrentMoveUserId = game.MovesCount % 2 == 0 ? _player : Opponent;
        game.Users = [new() { Id = _player }, new() { Id = Opponent, Name = "Ben" }];
        foreach (var move in game.Moves!)
            move.UserId = move.MoveIndex % 2 == 0 ? _player : Opponent;
    }

    /// <summary>
    /// Drops the moves that the app has: of 101 to 104, a since of 102 leaves 103 and 104. This
    /// needs the copy, as RemoveAll would otherwise take them out of the stored game.
    /// </summary>
    private static GameResponse Tell(GameResponse game, long since)
    {
        var told = Copy(game);
        told.Moves!.RemoveAll(move => move.Id <= since);
        return told;
    }

    /// <summary>
    /// A round trip through JSON, so the copy shares no objects with the record.
    /// </summary>
    private static T Copy<T>(T record) => LexaJsonSerializer.ReadResponse<T>(Text(record).Text)!;

    private static (int Status, string Text) Text(object? record) =>
        (200, JsonConvert.SerializeObject(record, LexaJsonSerializer.ServerResponseSettings));
}
