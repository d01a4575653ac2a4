using System.Diagnostics.CodeAnalysis;
using Brisko.Core.ErrorHandling;

namespace Brisko.Core.Util;

/// <summary>The outcome of an operation that fails without throwing.</summary>
public class Result
{
    private readonly bool _isSuccessful;
    private readonly ErrorInfo? _errorInfo;

    protected Result() => _isSuccessful = true;

    protected Result(ErrorInfo error) => _errorInfo = error;

    public static Result Success() => new();

    public static Result Error(
        object? error,
        string? message = null,
        ErrorInfo? innerError = null,
        Exception? exception = null
    ) => new(new ErrorInfo(error, message, innerError, exception));

    public static Result Error(ErrorInfo errorInfo) => new(errorInfo);

    /// <summary>Whether anybody has looked at the outcome yet.</summary>
    public bool ErrorChecked { get; protected set; }

    [MemberNotNullWhen(false, nameof(ErrorInfo))]
    public virtual bool IsSuccessful
    {
        get
        {
            ErrorChecked = true;
            return _isSuccessful;
        }
    }

    public virtual ErrorInfo? ErrorInfo
    {
        get
        {
            ErrorChecked = true;
            return _errorInfo;
        }
    }

    public object? ErrorValue => Preconditions.False(_isSuccessful) ? ErrorInfo?.Error : null;

    /// <summary>The outcome, without counting as a look at it.</summary>
    public bool PeekSuccessful() => _isSuccessful;

    public void PreventUncheckedError() => ErrorChecked = true;

    public override string ToString() => _isSuccessful ? "Success" : $"Error: {_errorInfo}";
}

/// <summary>An outcome whose error has the caller's own type.</summary>
public class Result<TError> : Result
{
    protected Result() { }

    protected Result(ErrorInfo<TError> error)
        : base(error) { }

    public static new Result<TError> Success() => new();

    public static Result<TError> Error(
        TError error,
        string? message = null,
        ErrorInfo? innerError = null,
        Exception? exception = null
    ) => new(new ErrorInfo<TError>(error, message, innerError, exception));

    public static Result<TError> Error(ErrorInfo<TError> errorInfo) => new(errorInfo);

    [MemberNotNullWhen(false, nameof(ErrorInfo))]
    public override bool IsSuccessful => base.IsSuccessful;

    public override ErrorInfo<TError>? ErrorInfo => (ErrorInfo<TError>?)base.ErrorInfo;

    public new TError? ErrorValue =>
        Preconditions.False(PeekSuccessful()) && ErrorInfo is { } error ? error.Error : default;
}

/// <summary>An outcome that carries a value when it is a success; <see cref="Unit"/> stands for none.</summary>
public class Result<TSuccess, TError> : Result<TError>
{
    private readonly TSuccess _value = default!;

    protected Result(TSuccess value) => _value = value;

    protected Result(ErrorInfo<TError> error)
        : base(error) { }

    public static Result<TSuccess, TError> Success(TSuccess value) => new(value);

    public static new Result<TSuccess, TError> Error(
        TError error,
        string? message = null,
        ErrorInfo? innerError = null,
        Exception? exception = null
    ) => new(new ErrorInfo<TError>(error, message, innerError, exception));

    public static new Result<TSuccess, TError> Error(ErrorInfo<TError> errorInfo) => new(errorInfo);

    /// <summary>The value of a success. Reading it from an error is a mistake: logged, and the default value.</summary>
    public TSuccess SuccessValue
    {
        get
        {
            Preconditions.True(PeekSuccessful());
            return _value;
        }
    }

    public override string ToString() =>
        PeekSuccessful() ? FormattableString.Invariant($"Success: {_value}") : base.ToString();
}
