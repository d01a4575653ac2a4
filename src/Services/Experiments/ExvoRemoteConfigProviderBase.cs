/*
 * Fetches the variables of one experiment and lets a subclass turn them into a configuration
 * object. GetConfigAsync starts Fetch through a Lazy, so its callers share one task. Fetch asks
 * for the assignment, and ParseExvoResult checks it and calls ParseVariables. A failure on the way
 * is logged and becomes null, which then stays for the life of the provider. Environment and
 * Attributes have to be set before the first call, since later changes are not seen.
 */
using Brisko.Core.QLogger;

namespace Brisko.Plenk.Services.EXVO;

/// <summary>A configuration that an experiment decides. It is asked for once, at its first use.</summary>
public abstract class ExvoRemoteConfigProviderBase<T>
    where T : class
{
    private readonly EXVOServiceBase _exvoService;
    private readonly Lazy<Task<T?>> _config;

    protected ExvoRemoteConfigProviderBase(EXVOServiceBase exvoService, string experimentName)
    {
        _exvoService = exvoService;
        ExperimentName = experimentName;
        // Lazy's default mode runs Fetch only once, even when several threads ask first at the
        // same time.
        _config = new Lazy<Task<T?>>(Fetch);
    }

    public string ExperimentName { get; }

    /// <summary>
    /// Production unless set, as that is the enum's zero value.
    /// </summary>
    public EXVOEnvironment Environment { get; set; }

    public IReadOnlyDictionary<string, string>? Attributes { get; set; }

    /// <returns>Null when the player has no part in the experiment, or nobody could tell.</returns>
    public Task<T?> GetConfigAsync() => _config.Value;

    /// <summary>
    /// May throw on variables it can't use: Fetch catches that and the configuration becomes null.
    /// </summary>
    protected abstract T ParseVariables(IReadOnlyDictionary<string, string> variables);

    private async Task<T?> Fetch()
    {
        try
        {
            return ParseExvoResult(
                await _exvoService.Assignments([ExperimentName], Attributes, environment: Environment)
            );
        }
        catch (Exception e)
        {
            Log<ExvoRemoteConfigProviderBase<T>>.Error($"ExvoRemoteConfigProvider UpdateConfig exception {e.Message}");
            return null;
        }
    }

    /// <summary>
    /// Throws instead of returning null, so that Fetch logs which of the checks failed.
    /// </summary>
    private T ParseExvoResult(AssignmentsResult result)
    {
        if (!result.IsSuccessful)
            throw new InvalidDataException($"ParseExvoResponse {result.ErrorInfo}");
        if (!result.Assignments.TryGetValue(ExperimentName, out var assignment))
            throw new InvalidDataException("ParseExvoResponse missing experiment");
        if (!assignment.IsSuccessful)
            throw new InvalidDataException(
                "ParseExvoResponse assignmentResult is null or assignmentResult is not successful"
            );
        return ParseVariables(
            assignment.Variables ?? throw new InvalidDataException("ParseExvoResponse no values returned")
        );
    }
}
