namespace Brisko.Core.Util;

public interface IPreferences
{
    int GetInt(string key, int defaultVal);

    string GetString(string key);

    void SetInt(string key, int val);

    void SetString(string key, string val);

    void DeleteKey(string key);

    void Save();
}
