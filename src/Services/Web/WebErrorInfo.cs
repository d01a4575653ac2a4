namespace Brisko.Core.Net;

/// <summary>Which request failed and how; there is a response when the server answered.</summary>
public sealed record WebErrorInfo<T>(T ErrorType, WebRequestBase? Request, IWebResponse? Response)
{
    public override string ToString() =>
        FormattableString.Invariant($"[WebErrorInfo: ErrorType={ErrorType}, Request={Request}, Response={Response}]");
}
