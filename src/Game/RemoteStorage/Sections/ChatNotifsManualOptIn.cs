/*
 * Two flags, which Settings holds as one nested object; both start as false.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

/// <summary>By the kind of device.</summary>
public sealed class ChatNotifsManualOptIn : StoredRecord
{
    public Observable<bool> Android { get; } = new(false);
    public Observable<bool> Ios { get; } = new(false);
}
