using System.Globalization;
using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Core.EngineUtil;

/// <summary>The engine's preferences, which outlive the process. They know no 64-bit numbers: those are kept as texts.</summary>
public sealed class EnginePreferences(Lightbox.Preferences? preferences = null) : PreferencesBase
{
    private readonly Lightbox.Preferences _preferences = preferences ?? Lightbox.Preferences.Current;

    public override int GetInt(string key, int defaultVal) =>
        Preconditions.NotNullOrEmpty(key) ? _preferences.GetInt(key, defaultVal) : defaultVal;

    public override string GetString(string key, string defaultVal) =>
        Preconditions.NotNullOrEmpty(key) ? _preferences.GetText(key, defaultVal) : defaultVal;

    public override long GetLong(string key, long defaultVal)
    {
        var text = GetString(key, defaultVal.ToString(CultureInfo.InvariantCulture));
        if (StringUtil.TryParseInvariant(text, out long number))
            return number;
        Log<EnginePreferences>.Error("FormatException: {0} holds '{1}', which is no 64-bit number", key, text);
        return defaultVal;
    }

    public override void SetInt(string key, int val)
    {
        if (Preconditions.NotNullOrEmpty(key))
            _preferences.SetInt(key, val);
    }

    public override void SetString(string key, string val)
    {
        if (Preconditions.NotNullOrEmpty(key))
            _preferences.SetText(key, val);
    }

    public override void SetLong(string key, long val) => SetString(key, val.ToString(CultureInfo.InvariantCulture));

    public override bool HasKey(string key) => Preconditions.NotNullOrEmpty(key) && _preferences.Has(key);

    public override void DeleteKey(string key)
    {
        if (Preconditions.NotNullOrEmpty(key))
            _preferences.Delete(key);
    }

    public override void Save() => _preferences.Save();
}
