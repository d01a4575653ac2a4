namespace Brisko.Core.Util;

/// <summary>What the rest of the kit stands on; an app with an engine puts the engine's forms in place of some.</summary>
public sealed class PlenkDependencyCoreUtil : Plenk.Dependency
{
    public override void Init(Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory<ThreadDispatcherBase>(_ => new SingleThreadDispatcher());
        plenkBuilder.SetFactory<PreferencesBase>(_ => new InMemoryPreferences());
        plenkBuilder.SetFactory(_ => new ApplicationLifecycle());
        plenkBuilder.SetFactory<IApplicationLifecycleProducer>(kit => kit.Get<ApplicationLifecycle>());
        plenkBuilder.SetFactory<IApplicationLifecycleConsumer>(kit => kit.Get<ApplicationLifecycle>());
        plenkBuilder.SetFactory(kit => kit.Get<ThreadDispatcherBase>().GenerateHeartBeat()!);
    }
}
