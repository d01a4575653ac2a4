using System.Globalization;

namespace Brisko.ProtoDB;

/// <summary>A plain setting: its id is the key. Converts to what its text says, and to the empty value without one.</summary>
[ProtoClass(300)]
public sealed class ProtoSetting : ProtoData
{
    [ProtoMember(2)]
    public string? StringValue { get; set; }

    /// <summary>A note of the setting's author.</summary>
    [ProtoMember(4)]
    public string? Comment { get; set; }

    public static implicit operator bool(ProtoSetting? setting) =>
        bool.TryParse(setting?.StringValue, out var value) ? value : setting?.StringValue == "1";

    public static implicit operator int(ProtoSetting? setting) =>
        int.TryParse(setting?.StringValue, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
            ? value
            : 0;

    public static implicit operator long(ProtoSetting? setting) =>
        long.TryParse(setting?.StringValue, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
            ? value
            : 0;

    public static implicit operator float(ProtoSetting? setting) =>
        float.TryParse(setting?.StringValue, NumberStyles.Any, CultureInfo.InvariantCulture, out var value) ? value : 0;

    public static implicit operator string?(ProtoSetting? setting) =>
        string.IsNullOrEmpty(setting?.StringValue) ? null : setting.StringValue;
}
