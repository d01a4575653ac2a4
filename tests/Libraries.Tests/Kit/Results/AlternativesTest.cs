/*
 * Checks the small value types that stand for alternatives: Option for a value or nothing, Either
 * for one of two sides, Ref for a slot that knows whether it was written, and Unit for no
 * information. The tests are independent and look mainly at the borders, such as null values,
 * default values and equality.
 */
using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class AlternativesTest
{
    [Fact]
    public void An_option_holds_a_value_or_is_empty()
    {
        var set = Option<string>.Create("word");
        var empty = Option<string>.Create(null);

        Assert.Equal("Some(4)", set.Map(word => $"{word!.Length}").ToString());
        // The mapping function throws, so the test passes only if Map leaves it uncalled on an
        // empty option.
        Assert.Equal("None", empty.Map<string>(_ => throw new InvalidOperationException()).ToString());
        // An option can be enumerated, giving one element when it holds a value and none when it
        // is empty.
        Assert.Equal(["word"], set);
        Assert.Empty(empty);
        Assert.Equal(default, empty);
    }

    [Fact]
    public void An_option_can_be_set_to_null_and_then_equals_an_empty_one()
    {
        // Equality does not tell a set null from an empty option, so code that needs the
        // difference must ask IsSet.
        var option = Option<string>.Some(null);

        Assert.True(option.IsSet);
        Assert.Equal("Some()", option.ToString());
        Assert.Equal(Option<string>.None(), option);
    }

    [Fact]
    public void The_first_element_of_a_sequence_is_an_option()
    {
        Assert.Equal("a", new[] { "a", "b" }.FirstOption().Value);
        // A null first element gives an empty option; the search does not move on to "b".
        Assert.True(new[] { null, "b" }.FirstOption().IsEmpty);
        Assert.True(Array.Empty<string>().FirstOption().IsEmpty);
        Assert.True(((string[]?)null).FirstOption().IsEmpty);
    }

    [Fact]
    public void An_either_calls_the_side_it_holds()
    {
        Either<int, string> left = 5;
        Either<int, string> right = "five";

        Assert.Equal("5", left.Match(number => $"{number}", text => text.ToUpperInvariant()));
        Assert.Equal("FIVE", right.Match(number => $"{number}", text => text.ToUpperInvariant()));
        Assert.Equal("Either(Left(5))", left.ToString());
        Assert.Equal("Either(Right(five))", right.ToString());
    }

    [Fact]
    public void Alternatives_are_equal_when_side_and_value_are()
    {
        Assert.Equal(Either<int, string>.Left(5), Either<int, string>.Left(5));
        // Both sides hold an equal 5 of the same type, so only the side can make them differ.
        Assert.NotEqual(Either<int, int>.Left(5), Either<int, int>.Right(5));
        Assert.NotEqual(Either<int, string>.Left(0), Either<int, string>.Right(null!));
    }

    [Fact]
    public void A_ref_remembers_that_it_was_written_even_with_null()
    {
        var answer = new Ref<string>();
        Assert.False(answer.IsSet);

        answer.Value = null;

        // IsSet follows the assignment and not the value, which is null before and after.
        Assert.True(answer.IsSet);
    }

    [Fact]
    public void A_unit_compares_only_with_units()
    {
        Assert.Equal("()", default(Unit).ToString());
        Assert.Equal(0, default(Unit).CompareTo((object)default(Unit)));
        Assert.Equal(1, default(Unit).CompareTo(null));
        Assert.StartsWith(
            "Argument other must be a Unit",
            Assert.Throws<ArgumentException>(() => default(Unit).CompareTo(5)).Message
        );
    }
}
