using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;
using Brisko.Plenk.Services.Protection;

namespace Brisko.Authentication;

/// <summary>
/// Records under one key of the preferences, protected. What can't be read is kept aside under a second key, so that the
/// player can log in again. It takes the place of what lay there, if that can be read again.
/// </summary>
internal sealed class StoredRecords<T>(
    PreferencesBase preferences,
    string key,
    ProtectedText protection,
    Func<JsonReader, T?> parse
)
    where T : IdentityRecord
{
    public string Key => key;

    private string KeyAside => key + "_damaged";

    public List<T> Read()
    {
        var stored = preferences.GetString(key);
        if (TryRead(stored) is { } records)
            return records;
        Log<StoredRecords<T>>.Error("{0} can't be read and is kept aside", key);
        var former = ReadAside();
        preferences.SetString(KeyAside, ProtectedText.IsProtected(stored) ? stored : protection.Protect(stored));
        Write(former);
        return former;
    }

    /// <summary>What couldn't be read once, and can now.</summary>
    public List<T> ReadAside() => TryRead(preferences.GetString(KeyAside)) ?? [];

    public void Write(IEnumerable<T> records)
    {
        var json = new JsonFragment();
        json.ArrayBegin();
        foreach (var record in records)
            json.Write(record.ToJson());
        json.ArrayEnd();
        preferences.SetString(key, protection.Protect(json.ToString()));
        preferences.Save();
    }

    private List<T>? TryRead(string? stored)
    {
        if (string.IsNullOrEmpty(stored))
            return [];
        try
        {
            return protection.Unprotect(stored) is { } text ? Parse(text) : null;
        }
        catch (ParseException)
        {
            return null;
        }
    }

    private List<T> Parse(string text)
    {
        var records = new List<T>();
        var reader = new JsonReader(text);
        if (reader.ReadArrayStart())
            for (var more = reader.ReadArrayInitial(); more; more = reader.ReadArrayNext())
                if (parse(reader) is { } record)
                    records.Add(record);
        return records;
    }
}
