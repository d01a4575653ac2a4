namespace Lightbox;

internal interface ISignal
{
    List<WiredCall> Calls { get; }

    /// <summary>Of what it tells; null when it only tells that it happened.</summary>
    Type? ValueType { get; }
}
