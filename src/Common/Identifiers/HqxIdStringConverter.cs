using System.ComponentModel;
using System.Globalization;

namespace Lexaloo.Common.Identifiers;

/// <summary>Lets maps keyed by <see cref="HqxId"/> be read from JSON objects.</summary>
public sealed class HqxIdStringConverter : TypeConverter
{
    public override bool CanConvertFrom(ITypeDescriptorContext? context, Type sourceType) =>
        sourceType == typeof(string);

    public override object ConvertFrom(ITypeDescriptorContext? context, CultureInfo? culture, object value) =>
        new HqxId(value as string);
}
