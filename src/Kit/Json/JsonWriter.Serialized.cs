/*
 * Takes ready-made JSON text into the writer's output. The validating path calls BeforeSerialized,
 * lets a SerializedText walk the text token by token, then calls AfterValue so that the next value
 * gets its comma. The walker shares the target's TextWriter and its stack of groups, so a bracket
 * in the text counts like one written through the target's own methods. Whitespace between tokens
 * is dropped in favour of the target's layout. Checking and copying go together: when a character
 * throws, what stood before it is already written.
 */
using System.Text;

namespace Brisko.Core.JsonUtil;

// JSON text that is there already. It takes on the writer's layout, may hold whole members of the open object and may
// open and close groups.
public sealed partial class JsonWriter
{
    /// <summary>Writes JSON text; what is malformed or doesn't fit here throws.</summary>
    public void WriteSerialized(string str)
    {
        BeforeSerialized();
        // Commas within the text are the text's own; the target's _comma matters only before and
        // after it.
        new SerializedText(this, str).Write();
        AfterValue();
    }

    /// <param name="validate">Without it the text is copied as it stands.</param>
    public void WriteSerialized(StringBuilder builder, bool validate)
    {
        if (validate)
        {
            WriteSerialized(builder.ToString());
            return;
        }
        // Brackets copied this way never reach _groups, so the text has to close whatever it
        // opens, or later ends and indents won't match.
        BeforeSerialized();
        _writer.Write(builder);
        AfterValue();
    }

    private void BeforeSerialized()
    {
        // The text may bring its keys along.
        _objectKeyWritten = true;
        BeforeValue();
    }

    /// <summary>Checks a text as it copies it, in one pass.</summary>
    private sealed class SerializedText(JsonWriter target, string str)
    {
        private readonly TextWriter _writer = target._writer;

        // The last character written.
        private char _last = ' ';
        /// <summary>
        /// The next character to read. Each case of WriteToken moves it forward or throws, which is
        /// what ends the loop in Write.
        /// </summary>
        private int _index;

        /// <summary>
        /// One character is enough to tell: strings end in a quote, null in l, true and false in e,
        /// numbers in a digit. After a colon, a comma or an opening bracket it is false, so a value
        /// may follow.
        /// </summary>
        private bool IsAfterValue => _last is ']' or '}' or '"' or 'e' or 'l' || char.IsAsciiDigit(_last);

        public void Write()
        {
            while (_index < str.Length)
                WriteToken(str[_index]);
            // A comma is accepted before it is known what follows. Close catches one before a
            // bracket, and this check one at the end of the text.
            if (_last == ',')
                throw Error("Ending comma in serialized JSON string");
        }

        private void WriteToken(char c)
        {
            switch (c)
            {
                case ' ' or '\t' or '\n' or '\r':
                    // _last is left alone, so in "1 2" the second number still finds the 1 before
                    // it and throws.
                    _index++;
                    break;
                case '"':
                    WriteText();
                    break;
                case '-' or (>= '0' and <= '9'):
                    WriteNumber();
                    break;
                case ',':
                    if (!IsAfterValue)
                        throw ErrorHere("Unexpected comma in serialized JSON string");
                    Copy();
                    // Breaks the line as BeforeValue does after its comma, at the depth that
                    // counts the caller's groups too.
                    target.EmitNewline(target._groups.Count);
                    break;
                case ':':
                    // The group on top may be one that the caller opened, so "a":1 without braces
                    // passes inside an open object, while ["a":1] throws.
                    if (_last != '"' || (target._groups.TryPeek(out var group) && group != GroupType.Object))
                        throw ErrorHere("Unexpected colon not after a string terminator for an object key");
                    Copy();
                    break;
                case '[':
                    Open(GroupType.Array, "array");
                    break;
                case '{':
                    Open(GroupType.Object, "object");
                    break;
                case ']':
                    Close(GroupType.Array, "an array");
                    break;
                case '}':
                    Close(GroupType.Object, "an object");
                    break;
                case 'n':
                    WriteLiteral("null");
                    break;
                case 't':
                    WriteLiteral("true");
                    break;
                case 'f':
                    WriteLiteral("false");
                    break;
                default:
                    throw ErrorHere($"Unexpected character '{c}' in serialized JSON string");
            }
        }

        /// <summary>
        /// Keeps _last and _index in step with the output; code that writes without it has to
        /// update both itself.
        /// </summary>
        private void Copy()
        {
            _last = str[_index++];
            _writer.Write(_last);
        }

