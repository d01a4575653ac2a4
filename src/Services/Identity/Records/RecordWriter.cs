using Brisko.Core.JsonUtil;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Identity;

/// <summary>Writes the members of a record one after the other.</summary>
internal sealed class RecordWriter
{
    private readonly JsonFragment _json = new();
    private readonly bool _withSecrets;

    public RecordWriter(bool withSecrets)
    {
        _withSecrets = withSecrets;
        _json.ObjectBegin();
    }

    public RecordWriter Put(string key, string? text)
    {
        if (text != null)
            _json.Put(key, text);
        return this;
    }

    public RecordWriter Put(string key, bool flag)
    {
        _json.Put(key, flag);
        return this;
    }

    public RecordWriter Put(string key, int number)
    {
        _json.Put(key, number);
        return this;
    }

    /// <summary>Large numbers travel as texts.</summary>
    public RecordWriter Put(string key, long number) => Put(key, StringUtil.ToStringInvariant(number));

    /// <summary>In whole seconds of Unix time.</summary>
    public RecordWriter Put(string key, DateTime time) => Put(key, TimeUtil.DateTimeToTimestamp(time));

    public RecordWriter Put(string key, IdentityRecord? record)
    {
        if (record != null)
            _json.Put(key, record.Written(_withSecrets));
        return this;
    }

    /// <summary>Maps, lists and plain values.</summary>
    public RecordWriter PutValue(string key, object? value)
    {
        if (value != null)
            _json.PutSerialized(key, Json.Serialize(value));
        return this;
    }

    /// <summary>What no log may show: passwords, codes, tokens and addresses.</summary>
    public RecordWriter PutSecret(string key, string? text) => _withSecrets ? Put(key, text) : this;

    public JsonFragment End()
    {
        _json.ObjectEnd();
        return _json;
    }
}
