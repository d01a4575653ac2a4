/*
 * Calls methods of one device plug-in by name; no result comes back through the call.
 */
namespace Brisko.Payments.IAP.Impl;

public interface INativePlugin
{
    void Call(string method, params object?[] arguments);
}
