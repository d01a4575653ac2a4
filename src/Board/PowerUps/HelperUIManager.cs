using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>Explains a helper once: when its time has come, or before the player spends his first.</summary>
public abstract class HelperUIManager : InjectableBaseWithModel<HelperUIManager.SavedModel>, IPopupSource
{
    private readonly PowerupType _type;
    private readonly string _popup;
    private readonly PowerupManager _powerups;
    private readonly Func<bool> _isUsable;

    /// <param name="popup">As the rows name its hint.</param>
    /// <param name="isUsable">Whether it can do something now.</param>
    protected HelperUIManager(PowerupType type, string popup, PowerupManager powerups, Func<bool> isUsable)
    {
        (_type, _popup, _powerups, _isUsable) = (type, popup, powerups, isUsable);
        Init(powerups);
    }

    public virtual IEnumerable<PopupConfig> Popups => [new(_popup, () => CanShowFtue && _isUsable(), ShowFtueTooltip)];

    public bool CanShowFtue => !Model.HasSeenFtue && _powerups.GetRemainingUses(_type) > 0;

    public void ShowFtueTooltip()
    {
        Model.HasSeenFtue = true;
        Save();
        GameEventBus.Instance.Dispatch(new HelperFtueEvent(_type));
    }

    /// <summary>Reminds the player of the helper when it would help him now.</summary>
    /// <param name="findHint">Says why it would; none while it wouldn't.</param>
    protected PopupConfig Remind(string popup, Func<string?> findHint) =>
        new(
            popup,
            () => !CanShowFtue && _isUsable() && findHint() is not null,
            () => GameEventBus.Instance.Dispatch(new HelperFtueEvent(_type, findHint()))
        );

    public sealed class SavedModel
    {
        public bool HasSeenFtue { get; set; }
    }
}
