using Brisko.Core.QLogger;

namespace Lexaloo.Simulation.Words;

/// <summary>What loading a dictionary needs of the program around it.</summary>
public interface IDictionaryContent
{
    /// <summary>False while the program starts or exchanges its content.</summary>
    bool IsAvailable { get; }

    /// <summary>Null where nothing is logged.</summary>
    LoggerFactoryBase? LoggerFactory { get; }

    /// <summary>The bytes of a content file; the task fails when there is none.</summary>
    Task<byte[]> LoadTextAsset(string name);

    void LeaveBreadcrumb(string title, string details);
}
