using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Words;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Notes what is worth counting of each word and each finished game.</summary>
internal sealed class PlayFacts : IBackendFeature
{
    // The words that the better practice partners know.
    private const int CommonWords = 1;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table plays (
                    player integer not null,
                    opponent integer not null,
                    game integer not null,
                    time integer not null,
                    points integer not null,
                    words text not null,
                    tiles integer not null,
                    dl integer not null,
                    tl integer not null,
                    dw integer not null,
                    tw integer not null
                );
                create index plays_by_player on plays (player, time);
                create index plays_by_opponent on plays (opponent, player);
                create table played_words (
                    player integer not null,
                    word text not null,
                    length integer not null,
                    is_scarce integer not null,
                    primary key (player, word)
                ) without rowid;
                create table results (
                    player integer not null,
                    opponent integer not null,
                    game integer not null,
                    time integer not null,
                    score integer not null,
                    other_score integer not null,
                    outcome integer not null,
                    primary key (player, game)
                ) without rowid;
                """,
            "alter table plays add letters text not null default ''",
            // Games that ended with the second player's first turn. They counted once.
            "delete from results where game in (select id from games where moves = 2)",
            "alter table results add is_whole integer not null default 1",
            // Games of few moves.
            """
                update results set is_whole = 0 where game in (
                    select id from games where create_type in ('FastSoloSeries', 'LegendaryLadder')
                )
                """,
            // What is asked of one opponent is found without all others.
            """
                create index plays_of_pair on plays (player, opponent, time);
                drop index plays_by_opponent;
                create index plays_against on plays (opponent, time);
                create index results_of_pair on results (player, opponent, time);
                """,
            PlayDays.Schema,
            // New guests can be made without end, so what all of them keep has its bounds.
            """
                create view new_guests as
                    select id from accounts
                    where email is null and not exists (select 1 from plays where player = accounts.id)
                """,
            PlayerRecord.Schema,
            PairDays.Schema,
        ];

    public void Map(Routes routes)
    {
        routes.On<MoveStored>(Note);
        routes.On<GameEnded>(Note);
    }

    /// <summary>How a finished game ended for the asking player: his own points, then the other's.</summary>
    public static long[]? ScoresOf(Call call, long game) =>
        call
            .Data.All(
                $"select score, other_score from results where player = {call.Player.Value} and game = {game}",
                row => new[] { row.GetInt64(0), row.GetInt64(1) }
            )
            .SingleOrDefault();

    /// <summary>A player's words in some time, in seconds of Unix time.</summary>
    public static List<PlayerRecord.Play> PlaysOf(Call call, HqxId player, long since, long until) =>
        call.Data.All(
            $"""
            select opponent, game, time, points, words, tiles, dl, tl, dw, tw, letters from plays
            where player = {player.Value} and time >= {since} and time < {until} order by time, rowid
            """,
            row => new PlayerRecord.Play(
                new HqxId(row.GetInt64(0)),
                row.GetInt64(1),
                row.GetInt64(2),
                row.GetInt32(3),
                row.GetString(4).Split(','),
                row.GetInt32(5),
                new Squares(row.GetInt32(6), row.GetInt32(7), row.GetInt32(8), row.GetInt32(9)),
                row.GetString(10)
            )
        );

    /// <summary>Guests can be made without end. Who has an address or has laid a word is none of them.</summary>
    public static bool IsNewGuest(Call call, HqxId player) =>
        call.Data.Number($"select 1 from new_guests where id = {player.Value}") != null;

    /// <summary>Whether he has ever laid so many words.</summary>
    public static bool HasPlayed(Call call, HqxId player, int least = 1) =>
        call.Data.Number($"select 1 from plays where player = {player.Value} limit 1 offset {least - 1}") != null;

    public static bool HasPlayedPartner(Call call, HqxId player) =>
        call.Data.Number(
            $"select 1 from plays where player = {player.Value} and opponent between {Partner.FirstId} and {Partner.LastId}"
        ) != null;

    /// <returns>When the player has last laid a word against this opponent.</returns>
    public static long? LastTime(Call call, HqxId player, HqxId opponent) =>
        call.Data.Number($"select max(time) from plays where player = {player.Value} and opponent = {opponent.Value}");

    /// <summary>Opponents keep what they have reached, and how it compares.</summary>
    public void Forget(Call call, HqxId player)
    {
        PlayDays.Forget(call, player);
        PairDays.Forget(call, player);
        call.Data.Run($"delete from plays where player = 0 and opponent = {player.Value}");
        call.Data.Run($"update plays set player = 0, words = '' where player = {player.Value}");
        call.Data.Run($"delete from played_words where player = {player.Value}");
        call.Data.Run($"delete from results where player = {player.Value}");
        call.Data.Run($"delete from records where player = {player.Value}");
    }

    private static void Note(Call call, MoveStored news)
    {
        if (news.Facts.Words is not { Count: > 0 } words)
            return;
        var play = new PlayerRecord.Play(
            news.Game.OpponentOf(news.Player),
            news.Game.Id,
            call.Unix,
            news.Facts.Score,
            [.. words],
            news.Facts.PieceMoves.Count,
            new Squares(
                Count(BoardBonusTileType.BoardBonusDL),
                Count(BoardBonusTileType.BoardBonusTL),
                Count(BoardBonusTileType.BoardBonusDW),
                Count(BoardBonusTileType.BoardBonusTW)
            ),
            LettersOf(news)
        );
        call.Data.Run(
            $"""
            insert into plays values (
                {news.Player.Value}, {play.Opponent.Value}, {play.Game}, {play.Time}, {play.Points},
                {string.Join(',', words)}, {play.Tiles},
                {play.Squares.Dl}, {play.Squares.Tl}, {play.Squares.Dw}, {play.Squares.Tw}, {play.Letters}
            )
            """
        );
        foreach (var word in words)
            call.Data.Run(
                $"insert or ignore into played_words values ({news.Player.Value}, {word}, {word.Length}, {IsScarce(call, news.Game.Language, word)})"
            );
        call.Tell(new PlayNoted(news.Player, play));

        int Count(BoardBonusTileType type) => news.Squares.Count(square => square == type);
    }

    /// <summary>What was laid. A blank is the letter that it shows.</summary>
    private static string LettersOf(MoveStored news)
    {
        var alphabet = LocDictionaryCache.GetSubsetInstance(news.Game.Language, LocDictionary.FullWordList);
        return string.Concat(
            news.Facts.PieceMoves.Select(piece =>
                alphabet?.GetLocLanguage().GetLetterByIndex(piece.Tile.LetterIndex)?.Text
            )
        );
    }

    /// <summary>Whether a word is none of the common ones, in languages that tell them apart.</summary>
    private static bool IsScarce(Call call, LocaleCode language, string word)
    {
        language = language == LocaleCode.GB ? LocaleCode.EN : language;
        if (!LocDictionary.IsSubsetSupported(language, CommonWords))
            return false;
        call.Options.Content.LoadWords(language, CommonWords);
        if (LocDictionaryCache.GetSubsetInstance(language, CommonWords) is not { } common)
            return false;
        var letters = new LocWord(common.GetLocLanguage());
        letters.InitFromText(word);
        return !common.HasIndexedWord(letters);
    }

    private static void Note(Call call, GameEnded news)
    {
        if (!news.WasPlayed)
            return;
        // A game that sells further moves has few.
        var isWhole = !news.IsGivenUp && !news.Game.Kind.SellsMoves;
        for (var seat = 0; seat < news.Game.Players.Count; seat++)
        {
            var player = news.Game.Players[seat];
            var outcome =
                news.Winner.IsEmpty() ? 0
                : news.Winner == player ? 1
                : -1;
            call.Data.Run(
                $"""
                insert into results values (
                    {player.Value}, {news.Game.OpponentOf(player).Value}, {news.Game.Id}, {call.Unix},
                    {news.Scores[seat]}, {news.Scores[^(seat + 1)]}, {outcome}, {isWhole}
                )
                """
            );
        }
    }
}
