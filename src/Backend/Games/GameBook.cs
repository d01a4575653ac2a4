using Brisko.Core.QLogger;
using Lexaloo.Common.Time;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>How games begin, go on and end, whoever plays: a person or a practice partner.</summary>
internal sealed class GameBook : IBackendFeature
{
    private const string EndTask = "games.end";
    private const string ExpiryTask = "games.expire";
    private const string Topic = "hqx|lxo-game-message";
    private const int MostInvitations = 5;

    // A client tells of the end itself, unless it is gone.
    private static readonly TimeSpan Silence = TimeSpan.FromSeconds(5);

    /// <summary>Whoever has begun a game earlier and isn't there may have left it, and the other would wait for him.</summary>
    private static readonly TimeSpan SameMoment = TimeSpan.FromMinutes(1);

    public void Map(Routes routes)
    {
        routes.Due(EndTask, EndAfterSilence);
        routes.Due(ExpiryTask, Expire);
    }

    /// <param name="game">None after a refusal.</param>
    public Reply? Open(Call call, HqxId player, HqxId opponent, CreateGameParams request, out StoredGame? game)
    {
        game = null;
        if (call.Data.Number($"select 1 from players where id = {opponent.Value}") == null)
            return Reply.Refuse(404, "There is no such player.");
        if (FindSame(call, player, opponent, request) is { } same)
        {
            game = same;
            return null;
        }
        return RefuseAnother(call, player, opponent) ?? Create(call, player, opponent, request, out game);
    }

    /// <summary>Both have asked for the same game, or one of them on two devices, and sit down at one board.</summary>
    /// <returns>Null when there is none yet.</returns>
    private static StoredGame? FindSame(Call call, HqxId player, HqxId opponent, CreateGameParams request)
    {
        if (Blocks.AreApart(call, player, opponent))
            return null;
        var store = call.Feature<GameStore>();
        if (
            request.PreviousGameId is { } previous
            && store.FindRematch(call, previous, player, opponent) is { } rematch
        )
            return rematch;
        // A game from before doesn't follow the last one, and the other wouldn't be led to it.
        var earliest = request.PreviousGameId is { } last ? store.Find(call, last)?.LastAction ?? 0 : 0;
        var data = CreationData.Of(request.Game?.GameData ?? new());
        var kind = store.KindOf(request.CreateType ?? "", data);
        if (store.FindInvitation(call, by: opponent, to: player, IsSame) is not { } game)
            return null;
        MatchOfTheDay.Note(call, player, game);
        store.Save(call, game);
        PushElsewhere(call, [], NewsOfGames);
        return game;

        // A guest invites a player once, however many devices ask for it. Others were suggested to each other, or have had
        // the same thought at the same moment, each perhaps in his own language: then the first one's holds.
        bool IsSame(StoredGame invitation) =>
            GuestVisits.IsGuest(call, opponent)
            || Suggestions.AreSame(request.CreateType, invitation.CreateType)
            || ArePeople(player, opponent)
                && invitation.Moves.Count == 0
                && invitation.Created >= earliest
                && invitation.Kind == kind
                && (
                    Math.Abs(call.Unix - invitation.Created) < SameMoment.TotalSeconds
                    || call.IsOnline(opponent) && invitation.Language == data.GameLang.Value
                );
    }

    private static Reply? RefuseAnother(Call call, HqxId player, HqxId opponent)
    {
        if (!GameStore.IsSoloOpponent(call, opponent) && HasTooManyGames(call, player))
            return Reply.Refuse(412, "The player has too many games.");
        if (HasTooManyGames(call, opponent))
            return Reply.Refuse(409, "The opponent has too many games.");
        if (Restrictions.IsLocked(call, opponent))
            return Reply.Refuse(409, "The opponent can't play now.");
        return ArePeople(player, opponent) && CountInvitations(call, player, opponent) >= MostInvitations
            ? Reply.Refuse(409, "The opponent hasn't answered yet.")
            : null;
    }

