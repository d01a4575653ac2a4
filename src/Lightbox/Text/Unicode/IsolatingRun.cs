/*
 * Turns the directions of one run's characters into their final embedding levels. The constructor
 * copies the run's share of the paragraph's arrays and reads the levels beside it, so all runs
 * must be built before the first is resolved, since Resolve overwrites levels. Resolve then has
 * each step rewrite _types in place for the next: marks, numbers, brackets, remaining neutrals.
 * These steps count positions along the run; _indices leads back to the paragraph.
 */
using HarfBuzzSharp;

namespace Lightbox.Typesetting;

/// <summary>Characters of one level that see each other's directions: the rules W1 to I2.</summary>
internal sealed class IsolatingRun
{
    private const int MostOpenBrackets = 63;

    /// <summary>
    /// Ascending places in the paragraph, at least one, with gaps where an isolate's content or
    /// removed characters were left out.
    /// </summary>
    private readonly List<int> _indices;
    /// <summary>
    /// Stays unchanged, because SetBracket must still recognise marks after W1 has replaced their
    /// NSM.
    /// </summary>
    private readonly Direction[] _original;
    private readonly Direction[] _types;
    /// <summary>
    /// The UTF-16 unit where the type is ON after overrides, else 0; a bracket forced to L or R is
    /// thus never paired.
    /// </summary>
    private readonly int[] _brackets;
    private readonly byte _level;
    private readonly Direction _before;
    private readonly Direction _after;

    public IsolatingRun(
        List<int> indices,
        ReadOnlySpan<char> text,
        Direction[] original,
        Direction[] types,
        ReadOnlySpan<byte> levels,
        byte paragraph
    )
    {
        _indices = indices;
        _original = new Direction[indices.Count];
        _types = new Direction[indices.Count];
        _brackets = new int[indices.Count];
        for (var i = 0; i < indices.Count; i++)
        {
            _original[i] = original[indices[i]];
            _types[i] = types[indices[i]];
            _brackets[i] = _types[i] == Direction.ON ? text[indices[i]] : 0;
        }

        _level = levels[indices[0]];
        var before = indices[0] - 1;
        while (before >= 0 && Bidirectional.IsRemoved(original[before]))
            before--;
        var after = indices[^1] + 1;
        while (after < original.Length && Bidirectional.IsRemoved(original[after]))
            after++;
        // An isolate's start at the end of the run has no matching end to continue from. What
        // follows lies inside the isolate and must not count, so the paragraph's level is used.
        if (Bidirectional.IsIsolate(original[indices[^1]]))
            after = original.Length;
        // The higher of the two levels decides: a run of level 1 beside level 0 gets R there, and
        // so does a run of level 0 beside level 1.
        _before = Of(Math.Max(_level, before < 0 ? paragraph : levels[before]));
        _after = Of(Math.Max(_level, after == original.Length ? paragraph : levels[after]));
    }

    public void Resolve(Span<byte> levels)
    {
        ResolveMarks();
        ResolveNumbers();
        ResolveBrackets();
        ResolveNeutral();
        // In a run of level 0, Hebrew gets 1 and a number after it 2; in a run of level 1, Hebrew
        // stays at 1 while Latin letters and numbers get 2.
        for (var i = 0; i < _types.Length; i++)
            levels[_indices[i]] = (byte)(
                _level
                + (_level % 2, _types[i]) switch
                {
                    (0, Direction.R) => 1,
                    (0, Direction.AN or Direction.EN) => 2,
                    (1, Direction.L or Direction.AN or Direction.EN) => 1,
                    _ => 0,
                }
            );
    }

    private static Direction Of(int level) => level % 2 == 0 ? Direction.L : Direction.R;

    // W1.
    private void ResolveMarks()
    {
        var previous = _before;
        for (var i = 0; i < _types.Length; i++)
        {
            if (_types[i] == Direction.NSM)
                _types[i] = previous;
            // Reads the type just assigned, so several marks in a row all take the type of what
            // carries them; after an isolate's start or end they become ON.
            previous = _types[i] == Direction.PDI || Bidirectional.IsIsolate(_types[i]) ? Direction.ON : _types[i];
        }
    }

