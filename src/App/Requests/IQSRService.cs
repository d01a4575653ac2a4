using Brisko.Core.Net;
using Brisko.Plenk.Services.Common;

namespace Lexaloo.App;

/// <summary>The way to the game's back end. Whatever goes wrong is in the result.</summary>
public interface IQSRService
{
    QSRServiceSettings Settings { get; }

    /// <typeparam name="T">
    /// A record that is read from JSON, a message, or <see cref="Wire.EmptyResponse"/> where nothing is answered.
    /// </typeparam>
    Task<ServiceClientResult<T>> Send<T>(QSRRequest request, WebMethod method);
}
