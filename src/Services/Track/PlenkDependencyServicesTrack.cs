namespace Brisko.Plenk.Services.Track;

public sealed class PlenkDependencyServicesTrack : Core.Plenk.Dependency
{
    public override void Init(Core.Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory<TrackServiceBase>(_ => new TrackServiceNoOp());
}
