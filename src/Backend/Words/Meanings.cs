using Lexaloo.Common.Localisation;
using Lexaloo.Services.Dictionary;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Tells what English words mean, how rare they are, and who has made most of them.</summary>
internal sealed class Meanings : IBackendFeature
{
    private const int LongestWord = 15;

    /// <summary>How often rarer words are said hasn't been counted.</summary>
    private const float MostCounted = 50;

    /// <summary>How much rarer each of the neighbours should be.</summary>
    private static readonly int[] Neighbours = [-12, -6, 6, 12];

    private MeaningFile? _file;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table word_scores (
                    word text not null,
                    player integer not null,
                    score integer not null,
                    primary key (word, player)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("dictionary", call => Reply.With(Find(call, call.Question.Query("word"))));
        routes.Hqx.Post("random_word_frequencies", ShowNeighbours);
        routes.Plain.Post("dictionary.Dictionary/Dictionary", AnswerProcedure, open: true);
        routes.Plain.Post(
            "dictionary.Dictionary/Health",
            static _ => ProcedureFrames.With(new HealthResponse()),
            open: true
        );
        routes.On<MoveStored>(Note);
    }

    public void Forget(Call call, HqxId player) =>
        call.Data.Run($"delete from word_scores where player = {player.Value}");

    /// <summary>Notes what a word in its place was worth. Those that it made beside it only happened to come along.</summary>
    private static void Note(Call call, MoveStored news)
    {
        if (news.Game.Language is LocaleCode.EN or LocaleCode.GB && news.Facts.Words is [var word, ..])
            call.Data.Run(
                $"""
                insert into word_scores values ({word}, {news.Player.Value}, {news.Facts.Score})
                on conflict do update set score = max(score, excluded.score)
                """
            );
    }

    /// <returns>Without senses for what the lexicon doesn't have, whatever it is.</returns>
    private DictionaryDefinitionResponse Find(Call call, string? asked)
    {
        var word = asked?.ToUpperInvariant() ?? "";
        var line = word.Length <= LongestWord ? FileOf(call).Find(word) : null;
        return new DictionaryDefinitionResponse
        {
            Word = word,
            Definitions = line?.Senses ?? [],
            EntryRich = line?.Head ?? "",
            PronunciationIpa = line?.Sound ?? "",
            Rarity = line?.Rarity ?? 0,
            Leaderboard = new DictionaryLeaderboardResponse { TopScorer = TopScorerOf(call, word) },
        };
    }

    private static DictionaryLeaderboardResponse.DictionaryTopScorerResponse TopScorerOf(Call call, string word)
    {
        var players = call.Data.All(
            $"select player, score from word_scores where word = {word} order by score desc, player",
            row => (Id: new HqxId(row.GetInt64(0)), Score: row.GetInt32(1))
        );
        // All opponents of a ladder are one player, whose name nobody knows.
        HqxId[] nameless = [SoloChallenges.OpponentOf(call), LadderShown.OpponentOf(call)];
        var best = players.Find(player =>
            !nameless.Contains(player.Id) && !Blocks.AreApart(call, call.Player, player.Id)
        );
        return new DictionaryLeaderboardResponse.DictionaryTopScorerResponse
        {
            Score = best.Score,
            User = best.Id.IsEmpty() ? null : call.Feature<Players>().Find(call, best.Id),
        };
    }

    /// <summary>Each neighbour comes from another place of the lexicon, or all would begin alike.</summary>
    private Reply ShowNeighbours(Call call)
    {
        var word = call.Question.ReadObject().TextAt("word")?.ToUpperInvariant() ?? "";
        if (word.Length > LongestWord || FileOf(call).Find(word) is not { Rarity: { } rarity } line)
            return Reply.With(new DictionaryDefinitionResponse { Word = word });
        if (rarity >= MostCounted)
            return Reply.With(
                new DictionaryDefinitionResponse
                {
                    Word = word,
                    Rarity = rarity,
                    SelectedWords = [],
                }
            );
        var impolite = call.Options.Content.ImpoliteWordsOf(LocaleCode.EN);
        var others = Neighbours
            .Select(distance =>
                FileOf(call)
                    .LookAround(call.Chance)
                    .Where(other => other.Rarity < MostCounted)
                    .Where(other => other.Senses.Count > 0 && other.Word != word && !impolite.Contains(other.Word))
                    // Films say names more often than the words that they also are.
                    .Where(static other => !char.IsAsciiLetterUpper(other.Head[0]))
                    .MinBy(other => Math.Abs(other.Rarity!.Value - rarity - distance))
            )
            .OfType<MeaningLine>();
        return Reply.With(
            new DictionaryDefinitionResponse
            {
                Word = word,
                Rarity = rarity,
                SelectedWords =
                [
                    .. others
                        .Append(line)
                        .DistinctBy(one => one.Word)
                        .OrderBy(one => one.Rarity)
                        .Select(one => new DictionaryDefinitionResponse
                        {
                            Word = one.Word,
                            Rarity = one.Rarity!.Value,
                        }),
                ],
            }
        );
    }

    private Reply AnswerProcedure(Call call)
    {
        var request = ProcedureFrames.Read(call.Question, DictionaryRequest.Parser);
        var found = Find(call, request.Word);
        var best = found.Leaderboard!.TopScorer!;
        var answer = new DictionaryResponse
        {
            EntryRich = found.EntryRich,
            PronunciationIpa = found.PronunciationIpa,
            Rarity = found.Rarity,
            Definitions = new Definitions(),
        };
        foreach (var (part, senses) in found.Definitions!)
            (
                (Google.Protobuf.Collections.RepeatedField<string>)
                    Definitions.Descriptor.FindFieldByName(part).Accessor.GetValue(answer.Definitions)
            ).Add(senses);
        if (best.User is { } user)
            answer.Leaderboard = new Leaderboard
            {
                TopScorer = new TopScorer
                {
                    Score = best.Score,
                    User = new User
                    {
                        Id = user.Id.Value,
                        Name = user.Name ?? "",
                        FirstName = user.FirstName,
                        Image = user.Image,
                        BriskoAccountId = user.BriskoAccountId.Value,
                    },
                },
            };
        return ProcedureFrames.With(answer);
    }

    private MeaningFile FileOf(Call call) => _file ??= new MeaningFile(call.Options.Content);
}
