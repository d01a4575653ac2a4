using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Compliance;

public sealed record ComplianceErrorData(
    int Code,
    ComplianceServiceErrorCategory Category,
    string? Message,
    string? Details = null
)
{
    internal const int PreconditionFailure = 4998;
    internal const int RequestFailure = 4999;

    internal static ComplianceErrorData Parse(Dictionary<string, object?> json)
    {
        var category = CollectionsUtil.GetString(json, "category");
        var isDeleted = category == "Compliance.Player.Deleted";
        if (!isDeleted)
            Log<ComplianceErrorData>.Warn("Unknown ComplianceServiceErrorCategory type: {0}", category);
        return new(
            CollectionsUtil.GetInt(json, "code"),
            isDeleted ? ComplianceServiceErrorCategory.PlayerDeleted : ComplianceServiceErrorCategory.Unknown,
            CollectionsUtil.GetString(json, "message"),
            CollectionsUtil.GetString(json, "details")
        );
    }
}
