using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class DictionaryService(IQSRService service) : HqxClient(service), IDictionaryService
{
    public Task<ServiceClientResult<DictionaryDefinitionResponse>> FetchMinimalDefinition(
        DictionaryDefinitionRequest request
    ) =>
        Get<DictionaryDefinitionResponse>(
            "dictionary",
            [("word", request.Word), ("locale", request.Locale), ("leaderboard", request.Leaderboard)],
            hash: request.Word
        );

    public Task<ServiceClientResult<DictionaryDefinitionResponse>> FetchSimilarWordRaritiesWithWord(
        DictionaryWordRarityRequest request
    ) =>
        Post<DictionaryDefinitionResponse>(
            "random_word_frequencies",
            new
            {
                word = request.Word,
                locale = request.Locale,
                leaderboard = request.Leaderboard,
            },
            hash: request.Word,
            with: Quietly
        );
}
