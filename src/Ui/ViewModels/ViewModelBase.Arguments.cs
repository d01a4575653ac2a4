using System.Runtime.CompilerServices;
using Brisko.Core.QLogger;

namespace Lexaloo.Ui;

/// <summary>
/// Unpacks the data that a view model is given. What doesn't fit is logged, and whatever should have taken it keeps its
/// value.
/// </summary>
public abstract partial class ViewModelBase
{
    protected bool ValidateArguments<T1>(object?[] data, out T1 a)
    {
        var fits = ValidateArgumentListLength(data, 1);
        Take(data, 0, ref fits, out a);
        return fits;
    }

    protected bool ValidateArguments<T1, T2>(object?[] data, out T1 a, out T2 b)
    {
        var fits = ValidateArgumentListLength(data, 2);
        Take(data, 0, ref fits, out a);
        Take(data, 1, ref fits, out b);
        return fits;
    }

    protected bool ValidateArguments<T1, T2, T3>(object?[] data, out T1 a, out T2 b, out T3 c)
    {
        var fits = ValidateArgumentListLength(data, 3);
        Take(data, 0, ref fits, out a);
        Take(data, 1, ref fits, out b);
        Take(data, 2, ref fits, out c);
        return fits;
    }

    protected bool ValidateArguments<T1, T2, T3, T4>(object?[] data, out T1 a, out T2 b, out T3 c, out T4 d)
    {
        var fits = ValidateArgumentListLength(data, 4);
        Take(data, 0, ref fits, out a);
        Take(data, 1, ref fits, out b);
        Take(data, 2, ref fits, out c);
        Take(data, 3, ref fits, out d);
        return fits;
    }

    protected bool ValidateArguments<T1, T2, T3, T4, T5>(
        object?[] data,
        out T1 a,
        out T2 b,
        out T3 c,
        out T4 d,
        out T5 e
    )
    {
        var fits = ValidateArgumentListLength(data, 5);
        Take(data, 0, ref fits, out a);
        Take(data, 1, ref fits, out b);
        Take(data, 2, ref fits, out c);
        Take(data, 3, ref fits, out d);
        Take(data, 4, ref fits, out e);
        return fits;
    }

    protected bool ValidateArguments<T1, T2, T3, T4, T5, T6>(
        object?[] data,
        out T1 a,
        out T2 b,
        out T3 c,
        out T4 d,
        out T5 e,
        out T6 f
    )
    {
        var fits = ValidateArgumentListLength(data, 6);
        Take(data, 0, ref fits, out a);
        Take(data, 1, ref fits, out b);
        Take(data, 2, ref fits, out c);
        Take(data, 3, ref fits, out d);
        Take(data, 4, ref fits, out e);
        Take(data, 5, ref fits, out f);
        return fits;
    }

    protected bool ValidateArguments<T1, T2, T3, T4, T5, T6, T7>(
        object?[] data,
        out T1 a,
        out T2 b,
        out T3 c,
        out T4 d,
        out T5 e,
        out T6 f,
        out T7 g
    )
    {
        var fits = ValidateArgumentListLength(data, 7);
        Take(data, 0, ref fits, out a);
        Take(data, 1, ref fits, out b);
        Take(data, 2, ref fits, out c);
        Take(data, 3, ref fits, out d);
        Take(data, 4, ref fits, out e);
        Take(data, 5, ref fits, out f);
        Take(data, 6, ref fits, out g);
        return fits;
    }

    protected bool ValidateArguments<T1, T2, T3, T4, T5, T6, T7, T8>(
        object?[] data,
        out T1 a,
        out T2 b,
        out T3 c,
        out T4 d,
        out T5 e,
        out T6 f,
        out T7 g,
        out T8 h
    )
    {
        var fits = ValidateArgumentListLength(data, 8);
        Take(data, 0, ref fits, out a);
        Take(data, 1, ref fits, out b);
        Take(data, 2, ref fits, out c);
        Take(data, 3, ref fits, out d);
        Take(data, 4, ref fits, out e);
        Take(data, 5, ref fits, out f);
        Take(data, 6, ref fits, out g);
        Take(data, 7, ref fits, out h);
        return fits;
    }

    protected bool ValidateArgumentListLength(object?[] data, int expectedLength)
    {
        if (data is null)
            Log<ViewModelBase>.Error($"{GetType().Name}.ValidateArgumentListLength failed: Array of data is null");
        else if (data.Length != expectedLength)
            Log<ViewModelBase>.Error(
                "{0}.ValidateArgumentListLength failed: Expected {1} items, but found {2} items",
                GetType().Name,
                expectedLength,
                data.Length
            );
        return data?.Length == expectedLength;
    }

    /// <summary>A missing item passes for the default of its type.</summary>
    protected bool ValidateArgumentType<T>(object? dataItem, out T assignmentTarget)
    {
        Unsafe.SkipInit(out assignmentTarget);
        if (dataItem is T or null)
        {
            assignmentTarget = dataItem is T item ? item : default!;
            return true;
        }
        Log<ViewModelBase>.Error(
            "{0}.ValidateArgumentType failed: Expected {1}, got {2}",
            GetType().Name,
            typeof(T).FullName,
            dataItem.GetType().Name
        );
        return false;
    }

    // Behind one that doesn't fit, all others keep their values too.
    private void Take<T>(object?[] data, int index, ref bool fits, out T target)
    {
        Unsafe.SkipInit(out target);
        fits = fits && ValidateArgumentType(data[index], out target);
    }
}
