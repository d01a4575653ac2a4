namespace Brisko.Authentication;

/// <summary>Why another provider's login gave no credentials.</summary>
public enum LoginChannelFailure
{
    Unknown = 0,
    Canceled = 1,
    NotImplemented = 2,
    ResponseParsing = 3,
    NotSupported = 4,
}
