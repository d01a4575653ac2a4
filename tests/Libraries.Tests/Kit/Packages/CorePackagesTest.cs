/*
 * Checks how the service container is put together from packages: which services it hands out,
 * which defaults apply, and what disposal does. Each container test registers packages on a
 * builder, builds with validation on and asks for services by type. The last test covers the
 * version texts made from package descriptions.
 */
using Brisko.Core;
using Brisko.Core.Platform;
using Brisko.Core.Tasks;
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class CorePackagesTest
{
    [Fact]
    public async Task An_app_builds_the_core_packages_and_puts_its_own_services_in()
    {
        var mainThread = new ManualDispatcher();
        var builder = new Plenk.Builder(new PlenkSettings("7", "77", "1.2.3"));
        builder.Register<PlenkDependencyCoreTasks>();
        builder.Register<PlenkDependencyCorePlatform>();
        // Replaces the package's dispatcher, so heartbeats and delays run on a queue that the test
        // empties by hand.
        builder.SetFactory<ThreadDispatcherBase>(_ => mainThread);

        // An explicit block, because the checks after it need the container to be disposed.
        using (var plenk = builder.Build(validateDependencyUnions: true))
        {
            Assert.Same(plenk.Get<ApplicationLifecycle>(), plenk.Get<IApplicationLifecycleProducer>());
            Assert.Same(plenk.Get<ApplicationLifecycle>(), plenk.Get<IApplicationLifecycleConsumer>());
            Assert.IsType<InMemoryPreferences>(plenk.Get<PreferencesBase>());
            Assert.Same(mainThread.GenerateHeartBeat(), plenk.Get<IHeartBeat>());
            Assert.Equal(ClientId.AndroidPhone, plenk.Get<DeviceInfoBase>().ClientId);

            var delay = TaskUtil.Delay(TimeSpan.Zero);
            // Even a zero delay waits for the dispatcher; it completes only when RunAll runs the
            // queued work.
            Assert.False(delay.IsCompleted);
            mainThread.RunAll();
            Assert.True(delay.IsCompletedSuccessfully);
        }

        // The container disposes a service even though the app's own factory supplied it. The
        // delay below must still finish, now without that dispatcher.
        Assert.True(mainThread.IsDisposed);
        await TaskUtil.Delay(TimeSpan.Zero);
    }

    [Fact]
    public void Without_an_engine_the_kit_works_on_pool_threads()
    {
        var builder = new Plenk.Builder(new PlenkSettings("7", "77", "1.2.3"));
        builder.Register<PlenkDependencyCoreUtil>();

        using var plenk = builder.Build(validateDependencyUnions: true);

        Assert.IsType<SingleThreadDispatcher>(plenk.Get<ThreadDispatcherBase>());
        Assert.IsType<TimerHeartBeat>(plenk.Get<IHeartBeat>());
    }

    [Fact]
    public void The_release_is_that_of_the_newest_package()
    {
        var release = PlenkReleaseInfo.GetInfo(
            new PackageDescription("Brisko.Plenk.Services.Log.PackageInfo", new Version(3, 1)),
            new PackageDescription("Brisko.Core.Util.PackageInfo", new Version(1, 2, 3), new Version(2, 0, 0)),
            new PackageDescription("Unknown.PackageInfo", new Version(9, 0))
        );

        // 3.1 is the newest among the known packages; the unknown one's 9.0 is ignored. A Version
        // without a build number reports -1 for it, which gives the double hyphen.
        Assert.Equal("3-1--1", release.VersionStatString);
        // Known packages appear under short codes, not in argument order, and the unknown one is
        // left out.
        Assert.Equal("BI-1.2.3;CV-3.1", release.PackageStatString);
        Assert.Equal("2024-2-0", PlenkReleaseInfo.GetInfo().VersionStatString);
        Assert.Equal("", PlenkReleaseInfo.GetInfo().PackageStatString);
    }
}
