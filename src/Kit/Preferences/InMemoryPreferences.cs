namespace Brisko.Core.Util;

/// <summary>Preferences that end with the process.</summary>
public sealed class InMemoryPreferences : PreferencesBase
{
    private readonly Dictionary<string, object> values = [];

    public override int GetInt(string key, int defaultVal) => Get(key, defaultVal);

    public override long GetLong(string key, long defaultVal) => Get(key, defaultVal);

    public override string GetString(string key, string defaultVal) => Get(key, defaultVal);

    public override void SetInt(string key, int val) => values[key] = val;

    public override void SetLong(string key, long val) => values[key] = val;

    public override void SetString(string key, string val) => values[key] = val;

    public override bool HasKey(string key) => values.ContainsKey(key);

    public override void DeleteKey(string key) => values.Remove(key);

    public override void Save() { }

    private T Get<T>(string key, T defaultVal) => values.GetValueOrDefault(key) is T value ? value : defaultVal;
}
