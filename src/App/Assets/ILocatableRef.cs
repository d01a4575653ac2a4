namespace Lexaloo.App;

/// <summary>Names something that can be loaded.</summary>
public interface ILocatableRef
{
    /// <summary>What the engine's content finds it by: an address, or the reference itself.</summary>
    object Key { get; }

    /// <summary>For logs and messages.</summary>
    string DebugName { get; }

    /// <summary>It names something, whether that exists or not.</summary>
    bool IsValid { get; }
}
