using Brisko.Core.QLogger;

namespace Lexaloo.Bench;

/// <summary>Tells of errors that the game logs while it is measured, beside the results.</summary>
internal sealed class Problems : IAppender
{
    public bool Any { get; private set; }

    public void WriteMessage(LogLevel level, string name, string message, Exception? e)
    {
        Any = true;
        Console.Error.WriteLine($"{name}: {message} {e}");
    }
}
