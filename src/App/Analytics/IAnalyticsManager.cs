using Brisko.Core.Util;

namespace Lexaloo.App;

/// <summary>Counts what happens in the game. The five groups say where an event belongs, from the widest to the narrowest.</summary>
public interface IAnalyticsManager
{
    void LogCounterEvent(
        string counter,
        long? value = null,
        string? kingdom = null,
        string? phylum = null,
        string? clazz = null,
        string? family = null,
        string? genus = null,
        string? attribute = null
    );

    /// <summary>Says that two ids belong to the same player or device.</summary>
    void LogAssociateEvent(
        string key,
        Snid? overrideSnid = null,
        string? kingdom = null,
        string? phylum = null,
        string? clazz = null,
        string? family = null,
        string? value1 = null,
        long? value2 = null,
        long? value3 = null,
        string? value4 = null
    );
}
