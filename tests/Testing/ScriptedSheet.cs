using Lexaloo.App;

namespace Lexaloo.Tests;

/// <summary>Answers for the player when the device's store asks whether he wants to pay.</summary>
public sealed class ScriptedSheet : IPurchaseSheet
{
    /// <summary>Says yes unless a test says otherwise.</summary>
    public Func<string, Task<bool>> Answer { get; set; } = static _ => Task.FromResult(true);

    /// <summary>As in "com.brisko.lexa3.coin.550 $4.99".</summary>
    public List<string> Asked { get; } = [];

    public Task<bool> Confirm(string productId, string price)
    {
        Asked.Add($"{productId} {price}");
        return Answer(productId);
    }
}
