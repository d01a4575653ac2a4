using Lexaloo.Backend;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Tests;

public sealed class PuzzleBooksTest
{
    [Fact]
    public void No_day_brings_a_word_search_with_which_everybody_began()
    {
        var book = new WordSearchBook(TestContent.Backend);
        var first = Enumerable.Range(0, 3).Select(number => book.First(number, LocaleCode.EN)!.Id).ToList();
        var days = Enumerable
            .Range(0, 80)
            .Select(day => book.Of(new DateOnly(2027, 1, 1).AddDays(day), LocaleCode.EN)!.Id)
            .ToList();
        Assert.Equal(3, first.Distinct().Count());
        Assert.Empty(days.Intersect(first));
        Assert.All(days.Zip(days.Skip(1)), static two => Assert.NotEqual(two.First, two.Second));
        // Their names are those of the things, and a number.
        var things = days.ConvertAll(static id => id[..id.LastIndexOf('_')]);
        Assert.All(Enumerable.Range(0, 50), week => Assert.Distinct(things.Skip(week).Take(30)));
    }

    /// <summary>However many one has in a week.</summary>
    [Fact]
    public void No_wheel_comes_again_in_the_next_weeks()
    {
        var book = new WheelBook(TestContent.Backend);
        var wheels = Enumerable
            .Range(2970, 4)
            .SelectMany(week => book.Of(week, count: 9, more: 27, together: 3, LocaleCode.EN))
            .ToList();
        Assert.Equal(4 * 36, wheels.Distinct().Count());
    }
}
