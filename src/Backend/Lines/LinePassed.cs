namespace Lexaloo.Backend;

/// <summary>A client tells another something that nobody keeps. Who refuses keeps it from being passed on.</summary>
internal sealed record LinePassed(HqxId From, HqxId To, string Message);
