using Brisko.Core.Util;

namespace Brisko.Core.EngineUtil;

/// <summary>Puts the engine's thread and preferences in place of the plain ones.</summary>
public sealed class PlenkDependencyCoreUtilEngine : Plenk.Dependency<PlenkDependencyCoreUtil>
{
    public override void Init(Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory<ThreadDispatcherBase>(_ => new EngineThreadDispatcher());
        plenkBuilder.SetFactory<PreferencesBase>(_ => new EnginePreferences());
    }
}
