/*
 * Signals that a post-auth email update was reverted, without the address.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class PostAuthUpdateEmailRevertedEvent : SingletonEvent<PostAuthUpdateEmailRevertedEvent>;
