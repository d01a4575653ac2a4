using System.Net;
using Brisko.Core.Net;

namespace Lexaloo.Game;

/// <summary>The back end refused a new game.</summary>
/// <param name="errorCode">As in "vadevideve_invite_limit_reached"; none when it gave no reason.</param>
public sealed class CreateGameException(IWebResponse response, string? reason, string? errorCode)
    : Exception($"{nameof(CreateGameException)}: {(HttpStatusCode)response.Status} {response.Text}")
{
    public int StatusCode => Response.Status;
    public IWebResponse Response { get; } = response;
    public string? Reason { get; } = reason;
    public string? ErrorCode { get; } = errorCode;
}
