namespace Lightbox;

/// <summary>Something that a routine can wait for by yielding it.</summary>
public interface IWait
{
    bool IsOver { get; }
}
