namespace Brisko.DLC;

/// <param name="Buffer">A new one is made for the copy if there is none.</param>
/// <param name="MaxLength">More than so many bytes are an error: nobody's disk is filled by a source without end.</param>
public readonly record struct StreamCopyArgs(
    byte[]? Buffer = null,
    AsyncControlHandle? AsyncControlHandle = null,
    long? MaxLength = null
)
{
    public static StreamCopyArgs Default => default;
}
