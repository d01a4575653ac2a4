namespace Brisko.Core.Util;

/// <summary>Preferences that end with the process.</summary>
public sealed class InMemoryPreferences : PreferencesBase
{
    private readonly Dictionary<string, object> _values = [];

    public override int GetInt(string key, int defaultVal) => Get(key, defaultVal);

    public override long GetLong(string key, long defaultVal) => Get(key, defaultVal);

    public override string GetString(string key, string defaultVal) => Get(key, defaultVal);

    public override void SetInt(string key, int val) => _values[key] = val;

    public override void SetLong(string key, long val) => _values[key] = val;

    public override void SetString(string key, string val) => _values[key] = val;

    public override bool HasKey(string key) => _values.ContainsKey(key);

    public override void DeleteKey(string key) => _values.Remove(key);

    public override void Save() { }

    private T Get<T>(string key, T defaultVal) => _values.GetValueOrDefault(key) is T value ? value : defaultVal;
}
