namespace Lightbox.Typesetting;

/// <summary>The Unicode Bidirectional Algorithm (UAX #9) for one paragraph; rule numbers are the annex's.</summary>
internal static class Bidirectional
{
    private const int DeepestLevel = 125;

    /// <summary>No character before Hebrew runs to the left.</summary>
    public static bool MayRunLeft(ReadOnlySpan<char> text) => text.IndexOfAnyInRange('\u0590', '\uFFFF') >= 0;

    /// <summary>Gives every UTF-16 unit its embedding level; odd levels run to the left.</summary>
    /// <param name="prescribed">0 or 1 to prescribe the paragraph's level, null to take it from the first strong letter.</param>
    /// <returns>The paragraph's own level.</returns>
    public static byte Resolve(ReadOnlySpan<char> text, Span<byte> levels, byte? prescribed = null)
    {
        if (!MayRunLeft(text) && prescribed is null or 0)
        {
            levels.Clear();
            return 0;
        }

        var original = new Direction[text.Length];
        for (var i = 0; i < text.Length; i++)
            original[i] =
                i > 0 && char.IsLowSurrogate(text[i]) && char.IsHighSurrogate(text[i - 1])
                    ? original[i - 1]
                    : Characters.DirectionOf(Characters.At(text, i));
        var types = (Direction[])original.Clone();
        var matches = MatchIsolates(original);
        var own = prescribed ?? FirstStrong(original, matches, 0, text.Length) ?? 0;

        ResolveExplicit(original, types, levels, matches, own);
        // Each run looks at its neighbours' levels, so none is resolved before all are known.
        var runs = new List<IsolatingRun>();
        foreach (var indices in IsolatingRuns(original, levels, matches))
            runs.Add(new IsolatingRun(indices, text, original, types, levels, own));
        foreach (var run in runs)
            run.Resolve(levels);
        ResetSpaces(original, levels, own);
        return own;
    }

    /// <summary>Puts the runs of a line from reading order into the order in which they are seen (L2).</summary>
    public static void Reorder<T>(Span<T> runs, Func<T, byte> level)
    {
        byte highest = 0;
        foreach (var run in runs)
            highest = Math.Max(highest, level(run));
        for (var current = highest; current > 0; current--)
        for (var start = 0; start < runs.Length; start++)
        {
            var end = start;
            while (end < runs.Length && level(runs[end]) >= current)
                end++;
            if (end > start)
                runs[start..end].Reverse();
            start = end;
        }
    }

    public static bool IsIsolate(Direction type) => type is Direction.LRI or Direction.RLI or Direction.FSI;

    /// <summary>Characters that only steer the algorithm, or are ignored by it (X9).</summary>
    public static bool IsRemoved(Direction type) =>
        type is Direction.BN or Direction.LRE or Direction.LRO or Direction.RLE or Direction.RLO or Direction.PDF;

    // For the start of each isolate its end and the other way round, -1 where there is none (BD9).
    private static int[] MatchIsolates(Direction[] types)
    {
        var matches = new int[types.Length];
        Array.Fill(matches, -1);
        var open = new Stack<int>();
        for (var i = 0; i < types.Length; i++)
            if (IsIsolate(types[i]))
                open.Push(i);
            else if (types[i] == Direction.PDI && open.TryPop(out var start))
                (matches[i], matches[start]) = (start, i);
        return matches;
    }

    // P2 and P3.
    private static byte? FirstStrong(Direction[] types, int[] matches, int start, int end)
    {
        for (var i = start; i < end; i++)
            if (types[i] == Direction.L)
                return 0;
            else if (types[i] is Direction.R or Direction.AL)
                return 1;
            else if (IsIsolate(types[i]))
                i = matches[i] < 0 ? end : matches[i];
        return null;
    }

    // X1 to X8.
    private static void ResolveExplicit(
        Direction[] original,
        Direction[] types,
        Span<byte> levels,
        int[] matches,
        byte own
    )
    {
        var stack = new Stack<(byte Level, Direction? Override, bool Isolate)>();
        stack.Push((own, null, false));
        int overflowIsolates = 0,
            overflowEmbeddings = 0,
            validIsolates = 0;

        for (var i = 0; i < original.Length; i++)
        {
            var type = original[i];
            if (type == Direction.PDI)
                CloseIsolate();
            var (level, forced, _) = stack.Peek();
            levels[i] = type == Direction.B ? own : level;
            if (!IsRemoved(type) && type != Direction.B)
                types[i] = forced ?? type;

            if (IsIsolate(type))
            {
                var end = matches[i] < 0 ? original.Length : matches[i];
                var left =
                    type == Direction.RLI || type == Direction.FSI && FirstStrong(original, matches, i + 1, end) == 1;
                if (Open(level, left, null, isolate: true))
                    validIsolates++;
                else
                    overflowIsolates++;
            }
            else if (type is Direction.LRE or Direction.LRO or Direction.RLE or Direction.RLO)
            {
                var left = type is Direction.RLE or Direction.RLO;
                Direction? forces =
                    type == Direction.RLO ? Direction.R
                    : type == Direction.LRO ? Direction.L
                    : null;
                if (!Open(level, left, forces, isolate: false) && overflowIsolates == 0)
                    overflowEmbeddings++;
            }
            else if (type == Direction.PDF && overflowIsolates == 0)
            {
                if (overflowEmbeddings > 0)
                    overflowEmbeddings--;
                else if (!stack.Peek().Isolate && stack.Count > 1)
                    stack.Pop();
            }
        }

        bool Open(byte level, bool left, Direction? forces, bool isolate)
        {
            var next = left ? (level + 1) | 1 : (level + 2) & ~1;
            if (next > DeepestLevel || overflowIsolates > 0 || overflowEmbeddings > 0)
                return false;
            stack.Push(((byte)next, forces, isolate));
            return true;
        }

        void CloseIsolate()
        {
            if (overflowIsolates > 0)
                overflowIsolates--;
            else if (validIsolates > 0)
            {
                overflowEmbeddings = 0;
                while (!stack.Pop().Isolate) { }
                validIsolates--;
            }
        }
    }

    // Runs of one level, joined across the isolates in them (BD13); each lists its characters.
    private static List<List<int>> IsolatingRuns(Direction[] original, ReadOnlySpan<byte> levels, int[] matches)
    {
        var runs = new List<List<int>>();
        var continued = new Dictionary<int, List<int>>();
        var last = -1;
        List<int> run = [];
        for (var i = 0; i < original.Length; i++)
        {
            if (IsRemoved(original[i]))
                continue;
            if (last < 0 || levels[i] != levels[last])
            {
                if (last >= 0 && IsIsolate(original[last]) && matches[last] >= 0)
                    continued[matches[last]] = run;
                if (!continued.Remove(i, out run!))
                    runs.Add(run = []);
            }
            run.Add(i);
            last = i;
        }
        return runs;
    }

    // L1, and removed characters go with what stands before them, so that they split no run.
    private static void ResetSpaces(Direction[] original, Span<byte> levels, byte own)
    {
        for (var i = 0; i < original.Length; i++)
            if (IsRemoved(original[i]))
                levels[i] = i == 0 ? own : levels[i - 1];

        var trailing = true;
        for (var i = original.Length - 1; i >= 0; i--)
        {
            var type = original[i];
            if (type is Direction.B or Direction.S)
                trailing = true;
            else if (type is not (Direction.WS or Direction.PDI) && !IsIsolate(type) && !IsRemoved(type))
                trailing = false;
            if (trailing)
                levels[i] = own;
        }
    }
}
