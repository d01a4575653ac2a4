/*
 * Turns the gRPC answer for a word into the DictionaryDefinitionResponse that DictionaryManager
 * caches, so that its callers get one type whichever way the word was looked up. The public method
 * copies the plain fields, and the helpers turn missing nested messages into empty objects, not
 * null. The word is the caller's, not taken from the answer.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Services.Dictionary;
using Lexaloo.Wire;
using TopScorerResponse = Lexaloo.Wire.DictionaryLeaderboardResponse.DictionaryTopScorerResponse;

namespace Lexaloo.Game;

/// <summary>Makes the app's own record of what a remote procedure has answered.</summary>
public static class DictionaryGrpcConversionUtils
{
    /// <exception cref="OverflowException">Nobody makes so many points.</exception>
    public static DictionaryDefinitionResponse ToDictionaryDefinitionResponse(
        this DictionaryResponse response,
        string word
    ) =>
        new()
        {
            Word = word,
            AudioFile = response.AudioFile,
            EntryRich = response.EntryRich,
            Rarity = (float)response.Rarity,
            Definitions = ToSenses(response.Definitions),
            Leaderboard = new DictionaryLeaderboardResponse
            {
                TopScorer = ToTopScorer(response.Leaderboard?.TopScorer),
            },
            Etymology = response.Etymology,
            PronunciationIpa = response.PronunciationIpa,
        };

    /// <summary>
    /// If definitions were sent, all eight keys exist, even those with empty lists; if not, there
    /// are no keys. Whether a word has a meaning therefore shows in the lists, not in the number of
    /// keys.
    /// </summary>
    private static Dictionary<string, List<string>> ToSenses(Definitions? definitions) =>
        definitions is null
            ? []
            : new()
            {
                ["noun"] = [.. definitions.Noun],
                ["pronoun"] = [.. definitions.Pronoun],
                ["verb"] = [.. definitions.Verb],
                ["adjective"] = [.. definitions.Adjective],
                ["adverb"] = [.. definitions.Adverb],
                ["preposition"] = [.. definitions.Preposition],
                ["conjunction"] = [.. definitions.Conjunction],
                ["interjection"] = [.. definitions.Interjection],
            };

    /// <summary>
    /// A score beyond the range of int throws instead of wrapping round to a wrong number.
    /// FetchDefinitionGrpc catches that, and the whole lookup then gives null.
    /// </summary>
    private static TopScorerResponse ToTopScorer(TopScorer? best) =>
        best is null ? new() : new() { Score = checked((int)best.Score), User = ToUser(best.User) };

    /// <summary>
    /// The id alone decides: without one, the name and picture are left out too.
    /// </summary>
    private static UserResponse ToUser(User? user) =>
        user?.Id is { } id
            ? new UserResponse
            {
                Id = new HqxId(id),
                Name = user.Name,
                FirstName = user.FirstName,
                Image = user.Image,
                FbId = user.FbId,
            }
            : new UserResponse();
}
