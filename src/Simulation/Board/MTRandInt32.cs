/*
 * Produces a repeatable stream of 32-bit numbers from a seed or a key. Seeding fills the state and
 * marks it as used up, so the first RandInt32 call runs GenState, as does each call after 624
 * outputs. The arithmetic relies on unsigned overflow wrapping around.
 */
namespace Lexaloo.Simulation.Board;

/// <summary>MT19937. Every device draws the same tiles from the same seed, so no output may ever change.</summary>
public sealed class MTRandInt32
{
    private const int N = 624;
    private const int M = 397;
    private const uint Matrix = 0x9908B0DF;
    private const uint UpperMask = 0x80000000;
    private const uint LowerMask = 0x7FFFFFFF;

    private readonly uint[] _state = new uint[N];
    /// <summary>
    /// The next word to hand out; N means that a new block is due.
    /// </summary>
    private int _position;

    public MTRandInt32()
        : this(5489) { }

    public MTRandInt32(uint seed) => Seed(seed);

    public MTRandInt32(ReadOnlySpan<uint> key) => Seed(key);

    public void Seed(uint seed)
    {
        _state[0] = seed;
        for (var i = 1; i < N; i++)
            _state[i] = 1812433253 * (_state[i - 1] ^ (_state[i - 1] >> 30)) + (uint)i;
        _position = N;
    }

    /// <summary>
    /// The key needs at least one word. The first loop runs long enough to use all of a key longer
    /// than the state.
    /// </summary>
    public void Seed(ReadOnlySpan<uint> key)
    {
        Seed(19650218);
        var i = 1;
        for (int count = Math.Max(N, key.Length), j = 0; count > 0; count--, j = (j + 1) % key.Length)
            Mix(ref i, 1664525, key[j] + (uint)j);
        for (var count = N - 1; count > 0; count--)
            Mix(ref i, 1566083941, (uint)-i);
        // Guarantees a state that is not all zero, from which only zeros would follow.
        _state[0] = UpperMask;
    }

    public uint RandInt32()
    {
        if (_position == N)
            GenState();
        var y = _state[_position++];
        y ^= y >> 11;
        y ^= (y << 7) & 0x9D2C5680;
        y ^= (y << 15) & 0xEFC60000;
        return y ^ (y >> 18);
    }

    private void Mix(ref int i, uint multiplier, uint addend)
    {
        _state[i] = (_state[i] ^ ((_state[i - 1] ^ (_state[i - 1] >> 30)) * multiplier)) + addend;
        if (++i < N)
            return;
        // Each step reads the word before it, so the last word is copied to the front before
        // starting over at 1.
        _state[0] = _state[N - 1];
        i = 1;
    }

    private void GenState()
    {
        // Works in place and in ascending order: from i = 227 on, it reads words already replaced
        // in this pass.
        for (var i = 0; i < N; i++)
            _state[i] = _state[(i + M) % N] ^ Twiddle(_state[i], _state[(i + 1) % N]);
        _position = 0;
    }

    /// <summary>
    /// Joins u's top bit to v's low 31: 0x80000000 and 1 give 0x80000001, halved to 0x40000000,
    /// then 0xD908B0DF since v is odd.
    /// </summary>
    private static uint Twiddle(uint u, uint v) =>
        (((u & UpperMask) | (v & LowerMask)) >> 1) ^ ((v & 1) == 0 ? 0 : Matrix);
}
