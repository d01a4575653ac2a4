using System.Buffers;
using System.Collections;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;
using Brisko.Core.Util;

namespace Brisko.Core.JsonUtil;

public static partial class Json
{
    private sealed class Serializer(bool makeHumanReadable)
    {
        private static readonly SearchValues<char> plainCharacters = SearchValues.Create([
            .. Enumerable.Range(' ', '~' - ' ' + 1).Select(code => (char)code).Except(['"', '\\']),
        ]);

        private readonly StringBuilder builder = new();
        private int depth;

        public string Serialize(object? obj)
        {
            SerializeValue(obj);
            return builder.ToString();
        }

        private void SerializeValue(object? value)
        {
            switch (value)
            {
                case null:
                    builder.Append("null");
                    break;
                case string text:
                    SerializeString(text);
                    break;
                case double number:
                    builder.Append(CultureInfo.InvariantCulture, $"{number:G15}");
                    break;
                case long number:
                    builder.Append(CultureInfo.InvariantCulture, $"{number}");
                    break;
                case bool flag:
                    builder.Append(flag ? "true" : "false");
                    break;
                case IDictionary map:
                    SerializeObject(map);
                    break;
                case IEnumerable values:
                    SerializeArray(values);
                    break;
                case sbyte or byte or short or ushort or int or uint or ulong or float or decimal:
                    builder.Append(ConvertInvariant.ToString(value));
                    break;
                default:
                    SerializeString(ConvertInvariant.ToString(value));
                    break;
            }
        }

        private void SerializeObject(IDictionary map)
        {
            // A map that holds itself is the caller's error, not the end of the app.
            RuntimeHelpers.EnsureSufficientExecutionStack();
            builder.Append('{');
            NewLine();
            depth++;
            var isFirst = true;
            foreach (DictionaryEntry member in map)
            {
                if (!isFirst)
                {
                    builder.Append(',');
                    NewLine();
                }
                isFirst = false;
                SerializeMember(member.Key, member.Value);
            }
            depth--;
            NewLine();
            Indent();
            builder.Append('}');
        }

        private void SerializeMember(object key, object? value)
        {
            Indent();
            SerializeString(key as string ?? ConvertInvariant.ToString(key));
            builder.Append(makeHumanReadable ? " : " : ":");
            SerializeValue(value);
        }

        private void SerializeArray(IEnumerable values)
        {
            RuntimeHelpers.EnsureSufficientExecutionStack();
            builder.Append('[');
            var isFirst = true;
            foreach (var value in Guarded(values))
            {
                if (!isFirst)
                    builder.Append(',');
                isFirst = false;
                SerializeValue(value);
            }
            builder.Append(']');
        }

        private void SerializeString(ReadOnlySpan<char> text)
        {
            builder.Append('"');
            while (text.IndexOfAnyExcept(plainCharacters) is var plain and >= 0)
            {
                builder.Append(text[..plain]).Append(JsonEscape.Of(text[plain], "x4"));
                text = text[(plain + 1)..];
            }
            builder.Append(text).Append('"');
        }

        private void NewLine()
        {
            if (makeHumanReadable)
                builder.Append('\n');
        }

        private void Indent()
        {
            if (makeHumanReadable)
                builder.Append('\t', depth);
        }

        /// <summary>What a sequence yields until it fails.</summary>
        private static IEnumerable<object?> Guarded(IEnumerable values)
        {
            var enumerator = values.GetEnumerator();
            using var disposable = enumerator as IDisposable;
            while (MoveNext(enumerator))
                yield return enumerator.Current;
        }

        private static bool MoveNext(IEnumerator enumerator)
        {
            try
            {
                return enumerator.MoveNext();
            }
            catch (Exception e)
            {
                log.Error(e, "QMiniJSON SerializeArray threw an exception: ");
                return false;
            }
        }
    }
}
