using Brisko.EventBus.Interfaces;
using Lexaloo.App;

namespace Lexaloo.Ui;

public sealed class ShowInventoryHUDEvent(InventoryBarType barType) : IEvent
{
    public InventoryBarType BarType => barType;
}
