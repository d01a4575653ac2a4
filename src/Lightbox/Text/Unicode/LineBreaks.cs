using static Lightbox.Typesetting.Breaking;

namespace Lightbox.Typesetting;

/// <summary>Where a line may end (UAX #14, numbers kept whole); rule numbers are the annex's.</summary>
internal static class LineBreaks
{
    /// <summary>Marks each UTF-16 unit before which a line may, or after a line end must, break.</summary>
    public static void Find(ReadOnlySpan<char> text, Span<bool> before)
    {
        before.Clear();
        if (text.IsEmpty)
            return;

        var state = new State(ClassAt(text, 0));
        for (var i = 1; i < text.Length; i++)
            if (!char.IsLowSurrogate(text[i]) || !char.IsHighSurrogate(text[i - 1]))
            {
                var numberFollows = i + 1 < text.Length && ClassAt(text, i + 1) == NU;
                before[i] = state.BreaksBefore(ClassAt(text, i), numberFollows) || BreaksThai(text, i);
            }
    }

    private static Breaking ClassAt(ReadOnlySpan<char> text, int index)
    {
        var character = Characters.At(text, index);
        var found = Characters.BreakingOf(character);
        return found == H2 && (character - 0xAC00) % 28 != 0 ? H3
            : found == SA ? AL
            : found;
    }

    // Thai has no spaces between words. Without a dictionary, a line ends where a syllable surely does:
    // before a vowel that is written ahead of its consonant, and after the marks that close a word.
    private static bool BreaksThai(ReadOnlySpan<char> text, int index) =>
        text[index - 1] is >= '\u0E01' and <= '\u0E5B'
        && text[index] is >= '\u0E01' and <= '\u0E44'
        && (
            text[index] is >= '\u0E40' and <= '\u0E44' && text[index - 1] is not (>= '\u0E40' and <= '\u0E44')
            || text[index - 1] is '\u0E30' or '\u0E46' or '\u0E2F'
        );

    private struct State(Breaking first)
    {
        private Breaking _last = Alone(first); // what stands before, with the marks on it left out
        private Breaking _lastButSpaces = Alone(first);
        private Breaking _lastButOne = SP;
        private bool _afterJoiner = first == ZWJ;
        private bool _oddFlagLetters = first == RI;
        private Number _number = Begin(first);

        private enum Number : byte
        {
            None,
            Digits,
            Closed,
        }

        public bool BreaksBefore(Breaking next, bool numberFollows)
        {
            var joined = _afterJoiner;
            _afterJoiner = next == ZWJ;
            // LB9: marks belong to what they stand on.
            if (next is CM or ZWJ && _last is not (BK or CR or LF or NL or SP or ZW))
                return false;

            next = Alone(next);
            var breaks = Breaks(next, joined, numberFollows);
            _number = Continue(next);
            _oddFlagLetters = next == RI && !(_oddFlagLetters && _last == RI);
            _lastButOne = _last;
            _last = next;
            if (next != SP)
                _lastButSpaces = next;
            return breaks;
        }

        // LB10: a mark on nothing is a letter.
        private static Breaking Alone(Breaking type) => type is CM or ZWJ ? AL : type;

        private static Number Begin(Breaking type) => type == NU ? Number.Digits : Number.None;

        private readonly Number Continue(Breaking next) =>
            next switch
            {
                NU => Number.Digits,
                SY or IS when _number == Number.Digits => Number.Digits,
                CL or CP when _number == Number.Digits => Number.Closed,
                _ => Number.None,
            };

        private readonly bool Breaks(Breaking next, bool joined, bool numberFollows)
        {
            switch (_last)
            {
                case CR when next == LF: // LB5
                    return false;
                case BK or CR or LF or NL: // LB4, LB5
                    return true;
            }
            if (next is BK or CR or LF or NL or SP or ZW) // LB6, LB7
                return false;
            if (_lastButSpaces == ZW) // LB8
                return true;
            if (joined || next == WJ || _last == WJ || _last == GL) // LB8a, LB11, LB12
                return false;
            if (next == GL && _last is not (SP or BA or HY)) // LB12a
                return false;
            if (next is CL or CP or EX or IS or SY) // LB13
                return false;
            switch (_lastButSpaces, next)
            {
                case (OP or OW, _): // LB14
                case (QU, OP or OW): // LB15
                case (CL or CP, NS): // LB16
                case (B2, B2): // LB17
                    return false;
            }
            if (_last == SP) // LB18
                return true;
            if (_last == QU || next == QU) // LB19
                return false;
            if (_last == CB || next == CB) // LB20
                return true;
            if (next is BA or HY or NS || _last == BB) // LB21
                return false;
            if (_lastButOne == HL && _last is HY or BA) // LB21a
                return false;
            return !Together(next, numberFollows);
        }

        // LB21b to LB30b: pairs that stay together.
        private readonly bool Together(Breaking next, bool numberFollows) =>
            (_last, next) switch
            {
                (SY, HL) => true,
                (_, IN) => true,
                (AL or HL, NU or AL or HL or OP) => true,
                (NU, AL or HL or OP or NU) => true,
                (PR, ID or EB or EM) => true,
                (ID or EB or EM, PO) => true,
                (PR or PO, AL or HL) => true,
                (AL or HL, PR or PO) => true,
                (_, PO or PR) when _number != Number.None => true,
                (PR or PO, NU) => true,
                (PR or PO, OP or OW) => numberFollows,
                (HY, NU) => true,
                (SY or IS, NU) when _number == Number.Digits => true,
                (JL, JL or JV or H2 or H3) => true,
                (JV or H2, JV or JT) => true,
                (JT or H3, JT) => true,
                (JL or JV or JT or H2 or H3, PO) => true,
                (PR, JL or JV or JT or H2 or H3) => true,
                (IS, AL or HL) => true,
                (CP, AL or HL or NU) => true,
                (RI, RI) => _oddFlagLetters,
                (EB, EM) => true,
                _ => false,
            };
    }
}
