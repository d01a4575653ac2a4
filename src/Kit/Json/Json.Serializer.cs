/*
 * Writes a graph of plain values as JSON text into one char array rented from the shared pool.
 * SerializeValue picks the form by runtime type; maps and sequences go to SerializeObject and
 * SerializeArray, which call back into it for what they hold. Text and numbers reach the buffer
 * through the Append overloads and escapes directly, but each write asks Reserve for room at
 * _length first and moves _length on afterwards. An instance is good for one call of Serialize,
 * which gives the buffer back to the pool at its end.
 */
using System.Buffers;
using System.Collections;
using System.Globalization;
using System.Runtime.CompilerServices;
using Brisko.Core.Util;

namespace Brisko.Core.JsonUtil;

public static partial class Json
{
    private sealed class Serializer(bool makeHumanReadable)
    {
        /// <summary>
        /// Room reserved for one formatted number, which must cover the longest text because the
        /// result of TryFormat is not looked at. A long takes up to 20 characters
        /// (-9223372036854775808) and a double up to 24 (-2.2250738585072014E-308).
        /// </summary>
        private const int LongestNumber = 32;

        private static readonly SearchValues<char> PlainCharacters = SearchValues.Create([
            .. Enumerable.Range(' ', '~' - ' ' + 1).Select(code => (char)code).Except(['"', '\\']),
        ]);

        private char[] _output = ArrayPool<char>.Shared.Rent(256);
        private int _length;
        private int _depth;

        /// <summary>
        /// Call this once per instance: _output still points at the array after it went back to the
        /// pool, where another renter may already be using it. The text is copied out before the
        /// return for the same reason.
        /// </summary>
        public string Serialize(object? obj)
        {
            SerializeValue(obj);
            var text = new string(_output, 0, _length);
            ArrayPool<char>.Shared.Return(_output);
            return text;
        }