    private Reply? Create(Call call, HqxId player, HqxId opponent, CreateGameParams request, out StoredGame? game)
    {
        game = null;
        var (store, isBetweenPeople) = (call.Feature<GameStore>(), ArePeople(player, opponent));
        var sent = request.Game?.GameData ?? new GameDataModel();
        var data = CreationData.Of(sent);
        var createType = request.CreateType ?? "Unknown";
        if (!CreationData.IsShort(createType) || !CreationData.IsShort(data.PracticePartnerAutostartContentIdentifier))
            return Reply.Refuse(400);
        // Only a practice partner can be made to begin.
        HqxId[] players = request.SwapCreator == true && !isBetweenPeople ? [opponent, player] : [player, opponent];
        // Between people nobody chooses the tiles.
        long seed = (isBetweenPeople ? null : request.RandomSeed) ?? call.Shuffles.Next();
        if (
            data.PracticePartnerFH == true
            && Partners.Has(opponent)
            && FavourableHand.Find(call, players, player, data) is var (better, word)
        )
            (seed, data.StartingTileRackWord) = (better, word);
        else if (store.KindOf(createType, data) is ClassicGame)
            seed = FavourableHand.FindFair(call, players, data, seed);
        var begun = store.Add(call, createType, players, seed, data, request.PreviousGameId);
        if ((begun.Kind.Begin(call, begun, sent) ?? call.Tell(new GameCreated(begun))) is { } refusal)
            return refusal;
        store.Save(call, begun);
        AwaitExpiry(call, begun);
        game = begun;
        PushElsewhere(call, [opponent], NewsOfGames);
        return null;
    }

    /// <summary>Checks a move and keeps it.</summary>
    /// <param name="endsGame">Whether the game ends with it at once, if it is over.</param>
    /// <returns>What is wrong with it; null when it counts.</returns>
    public Reply? Play(Call call, StoredGame game, MoveData move, bool endsGame = false)
    {
        if ((move.IsGameOver || move.IsDraw) && game.Kind.EndOf(call, game) > call.Now)
            return Reply.Refuse(422, "the game may not end yet");
        var referee = Referee.Of(call.Options.Content, game, game.Kind.ViewerOf(game, move.UserId));
        if (referee.Play(move, out var record) is { } problem)
        {
            Log<GameBook>.Warn("Move {0} of game {1} was refused: {2}.", move.MoveIndex, game.Id, problem);
            return Reply.Refuse(422, problem);
        }
        record.UserId = move.UserId;
        record.MoveIndex = game.Moves.Count;
        Keep(call, game, move, record);
        var isEnd = record.IsResign || record.IsDecline || record.IsGameOver || record.IsDraw;
        var squares = referee.Squares;
        // Who ends a game adds nothing: its last turn may still be the other's.
        if (!isEnd && game.Kind.AddTo(call, game, record, referee))
        {
            referee = Referee.Of(call.Options.Content, game with { Moves = [.. game.Moves, record] }, move.UserId);
            record.Points = referee.Simulation.LastTurnMoveHistory?.Score ?? record.Points;
        }
        game.IsOver = isEnd;
        call.Feature<GameStore>().Add(call, game, record);
        // Who was invited into a game that was given up at once has none any more.
        PushElsewhere(
            call,
            game.Players.Where(player => player != call.Player),
            isEnd && game.Moves.Count == 1 && !Partners.Has(move.UserId) ? NewsOfGames : NewsOfMove(game)
        );
        if (isEnd)
            return TellEnd(call, game, referee);
        if (referee.Simulation.LastTurnMoveHistory is { } facts)
        {
            var news = new MoveStored(game, record.UserId, record, facts, squares, referee.Simulation.IsGameOverState);
            if (call.Tell(news) is { } refusal)
                return refusal;
        }
        if (game.Kind.HasEnded(call, game))
            return End(call, game, referee);
        if (!referee.Simulation.IsGameOverState)
            return null;
        var end = game.Kind.EndOf(call, game);
        if (endsGame && end <= call.Now)
            return End(call, game, referee);
        AwaitEnd(call, game, end);
        return null;
    }