    // W2 to W7.
    private void ResolveNumbers()
    {
        // Must come before the next loop, which turns AL into R and so loses the difference.
        var strong = _before;
        for (var i = 0; i < _types.Length; i++)
            if (_types[i] is Direction.L or Direction.R or Direction.AL)
                strong = _types[i];
            else if (_types[i] == Direction.EN && strong == Direction.AL)
                _types[i] = Direction.AN;

        for (var i = 0; i < _types.Length; i++)
            if (_types[i] == Direction.AL)
                _types[i] = Direction.R;
            else if (_types[i] is Direction.ES or Direction.CS && i > 0 && i + 1 < _types.Length)
            {
                // One separator between equal numbers joins them: in "1,2" the comma becomes EN.
                // In "1,,2" neither comma does, as each has the other for a neighbour.
                var (left, right) = (_types[i - 1], _types[i + 1]);
                if (left == right && (left == Direction.EN || left == Direction.AN && _types[i] == Direction.CS))
                    _types[i] = left;
            }

        for (var i = 0; i < _types.Length; i++)
            if (_types[i] == Direction.ET)
            {
                var end = i;
                while (end < _types.Length && _types[end] == Direction.ET)
                    end++;
                // A number on either side is enough, so all signs in "$$5" or "5%%" become EN.
                var numeric =
                    i > 0 && _types[i - 1] == Direction.EN || end < _types.Length && _types[end] == Direction.EN;
                _types.AsSpan(i, end - i).Fill(numeric ? Direction.EN : Direction.ON);
                i = end - 1;
            }

        // Runs last, when separators inside numbers are already EN or AN. Digits after L become L
        // and so keep an even run's level instead of rising by 2.
        strong = _before;
        for (var i = 0; i < _types.Length; i++)
            if (_types[i] is Direction.L or Direction.R)
                strong = _types[i];
            else if (_types[i] is Direction.ES or Direction.CS)
                _types[i] = Direction.ON;
            else if (_types[i] == Direction.EN && strong == Direction.L)
                _types[i] = Direction.L;
    }

    // N0: both brackets of a pair take one direction.
    private void ResolveBrackets()
    {
        foreach (var (open, close) in BracketPairs())
        {
            var own = Of(_level);
            var inside = false;
            var found = false;
            for (var i = open + 1; i < close && !found; i++)
                if (Strong(_types[i]) is { } strong)
                {
                    inside = true;
                    found = strong == own;
                }
            // With nothing strong inside, the pair is left to ResolveNeutral.
            if (!inside)
                continue;

            var direction = own;
            if (!found)
            {
                // Only the opposite direction is inside, so the text before decides: in a run of
                // level 1, "(b)" takes L after a Latin letter but R after a Hebrew one.
                direction = _before;
                for (var i = open - 1; i >= 0; i--)
                    if (Strong(_types[i]) is { } strong)
                    {
                        direction = strong;
                        break;
                    }
            }
            SetBracket(open, direction);
            SetBracket(close, direction);
        }
    }

    private void SetBracket(int index, Direction direction)
    {
        _types[index] = direction;
        for (var i = index + 1; i < _types.Length && _original[i] == Direction.NSM; i++)
            _types[i] = direction;
    }

    // BD16.
    private List<(int Open, int Close)> BracketPairs()
    {
        var pairs = new List<(int, int)>();
        var open = new List<(int Closer, int Index)>();
        for (var i = 0; i < _types.Length; i++)
        {
            if (_types[i] != Direction.ON || _brackets[i] == 0)
                continue;
            var bracket = Canonical(_brackets[i]);
            // Having a mirror image is not enough: "<" has one, but its category is neither of
            // those below.
            var other = UnicodeFunctions.Default.GetMirroring(bracket);
            if (other == bracket)
                continue;
            switch (UnicodeFunctions.Default.GetGeneralCategory(bracket))
            {
                case UnicodeGeneralCategory.OpenPunctuation:
                    // One opening bracket too many gives up all pairs of the run, including those
                    // already found.
                    if (open.Count == MostOpenBrackets)
                        return [];
                    open.Add((other, i));
                    break;
                case UnicodeGeneralCategory.ClosePunctuation:
                    var match = open.FindLastIndex(entry => entry.Closer == bracket);
                    if (match >= 0)
                    {
                        pairs.Add((open[match].Index, i));
                        // Also drops unclosed brackets opened later: "([)]" yields only the pair
                        // (0, 2), and "]" finds no partner.
                        open.RemoveRange(match, open.Count - match);
                    }
                    break;
            }
        }
        // Pairs were found by their closing ends. ResolveBrackets needs them by their opening
        // ends, as an outer bracket's new direction counts as context for inner ones.
        pairs.Sort();
        return pairs;
    }

    /// <summary>
    /// Equivalent angle brackets become one, so that 0x3009 can close 0x2329.
    /// </summary>
    private static int Canonical(int bracket) =>
        bracket switch
        {
            0x2329 => 0x3008,
            0x232A => 0x3009,
            _ => bracket,
        };

    /// <summary>
    /// Numbers count as R here; those after L have already become L.
    /// </summary>
    private static Direction? Strong(Direction type) =>
        type switch
        {
            Direction.L => Direction.L,
            Direction.R or Direction.EN or Direction.AN => Direction.R,
            _ => null,
        };

    // N1 and N2.
    private void ResolveNeutral()
    {
        var before = _before;
        for (var i = 0; i < _types.Length; i++)
        {
            if (Strong(_types[i]) is { } strong)
            {
                before = strong;
                continue;
            }
            var end = i;
            while (end < _types.Length && Strong(_types[end]) is null)
                end++;
            var after = end < _types.Length ? Strong(_types[end])!.Value : _after;
            // Between R and R a space becomes R; between L and R it takes the direction of the
            // run's level.
            _types.AsSpan(i, end - i).Fill(before == after ? before : Of(_level));
            i = end - 1;
        }
    }
}
