using System.Reflection;

namespace Lexaloo.Wire;

/// <summary>Takes over into a record that is kept what the back end tells. What it leaves out stays.</summary>
/// <typeparam name="T">Of its members those count that both have.</typeparam>
public static class Told<T>
    where T : class
{
    private static readonly PropertyInfo[] Members =
    [
        .. typeof(T).GetProperties().Where(member => member is { CanRead: true, CanWrite: true }),
    ];

    public static void TakeOver(T told, object kept)
    {
        foreach (var member in Members)
            if (member.GetValue(told) is { } value)
                kept.GetType().GetProperty(member.Name)?.SetValue(kept, value);
    }
}
