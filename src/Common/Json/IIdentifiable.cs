namespace Lexaloo.Common.Json;

/// <summary>A value that knows the key under which it is kept.</summary>
public interface IIdentifiable<out TKey>
{
    TKey Identifier { get; }
}
