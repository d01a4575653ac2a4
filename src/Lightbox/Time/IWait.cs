namespace Lightbox;

/// <summary>Something that a routine can wait for by yielding it.</summary>
public interface IWait
{
    bool IsOver { get; }

    /// <summary>Why it failed; the routine that waited for it ends with the same error.</summary>
    Exception? Error => null;
}
