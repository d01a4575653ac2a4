/*
 * Answers three GET routes with JSON made from stored results and plays: one or more players by
 * themselves, two players against each other, and the asking player's standing against given
 * opponents. Each handler reads ids from the query through IdsIn and builds one response per id or
 * direction. Figures of whole games come from PlayerRecord, those of single moves from PlayDays or
 * PairDays, and word counts straight from played_words. Nothing is kept between calls: all that a
 * request needs travels through its Call.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What players have achieved, by themselves and against each other.</summary>
internal sealed class Statistics : IBackendFeature
{
    /// <summary>
    /// Multiplied by the number of tiles played to give a distance: 150 tiles make 3 metres.
    /// </summary>
    private const float MetresOfTile = 0.02f;
    /// <summary>
    /// A fixed 30 days, not a calendar month. The figures of the last month start at the game day
    /// on which that moment falls, so they cover whole days.
    /// </summary>
    private static readonly TimeSpan Month = TimeSpan.FromDays(30);

    public void Map(Routes routes)
    {
        routes.Hqx.Get("stats/user", ShowPlayers);
        routes.Hqx.Get("stats/users", ShowPair);
        routes.Hqx.Get("users/user_rivalries", ShowRivalries);
    }

    private static Reply ShowPlayers(Call call) =>
        Reply.With(IdsIn(call, "id").ToDictionary(id => $"{id}", id => StatisticsOf(call, id)));

    /// <summary>
    /// Answers both directions at once, keyed "one_other" and "other_one", so that either player
    /// can be looked up as the first.
    /// </summary>
    private static Reply ShowPair(Call call)
    {
        // IdsIn drops empty and repeated ids, so the same player given twice leaves one id and is
        // refused, just like one or three different ones.
        if (IdsIn(call, "users_target") is not [var one, var other])
            return Reply.Refuse(400);
        // Each side's share of bonus squares needs the other side's moves too, so both are built
        // once here and handed over in swapped order.
        var (ones, others) = (new PairDays(call, one, other), new PairDays(call, other, one));
        return Reply.With(
            new Dictionary<string, HeadToHeadStatsDataResponse>
            {
                [$"{one}_{other}"] = StatisticsOf(call, one, other, ones, others),
                [$"{other}_{one}"] = StatisticsOf(call, other, one, others, ones),
            }
        );
    }

    /// <summary>
    /// The ids are opponents; the player they are measured against is the one who asks.
    /// </summary>
    private static Reply ShowRivalries(Call call) =>
        Reply.With(IdsIn(call, "user_ids").ToDictionary(id => $"{id}", id => RivalryWith(call, id)));

    /// <summary>
    /// Callers use the ids as dictionary keys, and ToDictionary throws on a repeated key, so
    /// Distinct has to stay.
    /// </summary>
    private static List<HqxId> IdsIn(Call call, string name) =>
        [.. call.Question.QueryList(name).Select(id => new HqxId(id)).Where(id => !id.IsEmpty()).Distinct()];

    private static UserStatsDataResponse StatisticsOf(Call call, HqxId player)
    {
        // Without an opponent this reads the row of opponent 0, where the database adds up the
        // games against everybody.
        var record = new PlayerRecord(call, player);
        var all = new PlayDays(call, player);
        var month = new PlayDays(call, player, GameDay.Of(call.Now - Month).ToUnixTimeSeconds());
        var (shares, sharesOfMonth) = (all.Shares, month.Shares);
        var partner = Partners.Find(call, player);
        var stats = new UserStatsDataResponse
        {
            UserId = player,
            GamesPlayed = record.Games,
            TotalScore = record.TotalScore,
            WinLossCount = record.Counts,
            HighestGameScore = record.HighestGame,
            AverageGameScore = record.AverageScore,
            CurrentWinStreak = record.CurrentStreak,
            BestWinStreak = record.BestStreak,
            DistanceOfTiles = all.Total.Tiles * MetresOfTile,
            UniqueWordsCount = CountWords(call, player),
            Unique2LetterWordsCount = CountShortWords(call, player, length: 2),
            Unique3LetterWordsCount = CountShortWords(call, player, length: 3),
            UniqueScarceWordsCount = CountWords(call, player, isScarce: true),
            PlayedAll7TilesCount = all.Total.AllTiles,
            TotalMoves = all.Total.Moves,
            // A partner has one of his own.
            MoveScoreGraph = partner is null ? all.Graph : null,
            MoveScoreGraphLastMonth = month.Graph,
            AverageMoveScore = all.AveragePoints,
            AverageMoveScoreLastMonth = month.AveragePoints,
            LongestWord = all.LongestWord,
            LongestWordLastMonth = month.LongestWord,
            TopMove = all.TopMove,
            TopMoveLastMonth = month.TopMove,
            ThirtyPointWordCount = all.Total.Thirty,
            ThirtyPointWordCountLastMonth = month.Total.Thirty,
            FiftyPointWordCount = all.Total.Fifty,
            FiftyPointWordCountLastMonth = month.Total.Fifty,
            HundredPointWordCount = all.Total.Hundred,
            HundredPointWordCountLastMonth = month.Total.Hundred,
            DlPlayed = shares.DlPlayed,
            TlPlayed = shares.TlPlayed,
            DwPlayed = shares.DwPlayed,
            TwPlayed = shares.TwPlayed,
            DlPlayedLastMonth = sharesOfMonth.DlPlayed,
            TlPlayedLastMonth = sharesOfMonth.TlPlayed,
            DwPlayedLastMonth = sharesOfMonth.DwPlayed,
            TwPlayedLastMonth = sharesOfMonth.TwPlayed,
        };
        // AddTo returns nothing that is used here and works on the response itself, so it has to
        // come after the fields are filled and before they are returned.
        if (partner is not null)
            PartnerRecord.AddTo(stats, partner);
        return stats;
    }

    /// <summary>
    /// One direction of a pair: days holds the player's moves against the opponent, theirs the
    /// opponent's against him. Swapping them would turn the shares and the score of the current
    /// game around.
    /// </summary>
    private static HeadToHeadStatsDataResponse StatisticsOf(
        Call call,
        HqxId player,
        HqxId opponent,
        PairDays days,
        PairDays theirs
    )
    {
        var record = new PlayerRecord(call, player, opponent);
        var shares = days.Squares.ShareAgainst(theirs.Squares);
        // LastGame runs a query at each reading, so it is read once and kept; it is null if the
        // two have finished no game.
        var last = record.LastGame;
        // The newest game, by highest id, in which both have a seat and the player's own has not
        // ended. Without one, max gives null and the fields of the current game stay empty.
        var current = call.Data.Number(
            $"""
            select max(one.game) from seats one join seats other on other.game = one.game
            where one.player = {player.Value} and one.ended = {GameStore.Never} and other.player = {opponent.Value}
            """
        );
        return new HeadToHeadStatsDataResponse
        {
            UserId = player,
            WinLossCount = record.Counts,
            HighestGameScore = record.HighestGame,
            AverageGameScore = record.AverageScore,
            CurrentWinStreak = record.CurrentStreak,
            BestWinStreak = record.BestStreak,
            TotalScore = record.TotalScore,
            MoveScoreGraph = days.Graph,
            DlPlayed = shares.DlPlayed,
            TlPlayed = shares.TlPlayed,
            DwPlayed = shares.DwPlayed,
            TwPlayed = shares.TwPlayed,
            LastGameScoreAgainst = last == null ? null : Score(last.Game, last.Score, last.OtherScore, last.Time),
            LastGameBonusTiles = last == null ? null : SharesIn(last.Game),
            CurrentGameScoreAgainst = current is { } game
                ? Score(game, days.In(game).Points, theirs.In(game).Points, call.Unix)
                : null,
            CurrentGameBonusTiles = current == null ? null : SharesIn(current.Value),
        };

        // With 3 double letters covered by the player and 1 by the opponent, his share is 0.75; a
        // kind he hasn't covered gives 0.
        BonusTilesResponse SharesIn(long game) => days.In(game).Squares.ShareAgainst(theirs.In(game).Squares);

        GameScoreAgainstResponse Score(long game, int score, int otherScore, long time) =>
            new()
            {
                GameId = game,
                Opponent = opponent,
                Score = score,
                OppScore = otherScore,
                Timestamp = time,
            };
    }

    /// <summary>
    /// Wins, losses and averages are seen from the asking player, not from the opponent whose id is
    /// the key.
    /// </summary>
    private static UserRivalryResponse RivalryWith(Call call, HqxId opponent)
    {
        var record = new PlayerRecord(call, call.Player, opponent);
        // Ties are skipped, so the list may hold two, one or no winners, the latest first; the
        // missing ones become null below.
        var winners = record.LastWinners;
        var (days, deadline) = Streak.Of(call, call.Player, opponent);
        // The last to move is named only while there is a streak. If both last moved in the same
        // second, the comparison fails and the opponent is named.
        return new UserRivalryResponse
        {
            Name = call.Data.Text($"select name from players where id = {opponent.Value}"),
            Wins = record.Counts.WinCount,
            Losses = record.Counts.LossCount,
            Ties = record.Counts.TieCount,
            AverageGameScoreUser = record.AverageScore,
            AverageGameScoreOpponent = record.AverageOtherScore,
            RecentWinner1 = winners.Count > 0 ? (int)winners[0].Value : null,
            RecentWinner2 = winners.Count > 1 ? (int)winners[1].Value : null,
            Streak = days,
            StreakDeadline = deadline,
            StreakLastPlayer =
                days == 0 ? null
                : PlayFacts.LastTime(call, call.Player, opponent) > PlayFacts.LastTime(call, opponent, call.Player)
                    ? call.Player.Value
                : opponent.Value,
        };
    }

    /// <summary>
    /// The flag serves as a lower bound: false lets through every word, true only the scarce ones.
    /// </summary>
    private static int CountWords(Call call, HqxId player, bool isScarce = false) =>
        (int)(
            call.Data.Number(
                $"select count(*) from played_words where player = {player.Value} and is_scarce >= {isScarce}"
            ) ?? 0
        );

    /// <summary>Only those of the language in which the player asks: he sees how many of all these they are.</summary>
    private static int CountShortWords(Call call, HqxId player, int length)
    {
        // Falls back to English if the asking player has no language.
        var language = Players.LanguagesOf(call, call.Player).FirstOrDefault(LocaleCode.EN);
        // Loading comes before the lookup in the cache; if there is still no dictionary, the count
        // is 0.
        call.Options.Content.LoadWords(language);
        if (LocDictionaryCache.GetInstance(language) is not { } dictionary)
            return 0;
        var word = new LocWord(dictionary.GetLocLanguage());
        return call
            .Data.All(
                $"select word from played_words where player = {player.Value} and length = {length}",
                static row => row.GetString(0)
            )
            .Count(text =>
            {
                // One word object is filled anew for each row, so the rows have to be checked one
                // after another, not in parallel.
                word.InitFromText(text);
                return dictionary.HasIndexedWord(word);
            });
    }
}
