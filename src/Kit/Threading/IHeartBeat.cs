namespace Brisko.Core.Util;

/// <summary>A periodic beat. Handlers may come and go from any thread; whoever had it generated disposes it.</summary>
public interface IHeartBeat : IDisposable
{
    event Action HeartBeat;
}
