namespace Lightbox;

/// <summary>Where a click may cost what doesn't come back.</summary>
public interface ICostly
{
    bool IsCostly { get; }
}
