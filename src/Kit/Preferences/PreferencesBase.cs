namespace Brisko.Core.Util;

/// <summary>
/// Numbers and texts kept by key. A key holds one value; read as another kind than it was written, it gives the default.
/// </summary>
public abstract class PreferencesBase : IPreferences
{
    public int GetInt(string key) => GetInt(key, 0);

    public abstract int GetInt(string key, int defaultVal);

    public long GetLong(string key) => GetLong(key, 0);

    public abstract long GetLong(string key, long defaultVal);

    public string GetString(string key) => GetString(key, string.Empty);

    public abstract string GetString(string key, string defaultVal);

    public abstract void SetInt(string key, int val);

    public abstract void SetLong(string key, long val);

    public abstract void SetString(string key, string val);

    public abstract bool HasKey(string key);

    public abstract void DeleteKey(string key);

    /// <summary>Writes what has changed to where it outlives the process, if there is such a place.</summary>
    public abstract void Save();
}
