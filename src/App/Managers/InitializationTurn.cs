using Brisko.Core.QLogger;
using Brisko.Core.Tasks;

namespace Lexaloo.App;

/// <summary>Managers that ask for one initialise one at a time. It ends when it is disposed.</summary>
internal sealed class InitializationTurn : IDisposable
{
    private static readonly List<InitializationTurn> Queue = [];

    private readonly TaskCompletionSource _begun = new();
    private readonly string _name;
    private readonly ThrottleBehavior _behavior;

    private InitializationTurn(string name, ThrottleBehavior behavior) => (_name, _behavior) = (name, behavior);

    /// <param name="delay">Before it really begins.</param>
    /// <returns>None for managers that needn't wait.</returns>
    public static async Task<InitializationTurn?> Wait(string name, ThrottleBehavior behavior, TimeSpan delay)
    {
        if (behavior == ThrottleBehavior.None)
            return null;
        var turn = new InitializationTurn(name, behavior);
        Queue.Add(turn);
        if (Queue.Count == 1)
            turn._begun.SetResult();
        await turn._begun.Task;
        if (delay > TimeSpan.Zero)
            await TaskUtil.Delay(delay);
        Log<InjectableBase>.Info("Starting throttled injectable init '{0}'", name);
        return turn;
    }

    public void Dispose()
    {
        if (!Queue.Remove(this))
            return;
        Log<InjectableBase>.Info("Completed throttled injectable init '{0}'", _name);
        var next = _behavior == ThrottleBehavior.InOrder ? Queue.FirstOrDefault() : Queue.LastOrDefault();
        next?._begun.SetResult();
    }
}
