using Brisko.Core.Util;

namespace Lexaloo.App;

/// <summary>What a player finds wrong, without his address.</summary>
/// <param name="Subject">The message or the club that it is about, if any.</param>
/// <param name="Categories">Their ids.</param>
public sealed record SentReport(Pid Reported, string? Service, string? Reason, string Subject, string Categories);
