using Lightbox;

namespace Lexaloo.Tests;

/// <summary>A template that comes only when the test says so, as on a busy machine.</summary>
internal sealed class LateTemplate : IContentLocator, IContentProvider
{
    private readonly string _address;
    private readonly List<ProvideRequest> _requests = [];

    public LateTemplate(string address)
    {
        _address = address;
        Content.Locators.Insert(0, this);
        Content.Providers.Add(this);
    }

    public string Id => nameof(LateTemplate);

    public bool IsAskedFor => _requests.Count > 0;

    public bool Locate(object key, Type type, out IList<ContentLocation> found)
    {
        found = key.Equals(_address) ? [new(_address, Id, key, type, [])] : [];
        return found.Count > 0;
    }

    public bool CanProvide(Type type, ContentLocation location) => true;

    public void Provide(ProvideRequest request) => _requests.Add(request);

    public void Arrive()
    {
        Content.Locators.Remove(this);
        var template = Content.Load<SceneObject>(_address).WaitInPlace()!;
        foreach (var request in _requests)
            request.Succeed(template);
    }
}
