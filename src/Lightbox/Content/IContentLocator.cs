namespace Lightbox;

/// <summary>Knows where the assets for a key are.</summary>
public interface IContentLocator
{
    bool Locate(object key, Type type, out IList<ContentLocation> found);
}
