/*
 * Notes down each call on the native ad layer and answers it by the prefix of the method's name,
 * while a test raises the layer's messages through Say.
 */
using Brisko.Ads.Engine;

namespace Lexaloo.Tests.Ads;

/// <summary>A device with ads of its own, which the test tells what to say.</summary>
internal sealed class StandInDevice : INativeAdLayer
{
    private int _number = 16;

    public event Action<string, string>? MessageReceived;

    /// <summary>As "showInterstitialAd 17 turn".</summary>
    public List<string> Calls { get; } = [];

    public object? Call(string method, params object?[] arguments)
    {
        // Only strings and ints are kept, so a null or an object among the arguments leaves no
        // trace.
        Calls.Add(string.Join(' ', arguments.Where(static one => one is string or int).Prepend(method)));
        if (method == "start")
            Say("OnMediatorSdkInitializationFinished", "own:ready");
        // The number goes up before it is returned, so the first thing created is 17.
        return method.StartsWith("create", StringComparison.Ordinal) ? ++_number
            : method.StartsWith("is", StringComparison.Ordinal) ? true
            : null;
    }

    public void Say(string message, string text) => MessageReceived?.Invoke(message, text);
}
