namespace Lexaloo.Common.Collections;

/// <summary>A dictionary of any objects, for whoever takes only such, that is filled with one type.</summary>
public sealed class SODictionary<T> : Dictionary<string, object?>
{
    public new T? this[string key] => (T?)base[key];

    public void Add(string key, T? obj) => base.Add(key, obj);
}