    /// <summary>Ends a game that its rules say is over, as soon as its mode allows it.</summary>
    public Reply? EndIfOver(Call call, StoredGame game)
    {
        var referee = Referee.Of(call.Options.Content, game, game.Kind.ViewerOf(game, game.Players[0]));
        if (game.IsOver || !referee.Simulation.IsGameOverState)
            return null;
        if (game.Kind.EndOf(call, game) is var end && end <= call.Now)
            return End(call, game, referee);
        AwaitEnd(call, game, end);
        return null;
    }

    /// <summary>
    /// Ends a game in a player's name, who hasn't done so in time. Whoever has never moved in it has declined it.
    /// </summary>
    public Reply? GiveUp(Call call, StoredGame game, HqxId player)
    {
        var code = game.HasMoved(player) ? BoardConstants.MetaMoveResign : BoardConstants.MetaMoveDeclineInvite;
        return Play(
            call,
            game,
            new MoveData
            {
                UserId = player,
                FromX = code,
                FromY = code,
                ToX = code,
                ToY = code,
            }
        );
    }

    /// <summary>Keeps what the player has done within his turn.</summary>
    public static void AddStep(Call call, StoredGame game, PartialMoveData step, UseInventoryItemResponse answer)
    {
        var data = game.Data;
        data.IntermediateState = new IntermediateStateModel
        {
            UserId = call.Player,
            MoveIndex = game.Moves.Count,
            PartialMoves = [.. data.IntermediateState?.PartialMoves ?? [], step],
        };
        call.Feature<GameStore>().Save(call, game);
        PushElsewhere(call, [], NewsOfGames);
        answer.GameData = new UseInventoryItemGameDataResponse
        {
            GameId = game.Id,
            GameVersion = (int)(data.GameVersion ?? 0),
            IntermediateState = data.IntermediateState,
        };
    }

    /// <summary>What a used helper means for the mode of its game.</summary>
    public Reply? HearOfUse(Call call, UseInventoryItemParams use, UseInventoryItemResponse answer)
    {
        if (call.Feature<GameStore>().Find(call, use.GameId) is not { } game || !game.Players.Contains(call.Player))
            return null;
        // The turn that it was to help in never came about.
        if (game.IsOver && use.Data?.MoveIndex >= game.Moves.Count - 1)
            return Reply.Refuse(409, "the game is over");
        if (game.Kind.AnswersWithData)
            answer.GameData = new UseInventoryItemGameDataResponse
            {
                GameId = game.Id,
                GameCreateType = game.CreateType,
                GameLang = game.Data.GameLang.BackingValue,
                GameVersion = (int)(game.Data.GameVersion ?? 0),
                IntermediateState = game.Data.IntermediateState,
                VadevIdeveData = game.Data.VadevIdeveData,
            };
        return !game.IsOver && game.Kind.HasEnded(call, game)
            ? End(call, game, Referee.Of(call.Options.Content, game, game.Kind.ViewerOf(game, game.Players[0])))
            : null;
    }

    private static bool ArePeople(HqxId one, HqxId other) => !Partners.Has(one) && !Partners.Has(other);

    private static bool HasTooManyGames(Call call, HqxId player) =>
        !Partners.Has(player) && GameStore.ChosenBy(call, player).Count > call.Setting("MaxActiveGamesForCreate", 50);

    /// <summary>
    /// Into games in which the other hasn't moved yet, and into those of the last day that were given up before he could.
    /// </summary>
    private static long CountInvitations(Call call, HqxId player, HqxId opponent) =>
        call.Data.Number(
            $"""
            select count(*) from seats as own join games on id = own.game join seats as others using (game)
            where own.player = {player.Value} and own.seat = 0 and others.player = {opponent.Value}
                and own.ended > {call.Unix - TimeUtils.DayInSeconds}
                and moves < 2 and (not is_over or abs(created - {call.Unix}) < {TimeUtils.DayInSeconds})
            """
        ) ?? 0;

