using Lexaloo.Common.Events;

namespace Lexaloo.Ui;

public sealed class HideInventoryHUDEvent : SingletonEvent<HideInventoryHUDEvent>;