        private void SerializeValue(object? value)
        {
            // The order of cases matters. A string is also an IEnumerable and a dictionary is too,
            // so both must be caught before the sequence case, or they would be written as arrays.
            switch (value)
            {
                case null:
                    Append("null");
                    break;
                case string text:
                    SerializeString(text);
                    break;
                case double number:
                    SerializeDouble(number);
                    break;
                case long number:
                    Append(number, default);
                    break;
                case bool flag:
                    Append(flag ? "true" : "false");
                    break;
                case IDictionary map:
                    SerializeObject(map);
                    break;
                case IEnumerable values:
                    SerializeArray(values);
                    break;
                // These are written without quotes. A boxed enum does not match its underlying
                // integer type here, so it falls to the default case and becomes quoted text.
                case sbyte or byte or short or ushort or int or uint or ulong or float or decimal:
                    Append(ConvertInvariant.ToString(value));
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
            Append('{');
            // An empty map still gets both line breaks in readable form: the braces end up with an
            // empty line between them.
            NewLine();
            _depth++;
            var isFirst = true;
            // Enumerating through IDictionary yields DictionaryEntry for generic dictionaries as
            // well. Unlike in SerializeArray, an exception from the enumeration goes up to the
            // caller.
            foreach (DictionaryEntry member in map)
            {
                if (!isFirst)
                {
                    Append(',');
                    NewLine();
                }
                isFirst = false;
                SerializeMember(member.Key, member.Value);
            }
            // Lowered before the closing brace is indented, so that the brace lines up with the
            // line that opened the map.
            _depth--;
            NewLine();
            Indent();
            Append('}');
        }

        private void SerializeMember(object key, object? value)
        {
            Indent();
            // A JSON key must be text, so the number 5 as a key is written as "5" in quotes.
            SerializeString(key as string ?? ConvertInvariant.ToString(key));
            Append(makeHumanReadable ? " : " : ":");
            SerializeValue(value);
        }

        /// <summary>
        /// Arrays stay on one line even in readable form and add no depth; only maps inside them
        /// break lines.
        /// </summary>
        private void SerializeArray(IEnumerable values)
        {
            RuntimeHelpers.EnsureSufficientExecutionStack();
            Append('[');
            var isFirst = true;
            // Guarded catches failures of MoveNext only. The array is then closed after the
            // elements so far, while an exception from writing an element still leaves this
            // method.
            foreach (var value in Guarded(values))
            {
                if (!isFirst)
                    Append(',');
                isFirst = false;
                SerializeValue(value);
            }
            Append(']');
        }

        /// <summary>Writes up to 15 digits, so that 0.1 + 0.2 reads 0.3.</summary>
        private void SerializeDouble(double number)
        {
            // Remembered so that a long text can be overwritten in place: 0.1 + 0.2 first gives
            // 0.30000000000000004, 19 characters, and is then replaced. The count includes sign,
            // point and exponent, so a text of 15 characters never has more than 15 digits.
            var start = _length;
            Append(number, default);
            // The shortest text is the fastest to find, and mostly short enough.
            if (_length - start > 15)
            {
                _length = start;
                Append(number, "G15");
            }
        }

        private void SerializeString(ReadOnlySpan<char> text)
        {
            Append('"');
            // Copies runs of plain characters whole and escapes what lies between. For a"b it
            // appends a, writes \" and is left with b, where the search gives -1 and the rest is
            // appended after the loop.
            while (text.IndexOfAnyExcept(PlainCharacters) is var plain and >= 0)
            {
                Append(text[..plain]);
                text = text[plain..];
                // Letters of other scripts come in rows.
                while (text.Length > 0 && !PlainCharacters.Contains(text[0]))
                {
                    _length += JsonEscape.Write(text[0], "0123456789abcdef", Reserve(JsonEscape.MaxLength));
                    text = text[1..];
                }
            }
            Append(text);
            Append('"');
        }

        private void NewLine()
        {
            if (makeHumanReadable)
                Append('\n');
        }

        private void Indent()
        {
            for (var tab = 0; makeHumanReadable && tab < _depth; tab++)
                Append('\t');
        }

        private void Append(char character)
        {
            Reserve(1)[0] = character;
            _length++;
        }

        private void Append(ReadOnlySpan<char> text)
        {
            text.CopyTo(Reserve(text.Length));
            _length += text.Length;
        }

        private void Append<T>(T number, ReadOnlySpan<char> format)
            where T : ISpanFormattable
        {
            number.TryFormat(Reserve(LongestNumber), out var written, format, CultureInfo.InvariantCulture);
            _length += written;
        }

        /// <summary>
        /// Returns the free end of the buffer, at least count long and often longer. It does not
        /// move _length; the caller does so once it has written. A span from an earlier call must
        /// not be used after this one, since the array may have been swapped and returned.
        /// </summary>
        private Span<char> Reserve(int count)
        {
            if (_output.Length - _length < count)
            {
                // Doubling keeps copying rare, and the second operand covers a single text longer
                // than that. With 256 characters, 250 of them used, a request for 10 rents at
                // least 512.
                var larger = ArrayPool<char>.Shared.Rent(Math.Max(_output.Length * 2, _length + count));
                _output.AsSpan(0, _length).CopyTo(larger);
                ArrayPool<char>.Shared.Return(_output);
                _output = larger;
            }
            return _output.AsSpan(_length);
        }

        /// <summary>What a sequence yields until it fails.</summary>
        private static IEnumerable<object?> Guarded(IEnumerable values)
        {
            var enumerator = values.GetEnumerator();
            // A non-generic enumerator need not be disposable; using accepts the null this gives
            // then.
            using var disposable = enumerator as IDisposable;
            while (MoveNext(enumerator))
                yield return enumerator.Current;
        }

        /// <summary>
        /// Kept apart from Guarded because C# allows no yield return inside a try block that has a
        /// catch.
        /// </summary>
        private static bool MoveNext(IEnumerator enumerator)
        {
            try
            {
                return enumerator.MoveNext();
            }
            catch (Exception e)
            {
                Log.Error(e, "QMiniJSON SerializeArray threw an exception: ");
                return false;
            }
        }
    }
}
