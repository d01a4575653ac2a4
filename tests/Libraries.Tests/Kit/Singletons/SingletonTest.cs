/*
 * Checks Singleton, which keeps one instance per type, made at the first read or assigned before
 * it. That instance is static and outlives a test, so each test uses a private type of its own and
 * cannot disturb the others.
 */
using Brisko.Singleton;

namespace Lexaloo.Tests.Kit;

public class SingletonTest
{
    private sealed class Shared
    {
        /// <summary>
        /// Being private, this constructor is out of reach of an ordinary new outside the class,
        /// yet Singleton must still make the instance.
        /// </summary>
        private Shared() { }
    }

    private sealed class Closeable : IDisposable
    {
        public void Dispose() { }
    }

    private interface IService;

    private sealed class Service : IService;

    [Fact]
    public void The_instance_is_made_at_its_first_use_and_stays()
    {
        var instance = Singleton<Shared>.Instance;

        Assert.Same(instance, Singleton<Shared>.Instance);
        // Even assigning the very same instance is refused once one exists.
        var refused = Assert.Throws<InvalidOperationException>(() => Singleton<Shared>.Instance = instance);
        Assert.EndsWith("due to instance already set.", refused.Message);
    }

    [Fact]
    public void What_cannot_be_made_must_be_set_before_its_first_use()
    {
        // An interface cannot be instantiated, so the read fails. That failure must not block the
        // assignment that follows.
        Assert.StartsWith(
            "Unable to instantiate object of type=",
            Assert.Throws<InvalidOperationException>(() => Singleton<IService>.Instance).Message
        );
        var service = new Service();

        Singleton<IService>.Instance = service;

        Assert.Same(service, Singleton<IService>.Instance);
    }

    [Fact]
    public void What_must_be_closed_is_no_singleton() =>
        Assert.EndsWith(
            "should not implement the IDisposable interface since it is a Singleton",
            Assert.Throws<InvalidOperationException>(() => Singleton<Closeable>.Instance).Message
        );
}
