using Lexaloo.Backend;

namespace Lexaloo.Tests;

/// <summary>A back end that can be killed at any moment, and goes on from what is on the disk then.</summary>
public interface IMortalBackend : IDisposable
{
    /// <summary>It may be another one after each kill.</summary>
    string Address { get; }

    /// <summary>Does something in the back end that lives just then.</summary>
    void Do(Action<Call> work);

    void Kill();
}
