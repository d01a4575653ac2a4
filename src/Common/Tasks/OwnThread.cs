using System.Runtime.CompilerServices;

namespace Lexaloo.Common.Tasks;

/// <summary>The thread that made an object, and alone may ask it. In a debug build others fail, and with them their test.</summary>
public readonly struct OwnThread()
{
#if DEBUG
    private readonly int _id = Environment.CurrentManagedThreadId;
#endif

    /// <returns>The value.</returns>
    /// <exception cref="InvalidOperationException">Another thread asks for it.</exception>
    public T Only<T>(T value, [CallerMemberName] string name = "")
    {
#if DEBUG
        if (Environment.CurrentManagedThreadId != _id)
            throw new InvalidOperationException(
                $"{name} is for frames: another thread takes a copy of what it needs along"
            );
#endif
        return value;
    }
}
