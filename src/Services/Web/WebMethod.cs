namespace Brisko.Core.Net;

/// <summary>On the wire a method is its name in capitals.</summary>
public enum WebMethod
{
    Get = 0,
    Post = 1,
    Put = 2,
    Delete = 3,
    Patch = 4,
}
