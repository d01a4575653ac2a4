namespace Brisko.Ads.Engine;

/// <summary>The ads that a device brings itself. It is called by the names of its methods, and answers by messages.</summary>
public interface INativeAdLayer
{
    /// <summary>The name of a message, and its text.</summary>
    event Action<string, string>? MessageReceived;

    /// <returns>What the method gives. For an ad that is the number by which messages know it.</returns>
    object? Call(string method, params object?[] arguments);
}
