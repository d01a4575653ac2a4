/*
 * Registers a HubletConversationNotifier as the ConversationNotifierBase, built around the
 * HubletClientBase that the kit supplies when the factory runs.
 */
using Brisko.Plenk.Services.Hublet;

namespace Brisko.Plenk.Services.Conversation.Hublet;

public sealed class PlenkDependencyServicesConversationHublet
    : Core.Plenk.Dependency<PlenkDependencyServicesConversation, PlenkDependencyServicesHublet>
{
    public override void Init(Core.Plenk.Builder plenkBuilder) =>
        plenkBuilder.SetFactory<ConversationNotifierBase>(kit => new HubletConversationNotifier(
            kit.Get<HubletClientBase>()
        ));
}
