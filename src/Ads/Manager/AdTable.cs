namespace Brisko.Ads.Engine;

/// <summary>The ads of one kind, by the names of their slots. Each is made when it is first asked for.</summary>
public sealed class AdTable<T>(Func<string, T> create)
    where T : class, IDisposable
{
    private readonly Dictionary<string, T> _ads = [];

    public T this[string slotName]
    {
        get
        {
            if (!_ads.TryGetValue(slotName, out var ad))
                _ads.Add(slotName, ad = create(slotName));
            return ad;
        }
        internal set
        {
            Destroy(slotName);
            _ads.Add(slotName, value);
        }
    }

    public T? Find(string slotName) => _ads.GetValueOrDefault(slotName);

    /// <summary>Nothing is heard of it any more.</summary>
    public void Destroy(string slotName)
    {
        if (_ads.Remove(slotName, out var ad))
            ad.Dispose();
    }

    internal void Clear()
    {
        foreach (var slotName in _ads.Keys.ToList())
            Destroy(slotName);
    }
}
