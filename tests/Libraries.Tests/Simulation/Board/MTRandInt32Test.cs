/*
 * Compares the generator with the published outputs of the 32-bit Mersenne Twister, for its
 * default seed, a single seed and an array of seeds.
 */
using Lexaloo.Simulation.Board;

namespace Lexaloo.Tests.Simulation.Board;

public class MTRandInt32Test
{
    [Fact]
    public void Outputs_are_those_of_the_reference_generator()
    {
        var random = new MTRandInt32();

        Assert.Equal([3499211612, 581869302, 3890346734], Draw(random, 3));
        // The first number of C++'s mt19937 that is checked by its standard.
        Assert.Equal(4123659995, Draw(random, 9997)[^1]);

        random.Seed(1);
        Assert.Equal(1791095845u, random.RandInt32());
        random.Seed([0x123, 0x234, 0x345, 0x456]);
        Assert.Equal([1067595299, 955945823, 477289528, 4107218783, 4228976476], Draw(random, 5));
    }

    private static uint[] Draw(MTRandInt32 random, int count) =>
        [.. Enumerable.Range(0, count).Select(_ => random.RandInt32())];
}