    /// <summary>What the simulation doesn't know of a move stays as it was sent.</summary>
    private static void Keep(Call call, StoredGame game, MoveData sent, MoveData record)
    {
        var steps = game.Data.IntermediateState?.PartialMoves;
        var sticker = sent.Data?.StickerIdentifier;
        if (!Stickers.Has(call, sent.UserId, sticker))
            sticker = null;
        record.Data =
            sticker == null && steps == null
                ? null
                : new MoveSubData { StickerIdentifier = sticker, PartialMoves = steps };
        game.Data.IntermediateState = null;
    }

    /// <summary>
    /// The device that has just asked isn't told: overtaking the answer to a move, that would spoil the game there.
    /// </summary>
    internal static void PushElsewhere(Call call, IEnumerable<HqxId> others, object news)
    {
        call.Push(others, Topic, news);
        call.PushElsewhere(Topic, news);
    }

    /// <summary>Has clients ask for their games.</summary>
    internal static object NewsOfGames => new { @event = HubletHqxGameMessageResponse.GameAddEvent };

    private static object NewsOfMove(StoredGame game) =>
        new { @event = HubletHqxGameMessageResponse.MoveAddEvent, data = new { move = game.Moves[^1] } };

    private static Reply? End(Call call, StoredGame game, Referee referee)
    {
        var move = referee.End();
        move.UserId = game.Players[Math.Max(game.Moves.Count - 1, 0) % game.Players.Count];
        move.MoveIndex = game.Moves.Count;
        game.IsOver = true;
        call.Feature<GameStore>().Add(call, game, move);
        call.Push(game.Players, Topic, NewsOfMove(game));
        return TellEnd(call, game, referee);
    }

    private static Reply? TellEnd(Call call, StoredGame game, Referee referee)
    {
        var last = game.Moves[^1];
        var isGivenUp = last.IsResign || last.IsDecline;
        var winner = isGivenUp ? game.OpponentOf(last.UserId) : new HqxId(last.IsDraw ? 0 : last.ToX);
        int[] scores = [.. game.Players.Select((_, seat) => referee.Simulation.GetScoreForPlayer(seat))];
        return call.Tell(new GameEnded(game, winner, scores, isGivenUp));
    }

    private static void AwaitEnd(Call call, StoredGame game, DateTimeOffset end)
    {
        var silence = call.Now + Silence;
        call.Later(end > silence ? end : silence, EndTask, new { game = game.Id });
    }

    private void EndAfterSilence(Call call)
    {
        if (FindRunning(call) is { } game)
            EndIfOver(call, game);
    }

    /// <summary>Who has let the time pass has resigned. A guest has left by then, and nobody could go on with him.</summary>
    private void Expire(Call call)
    {
        Restrictions.EndLocks(call);
        if (FindRunning(call) is not { } game)
            return;
        if (AwaitExpiry(call, game))
            return;
        var guest = game.Players.FirstOrDefault(player => GuestVisits.IsGuest(call, player));
        GiveUp(call, game, guest.IsEmpty() ? game.PlayerToMove : guest);
    }

    private static StoredGame? FindRunning(Call call) =>
        call.Feature<GameStore>().Find(call, (long)call.Question.ReadObject()["game"]!) is { IsOver: false } game
            ? game
            : null;

    /// <returns>False when the time is over.</returns>
    private static bool AwaitExpiry(Call call, StoredGame game)
    {
        if (game.Kind.PatienceOf(call, game) is not { } patience)
            return true;
        // Whoever has blocked the other can't go on, nor who may not play. The whole time is left when they can.
        var last =
            Blocks.AreApart(call, game) || game.Players.Any(player => Restrictions.IsLocked(call, player))
                ? call.Now
                : DateTimeOffset.FromUnixTimeSeconds(Math.Max(game.LastAction, game.RestedUntil));
        // A start after weeks first does what was due before later moves, and the game ends at its own time.
        if (last + patience <= call.Due)
            return false;
        call.Later(last + patience, ExpiryTask, new { game = game.Id });
        return true;
    }
}
