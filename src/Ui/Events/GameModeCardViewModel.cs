using Brisko.EventBus.Interfaces;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>What the cards for each day have in common. The template `common/ModeCard` shows it.</summary>
public abstract class GameModeCardViewModel : HintedCellViewModel, IEventSubscriber<GameModeSectionNeedsNotifyEvent>
{
    protected GameModeCardData CardData { get; private set; }

    /// <summary>How far the player is today.</summary>
    public abstract string Status { get; }

    /// <summary>There is nothing left to do today.</summary>
    public virtual bool IsDone => false;

    public abstract void OnCardClicked();

    /// <summary>The list makes no new cards when only what they say has changed.</summary>
    public void OnEvent(GameModeSectionNeedsNotifyEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out GameModeCardData card, out int _))
            return;
        CardData = card;
        base.InitializeInternal(parent, data);
        Events.Add<GameModeSectionNeedsNotifyEvent>(this);
        NotifyEverything();
    }
}
