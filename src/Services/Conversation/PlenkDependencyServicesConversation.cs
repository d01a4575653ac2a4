/*
 * Registers a factory that answers requests for ConversationNotifierBase with a new
 * ConversationNotifierNoOp, and takes nothing from the kit.
 */
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Conversation;

public sealed class PlenkDependencyServicesConversation : Core.Plenk.Dependency<PlenkDependencyServicesCommon>
{
    public override void Init(Core.Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory<ConversationNotifierBase>(static _ => new ConversationNotifierNoOp());
}
