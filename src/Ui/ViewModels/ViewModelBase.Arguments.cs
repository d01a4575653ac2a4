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
        Unsafe.SkipInit(out a);
        return ValidateArgumentListLength(data, 1) && ValidateArgumentType(data[0], out a);
    }

    protected bool ValidateArguments<T1, T2>(object?[] data, out T1 a, out T2 b)
    {
        Unsafe.SkipInit(out a);
        Unsafe.SkipInit(out b);
        return ValidateArgumentListLength(data, 2)
            && ValidateArgumentType(data[0], out a)
            && ValidateArgumentType(data[1], out b);
    }

    protected bool ValidateArguments<T1, T2, T3>(object?[] data, out T1 a, out T2 b, out T3 c)
    {
        Unsafe.SkipInit(out a);
        Unsafe.SkipInit(out b);
        Unsafe.SkipInit(out c);
        return ValidateArgumentListLength(data, 3)
            && ValidateArgumentType(data[0], out a)
            && ValidateArgumentType(data[1], out b)
            && ValidateArgumentType(data[2], out c);
    }

    protected bool ValidateArguments<T1, T2, T3, T4>(object?[] data, out T1 a, out T2 b, out T3 c, out T4 d)
    {
        Unsafe.SkipInit(out a);
        Unsafe.SkipInit(out b);
        Unsafe.SkipInit(out c);
        Unsafe.SkipInit(out d);
        return ValidateArgumentListLength(data, 4)
            && ValidateArgumentType(data[0], out a)
            && ValidateArgumentType(data[1], out b)
            && ValidateArgumentType(data[2], out c)
            && ValidateArgumentType(data[3], out d);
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
        Unsafe.SkipInit(out a);
        Unsafe.SkipInit(out b);
        Unsafe.SkipInit(out c);
        Unsafe.SkipInit(out d);
        Unsafe.SkipInit(out e);
        return ValidateArgumentListLength(data, 5)
            && ValidateArgumentType(data[0], out a)
            && ValidateArgumentType(data[1], out b)
            && ValidateArgumentType(data[2], out c)
            && ValidateArgumentType(data[3], out d)
            && ValidateArgumentType(data[4], out e);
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
        Unsafe.SkipInit(out a);
        Unsafe.SkipInit(out b);
        Unsafe.SkipInit(out c);
        Unsafe.SkipInit(out d);
        Unsafe.SkipInit(out e);
        Unsafe.SkipInit(out f);
        return ValidateArgumentListLength(data, 6)
            && ValidateArgumentType(data[0], out a)
            && ValidateArgumentType(data[1], out b)
            && ValidateArgumentType(data[2], out c)
            && ValidateArgumentType(data[3], out d)
            && ValidateArgumentType(data[4], out e)
            && ValidateArgumentType(data[5], out f);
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
        Unsafe.SkipInit(out a);
        Unsafe.SkipInit(out b);
        Unsafe.SkipInit(out c);
        Unsafe.SkipInit(out d);
        Unsafe.SkipInit(out e);
        Unsafe.SkipInit(out f);
        Unsafe.SkipInit(out g);
        return ValidateArgumentListLength(data, 7)
            && ValidateArgumentType(data[0], out a)
            && ValidateArgumentType(data[1], out b)
            && ValidateArgumentType(data[2], out c)
            && ValidateArgumentType(data[3], out d)
            && ValidateArgumentType(data[4], out e)
            && ValidateArgumentType(data[5], out f)
            && ValidateArgumentType(data[6], out g);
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
        Unsafe.SkipInit(out a);
        Unsafe.SkipInit(out b);
        Unsafe.SkipInit(out c);
        Unsafe.SkipInit(out d);
        Unsafe.SkipInit(out e);
        Unsafe.SkipInit(out f);
        Unsafe.SkipInit(out g);
        Unsafe.SkipInit(out h);
        return ValidateArgumentListLength(data, 8)
            && ValidateArgumentType(data[0], out a)
            && ValidateArgumentType(data[1], out b)
            && ValidateArgumentType(data[2], out c)
            && ValidateArgumentType(data[3], out d)
            && ValidateArgumentType(data[4], out e)
            && ValidateArgumentType(data[5], out f)
            && ValidateArgumentType(data[6], out g)
            && ValidateArgumentType(data[7], out h);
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
}
