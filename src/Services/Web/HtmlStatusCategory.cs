/*
 * Names the hundreds of status codes; HtmlStatusUtils casts computed numbers to these values.
 */
namespace Brisko.Core.Net;

public enum HtmlStatusCategory
{
    Undefined = -1,
    Empty = 0,
    Info = 100,
    Success = 200,
    Redirect = 300,
    ClientError = 400,
    ServerError = 500,
}
