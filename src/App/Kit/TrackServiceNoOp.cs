using Brisko.Core.Util;
using Brisko.Plenk.Services.Track;

namespace Lexaloo.App;

/// <summary>Drops what it gets: nobody collects it.</summary>
public sealed class TrackServiceNoOp : TrackServiceBase
{
    private static readonly Task<Result> Done = Task.FromResult(Result.Success());

    public override Task<Result> LogEvent(TrackEvent trackEvent) => Done;

    public override Task<Result> LogCount(string counter, long? value, Taxonomy? taxonomy) => Done;

    public override Task<Result> LogAssociate(string attribute, string? value1, Taxonomy? taxonomy) => Done;
}
