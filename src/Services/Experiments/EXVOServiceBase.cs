using Brisko.Core.Util;

namespace Brisko.Plenk.Services.EXVO;

public abstract class EXVOServiceBase
{
    /// <summary>Asks which variants of the experiments a player gets, once somebody is logged in.</summary>
    /// <param name="attributes">What experiments choose players by.</param>
    /// <param name="user">The account, when the app speaks for it; null for the one that is logged in.</param>
    /// <param name="appId">Null for this app.</param>
    public abstract Task<AssignmentsResult> Assignments(
        IEnumerable<string> experiments,
        IReadOnlyDictionary<string, string>? attributes = null,
        Vrid? user = null,
        EXVOEnvironment environment = EXVOEnvironment.Production,
        bool includeGamewideExperiments = false,
        string? appId = null,
        Snid? snid = null,
        string? userId = null,
        string? clientIp = null
    );
}
