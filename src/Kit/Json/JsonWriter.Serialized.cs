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
        BeforeSerialized();
        writer.Write(builder);
        AfterValue();
    }

    private void BeforeSerialized()
    {
        // The text may bring its keys along.
        objectKeyWritten = true;
        BeforeValue();
    }

    /// <summary>Checks a text as it copies it, in one pass.</summary>
    private sealed class SerializedText(JsonWriter target, string str)
    {
        private readonly TextWriter writer = target.writer;

        // The last character written.
        private char last = ' ';
        private int index;

        private bool IsAfterValue => last is ']' or '}' or '"' or 'e' or 'l' || char.IsAsciiDigit(last);

        public void Write()
        {
            while (index < str.Length)
                WriteToken(str[index]);
            if (last == ',')
                throw Error("Ending comma in serialized JSON string");
        }

        private void WriteToken(char c)
        {
            switch (c)
            {
                case ' ' or '\t' or '\n' or '\r':
                    index++;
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
                    target.EmitNewline(target.groups.Count);
                    break;
                case ':':
                    if (last != '"' || (target.groups.TryPeek(out var group) && group != GroupType.Object))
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

        private void Copy()
        {
            last = str[index++];
            writer.Write(last);
        }

        private void Open(GroupType group, string name)
        {
            if (IsAfterValue)
                throw ErrorHere($"Unexpected {name} start in serialized JSON string");
            last = str[index++];
            target.OpenGroup(last, group);
        }

        private void Close(GroupType group, string name)
        {
            if (!target.groups.TryPop(out var open) || open != group || last is ':' or ',')
                throw ErrorHere($"Serialized JSON string will unexpectedly terminate {name}");
            target.EmitNewline(target.groups.Count);
            Copy();
        }

        private void WriteLiteral(string literal)
        {
            if (!str.AsSpan(index).StartsWith(literal))
                throw ErrorHere("Unexpected token in serialized JSON string");
            writer.Write(literal);
            last = literal[^1];
            index += literal.Length;
        }

        private void WriteNumber()
        {
            if (IsAfterValue)
                throw ErrorHere($"Unexpected number start {str[index]} in serialized json string");

            var hasDecimal = false;
            var hasExponent = false;
            Copy();
            for (; index < str.Length; Copy())
            {
                switch (str[index])
                {
                    case ' ' or '\t' or '\n' or '\r' or ',' or ']' or '}':
                        return;
                    case '+' or '-':
                        if (last is not ('e' or 'E'))
                            throw ErrorHere(
                                $"Serialized json string has {str[index]} not at beginning or immediately after exponent"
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
                        throw ErrorHere($"Unexpected character {str[index]} in serialized JSON string");
                }
            }
        }

        private void WriteText()
        {
            if (IsAfterValue)
                throw ErrorHere("Unexpected string start in serialized json string");

            Copy();
            for (; index < str.Length; Copy())
            {
                var c = str[index];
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

        private void CopyBackslash()
        {
            if (index + 1 == str.Length)
                throw Unterminated();
            var letter = str[index + 1];
            if (!"\"/\\bfnrtu".Contains(letter))
                throw ErrorHere($"Unexpected escape sequence \\{letter} in JSON string");
            Copy();
            if (letter == 'u')
                CheckHexDigits();
        }

        private void CheckHexDigits()
        {
            if (index + 5 >= str.Length)
                throw ErrorHere("Unexpected end of string where hex digit is expected in serialized JSON string");
            for (var digit = index + 1; digit < index + 5; digit++)
                if (!char.IsAsciiHexDigit(str[digit]))
                    throw Error(
                        $"Unexpected character {str[digit]} where hex digit expected in serialized JSON string at index {digit}"
                    );
        }

        private ArgumentException Unterminated() => Error("String unterminated in serialized JSON string");

        private ArgumentException ErrorHere(string problem) => Error($"{problem} at index {index}");

        private ArgumentException Error(string problem) => new($"{problem}.  String: {str}");
    }
}
