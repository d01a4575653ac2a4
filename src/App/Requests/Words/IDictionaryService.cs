using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IDictionaryService
{
    Task<ServiceClientResult<DictionaryDefinitionResponse>> FetchMinimalDefinition(DictionaryDefinitionRequest request);

    /// <summary>The word and its neighbours, each with how rare it is.</summary>
    Task<ServiceClientResult<DictionaryDefinitionResponse>> FetchSimilarWordRaritiesWithWord(
        DictionaryWordRarityRequest request
    );
}
