using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;
using Brisko.Plenk.Services.Protection;

namespace Brisko.Authentication;

/// <summary>
/// Records under one key of the preferences, protected. What can't be read is kept aside under a second key and counts as
/// no records, so that the player can log in again.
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

    public List<T> Read()
    {
        var stored = preferences.GetString(key);
        if (string.IsNullOrEmpty(stored))
            return [];
        try
        {
            return Parse(protection.Unprotect(stored) ?? throw new InvalidDataException("The text has another key."));
        }
        catch (Exception e) when (e is ParseException or InvalidDataException)
        {
            Log<StoredRecords<T>>.Error("{0} can't be read and is kept aside: {1}", key, e.GetType().Name);
            preferences.SetString(key + "_damaged", protection.Protect(stored));
            Write([]);
            return [];
        }
    }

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
