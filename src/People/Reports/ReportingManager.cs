/*
 * Keeps the categories for reports in a saved model and sends reports through the service.
 * CheckAndFetchCategories should run before the categories are read; it asks only when they are
 * missing, too old or in another language. The form works with category texts, and GetCategoryHash
 * turns these back into ids, both for sending and for finding the grave ones. SubmitForm completes
 * a report with its service, reason and categories before it is posted.
 */
using System.Globalization;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>Knows what can be reported, and sends reports.</summary>
public sealed class ReportingManager : InjectableBaseWithModel<ReportingManagerModel>
{
    /// <summary>
    /// Compares digits as numbers, so "10" comes after "9"; letter by letter, "9" would be the
    /// highest.
    /// </summary>
    private static readonly StringComparer ById = StringComparer.Create(
        CultureInfo.InvariantCulture,
        CompareOptions.NumericOrdering
    );

    private readonly IReportingService _service;
    private readonly ConfigManager _config;
    private readonly TimeToLiveTracker _categoriesFetchTTLTracker = new(nameof(ReportingManager));

    public ReportingManager(IReportingService service, ConfigManager config)
    {
        (_service, _config) = (service, config);
        Init(config);
    }

    public bool HasCategories => Model.AbuseCategoryDictionary.Count > 0;

    /// <summary>
    /// The texts are kept in one language, so a change of language asks for new ones even while the
    /// old ones are fresh.
    /// </summary>
    public bool IsCategoriesFetchNeeded =>
        !HasCategories
        || _categoriesFetchTTLTracker.IsStale(_config.CurrentConfiguration.DsaCategoriesFetchFreshnessInterval)
        || Model.LastCategoriesLocaleCode != CurrentLanguage;

    private static string CurrentLanguage => LocUtils.GetCurrentLocaleCode().ToString();

    /// <summary>Without a connection, those that are known stay.</summary>
    public async Task CheckAndFetchCategories()
    {
        if (!IsCategoriesFetchNeeded)
            return;
        // Read once before the wait. If the player changes the language meanwhile, the texts are
        // stored under the language they were asked in, and the next check fetches again.
        var language = CurrentLanguage;
        using var fetch = _categoriesFetchTTLTracker.StartTracker();
        var answer = await _service.FetchCategories(language);
        if (!answer.IsSuccessful)
        {
            Log<ReportingManager>.Error("dsa_euroregulations: The categories didn't come: {0}", answer.ErrorInfo);
            return;
        }
        fetch.MarkSuccessful();
        // An empty answer counts as a successful fetch, but doesn't wipe out the categories that
        // are known.
        if (answer.ResponseValue is not { Count: > 0 } categories)
            return;
        (Model.LastCategoriesLocaleCode, Model.AbuseCategoryDictionary) = (language, categories);
        Save();
    }

    /// <summary>By the alphabet. Only what fits none of the others, which has the highest id, stands last.</summary>
    public IReadOnlyList<string> GetSortedListOfCategories()
    {
        // False sorts before true, so the category with this id goes to the end. With 1 "Spam", 2
        // "Cheating" and 10 "Other" the list is Cheating, Spam, Other.
        var last = Model.AbuseCategoryDictionary.Keys.Max(ById);
        return
        [
            .. Model
                .AbuseCategoryDictionary.OrderBy(category => category.Key == last)
                .ThenBy(static category => category.Value, StringComparer.CurrentCulture)
                .Select(static category => category.Value),
        ];
    }

    /// <summary>Whether one of them is so grave that nobody is asked for an address.</summary>
    public bool ContainsSpecialCategory(IEnumerable<string> selected) =>
        GetCategoryHash(selected)
            .Keys.Intersect(_config.CurrentConfiguration.DsaReportNoEmailRequiredCategoryIndexes)
            .Any();

    /// <returns>The chosen texts by their ids. What isn't offered any more is left out.</returns>
    public Dictionary<string, string> GetCategoryHash(IEnumerable<string> selected)
    {
        // Matches by text, so a selection made in another language finds nothing once the
        // categories have been replaced.
        var chosen = selected.Select(static text => text.Trim()).ToHashSet();
        return Model.AbuseCategoryDictionary.Where(category => chosen.Contains(category.Value)).ToDictionary();
    }

    /// <summary>It arrives, even if there is no connection now.</summary>
    public Task<ServiceClientResult<EmptyResponse>> SubmitForm(
        CreateReportParams report,
        ReportServiceType type,
        IEnumerable<string> categories
    )
    {
        // The kind goes out in small letters, as "conversation", and also serves as the reason
        // when the player wrote none.
        report.Service = type.ToString().ToLowerInvariant();
        report.Reason = string.IsNullOrEmpty(report.Reason) ? report.Service : report.Reason;
        // Only ids that are still offered are sent; the report goes out even if none is left.
        report.Categories = GetCategoryHash(categories);
        return _service.PostReport(report);
    }

    /// <summary>
    /// Sets both stamps back, so the age of a fetch doesn't carry over to the next player.
    /// </summary>
    protected override void DoLogout() =>
        _categoriesFetchTTLTracker.LastModelUpdateUnix = _categoriesFetchTTLTracker.LastModelUpdateUnixPrevious = 0;
}
