/*
 * Keeps items with an expiry in memory and mirrors them as JSON under one key of the preferences.
 * The constructor loads them, Update applies the server's instructions and saves, and GetItems
 * hands them out for requests. Both Update and GetItems purge first, but a purge by GetItems alone
 * changes only the memory; the preferences follow with the next Update.
 */
using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Members = System.Collections.Generic.Dictionary<string, object?>;

namespace Brisko.Ads.Engine;

/// <summary>What the ad server has the device remember for a while, such as how often an ad was seen.</summary>
public sealed class ClientStorage
{
    private const string Key = "unidrav_adengine_clientstorage";
    private const string KeptForever = "ccpa_is_player_opt_out";
    private const int DefaultSeconds = 600;

    private readonly PreferencesBase _preferences;
    private readonly Dictionary<string, ClientStorageItem> _items = [];

    public ClientStorage(PreferencesBase preferences)
    {
        _preferences = preferences;
        foreach (var (key, item) in MembersIn(Json.Deserialize(preferences.GetString(Key)) as Members))
        {
            // A stored expiration is a DateTime in binary form, whereas the server sends a number
            // of seconds. If no date can be read from it, ExpiryOf gives the item a new one.
            var expiry = item.GetValueOrDefault("expiration") is long stored ? ReadTime(stored) : null;
            _items[key] = new(item.GetValueOrDefault("value"), expiry ?? ExpiryOf(item));
        }
    }

    private static DateTime Now => TimeUtil.Clock.GetLocalNow().DateTime;

    /// <summary>Does what an answer says under "clientStorage".</summary>
    public void Update(Members? instructions)
    {
        if (instructions is null)
        {
            Log<ClientStorage>.Error("ClientStorage Update: ad engine response is null");
            return;
        }
        // Must come before the increments: an expired counter of 4 is dropped here, so an "incrBy"
        // of 1 starts it again at 1 instead of making it 5.
        Purge();
        foreach (var (key, item) in MembersIn(CollectionsUtil.GetDictionary(instructions, "set")))
            _items[key] = new(item.GetValueOrDefault("value"), ExpiryOf(item));
        // Runs after "set", so a key named in both is first set, say to 5, and then raised by 1 to
        // 6.
        foreach (var (key, item) in MembersIn(CollectionsUtil.GetDictionary(instructions, "incrBy")))
            _items[key] = _items.TryGetValue(key, out var known)
                ? Increment(known, item)
                : new(item.GetValueOrDefault("value"), ExpiryOf(item));
        // GetItems purges again, so an item just set to null is gone before it is written, unless
        // its key is KeptForever.
        _preferences.SetString(Key, Json.Serialize(GetItems(includeExpiryDate: true)));
        _preferences.Save();
    }

    public Members GetItems(bool includeExpiryDate)
    {
        Purge();
        return _items.ToDictionary(
            static item => item.Key,
            item =>
            {
                var members = new Members { ["value"] = item.Value.Value };
                if (includeExpiryDate)
                    members["expiration"] = item.Value.ExpiryDate.ToBinary();
                return (object?)members;
            }
        );
    }

    /// <summary>
    /// A value of 3 raised by 1 gives 4 with a new expiry. An amount that is no int leaves the item
    /// and its expiry alone; a known value that is no int stays, but its expiry is renewed.
    /// </summary>
    private static ClientStorageItem Increment(ClientStorageItem item, Members by)
    {
        if (CollectionsUtil.GetNullableInt(by, "value") is not { } amount)
        {
            Log<ClientStorage>.Warn("IncrementBy: value is null {0}", item.Value);
            return item;
        }
        if (CollectionsUtil.GetNullableInt(new Members { ["value"] = item.Value }, "value") is { } value)
            return new(value + amount, ExpiryOf(by));
        Log<ClientStorage>.Warn("IncrementBy : value not a value int {0}", item.Value);
        return item with { ExpiryDate = ExpiryOf(by) };
    }

    private static DateTime ExpiryOf(Members item)
    {
        var seconds = CollectionsUtil.GetInt(item, "expiration", DefaultSeconds);
        // Now has no kind. Marked as local, the date is stored by ToBinary in a way that lets
        // FromBinary adjust it if the time zone has changed.
        return DateTime.SpecifyKind(Now.AddSeconds(seconds), DateTimeKind.Local);
    }

    private static DateTime? ReadTime(long stored)
    {
        try
        {
            return DateTime.FromBinary(stored);
        }
        catch (ArgumentException)
        {
            return null;
        }
    }

    private static IEnumerable<(string Key, Members Item)> MembersIn(Members? map) =>
        (map ?? [])
            .Where(static member => member.Value is Members)
            .Select(static member => (member.Key, (Members)member.Value!));

    private void Purge()
    {
        // Removing inside the loop relies on modern .NET, where Dictionary.Remove leaves a running
        // enumerator valid.
        foreach (var (key, item) in _items)
        {
            if (key != KeptForever && (item.Value is null || item.ExpiryDate < Now))
                _items.Remove(key);
        }
    }
}
