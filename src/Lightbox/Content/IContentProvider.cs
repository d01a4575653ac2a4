namespace Lightbox;

/// <summary>Makes assets out of what lies at their locations.</summary>
public interface IContentProvider
{
    string Id { get; }

    /// <summary>Needs nothing but files of this machine, so that a load ends soon.</summary>
    bool ReadsFiles => false;

    bool CanProvide(Type type, ContentLocation location);

    /// <summary>Called on the stage's thread; the request may be answered later and from any thread.</summary>
    void Provide(ProvideRequest request);

    /// <summary>Nobody uses the asset any more.</summary>
    void Release(ContentLocation location, object asset) { }
}