        private void Open(GroupType group, string name)
        {
            if (IsAfterValue)
                throw ErrorHere($"Unexpected {name} start in serialized JSON string");
            _last = str[_index++];
            // OpenGroup writes the bracket itself, so Copy would write it twice.
            target.OpenGroup(_last, group);
        }

        private void Close(GroupType group, string name)
        {
            // The group popped may have been opened by the caller. The test of _last refuses [1,]
            // and {"a":}.
            if (!target._groups.TryPop(out var open) || open != group || _last is ':' or ',')
                throw ErrorHere($"Serialized JSON string will unexpectedly terminate {name}");
            // The group is off the stack by now, so the bracket lines up with the line that opened
            // it.
            target.EmitNewline(target._groups.Count);
            Copy();
        }

        private void WriteLiteral(string literal)
        {
            if (!str.AsSpan(_index).StartsWith(literal))
                throw ErrorHere("Unexpected token in serialized JSON string");
            _writer.Write(literal);
            // Leaves l or e behind, by which IsAfterValue knows that a value is complete.
            _last = literal[^1];
            _index += literal.Length;
        }

        /// <summary>
        /// Follows a number character by character. In -1.5e+3 the plus passes because _last is e;
        /// 1.5.2 fails at its second point and 1e5.2 at a point behind the exponent.
        /// </summary>
        private void WriteNumber()
        {
            if (IsAfterValue)
                throw ErrorHere($"Unexpected number start {str[_index]} in serialized json string");

            var hasDecimal = false;
            var hasExponent = false;
            Copy();
            for (; _index < str.Length; Copy())
            {
                switch (str[_index])
                {
                    case ' ' or '\t' or '\n' or '\r' or ',' or ']' or '}':
                        // The delimiter isn't consumed: WriteToken has to see it, as it may be a
                        // comma or close a group.
                        return;
                    case '+' or '-':
                        if (_last is not ('e' or 'E'))
                            throw ErrorHere(
                                $"Serialized json string has {str[_index]} not at beginning or immediately after exponent"
                            );
                        break;
                    case '.':
                        if (hasDecimal || hasExponent)
                            throw ErrorHere("Serialized json string has an unexpected decimal");
                        hasDecimal = true;
                        break;
                    case 'e' or 'E':
                        if (hasExponent)
                            throw ErrorHere("Serialized JSON string has a number with multiple exponents");
                        hasExponent = true;
                        break;
                    case >= '0' and <= '9':
                        break;
                    default:
                        throw ErrorHere($"Unexpected character {str[_index]} in serialized JSON string");
                }
            }
        }

        private void WriteText()
        {
            if (IsAfterValue)
                throw ErrorHere("Unexpected string start in serialized json string");

            Copy();
            // The loop's Copy writes the character just checked, so each pass judges str[_index]
            // before it goes out.
            for (; _index < str.Length; Copy())
            {
                var c = str[_index];
                if (c == '"')
                {
                    Copy();
                    return;
                }
                if (c < ' ')
                    throw ErrorHere($"Unescaped control character {(int)c} found in JSON string");
                if (c == '\\')
                    CopyBackslash();
            }
            throw Unterminated();
        }

        /// <summary>
        /// Copies only the backslash and leaves the letter to the loop in WriteText. That way the
        /// quote in \" is passed over and doesn't end the string.
        /// </summary>
        private void CopyBackslash()
        {
            if (_index + 1 == str.Length)
                throw Unterminated();
            var letter = str[_index + 1];
            if (!"\"/\\bfnrtu".Contains(letter))
                throw ErrorHere($"Unexpected escape sequence \\{letter} in JSON string");
            Copy();
            if (letter == 'u')
                CheckHexDigits();
        }

        private void CheckHexDigits()
        {
            if (_index + 5 >= str.Length)
                throw ErrorHere("Unexpected end of string where hex digit is expected in serialized JSON string");
            // Only looks ahead; the digits are copied afterwards by WriteText as ordinary
            // characters.
            for (var digit = _index + 1; digit < _index + 5; digit++)
                if (!char.IsAsciiHexDigit(str[digit]))
                    throw Error(
                        $"Unexpected character {str[digit]} where hex digit expected in serialized JSON string at index {digit}"
                    );
        }

        private ArgumentException Unterminated() => Error("String unterminated in serialized JSON string");

        private ArgumentException ErrorHere(string problem) => Error($"{problem} at index {_index}");

        private ArgumentException Error(string problem) => new($"{problem}.  String: {str}");
    }
}
