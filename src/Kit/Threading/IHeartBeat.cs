namespace Brisko.Core.Util;

/// <summary>A periodic beat. Handlers may come and go from any thread.</summary>
public interface IHeartBeat
{
    event Action HeartBeat;
}
