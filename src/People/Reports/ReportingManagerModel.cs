namespace Lexaloo.People;

public sealed class ReportingManagerModel
{
    /// <summary>The language of the texts below.</summary>
    public string? LastCategoriesLocaleCode { get; set; }

    /// <summary>What can be wrong, by ids.</summary>
    public Dictionary<string, string> AbuseCategoryDictionary { get; set; } = [];
}
