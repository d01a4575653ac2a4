namespace Brisko.Core.ErrorHandling;

/// <summary>The name under which failed checks are logged.</summary>
public sealed class PreconditionsFail;
