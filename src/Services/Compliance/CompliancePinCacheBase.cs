using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Compliance;

public abstract class CompliancePinCacheBase
{
    /// <summary>The PIN with which a player enters the privacy portal.</summary>
    /// <param name="appAuthPlayerId">The player, when the app speaks for him; null when he is logged in.</param>
    public abstract Task<Result<string, ComplianceErrorData>> Get(Pid? appAuthPlayerId = null);
}
